using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Lets the player strike the acupoints of a target before the attack hits.</summary>
public sealed class ClickPointUI : BattlePanel
{
    AcupointGame game = null!;

    public int ClickedCount => game.ClickedCount;

    /// <summary>Number of points that the player must hit.</summary>
    public int ClickCount => game.ClickCount;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        game = rootUI!.Get<AcupointGame>()!;
    }

    /// <summary>Plays the game at normal speed. The routine ends with the game and always hides the panel.</summary>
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
