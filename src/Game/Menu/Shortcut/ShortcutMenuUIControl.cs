using Kelto.MainScene;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

/// <summary>Opens and closes the menu that goes with the player, and sends her where she taps.</summary>
public sealed class ShortcutMenuUIControl : UIControl
{
    [Authored] public ShortcutMenuUI m_uiView = null!;
    [Authored] public MailBoxUIControl m_mailBoxUIControl = null!;
    [Authored] public OptionUIControl m_optionUIControl = null!;

    DateTime today;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        ShowUIObserver.Register(() => m_uiView.Show(true, fadeDuration));
        HideUIObserver.Register(() => m_uiView.Hide(false));
        m_uiView.Initialize(m_uiView.Object, this);

        Bind(m_uiView.m_mainButton, "主畫面", static () => ButtonFunctionTools.BackToMain(), hidesUnits: true);
        Bind(m_uiView.m_mapFunction, SystemText.Expedition, ButtonFunctionTools.OpenMapUI, hidesUnits: true);
        Bind(m_uiView.m_teamButton, SystemText.TeamUIText, static () => ButtonFunctionTools.OpenTeamUI(), hidesUnits: true);
        Bind(m_uiView.m_weaponsButton, SystemText.Armory, ButtonFunctionTools.OpenArmoryUI, hidesUnits: true);
        Bind(m_uiView.m_spaButton, SystemText.SpaUIText, static () => ButtonFunctionTools.OpenSpaScene());
        Bind(m_uiView.m_workshopButton, SystemText.Forge, static () => ButtonFunctionTools.OpenWorkshopUI());
        Bind(m_uiView.m_storeButton, SystemText.Store, static () => ButtonFunctionTools.OpenShopUI());
        Bind(m_uiView.m_questButton, SystemText.Quest, static () => ButtonFunctionTools.OpenQuestUI());
        Bind(m_uiView.m_mailButton, SystemText.MailBox, () => OpenMailBox().Forget());
        Bind(m_uiView.m_specialOfferButton, SystemText.SpecialOffer, static () => ButtonFunctionTools.OpenSpecialOfferUI());

        Set(m_uiView.m_systemMenuButton, "主選單", ShowSystemMenu);
        Set(m_uiView.m_settingsButton, "設定", () => m_optionUIControl.ShowUI(null));
        Set(m_uiView.m_helpButton, "說明", m_optionUIControl.OpenHelp_ShortcutMenu);
        Set(m_uiView.m_websiteButton, "官方網站", ButtonFunctionTools.OpenWebsite);
        Set(m_uiView.m_backButton, "回到標題", ButtonFunctionTools.ConfirmRelogin);
        m_uiView.m_closeButton.Clicked = HideSystemMenu;

        m_mailBoxUIControl.Initialize(null, null);
        m_optionUIControl.Initialize(null, null);
        var toggle = m_uiView.m_shortcutToggleButton;
        TutorialControlManager.Instance?.AccessControl.InitBlocker(TutorialAccessType.Shortcut, toggle.Object, toggle.Get<Image>()!);
        m_mailBoxUIControl.SetCloseAction(m_uiView.HideBackground);
        toggle.Clicked = ToggleShortcutMenu;
        RefreshSpecialOfferRedDot();
        RefreshMailRedDot();
        User.UserNetworkEvent.MailBoxHintUpdate.Register(RefreshMailRedDot);
        User.UserNetworkEvent.QuestNotifyMarkUpdate.Register(RefreshQuestRedDot);
        User.UserNetworkEvent.OffersUpdate.Register(RefreshOfferRedDot);
    }

    public void SetToggleButtonActive(bool i_active) => m_uiView.SetToggleButtonActive(i_active);

    public void ToggleSystemMenu()
    {
        if (m_uiView.IsButtonGroupActive(ButtonGroupType.Bottom)) HideSystemMenu();
        else ShowSystemMenu();
    }

    /// <summary>Only its own button closes it again.</summary>
    public void ShowSystemMenu()
    {
        m_uiView.ShowBackground(null);
        m_uiView.HideButtonGroups(ButtonGroupType.Bottom, ButtonGroupType.Bottom2, ButtonGroupType.Right);
        m_uiView.ShowButtonGroups(ButtonGroupType.System);
    }

    public void HideSystemMenu()
    {
        m_uiView.HideBackground();
        m_uiView.HideButtonGroups(ButtonGroupType.System);
    }

    /// <summary>The letters are fetched each time.</summary>
    public async Task OpenMailBox()
    {
        m_uiView.ShowBackground(null);
        var hasMails = false;
        await LoadUI.Cover(async () => hasMails = await User.MailBoxNetwork.GetAllMails() is not null);
        if (this == null) return;
        if (hasMails) m_mailBoxUIControl.ShowUI(null);
        else m_uiView.HideBackground();
    }

    public void RefreshMailRedDot() => m_uiView.m_mailButton.SetRedDotActive(User.MailBoxNetwork.NonCompletedReadMailList.Count > 0);

    public void RefreshQuestRedDot() => m_uiView.m_questButton.SetRedDotActive(User.QuestNetwork.IsAnyNotYetReceivedQuest);

    /// <summary>The server tells what is new with each place that the player enters, and with each day that begins there.</summary>
    public void RefreshSpecialOfferRedDot()
    {
        today = GameDay.Of(GameTimeController.Now);
        Patiently.Ask(this, static refused => User.QuestNetwork.RefreshQuestList(refused: refused)).Forget();
        RefreshQuestRedDot();
        RefreshOfferRedDot();
    }

    void RefreshOfferRedDot() => m_uiView.m_specialOfferButton.SetRedDotActive(SpecialOfferTools.Any());

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }

    protected override void OnUpdate()
    {
        if (GameDay.Of(GameTimeController.Now) != today) RefreshSpecialOfferRedDot();
    }

    void ToggleShortcutMenu()
    {
        if (m_uiView.IsButtonGroupActive(ButtonGroupType.Right)) HideShortcutMenu();
        else ShowShortcutMenu();
    }

    void ShowShortcutMenu()
    {
        m_uiView.ShowBackground(HideShortcutMenu);
        m_uiView.CheckShouldShowUI();
        m_uiView.HideButtonGroups(ButtonGroupType.System);
        m_uiView.ShowButtonGroups(ButtonGroupType.Bottom, ButtonGroupType.Bottom2, ButtonGroupType.Right);
    }

    void HideShortcutMenu()
    {
        m_uiView.HideBackground();
        m_uiView.HideButtonGroups(ButtonGroupType.Bottom, ButtonGroupType.Bottom2, ButtonGroupType.Right);
    }

    /// <summary>A way to another place, which closes the menu first.</summary>
    /// <param name="hidesUnits">Whether the list of units and the page of one stand in the way there.</param>
    void Bind(ShortcutButton way, string name, Action go, bool hidesUnits = false) => Set(way, name, () =>
    {
        HideShortcutMenu();
        // Whoever leaves the page of the teams here may close the game next. If they cannot be kept, she stays.
        ButtonFunctionTools.TrySaveTeam(() =>
        {
            if (hidesUnits)
            {
                CharacterToolUIControl.GetInstance()?.HideUI(null);
                CharacterListUIControl.GetInstance()?.HideUI(null);
            }
            go();
        });
    });

    void Bind(ShortcutButton way, SystemText name, Action go, bool hidesUnits = false) => Bind(way, Tools.GetSystemText(name), go, hidesUnits);

    static void Set(ShortcutButton button, string name, Action action)
    {
        button.SetDisplayName(name);
        button.SetButtonAction(action);
    }
}
