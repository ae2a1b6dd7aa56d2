namespace Kelto;

/// <summary>
/// The moment at which an effect acts. <see cref="UnitTurnStart"/> is the start of anybody's turn, <see cref="RoundTurnStart"/> that of a turn of
/// whoever has the effect; so with <see cref="UnitTurnOver"/> and <see cref="RoundTurnOver"/>.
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
