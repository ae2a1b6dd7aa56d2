namespace Kelto;

/// <summary>
/// When an effect acts. <see cref="UnitTurnStart"/> and <see cref="UnitTurnOver"/> are the start and end of the turn of any unit, <see cref="RoundTurnStart"/>
/// and <see cref="RoundTurnOver"/> those of the unit that has the effect.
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
