/*
 * Runs the news window as a sequence: Show picks the news page or goes straight to the banners,
 * and both close buttons lead to CheckShowBannerAndNext, which shows one banner per call and
 * finally closes the window. The banners come from a list and an index that initNewsdata rebuilds
 * and resets, so it has to run before the first banner; Initialize sees to that. Seen news and
 * hidden banners are remembered in the settings by ID.
 */
using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>
/// The news window with two tabs. When the player closes it, the current banners appear one after the other, except those that the player has hidden.
/// </summary>
public sealed class AnnouncementUI : UIView<UIControl>
{
    /// <summary>
    /// The ID is appended, so banner 7 uses ShowBannerAnnounce_ID_7. A value of 0 means unseen or
    /// not hidden, 1 the opposite.
    /// </summary>
    const string AnnounceKey = "ShowAnnounce_ID_", BannerKey = "ShowBannerAnnounce_ID_";

    [Authored] public Button CloseButton = null!, BgCloseButton = null!;
    [Authored] public Toggle eventToogle = null!, newsToogle = null!;

    /// <summary>Template for the entries in the list of news.</summary>
    [Authored] public AnnounceButton announceButtonTemplate = null!;
    [Authored] public SceneObject halfPageObj = null!, fullPageObj = null!;
    [Authored] public SceneObject halfPageFrame = null!;
    [Authored] public SlideIn page = null!;
    [Authored] public Image halfPageImg = null!, fullPageImg = null!;
    [Authored] public Text halfPageTitle = null!, halfPageText = null!;
    [Authored] public SceneObject normalNewsRoot = null!, BannerNewsRoot = null!;
    [Authored] public Image BannerNewsImg = null!;
    [Authored] public Button BannerNewsButton = null!;

    /// <summary>Check box for the current banner. If the player selects it, this banner does not appear again.</summary>
    [Authored] public Toggle BannerNewsCheckToogle = null!;

    readonly LatestLoad picture = new();
    List<Banner> bannerAnnounceDataList = [];
    AnnounceButton? selected;
    Action? m_onCloseAction;
    /// <summary>
    /// Index of the banner to check next, not of the one on screen: it is raised before a banner is
    /// shown.
    /// </summary>
    int showingBannerIndex;
    bool isForceOpen, isLoadingBanner;

    /// <summary>
    /// Created on first use, because the template is still null while the object is being
    /// constructed.
    /// </summary>
    Rows<AnnounceButton> Entries => field ??= new(announceButtonTemplate);

    /// <summary>
    /// The order is part of the data format: initNewsdata compares the number, News = 0 and Event =
    /// 1, with the type of each announcement.
    /// </summary>
    public enum NEWSTYPE
    {
        News, Event,
    }

    /// <summary>
    /// Compared by number with the announcement's BannerType. Only 1 selects the full page; other
    /// values get the half page.
    /// </summary>
    public enum BANNERTYPE
    {
        HALF, FULL,
    }

    /// <summary>
    /// Compared by number with the banner's RedirectType. With anything but 1, a tap on the banner
    /// does nothing.
    /// </summary>
    public enum REDIRECTTYPE
    {
        None, diamondShop,
    }

    static OptionSetting Options => ConfigTools.UserConfig!.optionSetting;

    static AnnouncementNetwork News => User.AnnouncementNetwork;

    public override void Initialize(SceneObject? setRootUI, UIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        CloseButton.Clicked = BgCloseButton.Clicked = () => CheckShowBannerAndNext().Forget();
        newsToogle.Changed = isOn => SwitchTab(isOn, NEWSTYPE.News);
        eventToogle.Changed = isOn => SwitchTab(isOn, NEWSTYPE.Event);
        newsToogle.SetQuietly(true);
        // Called directly to fill the list and load the banner sequence once. Without it, opening
        // the window with no unseen news would find no banners.
        SwitchTab(true, NEWSTYPE.News);
        Hide(false);
    }

    /// <summary>Opens the news if there is unseen news that every player must see. If there is none, only the banners appear.</summary>
    public void OpenNormalNews(Action? i_onClose) => Open(i_onClose, isForced: false);

