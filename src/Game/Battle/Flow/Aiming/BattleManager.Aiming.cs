using Kelto.BattleScene;

namespace Kelto;

// Choosing targets, and showing which units an attack would hit.
public sealed partial class BattleManager
{
    /// <summary>Opacity of the tint on a unit, as a fraction (0 to 1). The unit must remain recognisable.</summary>
    const float TintStrength = 0.2f;

    /// <summary>Tint of units that have nothing to do with the planned attack.</summary>
    static readonly Color quiet = Color.FromBytes(70, 64, 100, 56);

    /// <summary>Adds a target to the planned attack and shows it in the panels.</summary>
    public void AddToClickTargets(Character clicked)
    {
        Fight.AddToClickTargets(clicked);
        Core.GetSystem<ActionLineSystem>()?.OnTargetClickedEvent(clicked);
    }

    /// <summary>Replaces the target while the player already chooses a landing position.</summary>
    public void AimInstead(Character clicked)
    {
        Fight.clickTargets.Clear();
        Core.GetSystem<ActionLineSystem>()!.ClearTargets();
        AddToClickTargets(clicked);
        Core.GetSystem<BattleCameraSystem>()!.StartClickOnEnemyMovement();
        ChangeState(new ClickFallAreaBattleState());
    }

    /// <summary>Returns the nearest valid target under the pointer; null if there is none, or if the pointer is over a panel.</summary>
    public Character? FindTapped(FactionLimitation side)
    {
        var view = Core.GetSystem<BattleCameraSystem>()!.MainCamera;
        return FindVisible(view, side) ?? Fight.RaycastAllCharacter(view, Input.Pointer)
            .Select(static hit => hit.transform.Object.Get<CharacterOnClick>()?.character).FirstOrDefault(unit => unit is not null && CanAimAt(unit, side));
    }

    /// <summary>
    /// Returns the target whose visible body is under the pointer; null if there is none. The head of an animal, for example, is outside of its collider.
    /// </summary>
    Character? FindVisible(Camera view, FactionLimitation side)
    {
        if (Hits.First(Input.Pointer) is not null) return null;
        var ray = view.ScreenToRay(Input.Pointer);
        return Fight.Characters.GetAllCharacter().Where(unit => CanAimAt(unit, side))
            .Select(unit => (unit, Distance: (unit.model?.BodyRenderer as SkinnedMeshRenderer)?.FindDistance(ray)))
            .Where(static found => found.Distance is not null).OrderBy(static found => found.Distance).FirstOrDefault().unit;
    }

    /// <summary>Tints the units that an attack would hit and darkens the others. An empty list removes all tints.</summary>
    public void ShowReached(ICollection<Character> reached)
    {
        var tint = ConfigTools.BattleRouteConfig.anotherConfig.An_OutGhostColor with { A = TintStrength };
        foreach (var unit in Fight.Characters.GetAllCharacter()) unit.model?.SetModelGhostColor(TintOf(unit), Color.Clear);

        Color TintOf(Character unit) => reached.Contains(unit) ? tint : reached.Count > 0 && !IsConcerned(unit) ? quiet : Color.Clear;
    }

    /// <summary>Outlines all units that the planned attack would hit and shows the expected damage of each.</summary>
    public void ShowVictims(List<Character> victims)
    {
        foreach (var spared in Victims.Except(victims).Except(Fight.clickTargets)) Core.GetSystem<ActionLineSystem>()!.HideForecast(spared);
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

    /// <summary>Tints the units that would join a formation, until <see cref="ShowReached"/> is called.</summary>
    public void ShowJoined(IEnumerable<Character> members)
    {
        var tint = ConfigTools.BattleRouteConfig.anotherConfig.An_WayColor with { A = TintStrength };
        foreach (var unit in members) unit.model?.SetModelGhostColor(tint, Color.Clear);
    }
}
