using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Controls the workshop draws, in which the player pays for random units or accessories, and the exchange of points for shop items.</summary>
public sealed class ForgingUIControl : UIControl<ForgingUI>
{
    const string DrawnToken = "k5dw8t", PointExchange = "點數交換", DrawEnded = "已超過可以鍛造的時間", ExchangeEnded = "點數交換已經截止，沒換完的點數歸零了。";

    [Authored] public ForgingUI forgingUIView = null!;
    [Authored] public ForgingCheckUI forgingCheckUIView = null!;
    [Authored] public ProportitionInfoUI proportitionInfoUI = null!;
    [Authored] public ExchangeUI exchangeUI = null!;
    [Authored] public GachaResultUI gachaResultUI = null!;
    [Authored] public SeikoResultUI seikoResultUI = null!;

    public readonly ActionObserver ShowCheckUIObserver = new(), HideCheckUIObserver = new();

    /// <summary>Game day on which the list of workshop draws was last updated.</summary>
    DateTime day;

    /// <summary>How the player pays for a workshop draw, and for how many units or accessories at once. The server uses the same values.</summary>
    public enum eClickGachaType
    {
        None, eMoneyOne, eMoneyTen, eTicketOne, eTicketTen, eDaily, eFree, eFreeTen, eItemTen, eMoneyPaidOne, eMoneyPaidTen,
    }

    /// <summary>All workshop draws of units, in display order, and all workshop draws of accessories.</summary>
    public List<ForgingTypeData> forgingTypeDataList { get; private set; } = [];

    public List<ForgingTypeData> seikoTypeDataList { get; private set; } = [];

    /// <summary>The selected workshop draw, and whether it is a draw of units or of accessories.</summary>
    public ForgingTypeData? currentForgingGaechData { get; set; }

    public eGachaType currentGachaType { get; set; }

    public eClickGachaType currentClickGachaType { get; private set; }

    public int currentGachaNum { get; private set; }

    protected override ForgingUI View => forgingUIView;

    bool IsDialogOpen => forgingCheckUIView.activeInHierarchy || exchangeUI.Object.ActiveInHierarchy;

    static WorkshopUIControl Workshop => WorkshopUIControl.GetInstance()!;

