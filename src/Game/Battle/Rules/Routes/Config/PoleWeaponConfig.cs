namespace Kelto;

/// <summary>
/// Movement settings for pole weapons. The speed of the rush depends on what comes before it (a jump, a wall or nothing), and on whether the unit moves back
/// afterwards.
/// </summary>
public sealed class PoleWeaponConfig : MeleeWeaponConfig
{
    public float generalMoveRushHasBackwardSpeed = 10, generalMoveRushNoBackwardSpeed = 10;
    public float pedalWallRushNoBackwardSpeed = 10, closeRangeRushNoBackwardSpeed = 10;

    /// <summary>Only used by match servers. In the client, the unit moves back from a wall in the same way as after a jump.</summary>
    public float pedalWallRushHasBackwardSpeed = 10;

    /// <summary>Point of the last jump at which the rush begins, in percent of the way up.</summary>
    public int generalMoveBeforeAttackParabolaPercent = 70;

    /// <summary>Time for which the unit takes aim before the rush, in seconds.</summary>
    public float generalMoveBeforeAttackWaitSecond = 0.5f, pedalWallBeforeAttackWaitSecond = 0.5f, closeRangeBeforeAttackWaitSecond = 0.5f;
}
