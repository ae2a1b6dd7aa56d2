using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Page with the sign-in calendar, where the player can also sign in for missed days.</summary>
public sealed class LoginBonusPurchaseUIControl : UIControl<LoginBonusPurchaseUI>
{
    const int MakeUpCardID = ConstData.SIGN_IN_CARD_ITEM_ID;

    [Authored] public LoginBonusPurchaseUI m_loginBonusPurchaseUIView = null!;

    readonly LatestLoad month = new();
    List<LoginBonusPurchaseInfo> m_infoList = [];

    /// <summary>Time by which developers have moved the clock of this page forward.</summary>
    TimeSpan m_addedServerTime;

    public DateTime Now => GameTimeController.Now + m_addedServerTime;

    protected override LoginBonusPurchaseUI View => m_loginBonusPurchaseUIView;

    static int ClaimedDays => User.LoginBonusNetwork.DaysOfMonth;

    DateTime Today => GameDay.Of(Now);

    public override async Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        Initialize(rootUIObject, rootUITopObject);
        m_loginBonusPurchaseUIView.m_purchaseConfirmUI.SetCard(await PresetTools.GetCollectedInfo(SpoilType.Item, MakeUpCardID));
    }

    public override void ShowUI(EventArgs? e)
    {
        Open().Forget();
        base.ShowUI(e);
    }

    /// <summary>
    /// Opens the window for missed days. Does nothing until the player has signed in today, because the number of missed days is unknown before.
    /// </summary>
    public void OpenPurchaseUI()
    {
        if (User.LoginBonusNetwork.IsNewDay) return;
        m_loginBonusPurchaseUIView.m_purchaseConfirmUI.Open(Today.Day - ClaimedDays, User.ItemNetwork.GetItemQuantity(MakeUpCardID),
            ShopPreset.Instance.DictID[ConstData.SIGN_IN_ARTICLE_ID].PriceDataList[0], (cards, paid) => OnPurchase(cards, paid).Forget());
    }

    public void GM_AddTime(TimeSpan i_addTime)
    {
        m_addedServerTime += i_addTime;
        ShowUI(null);
    }

    /// <summary>Shows the calendar. If the player has not signed in today yet, this also signs in and shows the reward.</summary>
    async Task Open()
    {
        var rows = LoginBonusPreset.Instance.GetMonthLoginBonusPreset(Today.Year, Today.Month);
        await month.Run(SpecialOfferTools.CollectInfo([.. rows?.Values ?? Enumerable.Empty<LoginBonusPreset>()]), infos =>
        {
            m_infoList = infos;
            if (IsDestroyed) return;
            m_loginBonusPurchaseUIView.SetMonth(Today, infos);
            m_loginBonusPurchaseUIView.SetDays(ClaimedDays, Today.Day);
        });
        if (IsDestroyed) return;
        if (await User.LoginBonusNetwork.CheckLoginBonus() is not { } bonus || IsDestroyed) return;
        m_loginBonusPurchaseUIView.SetDays(ClaimedDays, Today.Day);
        if (!bonus.newBonus) return;
        ShowRewards([.. GetRewards(bonus.daysCount, 1)], SpoilUI.SpoilGetType.Item);
        if (bonus.IsResetSpaTicket)
            ShowRewards([new Spoil(SpoilType.Item, ConstData.RECOVER_FATIGUE_ITEM_ID, bonus.SpaTicketQuantity)], SpoilUI.SpoilGetType.Drop);
    }

    async Task OnPurchase(int cards, int paid)
    {
        if (await LoadUI.Cover(() => User.LoginBonusNetwork.LoginBonusPurchase(cards, paid)) is not { } reply || IsDestroyed) return;
        var (count, first) = (cards + paid, reply.daysCount - cards - paid + 1);
        m_loginBonusPurchaseUIView.m_purchaseConfirmUI.Close();
        m_loginBonusPurchaseUIView.SetDays(reply.daysCount, Today.Day);
        m_loginBonusPurchaseUIView.MarkAsClaimed(first, count, [.. GetRewards(first, count)]);
    }

    IEnumerable<Spoil> GetRewards(int first, int count) => m_infoList.Skip(first - 1).Take(count).Select(static day => day.Reward);

    static void ShowRewards(List<Spoil> rewards, SpoilUI.SpoilGetType kind) => Dialogs.OpenSpoilUI(rewards, null, kind);
}
