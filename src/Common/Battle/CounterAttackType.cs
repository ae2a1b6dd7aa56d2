namespace Kelto.BattleScene;

/// <summary>How somebody strikes back: on the attacker's way, or after the attack.</summary>
public enum CounterAttackType
{
    NotSet, Intercept, CounterAttack,
}
