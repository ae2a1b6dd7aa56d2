namespace Kelto;

/// <summary>Movement settings that apply to all units.</summary>
public sealed class AllWeaponConfig
{
    /// <summary>Minimum length of a jump, in world units. A shorter jump is merged with the next one.</summary>
    public float jumpMinRange = 1;

    /// <summary>
    /// Minimum distance between the attacker and the unit that has counter-attacked, after the attacker lands, in world units. The first value applies after a
    /// straight run, the second after a jump.
    /// </summary>
    public float counterMinRangeHit = 1, counterMinRangePedalAndJump = 1;

    /// <summary>
    /// Search for the attacker's landing position after a counter-attack: opening angle of the searched cone in degrees, and distance between two tried
    /// positions in world units.
    /// </summary>
    public float counterAngle = 60, counterRangeAccuracy = 0.01f;
}
