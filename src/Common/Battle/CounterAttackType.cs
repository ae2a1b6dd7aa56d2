namespace Kelto.BattleScene;

/// <summary>How a unit strikes back: it intercepts the attacker on its path, or counter-attacks afterwards.</summary>
public enum CounterAttackType
{
    NotSet, Intercept, CounterAttack,
}
