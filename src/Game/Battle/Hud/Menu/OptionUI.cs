/*
 * Connects the buttons of the battle menu and switches between its two pages. Initialize must
 * finish first, because it finds the pages, binds the buttons and hides the menu. Open and Close
 * then show and hide it and inform the tutorial, if there is one.
 */
namespace Kelto.BattleScene;

/// <summary>Menu of a battle. The battle continues while the menu is open.</summary>
public sealed class OptionUI : BattlePanel
{
    AiStrategyUI strategyPage = null!;
    SettingUI controlPage = null!;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        (strategyPage, controlPage) = (Find("AiStrategyUI").Get<AiStrategyUI>()!, Find("SettingUI").Get<SettingUI>()!);
        Bind("Behind", Close);
        Bind("Frame/AiStrategy", () => OpenPage(strategyPage.Object));
        Bind("Frame/Setting", () => OpenPage(controlPage.Object));
        Bind("Frame/ExitBattle", static () => BattleManager.GetInstance()!.AskToGiveUp());
        Bind("Frame/ContinueBattle", Close);
        controlPage.closeBtn.Clicked = () => OpenPage(null);
        strategyPage.closeBtn.Clicked = () =>
        {
            OpenPage(null);
            UserNetwork.GetInstance()?.TutorialNetwork.TutorialQuest(TutorialQuestEnum.BattleSetAI).Forget();
        };

        // Without a tutorial, access is null and the loop has no effect, because the arguments of
        // a skipped call are not evaluated either.
        var access = TutorialControlManager.Instance?.AccessControl;
        foreach (var (type, button) in ((TutorialAccessType, string)[])[(TutorialAccessType.AiStrategy, "AiStrategy"), (TutorialAccessType.ExitBattle, "ExitBattle")])
            access?.InitBlocker(type, Find($"Frame/{button}"), Find($"Frame/{button}").Get<Image>()!, Find($"Frame/{button}/Text").Get<Text>()!);
        Hide(false);
    }

    public void Open()
    {
        OpenPage(null);
        Show(false);
        TutorialControlManager.Instance?.ActionControl.OnBattleOptionUIOpen();
    }

    /// <summary>
    /// Leaves the pages as they are; Open closes them before it shows the menu again.
    /// </summary>
    public void Close()
    {
        Hide(false);
        TutorialControlManager.Instance?.ActionControl.OnBattleOptionUIClose();
    }

    /// <summary>Opens one of the two pages beside the menu and closes the other one. Null closes both.</summary>
    void OpenPage(SceneObject? page)
    {
        // One comparison sets both the button's mark and the page, so they cannot disagree. For
        // the strategy page, the first pair becomes active and the second inactive; null matches
        // neither.
        foreach (var (button, other) in ((string, SceneObject)[])[("AiStrategy", strategyPage.Object), ("Setting", controlPage.Object)])
            Find($"Frame/{button}/On").ActiveSelf = other.ActiveSelf = other == page;
    }

    SceneObject Find(string path) => rootUI!.Child(path)!;

    void Bind(string path, Action tapped) => Find(path).Get<Button>()!.Clicked = tapped;
}
