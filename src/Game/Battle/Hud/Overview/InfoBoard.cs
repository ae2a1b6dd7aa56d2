namespace Kelto.BattleScene;

/// <summary>Shows a list of all units with their status effects, or a list of what the terrain does to units.</summary>
public sealed class InfoBoard : Component
{
    /// <summary>Tabs that select what the panel lists, in the order of <see cref="InfoTab"/>.</summary>
    [Authored] public Toggle[] tabs = null!;

    [Authored] public Button close = null!, behind = null!;
    [Authored] public BattleBuffInfoUI unitRow = null!;
    [Authored] public BattleInfoUIBuffSection eventRow = null!;
    [Authored] public SceneObject nothing = null!;

    Rows<BattleBuffInfoUI>? units;
    Rows<BattleInfoUIBuffSection>? events;

    public void Show(List<Character> all)
    {
        Clear();
        foreach (var unit in all) units!.Add().Show(unit);
        nothing.ActiveSelf = all.Count == 0;
    }

    /// <summary>Lists what the terrain does to units. If the same effect occurs in several places, it is listed once.</summary>
    public void Show(List<Utility> terrain)
    {
        Clear();
        foreach (var effect in terrain.Where(static effect => effect.Preset.icon != "").DistinctBy(static effect => effect.ID))
            events!.Add().Show(effect);
        nothing.ActiveSelf = events!.Count == 0;
    }

    void Clear()
    {
        (units ??= new Rows<BattleBuffInfoUI>(unitRow)).Clear();
        (events ??= new Rows<BattleInfoUIBuffSection>(eventRow)).Clear();
    }
}
