namespace Kelto;

/// <summary>The records of pole weapons know several rushes: after a hop, off a wall and straight ahead, with and without a way back.</summary>
public sealed class PoleWeaponConfig : MeleeWeaponConfig
{
    public float generalMoveRushHasBackwardSpeed = 10, generalMoveRushNoBackwardSpeed = 10;
    public float pedalWallRushNoBackwardSpeed = 10, closeRangeRushNoBackwardSpeed = 10;

    /// <summary>For servers of duels alone: here she comes back from a wall as from a hop.</summary>
    public float pedalWallRushHasBackwardSpeed = 10;

    /// <summary>How far along the last arc the rush begins, in percent.</summary>
    public int generalMoveBeforeAttackParabolaPercent = 70;

    /// <summary>The seconds for which the unit takes aim.</summary>
    public float generalMoveBeforeAttackWaitSecond = 0.5f, pedalWallBeforeAttackWaitSecond = 0.5f, closeRangeBeforeAttackWaitSecond = 0.5f;
}
