using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Panel with the acupoint minigame: before an attack hits, the player taps points on the target to increase the damage.</summary>
public sealed class ClickPointUI : BattlePanel
{
    AcupointGame game = null!;

    public int ClickedCount => game.ClickedCount;

    /// <summary>Number of points that the player must hit to win the minigame.</summary>
    public int ClickCount => game.ClickCount;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        game = rootUI!.Get<AcupointGame>()!;
    }

    /// <summary>
    /// Plays the acupoint minigame, and then hides the panel. The game has normal speed, even if the player has selected a higher battle speed.
    /// </summary>
    public IEnumerator Play(Character attacker, Character target)
    {
        var rules = attacker.Fight.Acupoints;
        GameTime.SetTimeScale(1);
        Show(false);
        try
        {
            AudioController.Instance?.PlaySE(BattleManager.GetInstance()!.battleAudioConfig.AcupointStartSE, null);
            yield return game.Play(attacker.Appearance.AssetInfo, target.Appearance.AssetInfo, rules.duration, rules.addClickCount);
        }
        finally
        {
            Hide(false);
            if (BattleManager.GetInstance() is not null) GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord);
        }
    }
}
