namespace Kelto.MainScene;

/// <summary>
/// Shows the screens of the main menus one at a time, and remembers the previous screens, to which the player can return. A pop-out is a window above the
/// current screen. This class has parts in many folders: each folder of <c>Menu</c> adds the property for its own screen.
/// </summary>
public sealed partial class MainManager : GameSceneManager<MainManager>
{
    [Authored] public Camera UICamera = null!;

    readonly List<UIHistory> uiHistoryList = [];
    readonly List<UIControl> popOutUIHistoryList = [];
    UIControl? nowPopOutUI;
    Action? m_onMainScreen;

    public bool IsInitDone { get; private set; }

    UIControl? nowShowUI
    {
        get => field.OrNull();
        set
        {
            field = value;
            OnScreenChanged(value);
        }
    }

    /// <summary>The main screen. The return button leads to it when no other previous screen is left.</summary>
    private partial UIControl Home { get; }

    /// <summary>
    /// Lets the secretary, the unit on the main screen, mention unread mail. If the last request is too old, the mail is loaded from the server first.
    /// </summary>
    public partial void CheckMailBox();

    /// <summary>Allows or forbids the secretary to speak on the main screen. She is silent while the player selects another secretary.</summary>
    public partial void LetSecretarySpeak(bool canSpeak);

    /// <summary>Called when the player returns directly to the main screen.</summary>
    partial void OnReturnedHome();

    /// <summary>Called when another screen is shown.</summary>
    partial void OnScreenChanged(UIControl? shown);

    /// <summary>Runs an action on the main screen: now, or when the player returns there. Only the latest waiting action is kept.</summary>
    public void OnMainScreen(Action action)
    {
        if (nowShowUI is null || nowShowUI == Home) action();
        else m_onMainScreen = action;
    }

    /// <summary>Opens a screen one level deeper. <see cref="ReturnPrevUI"/> leads back to the current one.</summary>
    public void OpenUI(UIControl? uiControl, EventArgs? e)
    {
        if (!uiControl.Exists()) return;
        if (nowShowUI is { } left)
        {
            left.HideUI(null);
            uiHistoryList.Add(new UIHistory(left, left.uiEvent));
        }
        Show(uiControl, e);
    }

    /// <summary>Replaces the current screen by another one on the same level. The player cannot return to the replaced screen.</summary>
    public void OpenSameLevelUI(UIControl? uiControl, EventArgs? e)
    {
        if (!uiControl.Exists()) return;
        nowShowUI?.HideUI(null);
        Show(uiControl, e);
    }

    public void ReturnPrevUI()
    {
        if (uiHistoryList is not [.., var last])
        {
            ReturnMainUI();
            return;
        }
        uiHistoryList.RemoveAt(uiHistoryList.Count - 1);
        nowShowUI?.HideUI(null);
        Show(last.uiControl, last.uiEvent, isReturn: true);
        if (last.uiControl == Home) CheckMailBox();
    }

    public void ReturnMainUI()
    {
        nowShowUI?.HideUI(null);
        ClearAllUIHistory();
        Show(Home, Home.uiEvent, isReturn: true);
        CheckMailBox();
        OnReturnedHome();
    }

    /// <summary>Clears the list of previous screens. The next return leads to the main screen.</summary>
    public void ClearAllUIHistory() => uiHistoryList.Clear();

    public bool IsNowShowUI(UIControl? uiControl) => uiControl.Exists() && nowShowUI == uiControl;

    public UIControl? GetNowUIControl() => nowShowUI;

    public bool IsPreviousUI(UIControl? uiControl) => uiHistoryList is [.., var last] && last.uiControl == uiControl;

    /// <summary>Opens a pop-out over the current screen. The screen takes no input until the pop-out is closed.</summary>
    public void OpenPopOutUI(UIControl? uiControl)
    {
        if (!uiControl.Exists()) return;
        nowShowUI?.EnableInteractable(false);
        if (nowPopOutUI is { } covered)
        {
            covered.EnableInteractable(false);
            popOutUIHistoryList.Add(covered);
        }
        uiControl.ShowUI(null);
        nowPopOutUI = uiControl;
        CheckBgm();
    }

    public void CloseNowPopOutUI()
    {
        if (nowPopOutUI is null) return;
        nowPopOutUI.HideUI(null);
        nowPopOutUI = popOutUIHistoryList.LastOrDefault();
        if (nowPopOutUI is not null) popOutUIHistoryList.RemoveAt(popOutUIHistoryList.Count - 1);
        (nowPopOutUI ?? nowShowUI)?.EnableInteractable(true);
        CheckBgm();
    }

    public void CloseAllPopOutUI()
    {
        if (nowPopOutUI is null) return;
        nowPopOutUI.HideUI(null);
        nowPopOutUI = null;
        foreach (var covered in popOutUIHistoryList)
        {
            covered.HideUI(null);
            covered.EnableInteractable(true);
        }
        popOutUIHistoryList.Clear();
        nowShowUI?.EnableInteractable(true);
        CheckBgm();
    }

    public AudioClip? GetMainSceneBGM() => bgm;

    public void SystemMaintance()
        => SystemUI.GetInstance()?.OpenDialog1Button(Tools.GetSystemText(SystemText.SystemMessage), Tools.GetSystemText(SystemText.FunctionNotOpenYet));

    protected override void OnDestroyed()
    {
        IsInitDone = false;
        base.OnDestroyed();
    }

    void Show(UIControl uiControl, EventArgs? e, bool isReturn = false)
    {
        ScreenTransition.Begin(isReturn);
        uiControl.ShowUI(e);
        nowShowUI = uiControl;
        CheckBgm();
        if (uiControl != Home) return;
        var awaited = m_onMainScreen;
        m_onMainScreen = null;
        awaited?.Invoke();
    }

    /// <summary>Plays the music of the current screen. If the screen has none, the current music continues.</summary>
    void CheckBgm()
    {
        if (nowShowUI?.bgm is [var music, ..]) AudioController.Instance?.PlayBGM(music, false, 0);
    }

    /// <summary>A previous screen to which the player can return, and the arguments with which it was opened.</summary>
    readonly record struct UIHistory(UIControl uiControl, EventArgs? uiEvent);
}
