namespace Referee;

/// <summary>
/// Simulates an attentive player. It attacks where the damage counts most, moves units into formations, and uses each ultimate as soon as possible.
/// </summary>
sealed class AttentivePlayer(AISystem ai)
{
    const int PositionsToTry = 8;

    public void Choose(Fight fight)
    {
        var actor = fight.nowActionCharacter!;
        if (actor.Faction == Faction.Monster || fight.Rules.HasImmobilization(actor)) ai.SelectAction(fight);
        else ChooseAction(fight, actor);
        foreach (var companion in fight.Characters.SabrelAliveList) fight.MoveToFrontForUltimate(companion, isActing: true);
    }

    void ChooseAction(Fight fight, Character actor)
    {
        fight.UseUltimate();
        fight.clickTargets.Clear();
        foreach (var enemy in actor.IsUseUlt ? OrderForUltimate(fight, actor) : OrderForAttack(fight, actor))
        {
            ai.SelectTargetAndLanding(actor, enemy);
            if (fight.clickTargets.Count > 0) break;
        }
        if (!actor.IsUseUlt && fight.clickTargets.Count > 0) MoveIntoFormation(fight, actor);
    }

    /// <summary>
    /// Returns the enemies in the order in which to attack them: first those that need the fewest hits to be defeated, and of these the strongest.
    /// </summary>
    static List<Character> OrderForAttack(Fight fight, Character actor)
    {
        return [.. AISystem.GetEnemies(actor).OrderBy(HitsNeeded).ThenByDescending(Tools.GetCombatValue)];

        int HitsNeeded(Character enemy)
            => (int)MathF.Ceiling(enemy.GetHp() / (float)fight.Strategy.PredictDamage(actor, enemy, actor.NormalAttack!, ActiveSkillType.NormalAttack));
    }

    /// <summary>Returns the enemies by the total damage of an ultimate on them, including the enemies around them. The highest comes first.</summary>
    static List<Character> OrderForUltimate(Fight fight, Character actor)
    {
        var order = AISystem.GetEnemies(actor).OrderByDescending(TotalDamage).ToList();
        fight.clickTargets.Clear();
        return order;

        int TotalDamage(Character enemy)
        {
            fight.clickTargets.Clear();
            fight.AddToClickTargets(enemy);
            return fight.Rules.FindUltimateTargets().Sum(target => Math.Min(target.GetHp(), fight.Strategy.PredictDamage(actor, target, actor.UltimateSkill!, ActiveSkillType.Ultimate)));
        }
    }

    /// <summary>Tries several random landing positions and uses the one with the largest formation.</summary>
    void MoveIntoFormation(Fight fight, Character actor)
    {
        var (best, memberCount) = (actor.FallPosition, CountMembers(actor.FallPosition));
        for (var i = 0; i < PositionsToTry; i++)
            if (ai.GetFallPosition(actor, out var position) && CountMembers(position) is var count && count > memberCount) (best, memberCount) = (position, count);
        fight.SetLandingPosition(best);

        int CountMembers(Vector3 position) => fight.Formations.Find(actor, unit => unit == actor ? position : unit.Position)?.Members.Length ?? 0;
    }
}
