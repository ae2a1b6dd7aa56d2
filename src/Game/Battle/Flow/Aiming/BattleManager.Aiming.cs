using Kelto.BattleScene;

namespace Kelto;

// At whom one can aim, and how it is shown whom that would reach.
public sealed partial class BattleManager
{
    /// <summary>Whoever is tinted must still be recognised.</summary>
    const float TintStrength = 0.2f;

    /// <summary>Lies over those with whom a planned attack has nothing to do.</summary>
    static readonly Color quiet = Color.FromBytes(70, 64, 100, 56);

    /// <summary>On which side the attack of whose turn it is looks for targets.</summary>
    public FactionLimitation Aim => Actor is { IsUseUlt: true, UltimateSkill: { } ultimate } ? ultimate.UltTargetFaction : FactionLimitation.Enemy;

    /// <summary>Whether whose turn it is can aim at anybody.</summary>
    public bool HasAim => Fight.Characters.GetAllCharacter().Exists(unit => CanAimAt(unit, Aim));

    /// <summary>Whom the attack would reach that the player plans.</summary>
    public List<Character> Victims { get; private set; } = [];

    /// <summary>Aims at somebody, whom the panels then show.</summary>
    public void AddToClickTargets(Character clicked)
    {
        Fight.AddToClickTargets(clicked);
        Core.GetSystem<ActionLineSystem>()?.OnTargetClickedEvent(clicked);
    }

    /// <summary>Aims at somebody else, while the player already looks for a place to land.</summary>
    public void AimInstead(Character clicked)
    {
        Fight.clickTargets.Clear();
        Core.GetSystem<ActionLineSystem>()!.ClearTargets();
        AddToClickTargets(clicked);
        Core.GetSystem<BattleCameraSystem>()!.StartClickOnEnemyMovement();
        ChangeState(new ClickFallAreaBattleState());
    }

    /// <summary>The nearest one under the pointer at whom whose turn it is can aim; nobody where the pointer is on a panel.</summary>
    public Character? FindTapped(FactionLimitation side) => Fight.RaycastAllCharacter(Core.GetSystem<BattleCameraSystem>()!.MainCamera, Input.Pointer)
        .Select(static hit => hit.transform.Object.Get<CharacterOnClick>()?.character).FirstOrDefault(unit => unit is not null && CanAimAt(unit, side));

    public bool CanAimAt(Character unit, FactionLimitation side)
    {
        if (unit.IsDead) return false;
        if (side == FactionLimitation.Self) return unit == Actor;
        if (side == FactionLimitation.Friend && unit.Faction != Faction.Sabrel || side == FactionLimitation.Enemy && unit.Faction != Faction.Monster)
            return false;
        // The frightened one does not dare, and the angry one sees only who has made her so.
        return !Fight.Rules.IsAfraidOf(Actor, unit) && (Actor?.HasBuff(UtilityCommand.ANGER) != true || Fight.Rules.IsAngryAt(Actor, unit));
    }

    /// <summary>Tints those whom an attack would reach, while others step back who have nothing to do with it. With nobody, all are as usual.</summary>
    public void ShowReached(ICollection<Character> reached)
    {
        var tint = ConfigTools.BattleRouteConfig.anotherConfig.An_OutGhostColor with { A = TintStrength };
        foreach (var unit in Fight.Characters.GetAllCharacter()) unit.model?.SetModelGhostColor(TintOf(unit), Color.Clear);

        Color TintOf(Character unit) => reached.Contains(unit) ? tint : reached.Count > 0 && !IsConcerned(unit) ? quiet : Color.Clear;
    }

    /// <summary>She has the turn, or a planned attack is about her.</summary>
    public bool IsConcerned(Character unit)
        => unit == Actor || Fight.clickTargets.Contains(unit) || unit.Appearance.hpObject.OrNull() is { IsConcerned: true };

    /// <summary>Outlines all whom a planned attack would reach, and tells of each what it would take.</summary>
    public void ShowVictims(List<Character> victims)
    {
        foreach (var spared in Victims.Except(victims).Except(Fight.clickTargets)) spared.Appearance.hpObject.OrNull()?.SetForecast(0);
        Victims = victims;
        battleOutline.RemoveTargetByType(BattleOutLineType.Ult);
        if (Victims is [var first, ..]) battleOutline.ChangeColorByFaction(first);
        foreach (var unit in Victims)
        {
            battleOutline.AddTarget(unit.Appearance.SceneObject, BattleOutLineType.Ult);
            Core.GetSystem<ActionLineSystem>()!.ShowForecast(unit);
        }
        ShowReached(Victims);
    }

    /// <summary>Tints those with whom somebody would make a formation, until others are reached.</summary>
    public void ShowJoined(IEnumerable<Character> members)
    {
        var tint = ConfigTools.BattleRouteConfig.anotherConfig.An_WayColor with { A = TintStrength };
        foreach (var unit in members) unit.model?.SetModelGhostColor(tint, Color.Clear);
    }
}
