namespace Kelto.BattleScene;

public sealed partial class Fight
{
    /// <summary>Calculates all results of the current unit's attack before any animation starts. At least one target must be selected.</summary>
    public void Attack()
    {
        var actor = nowActionCharacter!;
        hasPendingMoves = true;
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

    /// <summary>Continues an attack after the minigame in which the player taps weak points (acupoints) of the target.</summary>
    /// <param name="clickedCount">Number of points that the player has tapped.</param>
    /// <param name="totalCount">Number of points that the player had to tap.</param>
    public void Acupoint(int clickedCount, int totalCount)
    {
        Rules.Resume(clickedCount, totalCount);
        AttackTargets(SkipsRemainingTargets ? clickTargets.Count : clickTargets.IndexOf(Rules.currentAttackAction!.underer) + 1);
    }

    /// <summary>
    /// True if the remaining targets are not attacked: the attacker is dead, or the target counter-attacks. Pole weapons continue with the next target after a
    /// counter-attack.
    /// </summary>
    bool SkipsRemainingTargets => nowActionCharacter!.IsDead
        || CounterAttacks.counterAttackInfo is { IsCounter: true } && nowActionCharacter.WeaponType != WeaponType.Pole;

    void AttackTargets(int first)
    {
        var actor = nowActionCharacter!;
        var counterAttack = CounterAttacks.counterAttackInfo!;
        foreach (var target in clickTargets.Skip(first).ToArray())
        {
            if (target.IsDead) continue;
            var action = Record(target, counterAttack);
            if (counterAttack.counterAttackType == CounterAttackType.Intercept)
            {
                action.Intercepter = counterAttack.enemy;
                Rules.UseAttack_Before(counterAttack.enemy!, actor);
                break;
            }
            Rules.UseAttack_Before(actor, target);
            if (action.acupoint || SkipsRemainingTargets) break;
        }
        // Don't move the attacker back yet. The player still has to tap weak points (acupoints) of the target, and this can prevent the counter-attack.
        if (Rules.IsWaitingForAcupoints || !counterAttack.isTrigger || actor.WeaponType == WeaponType.HorsePython) return;
        LandingSearch.SetPositionAfterCounterAttack(actor, counterAttack);
        actor.characterRoute?.WeaponBackwardPredictive(actor.FallPosition);
    }

    AttackAction Record(Character target, CounterAttackInfo? counterAttack)
    {
        var action = new AttackAction
        {
            attacker = nowActionCharacter!,
            underer = target,
            counterAttackType = counterAttack is { isTrigger: true } ? counterAttack.counterAttackType : CounterAttackType.NotSet,
            chance = counterAttack?.chance ?? 0,
        };
        Rules.roundAction.attackActions.Add(action);
        Rules.currentAttackAction = action;
        Rules.currentDeadCharacters = action.deadCharacters;
        return action;
    }
}
