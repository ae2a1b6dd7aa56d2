namespace Kelto.DormScene;

// Opens and closes the screens of the dormitory. Each screen knows the previous one.
public sealed partial class DormManager
{
    /// <summary>All screens in the scene. <see cref="AfterLoadScene"/> initializes them.</summary>
    List<UIControl> screens = [];

    public UIControl? nowShowUI { get; private set; }

    /// <summary>Closes the current screen and opens another one.</summary>
    public void OpenUI(UIControl targetUI, EventArgs? e) => Open(targetUI, e, static previous => previous.HideUI(null));

    /// <summary>Opens a dialog over the current screen, which stays visible.</summary>
    public void OpenPopOutUI(UIControl targetUI, EventArgs? e) => Open(targetUI, e, static previous => previous.EnableBlocksRaycasts(false));

    /// <summary>Closes a screen if it is the current one. Otherwise, for example on a double tap, nothing happens.</summary>
    public void CloseUI(UIControl targetUI) => ClosePopOutUI(targetUI, null);

    /// <summary>Closes a screen or dialog if it is the current one.</summary>
    /// <param name="completeAction">Runs when the screen has faded out.</param>
    public void ClosePopOutUI(UIControl targetUI, Action? completeAction)
    {
        if (targetUI != nowShowUI || targetUI.prevUI is not { } previous) return;
        targetUI.HideUI(completeAction);
        ReturnTo(previous);
    }

    /// <summary>Closes the current screen or dialog.</summary>
    public void ReturnToPrevUI()
    {
        if (nowShowUI is not null) ClosePopOutUI(nowShowUI, null);
    }

    /// <summary>Closes all screens and dialogs and shows the room.</summary>
    public void ReturnToBaseUI()
    {
        foreach (var screen in screens.Append(characterListUI!).Where(screen => screen != baseUI && screen.IsVisible())) screen.HideUI(null);
        ReturnTo(baseUI);
    }

    void Open(UIControl screen, EventArgs? e, Action<UIControl> leave)
    {
        if (screen == nowShowUI) return;
        screen.prevUI = nowShowUI;
        if (nowShowUI is not null) leave(nowShowUI);
        screen.ShowUI(e);
        SetCurrent(screen);
        // If the screen has decided not to open, return to the previous one.
        if (!screen.IsVisible()) ReturnToPrevUI();
    }

    void ReturnTo(UIControl screen)
    {
        if (screen.IsVisible()) screen.EnableBlocksRaycasts(true);
        else screen.ShowUI(null);
        SetCurrent(screen);
    }

    void SetCurrent(UIControl screen)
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
