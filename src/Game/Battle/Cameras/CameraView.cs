namespace Kelto.BattleScene;

/// <summary>A way to look at somebody who acts.</summary>
public sealed record CameraView
{
    /// <summary>Degrees from straight behind her, toward the side on which the camera is: 90 is her profile, 180 her face. Without it the camera stays on its side.</summary>
    public float? swing;

    /// <summary>So many degrees it turns at most to get there.</summary>
    public float turn = 180;

    /// <summary>How steeply it looks down; without it, as the arena wants it.</summary>
    public float? raise;

    /// <summary>It does not come nearer.</summary>
    public float distance;

    /// <summary>The share of the picture's height that belongs to those whom it is about.</summary>
    public float fill = 0.62f;

    /// <summary>In degrees. A wide one makes what is near large.</summary>
    public float lens = 40;
}
