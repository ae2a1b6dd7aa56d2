using Kelto.Networking;
using static Kelto.MainScene.FunctionButtonsUI_V2;

namespace Kelto.MainScene;

// The main screen, and what it shows to a player who has just logged in.
public sealed partial class MainManager
{
    [Authored] public MainUIControl mainUIControl = null!;
    [Authored] public TopMainUIControl topMainUIControl = null!;

    JustEnteredUIState m_uiState;

    enum JustEnteredUIState
    {
        CheckLoginBonus, News, Done,
    }

    public BannerButtonUIControl? bannerButtonUIControl { get; set; }

    private partial UIControl Home => mainUIControl;

    /// <summary>Sets up the screens of the main menus. Waits until the scene of each screen is loaded.</summary>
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

    /// <summary>Shows a player who has just logged in the daily reward, then the news, then notices about errands and stages.</summary>
    public void CheckJustEnteredUIState()
    {
        switch (m_uiState)
        {
            case JustEnteredUIState.CheckLoginBonus:
                // Cover the screen until the response arrives. Otherwise, the player could open another screen and miss the reward.
                LoadUI.Cover(() => topMainUIControl.CheckLoginBonus(() =>
                {
                    CheckMailBox();
                    GoOn(JustEnteredUIState.News);
                }, handleError: _ =>
                {
                    // The request for the daily reward has failed. Continue with the news; the request is repeated after them.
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

    public partial void CheckMailBox()
    {
        var mailBox = User.MailBoxNetwork;
        if ((DateTime.Now - mailBox.LastGetAllTime).Duration() > MailBoxNetwork.GetAllTimeSpan) mailBox.GetAllMails(Mention, handleError: static _ => true);
        else Mention();

        void Mention()
        {
            if (!IsDestroyed && IsNowShowUI(mainUIControl) && mailBox.NonCompletedReadMailList.Count > 0) topMainUIControl.PlayMailTalk();
        }
    }

    public void StartPlayLines() => topMainUIControl.StartPlayLines();

    public partial void LetSecretarySpeak(bool canSpeak)
    {
        if (canSpeak) topMainUIControl.RefreshSecretaryName();
        else topMainUIControl.mainSceneTalkLines.HideUI();
    }

    partial void OnReturnedHome() => MapUIControl.GetInstance()?.isStageUIActive = false;

    /// <summary>Shows the right menu button: the system menu on the main screen, the shortcut menu on all others.</summary>
    partial void OnScreenChanged(UIControl? shown)
    {
        var isMain = shown == mainUIControl;
        ShortcutSceneManager.GetInstance()?.SetToggleButtonActive(!isMain);
        topMainUIControl.SetButtonActive(FunctionButtonType.SystemMenu, isMain);
        if (!isMain) return;
        topMainUIControl.RefreshInfo();
    }

    protected override void DoAwake()
    {
        mainUIControl.Initialize(uiCanvasControl, uiCanvasTopControl);
        topMainUIControl.Initialize(uiCanvasControl, uiCanvasTopControl);
        topMainUIControl.RefreshRedDots();
        GameManager.GetInstance()!.SetCameraSetting();
        AudioController.Instance?.SetBeginningBGM(bgm, AudioOrder.Base);
    }

    async Task InitializeUI(Func<UIControl?> entry)
    {
        await MainThread.Until(() => entry().Exists(), 5);
        await entry()!.InitializeAsync(uiCanvasControl, uiCanvasTopControl);
    }
}
