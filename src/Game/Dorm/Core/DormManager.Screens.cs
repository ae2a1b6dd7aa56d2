namespace Kelto.DormScene;

// Which screen is open. Each knows the one that it has taken the place of, or lies over.
public sealed partial class DormManager
{
    /// <summary>All that stand in this scene. Whoever adds one there has it set up.</summary>
    List<UIControl> screens = [];

    public UIControl? nowShowUI { get; private set; }

    /// <summary>Shows a screen in place of the one that is open.</summary>
    public void OpenUI(UIControl targetUI, EventArgs? e) => Open(targetUI, e, static before => before.HideUI(null));

    /// <summary>Lays a window over the screen that is open. That one can still be seen.</summary>
    public void OpenPopOutUI(UIControl targetUI, EventArgs? e) => Open(targetUI, e, static before => before.EnableBlocksRaycasts(false));

    /// <summary>Closes the screen that is open. Whoever is told twice, as by a double tap, has closed it once.</summary>
    public void CloseUI(UIControl targetUI) => ClosePopOutUI(targetUI, null);

    /// <inheritdoc cref="CloseUI"/>
    /// <param name="completeAction">Runs when it can no longer be seen.</param>
    public void ClosePopOutUI(UIControl targetUI, Action? completeAction)
    {
        if (targetUI != nowShowUI || targetUI.prevUI is not { } before) return;
        targetUI.HideUI(completeAction);
        Return(before);
    }

    /// <summary>Closes the screen or the window that is open.</summary>
    public void ReturnToPrevUI()
    {
        if (nowShowUI is not null) ClosePopOutUI(nowShowUI, null);
    }

    /// <summary>Closes all screens and windows over the room.</summary>
    public void ReturnToBaseUI()
    {
        foreach (var screen in screens.Append(characterListUI!).Where(screen => screen != baseUI && screen.IsVisible())) screen.HideUI(null);
        Return(baseUI);
    }

    void Open(UIControl screen, EventArgs? e, Action<UIControl> leave)
    {
        if (screen == nowShowUI) return;
        screen.prevUI = nowShowUI;
        if (nowShowUI is not null) leave(nowShowUI);
        screen.ShowUI(e);
        Take(screen);
        // It may have refused to open.
        if (!screen.IsVisible()) ReturnToPrevUI();
    }

    void Return(UIControl screen)
    {
        if (screen.IsVisible()) screen.EnableBlocksRaycasts(true);
        else screen.ShowUI(null);
        Take(screen);
    }

    void Take(UIControl screen)
    {
        nowShowUI = screen;
        if (screen == baseUI)
        {
            baseUI.RefreshInfo();
            Core.GetSystem<DormEventSystem>()!.ShowEventBubble();
        }
        if (screen.bgm is [var music, ..]) AudioController.Instance?.PlayBGM(music);
    }
}
