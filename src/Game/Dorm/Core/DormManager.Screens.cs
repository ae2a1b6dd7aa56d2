namespace Kelto.DormScene;

// Which screen is open. Each knows the one that it has taken the place of, or lies over.
public sealed partial class DormManager
{
    public UIControl? nowShowUI { get; private set; }

    /// <summary>Shows a screen in place of the one that is open.</summary>
    public void OpenUI(UIControl targetUI, EventArgs? e)
    {
        nowShowUI?.HideUI(null);
        Open(targetUI, e);
    }

    /// <summary>Lays a window over the screen that is open. That one can still be seen.</summary>
    public void OpenPopOutUI(UIControl targetUI, EventArgs? e)
    {
        nowShowUI?.EnableBlocksRaycasts(false);
        Open(targetUI, e);
    }

    /// <summary>Closes the screen or the window that is open.</summary>
    public void ReturnToPrevUI()
    {
        if (nowShowUI?.prevUI is not { } before) return;
        nowShowUI.HideUI(null);
        Return(before);
    }

    /// <summary>Closes all screens and windows over the room.</summary>
    public void ReturnToBaseUI()
    {
        for (var screen = nowShowUI; screen is not null && screen != baseUI; screen = screen.prevUI)
            if (screen.IsVisible()) screen.HideUI(null);
        Return(baseUI);
    }

    void Open(UIControl screen, EventArgs? e)
    {
        screen.prevUI = nowShowUI;
        screen.ShowUI(e);
        Take(screen);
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
        if (screen.bgm is [var music, ..]) AudioController.Instance?.PlayBGM(music);
    }
}
