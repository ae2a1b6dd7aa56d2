using Kelto.Networking;
using static Kelto.MainScene.FunctionButtonsUI_V2;

namespace Kelto.MainScene;

/// <summary>
/// Controls everything that is displayed above the secretary on the main screen: buttons, player name and level, spoken text, login bonus and news.
/// </summary>
public sealed class TopMainUIControl : UIControl
{
    static bool m_hasHandledLoginBonusDataError;

    [Authored] public FunctionButtonsUIControl_V2 functionButtonsUIControl_V2 = null!;
    [Authored] public PlayerInfoUIControl_V2 playerInfoUIControl_V2 = null!;
    [Authored] public LoginBonusUI loginBonusUI = null!;
    [Authored] public NewsUI newsUI = null!;
    [Authored] public AnnouncementUI announcementUI = null!;
    [Authored] public MainSceneTalkLines mainSceneTalkLines = null!;

    static TopMainUIControl() => Loop.Restarted += static () => m_hasHandledLoginBonusDataError = false;

    [Authored] public FullScreenBtnUI FullScreenBtnUI { get; private set; } = null!;

    /// <summary>True if the login bonus or the news are open above the main screen.</summary>
    public bool IsWindowOpen => loginBonusUI.activeInHierarchy || newsUI.activeInHierarchy || announcementUI.activeInHierarchy;

