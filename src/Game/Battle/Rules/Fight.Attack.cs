namespace Kelto.BattleScene;

public sealed partial class Fight
{
    /// <summary>Works out everything that comes of the actor's choice, before any of it is seen. There has to be a target.</summary>
    public void Attack()
    {
        var actor = nowActionCharacter!;
        if (actor.IsUseUlt)
        {
            if (actor.UltimateSkill is null) return;
            Record(LastClickTarget!, null);
            Rules.UseUltimateSkill_Before(actor, LastClickTarget!);
            return;
        }

        CounterAttacks.FindCounterAttack();
        var answer = CounterAttacks.counterAttackInfo!;
        foreach (var target in clickTargets.ToArray())
        {
            if (target.IsDead) continue;
            var action = Record(target, answer);
            if (answer.counterAttackType == CounterAttackType.Intercept)
            {
                action.Intercepter = answer.enemy;
                Rules.UseAttack_Before(answer.enemy!, actor);
                break;
            }
            Rules.UseAttack_Before(actor, target);
            if (actor.IsDead || action.acupoint || answer is { counterAttackType: CounterAttackType.CounterAttack, isTrigger: true } && actor.WeaponType != WeaponType.Pole) break;
        }
        if (answer.isTrigger) Landings.FallBack(actor, answer);
    }

    AttackAction Record(Character target, CounterAttackInfo? answer)
    {
        var action = new AttackAction
        {
            attacker = nowActionCharacter!,
            underer = target,
            counterAttackType = answer is { isTrigger: true } ? answer.counterAttackType : CounterAttackType.NotSet,
            chance = answer?.chance ?? 0,
        };
        Rules.roundAction.attackActions.Add(action);
        Rules.currentAttackAction = action;
        Rules.currentDeadCharacters = action.deadCharacters;
        return action;
    }
}
