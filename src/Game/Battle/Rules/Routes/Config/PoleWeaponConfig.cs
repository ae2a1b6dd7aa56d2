namespace Kelto;

/// <summary>
/// Movement settings for pole weapons. The speed of the rush, in world units per second, depends on what comes before it (a jump, a wall or nothing), and on
/// whether the unit moves back afterwards.
/// </summary>
public sealed class PoleWeaponConfig : MeleeWeaponConfig
{
    public float generalMoveRushHasBackwardSpeed = 10, generalMoveRushNoBackwardSpeed = 10;
    public float pedalWallRushNoBackwardSpeed = 10, closeRangeRushNoBackwardSpeed = 10;

    /// <summary>
    /// Speed of a rush from a wall if the unit moves back afterwards. Only used by match servers: in the client, the speed after a jump applies.
    /// </summary>
    public float pedalWallRushHasBackwardSpeed = 10;

    /// <summary>Point of the last jump at which the rush begins, in percent of the way up.</summary>
    public int generalMoveBeforeAttackParabolaPercent = 70;

    /// <summary>Time for which the unit takes aim before the rush, in seconds.</summary>
    public float generalMoveBeforeAttackWaitSecond = 0.5f, pedalWallBeforeAttackWaitSecond = 0.5f, closeRangeBeforeAttackWaitSecond = 0.5f;
}
