namespace Kelto;

/// <summary>
/// When an effect acts. <see cref="UnitTurnStart"/> is the start of the turn of any unit, <see cref="RoundTurnStart"/> that of the unit that has the effect.
/// <see cref="UnitTurnOver"/> and <see cref="RoundTurnOver"/> differ in the same way.
/// </summary>
public enum UtilityActiveTiming
{
    Null, BattleStart, UnitTurnStart, UnitTurnOver, RoundTurnStart, RoundTurnOver, AnyAttackBefore, AnyAttackAfter,
    NormalAttackBefore, NormalAttackAfter, WeaponSkillBefore, WeaponSkillAfter, UltimateBefore, UltimateAfter,
    UnderAttackBefore, UnderAttackAfter, AnyAttackHit, UnderAttackHit, AnyAttackMiss, UnderAttackDodge, AnyAttackCri,
    UnderAttackCri, CounterAttackBefore, CounterAttackAfter, UnderCounterAttackOrIntercept, UnderCounterAttack,
    UnderIntercept, AnyoneRetreat, Retreat, Standby, Kill, BeKilled, AnyFriendSurrondingRetreat,
    FriendSurrondingRetreat, SelfBuff,
}
