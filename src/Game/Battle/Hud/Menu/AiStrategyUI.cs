namespace Kelto.BattleScene;

/// <summary>Page with the settings for automatic fighting.</summary>
public sealed class AiStrategyUI : Component
{
    const string AutoUlt = "AutoUlt";

    [Authored] public Button closeBtn = null!;

    /// <summary>Two options, of which one is selected: the player's units use their ultimates in automatic fighting, or they do not.</summary>
    [Authored] public Toggle autoUltimateOn = null!, autoUltimateOff = null!;

    /// <summary>Template for the row of one unit. It is copied for each unit of the player.</summary>
    [Authored] public AiStrategySection section = null!;

    Rows<AiStrategySection>? sections;

    /// <summary>True if the player's units use their ultimates in automatic fighting. The setting is saved for later battles.</summary>
    public static bool UsesUltimates
    {
        get => Settings.GetInt(AutoUlt, 1) != 0;
        private set
        {
            Settings.Set(AutoUlt, value ? 1 : 0);
            Core.GetSystem<AISystem>()!.SetAutoUlt(value);
        }
    }

    protected override void OnEnabled()
    {
        autoUltimateOn.Changed = null;
        (UsesUltimates ? autoUltimateOn : autoUltimateOff).IsOn = true;
        autoUltimateOn.Changed = static isOn => UsesUltimates = isOn;

        sections ??= new Rows<AiStrategySection>(section);
        sections.Clear();
        foreach (var unit in BattleManager.GetInstance()!.Fight.Characters.SabrelBattleList) sections.Add().Show(unit);
    }
}
