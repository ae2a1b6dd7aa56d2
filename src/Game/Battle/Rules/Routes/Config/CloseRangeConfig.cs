namespace Kelto;

/// <summary>
/// Limits within which a landing position counts as a short step back from the target: opening angle in degrees, and distance from the target in world units.
/// </summary>
public sealed class CloseRangeConfig
{
    public int closeRangeAngle = 180;
    public float closeRangeLength = 1.5f;
}
