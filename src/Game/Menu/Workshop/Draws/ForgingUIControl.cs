using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Draws units and accessories, and gives the points of all draws for what the player chooses.</summary>
public sealed class ForgingUIControl : UIControl<ForgingUI>
{
    const string DrawnToken = "k5dw8t", PointExchange = "點數交換", TooLate = "已超過可以鍛造的時間";

    [Authored] public ForgingUI forgingUIView = null!;
    [Authored] public ForgingCheckUI forgingCheckUIView = null!;
    [Authored] public ProportitionInfoUI proportitionInfoUI = null!;
    [Authored] public ExchangeUI exchangeUI = null!;
    [Authored] public GachaResultUI gachaResultUI = null!;
    [Authored] public SeikoResultUI seikoResultUI = null!;

    public readonly ActionObserver ShowCheckUIObserver = new(), HideCheckUIObserver = new();

    /// <summary>The day whose draws are offered.</summary>
    DateTime day;

    /// <summary>How a draw is paid for, as the server knows it, and whether one or ten are drawn.</summary>
    public enum eClickGachaType
    {
        None, eMoneyOne, eMoneyTen, eTicketOne, eTicketTen, eDaily, eFree, eFreeTen, eItemTen, eMoneyPaidOne, eMoneyPaidTen,
    }

    /// <summary>The draws of units in the order in which they are offered, and those of accessories.</summary>
    public List<ForgingTypeData> forgingTypeDataList { get; private set; } = [];

    public List<ForgingTypeData> seikoTypeDataList { get; private set; } = [];

    /// <summary>The draw that the player has chosen, and the button that she tapped there last.</summary>
    public ForgingTypeData? currentForgingGaechData { get; set; }

    public eGachaType currentGachaType { get; set; }

    public eClickGachaType currentClickGachaType { get; private set; }

    public int currentGachaNum { get; private set; }

    protected override ForgingUI View => forgingUIView;

    bool IsAsking => forgingCheckUIView.activeInHierarchy || exchangeUI.Object.ActiveInHierarchy;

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

    /// <param name="e">The draw to begin with; without it, the first.</param>
    public override void ShowUI(EventArgs? e)
    {
        if (e is ForgingEventArgs draw) forgingUIView.Choose(draw);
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

    /// <summary>Asks before a draw.</summary>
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

    /// <summary>Draws what was asked for.</summary>
    public void StartGacha()
    {
        if (currentGachaType == eGachaType.eForging) StartForging().Forget();
        else if (currentGachaType == eGachaType.eSeiko && !SystemTools.IsAccessorySlotFull2(currentGachaNum)) StartSeiko().Forget();
        currentGachaNum = 0;
    }

    public async Task StartForging()
    {
        if (await Ask(() => User.WorkshopNetwork.NewForging(currentForgingGaechData!.id, (int)currentClickGachaType)) is not { } reply) return;
        ShowNewUnits(reply, reply.ForgingResult, RefreshDrawn).Forget();
        Outside.Analytics.Send(DrawnToken, $"{User.AccountNetwork.GetAccountID()}");
    }

    /// <summary>Accessories come without a ceremony.</summary>
    public async Task StartSeiko()
    {
        if (await Ask(() => User.WorkshopNetwork.NewSeiko(currentForgingGaechData!.id, (int)currentClickGachaType)) is not { } reply) return;
        await seikoResultUI.SetInfo(reply.newAccessory, RefreshDrawn);
    }

    public void ShowExchangeUI()
    {
        var type = currentForgingGaechData!;
        var isOfUnits = currentGachaType == eGachaType.eForging;
        exchangeUI.SetInfo(isOfUnits ? PointExchange : type.name, GetCountDownDayText(TimeWindow.Parse(type.exchangeEndDate)), $"每{ForgingUI.NameOf(currentGachaType)}一次，得 {type.pointsEach} 點");
        exchangeUI.SetCurrentPoint(type.gachaPoint);
        exchangeUI.SetExchangeItem(type.gachaexchanges, (article, number) => BuyItem(article, number).Forget());
        exchangeUI.Enable(true);
    }

    /// <summary>Gives points for an article.</summary>
    public async Task BuyItem(ShopPreset shopPreset, int num)
    {
        var isUnit = shopPreset.form == SpoilType.Sabrel;
        if (isUnit ? SystemTools.IsSBArmorySlotFull() : shopPreset.form == SpoilType.Accessory && SystemTools.IsAccessorySlotFull()) return;
        if (isUnit) await User.UserNetworkEvent.Illustration_SB_BeforeGet.Notify();
        if (await Ask(() => User.ShopNetwork.BuyItem(shopPreset.ID, num)) is not { } reply) return;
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
        proportitionInfoUI.SetInfo(forgingUIView.Chances);
        proportitionInfoUI.Enable(true);
    }

    /// <summary>Shows the units that the draw is about.</summary>
    public void OnClickHightlight() => ButtonFunctionTools.OpenCharacterTool_Highlight([.. currentForgingGaechData!.highlight]);

    /// <summary>The draw has ended while the player was looking at it.</summary>
    public void TimeUp() => Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.Message), TooLate, Refresh);

    /// <summary>What is free each day is free again by itself, once the player has decided about what she looks at.</summary>
    protected override void OnUpdate()
    {
        if (day == default || GameDay.Of(GameTimeController.Now) == day || IsAsking || LoadUI.IsWanted) return;
        day = GameDay.Of(GameTimeController.Now);
        BeginDay().Forget();
    }

    /// <summary>With a day, draws may end and others begin.</summary>
    async Task BeginDay()
    {
        await DatedTables.Refresh();
        await LoadTypes();
        if (!IsDestroyed) await forgingUIView.Follow();
    }

    async Task LoadTypes()
    {
        forgingTypeDataList = [.. ForgingTypePreset.Instance.Datas.Select(static row => new ForgingTypeData(row)).OrderBy(static type => type.order)];
        seikoTypeDataList = [.. SeikoTypePreset.Instance.Datas.Select(static row => new ForgingTypeData(row))];
        await Task.WhenAll(forgingTypeDataList.Concat(seikoTypeDataList).Select(static type => type.LoadBG()));
    }

    /// <summary>Whoever is refused has seen what no longer holds.</summary>
    async Task<T?> Ask<T>(Func<Task<T?>> request) where T : class
    {
        var reply = await LoadUI.Cover(request);
        if (IsDestroyed) return null;
        if (reply is null) forgingUIView.Follow().Forget();
        return reply;
    }

    /// <summary>The cards are painted while the player forges, so that nothing else is seen between the light and those who come out of it.</summary>
    Task ShowNewUnits(SnapshotMessage reply, ForgingResult[] results, Action refresh)
    {
        var painted = gachaResultUI.Fill(results);
        return Workshop.ShowForgingResult(WorkshopUIControl.GetNewWeaponList(reply), results, () => List().Forget());

        async Task List()
        {
            await painted;
            if (IsDestroyed) return;
            if (results.Length > 0) gachaResultUI.Present();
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
