namespace Referee;

/// <summary>
/// Simulates an attentive player. It attacks where the damage counts most, moves units into formations, and uses each ultimate as soon as possible.
/// </summary>
sealed class Attentive(AISystem computer)
{
    const int PlacesTried = 8;

    public void Choose(Fight fight)
    {
        var actor = fight.nowActionCharacter!;
        if (actor.Faction == Faction.Monster || fight.Rules.HasImmobilization(actor)) computer.Choose(fight);
        else Lead(fight, actor);
        foreach (var friend in fight.Characters.SabrelAliveList) fight.StepForward(friend, isActing: true);
    }

    void Lead(Fight fight, Character actor)
    {
        fight.UseUltimate();
        fight.clickTargets.Clear();
        foreach (var foe in actor.IsUseUlt ? OrderForUltimate(fight, actor) : OrderForAttack(fight, actor))
        {
            computer.Aim(actor, foe);
            if (fight.clickTargets.Count > 0) break;
        }
        if (!actor.IsUseUlt && fight.clickTargets.Count > 0) FormUp(fight, actor);
    }

    /// <summary>
    /// Returns the enemies in the order in which to attack them: first those that need the fewest hits to be defeated, and of these the strongest.
    /// </summary>
    static List<Character> OrderForAttack(Fight fight, Character actor)
    {
        return [.. AISystem.GetEnemies(actor).OrderBy(BlowsNeeded).ThenByDescending(Tools.GetCombatValue)];

        int BlowsNeeded(Character foe)
            => (int)MathF.Ceiling(foe.GetHp() / (float)fight.Strategy.PredictDamage(actor, foe, actor.NormalAttack!, ActiveSkillType.NormalAttack));
    }

    /// <summary>Returns the enemies by the total damage of an ultimate on them, including the enemies around them. The highest comes first.</summary>
    static List<Character> OrderForUltimate(Fight fight, Character actor)
    {
        var order = AISystem.GetEnemies(actor).OrderByDescending(HealthTaken).ToList();
        fight.clickTargets.Clear();
        return order;

        int HealthTaken(Character foe)
        {
            fight.clickTargets.Clear();
            fight.AddToClickTargets(foe);
            return fight.Rules.FindUltimateTargets().Sum(victim => Math.Min(victim.GetHp(), fight.Strategy.PredictDamage(actor, victim, actor.UltimateSkill!, ActiveSkillType.Ultimate)));
        }
    }

    /// <summary>Tries several random landing positions and uses the one with the largest formation.</summary>
    void FormUp(Fight fight, Character actor)
    {
        var (best, corners) = (actor.FallPosition, CornersAt(actor.FallPosition));
        for (var i = 0; i < PlacesTried; i++)
            if (computer.GetFallPosition(actor, out var place) && CornersAt(place) is var more && more > corners) (best, corners) = (place, more);
        fight.LandAt(best);

        int CornersAt(Vector3 place) => fight.Formations.Find(actor, unit => unit == actor ? place : unit.Position)?.Members.Length ?? 0;
    }
}