    public void ForceOpenNormalNews(Action? i_onClose) => Open(i_onClose, isForced: true);

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        // The && binds first, and both operators stop early. A forced opening therefore shows the
        // news whatever the option says and marks nothing as seen; with the option off, nothing is
        // marked either.
        var showsNews = isForceOpen || Options.isOfficialNotice && MarkPopoutsAsSeen();
        ShowPage(showsNews ? normalNewsRoot : null);
        base.Show(FadeIn, duration);
        // The tab stays as the player last left it, so its list is refilled rather than that of
        // the first tab.
        if (showsNews) initNewsdata(eventToogle.IsOn ? NEWSTYPE.Event : NEWSTYPE.News);
        else CheckShowBannerAndNext().Forget();
    }

    /// <summary>Shows the next banner. After the last one, the window closes.</summary>
    public async Task CheckShowBannerAndNext()
    {
        // Ignore a second tap while the picture of a banner is loading. It would skip that banner.
        if (isLoadingBanner) return;
        isLoadingBanner = true;
        try
        {
            // Skipped banners use up their index, too. With three banners of which the second is
            // hidden, the first call shows index 0, the next call passes over 1 and shows 2, and
            // the third call closes the window.
            while (showingBannerIndex < bannerAnnounceDataList.Count)
            {
                var banner = bannerAnnounceDataList[showingBannerIndex++];
                if (!Options.isEventNotice || !ShouldShow(banner)) continue;
                await LoadUI.Cover(() => ShowBanner(banner));
                return;
            }
            Close();
        }
        finally
        {
            // Reset even if loading fails; otherwise the close buttons would stay without effect.
            isLoadingBanner = false;
        }
    }

    /// <summary>
    /// Both ends count as current. The clock is read once, so that both comparisons use the same
    /// moment.
    /// </summary>
    static bool IsCurrent(DateTime start, DateTime end) => GameTimeController.Now is var now && start <= now && now <= end;

    static bool ShouldShow(Banner banner) => IsCurrent(banner.StartDate, banner.EndDate) && Settings.GetInt(BannerKey + banner.ID) == 0;

    /// <summary>Returns true if there is unseen news that every player must see. From now on, this news counts as seen.</summary>
    static bool MarkPopoutsAsSeen()
    {
        // ToList fixes the result before the loop stores the marks. A lazy query counted
        // afterwards would find nothing unseen, and the method would return false.
        var unseen = News.AnnouncementDict.Values.Where(news => news.IsPopout && IsCurrent(news.StartDate, news.EndDate) && Settings.GetInt(AnnounceKey + news.ID) == 0).ToList();
        foreach (var news in unseen) Settings.Set(AnnounceKey + news.ID, 1);
        return unseen.Count > 0;
    }

    void Open(Action? onClose, bool isForced)
    {
        (m_onCloseAction, isForceOpen) = (onClose, isForced);
        Show(false);
    }

    void Close()
    {
        Hide(false);
        // The field is cleared before the call, so that the callback runs only once per opening
        // and may itself open the window with a new callback.
        var onClose = m_onCloseAction;
        m_onCloseAction = null;
        onClose?.Invoke();
    }

    /// <summary>
    /// Null matches neither root and hides both, which is the state until the first banner is
    /// ready.
    /// </summary>
    void ShowPage(SceneObject? page) => (normalNewsRoot.ActiveSelf, BannerNewsRoot.ActiveSelf) = (page == normalNewsRoot, page == BannerNewsRoot);

    void SwitchTab(bool isOn, NEWSTYPE type)
    {
        // A toggle also reports being switched off; only the one switched on may fill the list.
        if (isOn) initNewsdata(type);
    }

    void initNewsdata(NEWSTYPE type)
    {
        // Starts the banners over, also when the player changes tabs. They are not filtered here,
        // because ShouldShow checks dates and hidden marks when each one's turn comes.
        showingBannerIndex = 0;
        bannerAnnounceDataList = [.. News.BannerDict.Values.OrderBy(banner => banner.Order)];
        List<Announcement> shown = [.. News.AnnouncementDict.Values.Where(news => news.Type == (int)type && IsCurrent(news.StartDate, news.EndDate)).OrderBy(news => news.Order)];

        Entries.Clear();
        foreach (var news in shown) Entries.Add().Show(news, Select);
        // Both layouts stay hidden if the tab has no current news; otherwise Select shows the
        // right one.
        halfPageObj.ActiveSelf = fullPageObj.ActiveSelf = false;
        if (shown.Count > 0) Select(Entries[0]);
    }

    void Select(AnnounceButton entry)
    {
        selected?.SetBg(false);
        selected = entry;
        entry.SetBg(true);

        var news = entry.AnnouncementData;
        var isFull = news.BannerType == (int)BANNERTYPE.FULL;
        (halfPageObj.ActiveSelf, fullPageObj.ActiveSelf) = (!isFull, isFull);
        (halfPageTitle.Value, halfPageText.Value) = (news.Title, news.Content);
        // Kept in a local variable, so that the loaded sprite goes to the layout chosen for this
        // entry.
        var image = isFull ? fullPageImg : halfPageImg;
        halfPageFrame.ActiveSelf = news.BannerName != "";
        halfPageObj.Get<ScrollView>()!.Position = Vector2.One;
        page.Enter();
        image.Sprite = null;
        picture.Run(AddressableTools.LoadAssetSpriteAsync(news.BannerName), sprite => image.Sprite = sprite).Forget();
    }

    async Task ShowBanner(Banner banner)
    {
        // Loaded before anything else changes, so the page only appears once its picture is there.
        BannerNewsImg.Sprite = await AddressableTools.LoadAssetSpriteAsync(banner.BannerName);
        BannerNewsButton.Clicked = () => Redirect(banner);
        // Must stay quiet: the handler of the previous banner is still attached here, and calling
        // it with false would store 0 and bring that banner back.
        BannerNewsCheckToogle.SetQuietly(false);
        BannerNewsCheckToogle.Changed = isOn => Settings.Set(BannerKey + banner.ID, isOn ? 1 : 0);
        ShowPage(BannerNewsRoot);
    }

    void Redirect(Banner banner)
    {
        if (banner.RedirectType != (int)REDIRECTTYPE.diamondShop) return;
        // Ends the whole sequence, so banners that are still to come are dropped, and the callback
        // runs before the shop opens.
        Close();
        ButtonFunctionTools.OpenShopUI();
    }
}