    static DismantlingCheckUI? DismantlingCheck => SystemUI.GetInstance()?.dismantlingCheckUI;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        mainSceneTalkLines.Init();
        RefreshSecretaryName();
        functionButtonsUIControl_V2.Initialize(null, null);
        playerInfoUIControl_V2.Initialize(null, null);
        FullScreenBtnUI.Initialize(FullScreenBtnUI.Object, this);
        loginBonusUI.Initialize(loginBonusUI.Object, this);
        newsUI.Initialize(newsUI.Object, this);
        announcementUI.Initialize(announcementUI.Object, this);
        User.UserNetworkEvent.MailBoxHintUpdate.Register(RefreshMailRedDot);
        User.UserNetworkEvent.QuestNotifyMarkUpdate.Register(RefreshQuestRedDot);
        User.UserNetworkEvent.StageMarkUpdate.Register(RefreshStageRedDot);
        User.UserNetworkEvent.OffersUpdate.Register(RefreshOfferRedDot);
    }

    /// <summary>Updates the player's level, the next stage and the badge of the map.</summary>
    public void RefreshInfo()
    {
        playerInfoUIControl_V2.RefreshLevel();
        RefreshStageRedDot();
    }

    public void RefreshRedDots()
    {
        RefreshQuestRedDot();
        RefreshOfferRedDot();
        RefreshMailRedDot();
        RefreshStageRedDot();
    }

    public void SetButtonActive(FunctionButtonType i_type, bool i_active) => functionButtonsUIControl_V2.SetButtonActive(i_type, i_active);

    public void RefreshSecretaryName()
    {
        mainSceneTalkLines.HideUI();
        mainSceneTalkLines.SetSecretaryName(SystemTools.GetSecretaryName());
        // <c>HideUI</c> has disabled the object that lets the secretary speak from time to time. Enable it again for the new secretary.
        mainSceneTalkLines.Object.ActiveSelf = true;
    }

    public void StartPlayLines() => mainSceneTalkLines.OnPlayMainSceneTalkClick();

    public void PlayMailTalk() => mainSceneTalkLines.PlayMailTalk();

    /// <summary>Opens the news if there is something that every player must see. If there is nothing, only the banners are shown.</summary>
    public void OpenNormalNewsUI(Action? i_onClose) => announcementUI.OpenNormalNews(i_onClose);

    public void ForceOpenNormalNewsUI(Action? i_onClose) => announcementUI.ForceOpenNormalNews(i_onClose);

    /// <summary>
    /// Requests the login bonus. On the first login of a day, the calendar with the bonus opens. If there is no data for the month, an empty calendar opens,
    /// but only once until the player returns to the title.
    /// </summary>
    /// <param name="i_onClose">Runs when the player has closed the calendar, or at once if the calendar does not open.</param>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    /// <returns>Completes when the calendar is ready or not needed.</returns>
    public async Task CheckLoginBonus(Action i_onClose, Func<SBErrorCode, bool>? handleError = null)
    {
        var hasNoGifts = false;
        var bonus = await User.LoginBonusNetwork.CheckLoginBonus(dataError: () => hasNoGifts = true, handleError: handleError);
        if (IsDestroyed || bonus is null && !hasNoGifts) return;
        var isShown = bonus is { newBonus: true } || hasNoGifts && !m_hasHandledLoginBonusDataError;
        m_hasHandledLoginBonusDataError |= hasNoGifts;
        if (isShown) await OpenLoginBonus(bonus ?? new LoginBonusResponseMsg(), i_onClose);
        else i_onClose();
    }

    public void OpenDismantlingCheckBox_Character(List<long> sbIDs, Action<long> removeAction, Action confirmAction, AccessoryListUI.AccessoryResource resource)
        => DismantlingCheck?.OpenCheckBox_Character(sbIDs, removeAction, confirmAction, resource);

    public void OpenDismantlingCheckBox_Accessory(List<long> accessoryIDs, Action<long> removeAction, Action confirmAction, AccessoryListUI.AccessoryResource resource)
        => DismantlingCheck?.OpenCheckBox_Accessory(accessoryIDs, removeAction, confirmAction, resource);

    public void OpenDismantlingCheckBox_Accessory(DismantlingPreset preset, Action confirmAction)
        => DismantlingCheck?.OpenCheckBox_Accessory(preset, confirmAction);

    public void UpdateCheckBoxResources(AccessoryListUI.AccessoryResource resource) => DismantlingCheck?.SetResourcesText(resource);

    public override void EnableInteractable(bool enable) => loginBonusUI.EnableInteractable(enable);

    public override void EnableBlocksRaycasts(bool enable) => loginBonusUI.EnableBlocksRaycasts(enable);

    protected override void OnUpdate() => mainSceneTalkLines.AutoPlayUpdate();

    async Task OpenLoginBonus(LoginBonusResponseMsg bonus, Action onClose)
    {
        var days = LoginBonusPreset.Instance.GetMonthLoginBonusPreset(bonus.year, bonus.month);
        await loginBonusUI.SetInfo(days, $"總登入天數：{bonus.totalCount}日", bonus.daysCount, bonus.IsResetSpaTicket, bonus.SpaTicketQuantity);
        MainManager.GetInstance()?.OnMainScreen(() =>
        {
            loginBonusUI.Show(false);
            loginBonusUI.SetCloseUICallback(onClose);
        });
    }

    void RefreshOfferRedDot() => SetRedDot(FunctionButtonType.SpecialOffer, SpecialOfferTools.Any());

    void RefreshMailRedDot() => SetRedDot(FunctionButtonType.MailButton, User.MailBoxNetwork.NonCompletedReadMailList.Count > 0);

    void RefreshQuestRedDot()
    {
        var quests = User.QuestNetwork;
        SetRedDot(FunctionButtonType.QuestButton, quests.IsAnyNotYetReceivedQuest);
        SetButtonActive(FunctionButtonType.NoviceMission, quests.IsShowNoviceMission);
        SetRedDot(FunctionButtonType.NoviceMission, quests.IsAnyNotYetReceivedNoviceMission);
    }

    void RefreshStageRedDot()
    {
        var stages = User.StageNetwork;
        SetRedDot(FunctionButtonType.MapButton, stages.IsNewStage);
        functionButtonsUIControl_V2.SetNextStage(StagePreset.Instance.Datas.FirstOrDefault(row => !stages.GetStageClear(row.ID) && StageRules.CheckStageState(row) == StageState.Opened));
    }

    void SetRedDot(FunctionButtonType button, bool isOn) => functionButtonsUIControl_V2.SetRedDotActive(button, isOn);
}
