namespace Kelto.BattleScene;

/// <summary>Record of an attack on one selected target, with all its results.</summary>
public sealed class AttackAction
{
    public CounterAttackType counterAttackType;

    /// <summary>Chance of a counter-attack or interception, in percent. It is also set if none happened.</summary>
    public float chance;

    /// <summary>True if the player may tap weak points of the target (acupoints) before the attack hits.</summary>
    public bool acupoint;
    public bool IsWeaponSkill;
    public required Character attacker;
    public required Character underer;

    /// <summary>The unit that has intercepted the attacker; null without an interception.</summary>
    public Character? Intercepter;

    /// <summary>Knockback of the target. Only heavy weapons cause it; null otherwise.</summary>
    public MoveBackAction? moveBackAction;

    public List<UtilityActing> attackBeforeUtilities { get; } = [];

    public List<UtilityActing> attackAfterUtilities { get; } = [];

    /// <summary>All hits in order, including those of a counter-attack.</summary>
    public List<DamageAction> damageActions { get; } = [];

    public List<Character> deadCharacters { get; } = [];

    public List<DamageAction> GetUndererDamageAction() => damageActions.FindAll(hit => hit.underer == underer);

    /// <summary>Returns the attacker's hits on other units. Skills that only support an ally don't count.</summary>
    public List<DamageAction> FindUndererDamageAction() => damageActions.FindAll(hit => hit.underer != attacker && !hit.isFriendBuff);

    /// <summary>Returns the hits that the attacker received from a counter-attack or interception.</summary>
    public List<DamageAction> FindCounterAtkDamageAction()
        => counterAttackType == CounterAttackType.NotSet ? [] : damageActions.FindAll(hit => hit.underer == attacker && !hit.isFriendBuff);

    public List<DamageAction> FindBuffAction() => damageActions.FindAll(static hit => hit.isFriendBuff);

    /// <summary>Returns the hits of one unit: the attacker, or the unit that has counter-attacked or intercepted.</summary>
    public List<DamageAction> GetHitsBy(Character unit) => unit == attacker ? FindUndererDamageAction() : FindCounterAtkDamageAction();
}
