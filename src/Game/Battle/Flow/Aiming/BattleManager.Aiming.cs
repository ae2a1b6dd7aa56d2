using Kelto.BattleScene;

namespace Kelto;

// Selecting targets, and showing which units an attack would hit.
public sealed partial class BattleManager
{
    /// <summary>Opacity of the tint on a unit, as a fraction (0 to 1). The unit must remain recognisable.</summary>
    const float TintStrength = 0.2f;

    /// <summary>Tint of units that are neither attacker nor target of the planned attack.</summary>
    static readonly Color unaffectedTint = Color.FromBytes(70, 64, 100, 56);

    /// <summary>Adds a target to the planned attack and shows it in the panels.</summary>
    public void AddToClickTargets(Character clicked)
    {
        Fight.AddToClickTargets(clicked);
        Core.GetSystem<ActionLineSystem>()?.OnTargetClickedEvent(clicked);
    }

    /// <summary>Replaces the target while the player already selects a landing position.</summary>
    public void ReplaceTarget(Character clicked)
    {
        Fight.clickTargets.Clear();
        Core.GetSystem<ActionLineSystem>()!.ClearTargets();
        AddToClickTargets(clicked);
        Core.GetSystem<BattleCameraSystem>()!.StartClickOnEnemyMovement();
        ChangeState(new ClickFallAreaBattleState());
    }

    /// <summary>Returns the nearest valid target under the pointer; null if there is none, or if the pointer is over a panel.</summary>
    public Character? FindTargetUnderPointer(FactionLimitation side)
    {
        var view = Core.GetSystem<BattleCameraSystem>()!.MainCamera;
        return FindModelUnderPointer(view, side) ?? Fight.RaycastAllCharacter(view, Input.Pointer)
            .Select(static hit => hit.transform.Object.Get<CharacterOnClick>()?.character).FirstOrDefault(unit => unit is not null && CanTarget(unit, side));
    }

    /// <summary>
    /// Returns the target whose visible model is under the pointer; null if there is none. The model can be larger than the collider: for example, the head of
    /// an animal is outside of it.
    /// </summary>
    Character? FindModelUnderPointer(Camera view, FactionLimitation side)
    {
        if (Hits.First(Input.Pointer) is not null) return null;
        var ray = view.ScreenToRay(Input.Pointer);
        return Fight.Characters.GetAllCharacter().Where(unit => CanTarget(unit, side))
            .Select(unit => (unit, Distance: (unit.model?.BodyRenderer as SkinnedMeshRenderer)?.FindDistance(ray)))
            .Where(static found => found.Distance is not null).OrderBy(static found => found.Distance).FirstOrDefault().unit;
    }

    /// <summary>Tints the units that an attack would hit, and darkens all units that have nothing to do with it. An empty list removes all tints.</summary>
    public void TintTargets(ICollection<Character> reached)
    {
        var tint = ConfigTools.BattleRouteConfig.anotherConfig.An_OutGhostColor with { A = TintStrength };
        foreach (var unit in Fight.Characters.GetAllCharacter()) unit.model?.SetModelGhostColor(TintOf(unit), Color.Clear);

        Color TintOf(Character unit) => reached.Contains(unit) ? tint : reached.Count > 0 && !IsInvolved(unit) ? unaffectedTint : Color.Clear;
    }

    /// <summary>Outlines all units that the planned attack would hit and shows the expected damage of each.</summary>
    public void PreviewHits(List<Character> victims)
    {
        foreach (var unaffected in PreviewedTargets.Except(victims).Except(Fight.clickTargets)) Core.GetSystem<ActionLineSystem>()!.HideForecast(unaffected);
        PreviewedTargets = victims;
        battleOutline.RemoveTargetByType(BattleOutLineType.Ult);
        if (PreviewedTargets is [var first, ..]) battleOutline.ChangeColorByFaction(first);
        foreach (var unit in PreviewedTargets)
        {
            battleOutline.AddTarget(unit.Appearance.SceneObject, BattleOutLineType.Ult);
            Core.GetSystem<ActionLineSystem>()!.ShowForecast(unit);
        }
        TintTargets(PreviewedTargets);
    }

    /// <summary>Tints the units that would join a formation, until <see cref="TintTargets"/> is called.</summary>
    public void TintFormation(IEnumerable<Character> members)
    {
        var tint = ConfigTools.BattleRouteConfig.anotherConfig.An_WayColor with { A = TintStrength };
        foreach (var unit in members) unit.model?.SetModelGhostColor(tint, Color.Clear);
    }
}
