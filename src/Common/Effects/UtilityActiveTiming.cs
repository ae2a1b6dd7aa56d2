namespace Kelto;

/// <summary>The moment at which an effect acts.</summary>
public enum UtilityActiveTiming
{
    Null, BattleStart, UnitTurnStart, UnitTurnOver, RoundTurnStart, RoundTurnOver, AnyAttackBefore, AnyAttackAfter,
    NormalAttackBefore, NormalAttackAfter, WeaponSkillBefore, WeaponSkillAfter, UltimateBefore, UltimateAfter,
    UnderAttackBefore, UnderAttackAfter, AnyAttackHit, UnderAttackHit, AnyAttackMiss, UnderAttackDodge, AnyAttackCri,
    UnderAttackCri, CounterAttackBefore, CounterAttackAfter, UnderCounterAttackOrIntercept, UnderCounterAttack,
    UnderIntercept, AnyoneRetreat, Retreat, Standby, Kill, BeKilled, AnyFriendSurrondingRetreat,
    FriendSurrondingRetreat, SelfBuff,
}
