namespace Kelto.BattleScene;

/// <summary>A close-up of one or two units. The normal view continues to move during this time, but is not rendered.</summary>
class CloseUp
{
    /// <summary>
    /// <c>NarrowFieldOfView</c>: field of view at a strong hit, as a fraction (0 to 1) of the normal one. <c>WideningTime</c>: time in which it returns to
    /// normal, in seconds.
    /// </summary>
    const float NarrowFieldOfView = 0.78f, WideningTime = 0.16f;

    /// <summary>Progress of the field of view, as a fraction: 0 at the moment of the hit, 1 when it is normal again.</summary>
    float widening = 1;

    public CameraPose Pose { get; set; }

    /// <summary>The view of both units before the camera moved closer to the attacker; null if it did not.</summary>
    public CameraPose? PairPose { get; set; }

    /// <summary>The pose to which the camera moves together with a projectile; null without a projectile.</summary>
    public CameraPose? Goal { get; set; }

    public CameraPose RenderedPose => Pose with { FieldOfView = Pose.FieldOfView * float.Lerp(NarrowFieldOfView, 1, Ease.OutCubic.At(widening)) };

    /// <summary>The only unit in the close-up; null if there are two.</summary>
    public Character? SingleUnit { get; init; }

    /// <summary>True if other units and the signs above the heads stay visible.</summary>
    public bool KeepsOthersVisible { get; init; }

    /// <summary>Narrows the field of view at the moment of a hit. It then returns to normal.</summary>
    public void NarrowLens() => widening = 0;

    public void Update() => widening = MathF.Min(widening + Clock.UnscaledDelta / WideningTime, 1);
}
