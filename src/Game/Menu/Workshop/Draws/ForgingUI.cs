using Kelto.Networking;
using static Kelto.MainScene.ForgingUIControl;

namespace Kelto.MainScene;

/// <summary>The room with all draws: what one is about, what it may bring, what it costs, and the points that come of it.</summary>
public sealed class ForgingUI : UIView<ForgingUIControl>
{
    const float GroundSeconds = 0.3f;
    const int Ten = 10;

    /// <summary>The ground of the draw, and the one that it takes the place of.</summary>
    [Authored] public Image image = null!, imageBefore = null!;

    /// <summary>What a draw is about: two companions, or what lies on the bench.</summary>
    [Authored] public FeaturedUnit[] featured = null!;

    /// <summary>Where the workshop ends: behind it stand the companions. What is made lies on a bench of its own.</summary>
    [Authored] public SceneObject sill = null!;
    [Authored] public Image[] goods = null!;
    [Authored] public Transform bench = null!;
    [Authored] public Text nameText = null!, tipText = null!;

    [Authored] public GachaLisItem gachaListButtonObj = null!;
    [Authored] public GachaButton ButtonDaily = null!, ButtonOne = null!, ButtonTen = null!, ButtonPaidOne = null!, ButtonPaidTen = null!;
    [Authored] public GachaButton ButtonFree = null!, ButtonOneTicket = null!, ButtonTenTicket = null!, ButtonFreeTen = null!;
    [Authored] public Button ButtonExchange = null!;
    [Authored] public SceneObject ButtonExchangeContent = null!;
    [Authored] public Text exchangeItemNumText = null!, exchangeTimeText = null!;
    [Authored("HighProfileButton")] public Button m_highlightButton = null!;
    [Authored("Right/BoardPlace/ProportitionInfoButton")] public Button m_ProportitionInfoButton = null!;
    [Authored] public ChanceBoard board = null!;

    /// <summary>The draw to choose when the list has come: without a family, the first.</summary>
    public eGachaType nowArgs_eGachaType;

    readonly Latest list = new(), details = new();
    Dictionary<eClickGachaType, GachaButton> gachaClickButtonDict = null!;
    int nowGachaID;

