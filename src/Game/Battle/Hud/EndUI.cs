namespace Kelto.BattleScene;

/// <summary>How the battle went.</summary>
[Unbuilt]
public sealed class EndUI : BattlePanel
{
    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        Hide(false);
    }

    /// <param name="i_onComplete">What goes on instead of leaving the battle, if anything.</param>
    public void ShowVictory(List<Spoil> i_dropList, int i_battleFatigue, Action? i_onComplete) => Tell("勝利", true, i_onComplete);

    /// <inheritdoc cref="ShowVictory"/>
    public void ShowFail(Action? i_onComplete) => Tell("敗北", false, i_onComplete);

    void Tell(string outcome, bool isVictory, Action? onComplete)
    {
        var sounds = BattleManager.GetInstance()!.battleAudioConfig;
        AudioController.Instance?.PlayBGM(isVictory ? sounds.VictoryBGM : sounds.FailBGM);
        rootUI!.Child("Title")!.Get<Text>()!.Value = outcome;
        var leave = rootUI.Child("Leave")!;
        leave.ActiveSelf = true;
        leave.Get<Button>()!.Clicked = onComplete ?? (() => GameManager.GetInstance()!.ExitBattleScene!(isVictory));
    }
}
