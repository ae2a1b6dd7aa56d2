namespace Kelto.BattleScene;

/// <summary>A close-up of one or two units. During this time, the normal view continues to follow the battle, but is not visible.</summary>
class CloseUp
{
    /// <summary>
    /// At a strong hit, the camera zooms in for a moment. <c>NarrowFieldOfView</c> is its field of view then, as a fraction (0 to 1) of the normal one.
    /// <c>WideningTime</c> is the time in which the field of view returns to normal, in seconds.
    /// </summary>
    const float NarrowFieldOfView = 0.78f, WideningTime = 0.16f;

    /// <summary>
    /// The camera zooms in at the moment of a hit and then zooms out again. This is the progress of zooming out: 0 at the moment of the hit, 1 when the field
    /// of view is normal again.
    /// </summary>
    float widening = 1;

    public CameraPose Pose { get; set; }

    /// <summary>
    /// Position of the camera before it moved closer to the attacker. From there, both units were visible. Null if the camera did not move closer.
    /// </summary>
    public CameraPose? PairPose { get; set; }

    /// <summary>Position and direction of the camera at the end of its movement with a projectile; null if it follows none.</summary>
    public CameraPose? Goal { get; set; }

    public CameraPose RenderedPose => Pose with { FieldOfView = Pose.FieldOfView * float.Lerp(NarrowFieldOfView, 1, Ease.OutCubic.At(widening)) };

    /// <summary>The only unit in the close-up; null if there are two.</summary>
    public Character? SingleUnit { get; init; }

    /// <summary>True if the units that do not belong to the close-up stay visible. False to hide them.</summary>
    public bool KeepsOthersVisible { get; init; }

    /// <summary>Zooms in for a moment, to emphasise a hit.</summary>
    public void NarrowLens() => widening = 0;

    public void Update() => widening = MathF.Min(widening + Clock.UnscaledDelta / WideningTime, 1);
}
