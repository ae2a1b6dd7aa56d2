namespace Kelto.BattleScene;

public sealed partial class Fight
{
    /// <summary>Works out everything that comes of the actor's choice, before any of it is seen. There has to be a target.</summary>
    public void Attack()
    {
        var actor = nowActionCharacter!;
        isUnderWay = true;
        if (actor.IsUseUlt)
        {
            if (actor.UltimateSkill is null) return;
            Record(LastClickTarget!, null);
            Rules.UseUltimateSkill_Before(actor, LastClickTarget!);
            return;
        }

        CounterAttacks.FindCounterAttack();
        AttackTargets(0);
    }

    /// <summary>Goes on with an attack that has waited for the player to strike its target's acupoints.</summary>
    /// <param name="totalCount">How many there were.</param>
    public void Acupoint(int clickedCount, int totalCount)
    {
        Rules.Resume(clickedCount, totalCount);
        AttackTargets(IsAnswered ? clickTargets.Count : clickTargets.IndexOf(Rules.currentAttackAction!.underer) + 1);
    }

    /// <summary>The first target has struck back, after which only a long weapon goes on to the others.</summary>
    bool IsAnswered => nowActionCharacter!.IsDead
        || CounterAttacks.counterAttackInfo is { IsCounter: true } && nowActionCharacter.WeaponType != WeaponType.Pole;

    void AttackTargets(int first)
    {
        var actor = nowActionCharacter!;
        var answer = CounterAttacks.counterAttackInfo!;
        foreach (var target in clickTargets.Skip(first).ToArray())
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
            if (action.acupoint || IsAnswered) break;
        }
        // Acupoints may keep a target from answering after all.
        if (Rules.IsWaiting || !answer.isTrigger || actor.WeaponType == WeaponType.HorsePython) return;
        Landings.FallBack(actor, answer);
        actor.characterRoute?.WeaponBackwardPredictive(actor.FallPosition);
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
