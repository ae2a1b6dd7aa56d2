using Kelto.Networking;
using static Kelto.MainScene.ForgingUIControl;

namespace Kelto.MainScene;

/// <summary>
/// Screen with the list of workshop draws, in which the player pays for random units or accessories. For the selected draw, it shows the advertised units or
/// accessories, probabilities, prices and exchange points.
/// </summary>
public sealed class ForgingUI : UIView<ForgingUIControl>
{
    const float BackgroundFadeSeconds = 0.3f;
    const int Ten = 10;

    /// <summary>
    /// Backgrounds for the selected workshop draw (<c>image</c>) and for the previous one (<c>imageBefore</c>). The new background fades in over the previous
    /// one.
    /// </summary>
    [Authored] public Image image = null!, imageBefore = null!;

    /// <summary>Pictures of up to two units that the selected workshop draw advertises.</summary>
    [Authored] public FeaturedUnit[] featured = null!;

    /// <summary>Window sill in front of the advertised units. It is hidden if the workshop draw advertises no units.</summary>
    [Authored] public SceneObject windowSill = null!;
    [Authored] public Image[] accessoryImages = null!;
    [Authored] public Transform workbench = null!;
    [Authored] public Text nameText = null!, tipText = null!;

    [Authored] public GachaLisItem gachaListButtonObj = null!;
    [Authored] public GachaButton ButtonDaily = null!, ButtonOne = null!, ButtonTen = null!, ButtonPaidOne = null!, ButtonPaidTen = null!;
    [Authored] public GachaButton ButtonFree = null!, ButtonOneTicket = null!, ButtonTenTicket = null!, ButtonFreeTen = null!;
    [Authored] public Button ButtonExchange = null!;
    [Authored] public SceneObject ButtonExchangeContent = null!;
    [Authored] public Text exchangeItemNumText = null!, exchangeTimeText = null!;
    [Authored("HighProfileButton")] public Button m_highlightButton = null!;
    [Authored("Right/BoardPlace/ProportitionInfoButton")] public Button m_ProportitionInfoButton = null!;
    [Authored] public ProbabilityBoard board = null!;

    /// <summary>
    /// Selects a draw after the list is loaded: <c>eForging</c> one of units, <c>eSeiko</c> one of accessories, <c>none</c> the first one in the list.
    /// </summary>
    public eGachaType nowArgs_eGachaType;

    readonly LatestLoad list = new(), details = new();
    Dictionary<eClickGachaType, GachaButton> gachaClickButtonDict = null!;
    int nowGachaID;

    /// <summary>Description of the player's chances to get each kind of unit or accessory from the selected workshop draw.</summary>
    public string ProbabilityText { get; private set; } = "";

    Rows<GachaLisItem> Entries => field ??= new(gachaListButtonObj);

    public override void Initialize(SceneObject? setRootUI, ForgingUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        gachaClickButtonDict = new()
        {
            [eClickGachaType.eFree] = ButtonFree, [eClickGachaType.eFreeTen] = ButtonFreeTen,
            [eClickGachaType.eTicketOne] = ButtonOneTicket, [eClickGachaType.eTicketTen] = ButtonTenTicket,
            [eClickGachaType.eMoneyOne] = ButtonOne, [eClickGachaType.eMoneyTen] = ButtonTen,
            [eClickGachaType.eMoneyPaidOne] = ButtonPaidOne, [eClickGachaType.eMoneyPaidTen] = ButtonPaidTen,
            [eClickGachaType.eDaily] = ButtonDaily,
        };
        foreach (var (type, button) in gachaClickButtonDict) button.Get<Button>()!.Clicked = () => uiControl.ForgingCheck(type);
        ButtonExchange.Clicked = uiControl.ShowExchangeUI;
        m_highlightButton.Clicked = uiControl.OnClickHightlight;
        m_ProportitionInfoButton.Clicked = uiControl.ShowProportitionInfoUI;
        User.UserNetworkEvent.ResourcesUpdate.Register(RefreshInBackground);
        Hide(false);
    }

    /// <summary>Returns the name that players see for draws of accessories ("精工") or of units ("鍛造").</summary>
    public static string GetFamilyName(eGachaType family) => family == eGachaType.eSeiko ? "精工" : "鍛造";

