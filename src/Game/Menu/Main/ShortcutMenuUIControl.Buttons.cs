using Kelto.MainScene;

namespace Kelto;

// Connects the buttons of the shortcut menu with the screens and scenes that they open, and updates their badges.
public sealed partial class ShortcutMenuUIControl
{
    [Authored] public MailBoxUIControl m_mailBoxUIControl = null!;
    [Authored] public OptionUIControl m_optionUIControl = null!;

    DateTime today;

    partial void BindButtons()
    {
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
        m_uiView.m_websiteButton.Object.ActiveSelf = ButtonFunctionTools.WebsiteAddress != "";
        Set(m_uiView.m_backButton, "回到標題", ButtonFunctionTools.ConfirmRelogin);
        m_mailBoxUIControl.Initialize(null, null);
        m_optionUIControl.Initialize(null, null);
        m_mailBoxUIControl.SetCloseAction(m_uiView.HideBackground);
        RefreshSpecialOfferRedDot();
        RefreshMailRedDot();
        User.UserNetworkEvent.MailBoxHintUpdate.Register(RefreshMailRedDot);
        User.UserNetworkEvent.QuestNotifyMarkUpdate.Register(RefreshQuestRedDot);
        User.UserNetworkEvent.OffersUpdate.Register(RefreshOfferRedDot);
    }

    /// <summary>Loads the mail from the server, then opens the mail box. If the request fails, the mail box stays closed.</summary>
    public async partial Task OpenMailBox()
    {
        m_uiView.ShowBackground(null);
        var hasMails = false;
        await LoadUI.Cover(async () => hasMails = await User.MailBoxNetwork.GetAllMails() is not null);
        if (IsDestroyed) return;
        if (hasMails) m_mailBoxUIControl.ShowUI(null);
        else m_uiView.HideBackground();
    }

    public void RefreshMailRedDot() => m_uiView.m_mailButton.SetRedDotActive(User.MailBoxNetwork.NonCompletedReadMailList.Count > 0);

    public void RefreshQuestRedDot() => m_uiView.m_questButton.SetRedDotActive(User.QuestNetwork.IsAnyNotYetReceivedQuest);

    /// <summary>Requests the quests again and updates the badges of quests and offers. Runs whenever the player enters a place, and at the start of a new day.</summary>
    public void RefreshSpecialOfferRedDot()
    {
        today = GameDay.Of(GameTimeController.Now);
        BackgroundRequest.Retry(this, static refused => User.QuestNetwork.RefreshQuestList(handleError: refused)).Forget();
        RefreshQuestRedDot();
        RefreshOfferRedDot();
    }

    void RefreshOfferRedDot() => m_uiView.m_specialOfferButton.SetRedDotActive(SpecialOfferTools.Any());

    protected override void OnUpdate()
    {
        if (GameDay.Of(GameTimeController.Now) != today) RefreshSpecialOfferRedDot();
    }

    /// <summary>Lets a button close the menu and open another screen or scene.</summary>
    /// <param name="hidesUnits">Also closes the unit list and the unit page, which would cover the new screen.</param>
    void Bind(ShortcutButton button, string name, Action open, bool hidesUnits = false) => Set(button, name, () =>
    {
        HideShortcutMenu();
        // Save the teams first, because the player may close the game next. If that fails, the player stays here.
        ButtonFunctionTools.TrySaveTeam(() =>
        {
            if (hidesUnits)
            {
                CharacterToolUIControl.GetInstance()?.HideUI(null);
                CharacterListUIControl.GetInstance()?.HideUI(null);
            }
            open();
        });
    });

    void Bind(ShortcutButton button, SystemText name, Action open, bool hidesUnits = false) => Bind(button, Tools.GetSystemText(name), open, hidesUnits);

    static void Set(ShortcutButton button, string name, Action action)
    {
        button.SetDisplayName(name);
        button.SetButtonAction(action);
    }
}
