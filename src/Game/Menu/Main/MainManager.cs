using Kelto.Networking;
using static Kelto.MainScene.FunctionButtonsUI_V2;

namespace Kelto.MainScene;

/// <summary>Shows the screens of the main menus one at a time, with what pops out over them, and knows the way back.</summary>
public sealed class MainManager : GameSceneManager<MainManager>
{
    [Authored] public MainUIControl mainUIControl = null!;
    [Authored] public TopMainUIControl topMainUIControl = null!;
    [Authored] public Camera UICamera = null!;

    readonly List<UIHistory> uiHistoryList = [];
    readonly List<UIControl> popOutUIHistoryList = [];
    UIControl? nowPopOutUI;
    JustEnteredUIState m_uiState;
    Action? m_onMainScreen;

    enum JustEnteredUIState
    {
        CheckLoginBonus, News, Done,
    }

    public bool IsInitDone { get; private set; }

    // These stand in scenes or places of their own and enter themselves here.
    public TeamUIControl? teamUIControl { get; set; }

    public CharacterListUIControl? characterListUIControl { get; set; }

    public AccessoryListUIControl? accessoryListUIControl { get; set; }

    public ItemListUIControl? itemListUIControl { get; set; }

    public BannerButtonUIControl? bannerButtonUIControl { get; set; }

    public MainGuildUIControl? mainGuildUIControl { get; set; }

    /// <summary>The main screen has the system menu among its own buttons, all others have the menu that leads from place to place.</summary>
    UIControl? nowShowUI
    {
        get => field.OrNull();
        set
        {
            var isMain = value == mainUIControl;
            ShortcutSceneManager.GetInstance()?.SetToggleButtonActive(!isMain);
            topMainUIControl.SetButtonActive(FunctionButtonType.SystemMenu, isMain);
            field = value;
        }
    }

    /// <summary>Sets up the screens, as soon as all scenes of the main menus are there.</summary>
    public async Task InitializeOpenUI(bool i_openMainUI)
    {
        await Task.WhenAll(
            InitializeUI(() => characterListUIControl),
            InitializeUI(() => teamUIControl),
            InitializeUI(() => bannerButtonUIControl));
        if (i_openMainUI) OpenUI(mainUIControl, null);
        if (GameManager.GetInstance()!.battleData is { isReturnExploreUI: true } battle)
        {
            battle.ClearData();
            AudioController.Instance?.SetBeginningBGM(MapUIControl.GetInstance()?.GetBGM(), AudioOrder.General);
        }
        IsInitDone = true;
    }

    /// <summary>Leads a player who has just come in past what is new.</summary>
    public void CheckJustEnteredUIState()
    {
        switch (m_uiState)
        {
            case JustEnteredUIState.CheckLoginBonus:
                // Whoever went elsewhere before the answer would never see what the day has brought.
                LoadUI.Cover(() => topMainUIControl.CheckLoginBonus(() =>
                {
                    CheckMailBox();
                    GoOn(JustEnteredUIState.News);
                }, refused: _ =>
                {
                    // The day's gift is asked for again when she has seen the rest.
                    GoOn(JustEnteredUIState.News);
                    return true;
                })).Forget();
                break;
            case JustEnteredUIState.News:
                OnMainScreen(() => topMainUIControl.OpenNormalNewsUI(() => GoOn(JustEnteredUIState.Done)));
                break;
            case JustEnteredUIState.Done:
                Notices.Begin();
                break;
        }

        void GoOn(JustEnteredUIState next)
        {
            m_uiState = next;
            CheckJustEnteredUIState();
        }
    }

    /// <summary>Runs now, or when a player who has gone on meanwhile comes back.</summary>
    public void OnMainScreen(Action action)
    {
        if (nowShowUI is null || nowShowUI == mainUIControl) action();
        else m_onMainScreen = action;
    }