    public void SelectDraw(ForgingEventArgs draw) => (nowGachaID, nowArgs_eGachaType) = (draw.itemID, draw.eGachaType);

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        updateAllGachaData().Forget();
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        list.Cancel();
        details.Cancel();
        Entries.Clear();
        base.Hide(FadeOut, duration, completeAction);
    }

    /// <summary>Loads all workshop draws and the player's progress from the server, then updates the list.</summary>
    public Task updateAllGachaData() => LoadUI.Cover(() => list.Run(Load(), ShowList));

    /// <summary>Updates the list of workshop draws in the background and keeps the selected draw. The player sees no error if the request fails.</summary>
    public Task RefreshInBackground()
    {
        nowArgs_eGachaType = uiControl.currentGachaType;
        return list.Run(Load(static _ => true), ShowList);
    }

    static async Task<LoadedDraw[]?> Load(Func<SBErrorCode, bool>? handleError = null)
    {
        if (await User.WorkshopNetwork.GetWorkshopData(handleError: handleError) is not { } offer) return null;
        foreach (var draw in offer.ForgingList) draw.eType = eGachaType.eForging;
        foreach (var draw in offer.SeikoList) draw.eType = eGachaType.eSeiko;
        return await Task.WhenAll(offer.ForgingList.Concat(offer.SeikoList)
            .Select(static async draw => new LoadedDraw(draw, await AddressableTools.LoadAssetSpriteAsync($"bn_{draw.eType}_{draw.ID}"), await LoadAccessoryIcon(draw))));
    }

    /// <summary>Returns the icon of the first accessory that the player can buy with the exchange points of this draw; null for a draw of units.</summary>
    static async Task<Sprite?> LoadAccessoryIcon(GachaList draw)
        => draw.eType == eGachaType.eSeiko && draw.gachaexchanges.Find(static item => item.form == SpoilType.Accessory) is { } accessory
            ? await AccessoryPreset.Instance.GetIconSprite(accessory.contentID) : null;

    /// <param name="offers">The loaded workshop draws; null if the request failed. The screen then stays unchanged.</param>
    void ShowList(LoadedDraw[]? offers)
    {
        if (offers is null || IsDestroyed) return;
        Entries.Clear();
        HidePaymentButtons();
        GachaLisItem? selectedEntry = null;
        foreach (var (i, (draw, picture, accessory)) in offers.Index())
        {
            var entry = Entries.Add();
            entry.Name = $"{gachaListButtonObj.Name}{i}";
            entry.Show(draw, FindType(draw), picture, accessory);
            entry.Get<Button>()!.Clicked = () => onGachaButtonClick(entry);
            if (draw.eType == nowArgs_eGachaType && draw.ID == nowGachaID) selectedEntry = entry;
        }
        nowArgs_eGachaType = eGachaType.none;
        if (offers.Length > 0) onGachaButtonClick(selectedEntry ?? Entries[0]);
    }

    /// <summary>Returns the client's data for a workshop draw; null if the client does not know it. Such a draw has no payment buttons.</summary>
    ForgingTypeData? FindType(GachaList draw)
        => (draw.eType == eGachaType.eSeiko ? uiControl.seikoTypeDataList : uiControl.forgingTypeDataList).Find(type => type.id == draw.ID);

    void onGachaButtonClick(GachaLisItem entry)
    {
        for (var i = 0; i < Entries.Count; i++) Entries[i].SetChosen(Entries[i] == entry);
        HidePaymentButtons();
        (nowGachaID, uiControl.currentGachaType) = (entry.draw.ID, entry.draw.eType);
        if (FindType(entry.draw) is { } type) details.Run(LoadDetails(type), found => setGachaInfo(type, entry.draw, found)).Forget();
        else details.Cancel();
    }

    void HidePaymentButtons()
    {
        foreach (var button in gachaClickButtonDict.Values) button.Object.ActiveSelf = false;
        ButtonExchangeContent.ActiveSelf = false;
    }

    static async Task<Details> LoadDetails(ForgingTypeData type)
    {
        var ticket = type.ticketID > 0 ? PresetTools.GetCollectedInfo(SpoilType.Item, type.ticketID) : null;
        var probabilityText = type.proportitionInfoFileName == "" ? "None."
            : await AddressableTools.LoadAssetAsync<string>(type.proportitionInfoFileName) ?? "";
        var accessoryIcons = type.highlight.Length > 0 ? [] : await Task.WhenAll(GetExchangeItems(type, SpoilType.Accessory).Select(AccessoryPreset.Instance.GetIconSprite));
        return new Details(ticket is null ? null : (await ticket).icon, probabilityText, accessoryIcons);
    }

    void setGachaInfo(ForgingTypeData type, GachaList draw, Details found)
    {
        (type.gachaPoint, type.gachaexchanges, uiControl.currentForgingGaechData) = (draw.gachaPoint, draw.gachaexchanges, type);
        SetInfo(type);
        ProbabilityText = found.ProbabilityText;
        board.Show(ProbabilityText);
        // The background is scaled to the screen height. Scale the accessories on the bench with it.
        workbench.LocalScale = new Vector3(Object.Rect.Height / SystemTools.ReferenceSize.Y);
        foreach (var (i, image) in accessoryImages.Index())
        {
            image.Object.Parent!.ActiveSelf = i < found.AccessoryIcons.Length;
            image.Sprite = found.AccessoryIcons.ElementAtOrDefault(i);
        }

        type.RecheckIsOpen();
        if (type.IsOpen) ShowPaymentButtons(type, draw, found.Ticket);
        var canExchange = type.isExchangeOpen && (!type.IsOpen || type.gachaexchanges.Count > 0);
        ButtonExchangeContent.ActiveSelf = canExchange;
        exchangeItemNumText.Value = $"{type.gachaPoint}";
        if (canExchange) exchangeTimeText.Value = GetCountDownDayText(TimeWindow.Parse(type.exchangeEndDate));
    }

    /// <summary>
    /// Shows the payment buttons for one and for ten units or accessories: free if possible, otherwise with tickets, otherwise with crystals.
    /// </summary>
    void ShowPaymentButtons(ForgingTypeData type, GachaList draw, Sprite? ticket)
    {
        var tickets = type.ticketID > 0 ? User.ItemNetwork.GetItemQuantity(type.ticketID) : 0;
        ShowCheapestOption(draw.freeCount, ButtonFree, tickets >= 1, ButtonOneTicket, (ButtonOne, type.singlePrice), (ButtonPaidOne, type.singlePaidPrice));
        ShowCheapestOption(draw.freeMultiCount, ButtonFreeTen, tickets >= Ten, ButtonTenTicket, (ButtonTen, type.multiPrice), (ButtonPaidTen, type.multiPaidPrice));
        if (draw.paidCount > 0) ShowButton((ButtonDaily, type.dailyPaidPrice));
        var name = GetFamilyName(draw.eType);
        foreach (var button in gachaClickButtonDict.Values) button.SetName(name);

        void ShowCheapestOption(int free, GachaButton freeButton, bool hasTickets, GachaButton ticketButton, params (GachaButton, int)[] prices)
        {
            if (free > 0) ShowButton((freeButton, free));
            else if (hasTickets)
            {
                ticketButton.Object.Child("Metal/Image")!.Get<Image>()!.Sprite = ticket;
                ticketButton.Object.ActiveSelf = true;
            }
            else foreach (var price in prices) ShowButton(price);
        }

        static void ShowButton((GachaButton Button, int Price) option)
        {
            option.Button.SetPriceText($"{option.Price}");
            option.Button.Object.ActiveSelf = option.Price > 0;
        }
    }

    void SetInfo(ForgingTypeData type)
    {
        (nameText.Value, tipText.Value) = (type.name, type.tip);
        m_highlightButton.Object.ActiveSelf = type.highlight.Length > 0;
        // If the draw advertises no units, show the units that the player can buy with its exchange points.
        int[] unitIDs = type.highlight.Length > 0 ? type.highlight : [.. GetExchangeItems(type, SpoilType.Sabrel)];
        foreach (var (i, unit) in featured.Index()) unit.Show(unitIDs.ElementAtOrDefault(i));
        windowSill.ActiveSelf = unitIDs.Length > 0;
        if (image.Sprite == type.bgImage) return;
        imageBefore.Sprite = image.Sprite;
        image.Sprite = type.bgImage;
        image.Alpha = 0;
        image.FadeTo(1, BackgroundFadeSeconds);
    }

    /// <summary>Returns the IDs of all units, or of all accessories, that the player can buy with the exchange points of this workshop draw.</summary>
    static IEnumerable<int> GetExchangeItems(ForgingTypeData type, SpoilType kind)
        => type.gachaexchanges.Where(item => item.form == kind).Select(static item => item.contentID);

    /// <summary>A workshop draw in the list, with its banner and the icon of an accessory.</summary>
    sealed record LoadedDraw(GachaList Draw, Sprite? Picture, Sprite? AccessoryIcon);

    /// <summary>Loaded data of the selected workshop draw: ticket icon, description of the probabilities, and accessory icons.</summary>
    sealed record Details(Sprite? Ticket, string ProbabilityText, Sprite?[] AccessoryIcons);
}
