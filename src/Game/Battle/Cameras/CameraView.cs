namespace Kelto.BattleScene;

/// <summary>A way to look at somebody who acts.</summary>
public sealed record CameraView
{
    /// <summary>Degrees from straight behind her, toward the side on which the camera is: 90 is her profile, 180 her face. Without it the camera stays on its side.</summary>
    public float? swing;

    /// <summary>How steeply it looks down; without it, as the arena wants it.</summary>
    public float? raise;

    /// <summary>It does not come nearer.</summary>
    public float distance;

    /// <summary>In degrees. A wide one makes what is near large.</summary>
    public float lens = 40;
}