    /// <summary>Goes a level deeper.</summary>
    public void OpenUI(UIControl? uiControl, EventArgs? e)
    {
        if (uiControl == null) return;
        if (nowShowUI is { } left)
        {
            left.HideUI(null);
            uiHistoryList.Add(new UIHistory(left, left.uiEvent));
        }
        Show(uiControl, e);
    }

    /// <summary>Shows another screen in place of this one, to which there is no way back.</summary>
    public void OpenSameLevelUI(UIControl? uiControl, EventArgs? e)
    {
        if (uiControl == null) return;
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
        Show(last.uiControl, last.uiEvent, isWayBack: true);
        if (last.uiControl == mainUIControl) CheckMailBox();
    }

    public void ReturnMainUI()
    {
        nowShowUI?.HideUI(null);
        ClearAllUIHistory();
        Show(mainUIControl, mainUIControl.uiEvent, isWayBack: true);
        CheckMailBox();
        MapUIControl.GetInstance()?.isStageUIActive = false;
    }

    /// <summary>From here the way back leads to the main screen.</summary>
    public void ClearAllUIHistory() => uiHistoryList.Clear();

    public bool IsNowShowUI(UIControl? uiControl) => uiControl != null && nowShowUI == uiControl;

    public UIControl? GetNowUIControl() => nowShowUI;

    public bool IsPreviousUI(UIControl? uiControl) => uiHistoryList is [.., var last] && last.uiControl == uiControl;

    /// <summary>Lays a screen over the others, which take no input meanwhile.</summary>
    public void OpenPopOutUI(UIControl? uiControl)
    {
        if (uiControl == null) return;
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

    /// <summary>Lets the secretary speak of letters that wait. They are fetched anew from time to time.</summary>
    public void CheckMailBox()
    {
        var mailBox = User.MailBoxNetwork;
        if (DateTime.Now - mailBox.LastGetAllTime > MailBoxNetwork.GetAllTimeSpan) mailBox.GetAllMails(Mention, refused: static _ => true);
        else Mention();

        void Mention()
        {
            if (!IsDestroyed && IsNowShowUI(mainUIControl) && mailBox.NonCompletedReadMailList.Count > 0) topMainUIControl.PlayMailTalk();
        }
    }

    public AudioClip? GetMainSceneBGM() => bgm;

    public void StartPlayLines() => topMainUIControl.StartPlayLines();

    public void SystemMaintance()
        => SystemUI.GetInstance()?.OpenDialog1Button(Tools.GetSystemText(SystemText.SystemMessage), Tools.GetSystemText(SystemText.FunctionNotOpenYet));

    protected override void DoAwake()
    {
        mainUIControl.Initialize(uiCanvasControl, uiCanvasTopControl);
        topMainUIControl.Initialize(uiCanvasControl, uiCanvasTopControl);
        topMainUIControl.RefreshRedDots();
        GameManager.GetInstance()!.SetCameraSetting();
        AudioController.Instance?.SetBeginningBGM(bgm, AudioOrder.Base);
    }

    protected override void OnDestroyed() => IsInitDone = false;

    void Show(UIControl uiControl, EventArgs? e, bool isWayBack = false)
    {
        Parting.Begin(isWayBack);
        uiControl.ShowUI(e);
        nowShowUI = uiControl;
        CheckBgm();
        if (uiControl != mainUIControl) return;
        topMainUIControl.RefreshInfo();
        var awaited = m_onMainScreen;
        m_onMainScreen = null;
        awaited?.Invoke();
    }

    /// <summary>A screen without music keeps what plays.</summary>
    void CheckBgm()
    {
        if (nowShowUI?.bgm is [var music, ..]) AudioController.Instance?.PlayBGM(music, false, 0);
    }

    async Task InitializeUI(Func<UIControl?> entry)
    {
        await MainThread.Until(() => entry() != null, 5);
        await entry()!.InitializeAsync(uiCanvasControl, uiCanvasTopControl);
    }

    /// <summary>A screen that was left, and what it had been opened with.</summary>
    readonly record struct UIHistory(UIControl uiControl, EventArgs? uiEvent);
}