    /// <summary>What is written about the chances of the chosen draw.</summary>
    public string Chances { get; private set; } = "";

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
        User.UserNetworkEvent.ResourcesUpdate.Register(Follow);
        Hide(false);
    }

    /// <summary>What the draws of a family are called.</summary>
    public static string NameOf(eGachaType family) => family == eGachaType.eSeiko ? "精工" : "鍛造";

    public void Choose(ForgingEventArgs draw) => (nowGachaID, nowArgs_eGachaType) = (draw.itemID, draw.eGachaType);

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        updateAllGachaData().Forget();
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        list.Drop();
        details.Drop();
        Entries.Clear();
        base.Hide(FadeOut, duration, completeAction);
    }

    /// <summary>Asks the server what there is to draw, and how far the player is with it.</summary>
    public Task updateAllGachaData() => LoadUI.Cover(() => list.Take(Load(), ShowList));

    /// <summary>Does the same unasked, so nobody is told if it fails, and stays with the draw that the player looks at.</summary>
    public Task Follow()
    {
        nowArgs_eGachaType = uiControl.currentGachaType;
        return list.Take(Load(static _ => true), ShowList);
    }

    static async Task<Offer[]?> Load(Func<SBErrorCode, bool>? refused = null)
    {
        if (await User.WorkshopNetwork.GetWorkshopData(refused: refused) is not { } offer) return null;
        foreach (var draw in offer.ForgingList) draw.eType = eGachaType.eForging;
        foreach (var draw in offer.SeikoList) draw.eType = eGachaType.eSeiko;
        return await Task.WhenAll(offer.ForgingList.Concat(offer.SeikoList)
            .Select(static async draw => new Offer(draw, await AddressableTools.LoadAssetSpriteAsync($"bn_{draw.eType}_{draw.ID}"), await WareOf(draw))));
    }

    /// <summary>An accessory of those that such a draw is about.</summary>
    static async Task<Sprite?> WareOf(GachaList draw)
        => draw.eType == eGachaType.eSeiko && draw.gachaexchanges.Find(static article => article.form == SpoilType.Accessory) is { } ware
            ? await AccessoryPreset.Instance.GetIconSprite(ware.contentID) : null;

    /// <param name="offers">Null if the server has not answered: what is shown still holds then.</param>
    void ShowList(Offer[]? offers)
    {
        if (offers is null || IsDestroyed) return;
        Entries.Clear();
        HideWays();
        GachaLisItem? chosen = null;
        foreach (var (i, (draw, picture, ware)) in offers.Index())
        {
            var entry = Entries.Add();
            entry.Name = $"{gachaListButtonObj.Name}{i}";
            entry.Show(draw, TypeOf(draw), picture, ware);
            entry.Get<Button>()!.Clicked = () => onGachaButtonClick(entry);
            if (draw.eType == nowArgs_eGachaType && draw.ID == nowGachaID) chosen = entry;
        }
        nowArgs_eGachaType = eGachaType.none;
        if (offers.Length > 0) onGachaButtonClick(chosen ?? Entries[0]);
    }

    /// <summary>A draw that the server offers and this client does not know has no buttons.</summary>
    ForgingTypeData? TypeOf(GachaList draw)
        => (draw.eType == eGachaType.eSeiko ? uiControl.seikoTypeDataList : uiControl.forgingTypeDataList).Find(type => type.id == draw.ID);

    void onGachaButtonClick(GachaLisItem entry)
    {
        for (var i = 0; i < Entries.Count; i++) Entries[i].SetChosen(Entries[i] == entry);
        HideWays();
        (nowGachaID, uiControl.currentGachaType) = (entry.draw.ID, entry.draw.eType);
        if (TypeOf(entry.draw) is { } type) details.Take(LoadDetails(type), found => setGachaInfo(type, entry.draw, found)).Forget();
        else details.Drop();
    }

    void HideWays()
    {
        foreach (var button in gachaClickButtonDict.Values) button.Object.ActiveSelf = false;
        ButtonExchangeContent.ActiveSelf = false;
    }

    static async Task<Details> LoadDetails(ForgingTypeData type)
    {
        var ticket = type.ticketID > 0 ? PresetTools.GetCollectedInfo(SpoilType.Item, type.ticketID) : null;
        var chances = type.proportitionInfoFileName == "" ? "None."
            : await AddressableTools.LoadAssetAsync<string>(type.proportitionInfoFileName) ?? "";
        var goods = type.highlight.Length > 0 ? [] : await Task.WhenAll(GoodsOf(type, SpoilType.Accessory).Select(AccessoryPreset.Instance.GetIconSprite));
        return new Details(ticket is null ? null : (await ticket).icon, chances, goods);
    }

    void setGachaInfo(ForgingTypeData type, GachaList draw, Details found)
    {
        (type.gachaPoint, type.gachaexchanges, uiControl.currentForgingGaechData) = (draw.gachaPoint, draw.gachaexchanges, type);
        SetInfo(type);
        Chances = found.Chances;
        board.Show(Chances);
        // The ground is as high as the screen, and they lie on it.
        bench.LocalScale = new Vector3(Object.Rect.Height / SystemTools.ReferenceSize.Y);
        foreach (var (i, place) in goods.Index())
        {
            place.Object.Parent!.ActiveSelf = i < found.Goods.Length;
            place.Sprite = found.Goods.ElementAtOrDefault(i);
        }

        type.RecheckIsOpen();
        if (type.IsOpen) ShowWaysToPay(type, draw, found.Ticket);
        var canExchange = type.isExchangeOpen && (!type.IsOpen || type.gachaexchanges.Count > 0);
        ButtonExchangeContent.ActiveSelf = canExchange;
        exchangeItemNumText.Value = $"{type.gachaPoint}";
        if (canExchange) exchangeTimeText.Value = GetCountDownDayText(TimeWindow.Parse(type.exchangeEndDate));
    }

    /// <summary>What is free comes first, then tickets, then crystals.</summary>
    void ShowWaysToPay(ForgingTypeData type, GachaList draw, Sprite? ticket)
    {
        var tickets = type.ticketID > 0 ? User.ItemNetwork.GetItemQuantity(type.ticketID) : 0;
        Offer(draw.freeCount, ButtonFree, tickets >= 1, ButtonOneTicket, (ButtonOne, type.singlePrice), (ButtonPaidOne, type.singlePaidPrice));
        Offer(draw.freeMultiCount, ButtonFreeTen, tickets >= Ten, ButtonTenTicket, (ButtonTen, type.multiPrice), (ButtonPaidTen, type.multiPaidPrice));
        if (draw.paidCount > 0) OfferFor((ButtonDaily, type.dailyPaidPrice));
        var name = NameOf(draw.eType);
        foreach (var button in gachaClickButtonDict.Values) button.SetName(name);

        void Offer(int free, GachaButton freeButton, bool hasTickets, GachaButton ticketButton, params (GachaButton, int)[] prices)
        {
            if (free > 0) OfferFor((freeButton, free));
            else if (hasTickets)
            {
                ticketButton.Object.Child("Metal/Image")!.Get<Image>()!.Sprite = ticket;
                ticketButton.Object.ActiveSelf = true;
            }
            else foreach (var price in prices) OfferFor(price);
        }

        static void OfferFor((GachaButton Button, int Price) way)
        {
            way.Button.SetPriceText($"{way.Price}");
            way.Button.Object.ActiveSelf = way.Price > 0;
        }
    }

    void SetInfo(ForgingTypeData type)
    {
        (nameText.Value, tipText.Value) = (type.name, type.tip);
        m_highlightButton.Object.ActiveSelf = type.highlight.Length > 0;
        // Where nobody comes more easily, those whom one can choose invite.
        int[] hosts = type.highlight.Length > 0 ? type.highlight : [.. GoodsOf(type, SpoilType.Sabrel)];
        foreach (var (i, place) in featured.Index()) place.Show(hosts.ElementAtOrDefault(i));
        sill.ActiveSelf = hosts.Length > 0;
        if (image.Sprite == type.bgImage) return;
        imageBefore.Sprite = image.Sprite;
        image.Sprite = type.bgImage;
        image.Alpha = 0;
        image.FadeTo(1, GroundSeconds);
    }

    /// <summary>What the points of a draw can be given for, of one kind.</summary>
    static IEnumerable<int> GoodsOf(ForgingTypeData type, SpoilType kind)
        => type.gachaexchanges.Where(article => article.form == kind).Select(static article => article.contentID);

    /// <summary>A draw in the list, with its picture and a thing that it may bring.</summary>
    sealed record Offer(GachaList Draw, Sprite? Picture, Sprite? Ware);

    /// <summary>What the room shows of the chosen one.</summary>
    sealed record Details(Sprite? Ticket, string Chances, Sprite?[] Goods);
}
