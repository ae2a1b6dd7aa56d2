namespace Kelto.BattleScene;

/// <summary>How the player's units fight when they do so by themselves.</summary>
public sealed class AiStrategyUI : Component
{
    const string AutoUlt = "AutoUlt";

    [Authored] public Button closeBtn = null!;

    /// <summary>Whether they use their ultimates, too.</summary>
    [Authored] public Toggle autoUltimateOn = null!, autoUltimateOff = null!;

    /// <summary>Copied for each of them.</summary>
    [Authored] public AiStrategySection section = null!;

    Rows<AiStrategySection>? sections;

    /// <summary>What the player has chosen in an earlier battle.</summary>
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
