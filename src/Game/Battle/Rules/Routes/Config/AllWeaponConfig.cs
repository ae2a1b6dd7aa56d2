namespace Kelto;

/// <summary>What holds for the routes of all units.</summary>
public sealed class AllWeaponConfig
{
    /// <summary>Hops that would be shorter become one with the next.</summary>
    public float jumpMinRange = 1;

    /// <summary>How far from the one who struck back a unit lands at least: after a straight run, and after a hop or a wall.</summary>
    public float counterMinRangeHit = 1, counterMinRangePedalAndJump = 1;

    /// <summary>The degrees before the one who struck back in which a place to land is sought first, and the steps of the search.</summary>
    public float counterAngle = 60, counterRangeAccuracy = 0.01f;
}
