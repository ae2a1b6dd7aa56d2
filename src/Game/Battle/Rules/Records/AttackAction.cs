namespace Kelto.BattleScene;

/// <summary>One attack on one chosen target, with all that came of it.</summary>
public sealed class AttackAction
{
    public CounterAttackType counterAttackType;

    /// <summary>How likely an answer was, in percent, whether or not it came.</summary>
    public float chance;

    /// <summary>The player is to strike the target's acupoints.</summary>
    public bool acupoint;
    public bool IsWeaponSkill;
    public required Character attacker;
    public required Character underer;

    /// <summary>Who has stepped into the attacker's way.</summary>
    public Character? Intercepter;

    /// <summary>Of a heavy weapon, which throws its target back.</summary>
    public MoveBackAction? moveBackAction;

    public List<UtilityActing> attackBeforeUtilities { get; } = [];

    public List<UtilityActing> attackAfterUtilities { get; } = [];

    /// <summary>The hits in their order, answers among them.</summary>
    public List<DamageAction> damageActions { get; } = [];

    public List<Character> deadCharacters { get; } = [];

    public List<DamageAction> GetUndererDamageAction() => damageActions.FindAll(hit => hit.underer == underer);

    /// <summary>The attacker's hits on others.</summary>
    public List<DamageAction> FindUndererDamageAction() => damageActions.FindAll(hit => hit.underer != attacker && !hit.isFriendBuff);

    /// <summary>The hits that the attacker took in answer.</summary>
    public List<DamageAction> FindCounterAtkDamageAction()
        => counterAttackType == CounterAttackType.NotSet ? [] : damageActions.FindAll(hit => hit.underer == attacker && !hit.isFriendBuff);

    public List<DamageAction> FindBuffAction() => damageActions.FindAll(static hit => hit.isFriendBuff);

    /// <summary>What somebody's blows have done, the attacker's or those of whoever has answered.</summary>
    public List<DamageAction> HitsOf(Character striker) => striker == attacker ? FindUndererDamageAction() : FindCounterAtkDamageAction();
}
