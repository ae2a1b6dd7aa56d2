namespace Kelto.BattleScene;

/// <summary>Understands what the player's fingers want of the camera: one that is dragged turns it, two that part or meet bring it nearer or farther away.</summary>
public sealed class MobileManualInput : IGameSystem, IUpdatable
{
    /// <summary>So many pixels fingers part or meet before that counts.</summary>
    const float zoomThreshold = 20;

    /// <summary>Directions that differ by less, in degrees, are the same.</summary>
    const float SameWay = 20;

    /// <summary>Degrees for a finger that crosses the screen, with a sensitivity of 1.</summary>
    const float WholeTurn = 2.5f;

    /// <summary>Two fingers that part by so much of the screen's height bring it as much nearer as the sensitivity says.</summary>
    const float ZoomStep = 0.1f;

    Vector2 first, second;
    int lastTouchCount;
    bool isIgnored;

    public ManualInputInfo TouchInfo { get; private set; } = ManualInputInfo.None;

    /// <summary>Degrees in this frame: to the left, and down.</summary>
    public float RotateAmountH { get; private set; }

    /// <inheritdoc cref="RotateAmountH"/>
    public float RotateAmountV { get; private set; }

    /// <summary>How much nearer in this frame.</summary>
    public float ZoomAmount { get; private set; }

    static CameraData? Tuning => Core.GetSystem<BattleCameraSystem>()?.cameraData;

    public void Update()
    {
        var touches = Input.Touches;
        var (one, two) = (touches.Count > 0 ? touches[0].Position : default, touches.Count > 1 ? touches[1].Position : default);
        // What begins on a panel is meant for that.
        if (lastTouchCount == 0 && touches.Count > 0) isIgnored = Hits.First(one) is not null;
        if (touches.Count != lastTouchCount || touches.Count == 0 || isIgnored)
            (TouchInfo, first, second, lastTouchCount) = (ManualInputInfo.None, one, two, touches.Count);
        else if (touches.Count == 1) Rotate(one);
        else Pinch(one, two);
    }

    void Rotate(Vector2 finger)
    {
        var way = finger - first;
        first = finger;
        var degrees = WholeTurn * (way / Screen.Size).Length() * (Tuning?.ManualRotateSensitivity ?? 1);
        if (MathF.Abs(way.X) > MathF.Abs(way.Y)) (TouchInfo, RotateAmountH) = (ManualInputInfo.RotateHorizontal, way.X < 0 ? degrees : -degrees);
        else (TouchInfo, RotateAmountV) = (ManualInputInfo.RotateVertical, way.Y < 0 ? degrees : -degrees);
    }

    void Pinch(Vector2 one, Vector2 two)
    {
        var growth = Vector2.Distance(one, two) - Vector2.Distance(first, second);
        if (TouchInfo == ManualInputInfo.None)
        {
            // Slow fingers take many frames for it.
            if (MathF.Abs(growth) < zoomThreshold) return;
            var isPinch = Angle(one - first, two - second) >= SameWay && Angle(two - one, second - first) < SameWay;
            if (!isPinch) (first, second) = (one, two);
            if (!isPinch) return;
        }
        (TouchInfo, ZoomAmount) = (growth > 0 ? ManualInputInfo.ZoomIn : ManualInputInfo.ZoomOut, growth / (Screen.Size.Y * ZoomStep) * (Tuning?.ManualZoomSensitivity ?? 1));
        (first, second) = (one, two);
    }

    static float Angle(Vector2 a, Vector2 b) => Angles.Measure(new Vector3(a, 0), new Vector3(b, 0));
}
