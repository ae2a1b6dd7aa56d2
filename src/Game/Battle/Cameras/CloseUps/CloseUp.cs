namespace Kelto.BattleScene;

/// <summary>For a moment one sees somebody from right beside her, while the camera goes on where it was.</summary>
class CloseUp
{
    /// <summary>When a great blow falls the lens is this much longer, and opens within so many seconds.</summary>
    const float LongLens = 0.78f, OpeningTime = 0.16f;

    /// <summary>How far the lens has opened since the blow, from 0 to 1.</summary>
    float opened = 1;

    public CameraPose Pose { get; set; }

    /// <summary>From where one has seen both before it came to her who strikes.</summary>
    public CameraPose? Wide { get; set; }

    /// <summary>Where it goes with what is about to be thrown.</summary>
    public CameraPose? Goal { get; set; }

    public CameraPose Shown => Pose with { FieldOfView = Pose.FieldOfView * float.Lerp(LongLens, 1, Ease.OutCubic.At(opened)) };

    /// <summary>Whom alone it is about; null where it is about two.</summary>
    public Character? Portrayed { get; init; }

    /// <summary>Behind her one sees the others, and what is told of her.</summary>
    public bool IsFieldSeen { get; init; }

    /// <summary>The blow falls.</summary>
    public void OpenLens() => opened = 0;

    public void Update() => opened = MathF.Min(opened + Clock.UnscaledDelta / OpeningTime, 1);
}
