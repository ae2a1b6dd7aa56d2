namespace Kelto.BattleScene;

/// <summary>Selects the actions of enemies, and of companions in automatic battle.</summary>
public sealed partial class AISystem : IGameSystem
{
    /// <summary>True if companions may use their ultimates in automatic battle. Enemies always may.</summary>
    public bool m_autoUltimateSkill { get; set; } = true;

    public void SetAutoUlt(bool turnOn) => m_autoUltimateSkill = turnOn;

    /// <summary>Selects the target and the landing position of the current unit. If there is no target, the unit does not attack.</summary>
    public void SelectAction(Fight fight)
    {
        var actor = fight.nowActionCharacter!;
        fight.clickTargets.Clear();
        List<Character> decided = [];
        fight.Overrides.CheckGMTarget(decided);
        if (decided.FirstOrDefault() is { } target) SelectTargetAndLanding(actor, target);
        else if (!fight.Rules.HasImmobilization(actor)) SelectAction(actor);
    }

    /// <summary>Selects a target, and starts the ultimate if the unit can use it. The ultimate is only paid for if there is a target.</summary>
    void SelectAction(Character actor)
    {
        var isUltimate = actor.IsUseUlt || CheckUltimateSkill(actor);
        if ((isUltimate ? SelectForUltimate(actor) : SelectEnemy(actor)) is not { } target) return;
        if (isUltimate) actor.Fight.UseUltimate();
        SelectTargetAndLanding(actor, target);
    }

    /// <summary>Selects this target and a landing position for the unit. If no landing position is free, the selection is cleared.</summary>
    public void SelectTargetAndLanding(Character actor, Character target)
    {
        var fight = actor.Fight;
        fight.AddToClickTargets(target);
        if (actor.IsUseUlt) return;
        if (actor.WeaponType == WeaponType.Small) SelectExtraTarget(actor);
        if (actor.WeaponType is WeaponType.Hiderigami or WeaponType.HorsePython) return;

        if (fight.Overrides.CheckGMEnemyFall(out var position) || GetFallPosition(actor, out position)) fight.SetLandingPosition(position);
        else fight.clickTargets.Clear();
    }

    /// <summary>
    /// Returns whether a computer-controlled unit uses its ultimate now. In a match between players, the result is always false, because only the player's
    /// button asks the server for permission.
    /// </summary>
    public bool CheckUltimateSkill(Character actor)
        => (m_autoUltimateSkill || actor.Faction != Faction.Sabrel) && actor.Fight.MatchServer is null && actor.Fight.CanUseUltimate(actor);
}
