namespace Kelto.BattleScene;

/// <summary>Chooses for the foes, and for units of the player that fight by themselves.</summary>
public sealed partial class AISystem : IGameSystem
{
    /// <summary>Whether the player's units may use their ultimates when they fight by themselves. Foes always may.</summary>
    public bool m_autoUltimateSkill { get; set; } = true;

    public void SetAutoUlt(bool turnOn) => m_autoUltimateSkill = turnOn;

    /// <summary>Aims for whose turn it is. Without a target she stands by.</summary>
    public void Choose(Fight fight)
    {
        var actor = fight.nowActionCharacter!;
        fight.clickTargets.Clear();
        List<Character> decided = [];
        fight.Overrides.CheckGMTarget(decided);
        if (decided.FirstOrDefault() is { } target) Aim(actor, target);
        else if (!fight.Rules.HasImmobilization(actor)) Choose(actor);
    }

    /// <summary>Nobody pays for an ultimate before there is somebody to use it on.</summary>
    void Choose(Character actor)
    {
        var isUltimate = actor.IsUseUlt || CheckUltimateSkill(actor);
        if ((isUltimate ? SelectForUltimate(actor) : SelectEnemy(actor)) is not { } target) return;
        if (isUltimate) actor.Fight.UseUltimate();
        Aim(actor, target);
    }

    /// <summary>Goes for a target with whose turn it is, and chooses where she lands. Where she has no place to land, nobody is aimed at.</summary>
    public void Aim(Character actor, Character target)
    {
        var fight = actor.Fight;
        fight.AddToClickTargets(target);
        if (actor.IsUseUlt) return;
        if (actor.WeaponType == WeaponType.Small) SelectExtraTarget(actor);
        if (actor.WeaponType is WeaponType.Hiderigami or WeaponType.HorsePython) return;

        if (fight.Overrides.CheckGMEnemyFall(out var place) || GetFallPosition(actor, out place)) fight.LandAt(place);
        else fight.clickTargets.Clear();
    }

    /// <summary>Returns whether the computer would use the ultimate of a unit now. In a match it never does, because only the player's button asks the server for it.</summary>
    public bool CheckUltimateSkill(Character actor)
        => (m_autoUltimateSkill || actor.Faction != Faction.Sabrel) && actor.Fight.Match is null && actor.Fight.CanUseUltimate(actor);
}