    public override async Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        gachaResultUI.Init();
        await LoadTypes();
        Initialize(rootUIObject, rootUITopObject);
        forgingCheckUIView.Initialize(this);
        proportitionInfoUI.Init();
        exchangeUI.Init();
        day = GameDay.Of(GameTimeController.Now);
    }

    /// <param name="e">The workshop draw to select; null selects the first one in the list.</param>
    public override void ShowUI(EventArgs? e)
    {
        if (e is ForgingEventArgs draw) forgingUIView.SelectDraw(draw);
        base.ShowUI(e);
    }

    public override void EnableInteractable(bool enable)
    {
        base.EnableInteractable(enable);
        forgingCheckUIView.EnableInteractable(enable);
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
        base.EnableBlocksRaycasts(enable);
        forgingCheckUIView.EnableBlocksRaycasts(enable);
    }

    /// <summary>Opens the confirmation dialog for the selected workshop draw with this payment method.</summary>
    public void ForgingCheck(eClickGachaType useType)
    {
        currentClickGachaType = useType;
        currentGachaNum = useType switch
        {
            eClickGachaType.eMoneyOne or eClickGachaType.eTicketOne or eClickGachaType.eDaily or eClickGachaType.eFree or eClickGachaType.eMoneyPaidOne => 1,
            eClickGachaType.eMoneyTen or eClickGachaType.eTicketTen or eClickGachaType.eFreeTen or eClickGachaType.eMoneyPaidTen => 10,
            _ => currentGachaNum,
        };
        ShowCheckUIObserver.Notify();
    }

    public void HideCheckUI() => HideCheckUIObserver.Notify();

    /// <summary>Starts the workshop draw that the player has confirmed.</summary>
    public void StartGacha()
    {
        if (currentGachaType == eGachaType.eForging) StartForging().Forget();
        else if (currentGachaType == eGachaType.eSeiko && !SystemTools.IsAccessorySlotFull2(currentGachaNum)) StartSeiko().Forget();
        currentGachaNum = 0;
    }

    public async Task StartForging()
    {
        if (await SendRequest(() => User.WorkshopNetwork.NewForging(currentForgingGaechData!.id, (int)currentClickGachaType)) is not { } reply) return;
        ShowNewUnits(reply, reply.ForgingResult, RefreshDrawn).Forget();
        Outside.Analytics.Send(DrawnToken, $"{User.AccountNetwork.GetAccountID()}");
    }

    /// <summary>Requests random accessories from the server and shows them. Unlike new units, they appear without an animation before.</summary>
    public async Task StartSeiko()
    {
        if (await SendRequest(() => User.WorkshopNetwork.NewSeiko(currentForgingGaechData!.id, (int)currentClickGachaType)) is not { } reply) return;
        await seikoResultUI.SetInfo(reply.newAccessory, RefreshDrawn);
    }

    public void ShowExchangeUI()
    {
        var type = currentForgingGaechData!;
        var isOfUnits = currentGachaType == eGachaType.eForging;
        exchangeUI.SetInfo(isOfUnits ? PointExchange : type.name, GetCountDownDayText(TimeWindow.Parse(type.exchangeEndDate)), $"每{ForgingUI.GetFamilyName(currentGachaType)}一次，得 {type.pointsEach} 點");
        exchangeUI.SetCurrentPoint(type.gachaPoint);
        exchangeUI.SetExchangeItem(type.gachaexchanges, (item, number) => BuyItem(item, number).Forget());
        exchangeUI.Enable(true);
    }

    /// <summary>Buys a shop item with exchange points and shows what the player received.</summary>
    public async Task BuyItem(ShopPreset shopPreset, int num)
    {
        var isUnit = shopPreset.form == SpoilType.Sabrel;
        if (isUnit ? SystemTools.IsSBArmorySlotFull() : shopPreset.form == SpoilType.Accessory && SystemTools.IsAccessorySlotFull()) return;
        if (isUnit) await User.UserNetworkEvent.Illustration_SB_BeforeGet.Notify();
        if (await SendRequest(() => User.ShopNetwork.BuyItem(shopPreset.ID, num)) is not { } reply) return;
        await LoadUI.Cover(() => exchangeUI.Pay(shopPreset.price[0] * num));
        if (IsDestroyed) return;
        exchangeUI.Enable(false);
        forgingUIView.exchangeItemNumText.Value = exchangeUI.pointCount.Value;
        if (isUnit) ShowNewUnits(reply, reply.SbResult, Refresh).Forget();
        else Dialogs.OpenSpoilUI(reply.DropsList, Refresh, SpoilUI.SpoilGetType.Drop);
    }

    public static string GetCountDownDayText(DateTime i_endDate) => (i_endDate - GameTimeController.Now) switch
    {
        { TotalDays: > 99 } => "剩下99+天",
        { TotalDays: >= 1 } left => $"剩下{left.Days}天",
        { TotalHours: >= 1 } left => $"剩下{left.Hours}小時",
        { TotalMinutes: >= 1 } left => $"剩下{left.Minutes}分鐘",
        _ => "剩下不到1分鐘",
    };

    public void ShowProportitionInfoUI()
    {
        proportitionInfoUI.SetInfo(forgingUIView.ProbabilityText);
        proportitionInfoUI.Enable(true);
    }

    /// <summary>Opens the detail page of the units that the selected workshop draw advertises.</summary>
    public void OnClickHightlight() => ButtonFunctionTools.OpenCharacterTool_Highlight([.. currentForgingGaechData!.highlight]);

    /// <summary>Tells the player that the selected workshop draw is no longer available, then updates the list.</summary>
    public void TimeUp() => Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.Message), DrawEnded, Refresh);

    /// <summary>
    /// Closes the exchange panel when its time is over. Updates the draws when a new game day begins, because free draws become available again. The update waits
    /// until open dialogs are closed.
    /// </summary>
    protected override void OnUpdate()
    {
        if (exchangeUI.Object.ActiveInHierarchy && currentForgingGaechData is { isExchangeOpen: false } && !LoadUI.IsNeeded)
        {
            exchangeUI.Enable(false);
            Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.Message), ExchangeEnded, Refresh);
        }
        if (day == default || GameDay.Of(GameTimeController.Now) == day || IsDialogOpen || LoadUI.IsNeeded) return;
        day = GameDay.Of(GameTimeController.Now);
        RefreshForNewDay().Forget();
    }

    /// <summary>Reloads the tables and the list of workshop draws, because some end and others begin with a new day.</summary>
    async Task RefreshForNewDay()
    {
        await DatedTables.Refresh();
        await LoadTypes();
        if (!IsDestroyed) await forgingUIView.RefreshInBackground();
    }

    async Task LoadTypes()
    {
        forgingTypeDataList = [.. ForgingTypePreset.Instance.Datas.Select(static row => new ForgingTypeData(row)).OrderBy(static type => type.order)];
        seikoTypeDataList = [.. SeikoTypePreset.Instance.Datas.Select(static row => new ForgingTypeData(row))];
        await Task.WhenAll(forgingTypeDataList.Concat(seikoTypeDataList).Select(static type => type.LoadBG()));
    }

    /// <summary>Sends a request behind the loading screen. If it fails, the displayed workshop draws may be outdated, so the list is updated.</summary>
    async Task<T?> SendRequest<T>(Func<Task<T?>> request) where T : class
    {
        var reply = await LoadUI.Cover(request);
        if (IsDestroyed) return null;
        if (reply is null) forgingUIView.RefreshInBackground().Forget();
        return reply;
    }

    /// <summary>
    /// Plays the animation that follows a workshop draw, then lists the results. The result cards load during the animation, so that they appear without delay.
    /// </summary>
    Task ShowNewUnits(SnapshotMessage reply, ForgingResult[] results, Action refresh)
    {
        var cardsLoaded = gachaResultUI.LoadCards(results);
        return Workshop.ShowForgingResult(WorkshopUIControl.GetNewWeaponList(reply), results, () => List().Forget());

        async Task List()
        {
            await cardsLoaded;
            if (IsDestroyed) return;
            if (results.Length > 0) gachaResultUI.ShowCards();
            refresh();
        }
    }

    void RefreshDrawn()
    {
        forgingUIView.nowArgs_eGachaType = currentGachaType;
        Refresh();
    }

    void Refresh() => forgingUIView.updateAllGachaData().Forget();
}
