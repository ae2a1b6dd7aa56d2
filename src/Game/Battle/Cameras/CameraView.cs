namespace Kelto.BattleScene;

/// <summary>Describes from which side and how large the camera shows units. <see cref="Framing"/> calculates the position of the camera from it.</summary>
public sealed record CameraView
{
    /// <summary>
    /// Selects the side from which the camera shows a unit, in degrees: 0 from behind, 90 from the side, 180 from the front. Null keeps the camera on its
    /// current side.
    /// </summary>
    public float? swing;

    /// <summary>Maximum angle by which this view may differ from the direction from which the player looks at the battle, in degrees.</summary>
    public float turn = 180;

    /// <summary>Angle at which the camera looks down, in degrees. Null uses the angle from the camera settings of the arena.</summary>
    public float? raise;

    /// <summary>Minimum distance between the camera and the units, in world units.</summary>
    public float distance;

    /// <summary>Part of the screen's height that the units fill, as a fraction (0 to 1).</summary>
    public float fill = 0.62f;

    /// <summary>Vertical field of view, in degrees. The wider it is, the larger near units look in comparison to distant ones.</summary>
    public float lens = 40;
}
