using static Kelto.MainScene.SpecialOfferUI;

namespace Kelto.MainScene;

/// <summary>The scene of special offers, called 聚寶盆 in the game. It has five pages, each with its own control.</summary>
public sealed class SpecialOfferUIControl : UIControl<SpecialOfferUI>
{
    [Authored] public SpecialOfferUI m_specialOfferUIView = null!;
    [Authored] public SubscriptionUIControl m_SubscriptionUIControl = null!;
    [Authored] public PackagesUIControl m_PackagesUIControl = null!;
    [Authored] public RechargeRewardsUIControl m_RechargeRewardsUIControl = null!;
    [Authored] public LoginBonusPurchaseUIControl m_LoginBonusUIControl = null!;
    [Authored] public BattlePassUIControl m_BattlePassUIControl = null!;

    DateTime day;

    protected override SpecialOfferUI View => m_specialOfferUIView;

    /// <summary>The open page; <c>Null</c> before the first page is opened.</summary>
    public Tab m_lastTab { get; private set; }

    UIControl[] Pages => [m_SubscriptionUIControl, m_PackagesUIControl, m_RechargeRewardsUIControl, m_LoginBonusUIControl, m_BattlePassUIControl];

    public static SpecialOfferUIControl? GetInstance() => Only<SpecialOfferUIControl>.Instance;

    public Task Init() => InitializeAsync(null, null);

    public override async Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        Initialize(rootUIObject, rootUITopObject);
        AudioController.Instance?.SetBeginningBGM(bgm[0], AudioOrder.Base);
        User.UserNetworkEvent.OffersUpdate.Register(m_specialOfferUIView.RefreshRedDots);
        day = GameDay.Of(GameTimeController.Now);
        await Task.WhenAll(Pages.Select(static page => page.InitializeAsync(null, null)));
    }

    public override void ShowUI(EventArgs? e)
    {
        ShortcutSceneManager.GetInstance()?.SetButtonState(ShortcutMenuUI.ButtonType_Bottom2.SpecialOffer);
        m_specialOfferUIView.RefreshRedDots();
        base.ShowUI(e);
    }

    /// <summary>
    /// Closes the open page and opens another one. If the battle pass has no season now, its page stays closed and the player sees a message.
    /// </summary>
    public void SetTab(Tab i_tab)
    {
        if (i_tab == Tab.BattlePass && !m_BattlePassUIControl.m_isOpen)
        {
            Dialogs.OpenDialog1Button("通行證維護中", "很抱歉!目前通行證維護中");
            return;
        }
        if (m_lastTab != Tab.Null) GetPage(m_lastTab).HideUI(null);
        m_lastTab = i_tab;
        m_specialOfferUIView.MarkTab(i_tab);
        GetPage(i_tab).ShowUI(null);
    }

    /// <summary>Opens the shop. When the player leaves it, the current page opens again.</summary>
    public void OpenShop()
    {
        var page = m_lastTab;
        GameManager.GetInstance()!.ReopenOnReturn(() => GetInstance()!.SetTab(page));
        ButtonFunctionTools.OpenShopUI();
    }

    /// <summary>Developer command: shows the battle pass of another season. 0 returns to the player's own battle pass.</summary>
    public void GM_SetPassID(int i_passId) => m_BattlePassUIControl.GM_SetPassID(i_passId);

    /// <summary>Developer command: moves the clock of the sign-in calendar forward.</summary>
    public void GM_AddTime_LoginBonusPurchase(TimeSpan i_timeSpan) => m_LoginBonusUIControl.GM_AddTime(i_timeSpan);

    protected override void OnUpdate()
    {
        if (m_lastTab == Tab.Null || GameDay.Of(GameTimeController.Now) == day || m_PackagesUIControl.IsWindowOpen || LoadUI.IsNeeded) return;
        day = GameDay.Of(GameTimeController.Now);
        RefreshForNewDay().Forget();
    }

    /// <summary>
    /// Updates the offers when a new game day begins. The response with the shop items also contains all other progress that the server has reset.
    /// </summary>
    async Task RefreshForNewDay()
    {
        await DatedTables.Refresh();
        if (!await BackgroundRequest.Retry(this, static async refused => await User.ShopNetwork.GetShopPresetFromServer(handleError: refused) is not null)) return;
        m_specialOfferUIView.RefreshRedDots();
        SetTab(m_lastTab == Tab.BattlePass && !m_BattlePassUIControl.m_isOpen ? Tab.Subscription : m_lastTab);
    }

    UIControl GetPage(Tab tab) => Pages[(int)tab - 1];
}
