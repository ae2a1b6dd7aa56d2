namespace Kelto;

/// <summary>
/// Moves and rotates its object gently around its original position. Each object starts at a random time, so that neighboring objects do not move in step.
/// </summary>
public sealed class Sway : Component
{
    /// <summary>Maximum rotation to each side, in degrees.</summary>
    [Authored] public float Degrees;

    /// <summary>Maximum distance from the original position, in UI units. The object moves this far in both directions.</summary>
    [Authored] public Vector2 MaxOffset;

    /// <summary>Duration of one complete movement to both sides and back, in seconds.</summary>
    [Authored] public float Seconds = 3;

    readonly float phase = Chance.Between(0f, 1f);
    Vector2 lastOffset;

    protected override void OnCreated() => lastOffset = Object.Rect.AnchoredPosition;

    protected override void OnUpdate()
    {
        var swing = MathF.Sin((Clock.Time / Seconds + phase) * MathF.Tau);
        Transform.LocalAngles = new Vector3(0, 0, Degrees * swing);
        if (MaxOffset != Vector2.Zero) Object.Rect.AnchoredPosition = lastOffset + MaxOffset * swing;
    }
}
