namespace Kelto;

/// <summary>
/// Movement settings for pole weapons, such as spears. The unit takes aim and then rushes to its target.
/// The speed of the rush, in world units per second, depends on where it begins: in a jump (<c>generalMove</c>), on a wall (<c>pedalWall</c>) or on the ground
/// (<c>closeRange</c>). It also depends on whether the unit returns afterwards (<c>HasBackward</c>) or lands behind the target (<c>NoBackward</c>).
/// </summary>
public sealed class PoleWeaponConfig : MeleeWeaponConfig
{
    public float generalMoveRushHasBackwardSpeed = 10, generalMoveRushNoBackwardSpeed = 10;
    public float pedalWallRushNoBackwardSpeed = 10, closeRangeRushNoBackwardSpeed = 10;

    /// <summary>
    /// Speed of a rush that begins on a wall, if the unit returns afterwards, in world units per second. Only the server of matches between players uses it:
    /// the client uses <see cref="generalMoveRushHasBackwardSpeed"/>.
    /// </summary>
    public float pedalWallRushHasBackwardSpeed = 10;

    /// <summary>Point of the last jump at which the unit begins to rush to its target, in percent of the way up to the highest point.</summary>
    public int generalMoveBeforeAttackParabolaPercent = 70;

    /// <summary>Time for which the unit takes aim before it rushes to its target, in seconds: in a jump, on a wall, and on the ground.</summary>
    public float generalMoveBeforeAttackWaitSecond = 0.5f, pedalWallBeforeAttackWaitSecond = 0.5f, closeRangeBeforeAttackWaitSecond = 0.5f;
}
