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

    static UserNetwork User => UserNetwork.GetInstance()!;

    static WorkshopUIControl Workshop => WorkshopUIControl.GetInstance()!;

    static SystemUI Dialogs => SystemUI.GetInstance()!;

    public override async Task InitializeAsync(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        gachaResultUI.Init();
        forgingTypeDataList = [.. ForgingTypePreset.Instance.Datas.Select(static row => new ForgingTypeData(row)).OrderBy(static type => type.order)];
        seikoTypeDataList = [.. SeikoTypePreset.Instance.Datas.Select(static row => new ForgingTypeData(row))];
        await Task.WhenAll(forgingTypeDataList.Concat(seikoTypeDataList).Select(static type => type.LoadBG()));
        Initialize(rootUIObject, rootUITopObject);
        forgingCheckUIView.Initialize(this);
        proportitionInfoUI.Init();
        exchangeUI.Init();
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
        if (await LoadUI.Cover(() => User.WorkshopNetwork.NewForging(currentForgingGaechData!.id, (int)currentClickGachaType)) is not { } reply || IsDestroyed) return;
        forgingUIView.nowArgs_eGachaType = eGachaType.eForging;
        ShowNewUnits(reply, reply.ForgingResult).Forget();
        Outside.Analytics.Send(DrawnToken, $"{User.AccountNetwork.GetAccountID()}");
    }

    /// <summary>Accessories come without a ceremony.</summary>
    public async Task StartSeiko()
    {
        if (await LoadUI.Cover(() => User.WorkshopNetwork.NewSeiko(currentForgingGaechData!.id, (int)currentClickGachaType)) is not { } reply || IsDestroyed) return;
        forgingUIView.nowArgs_eGachaType = eGachaType.eSeiko;
        await seikoResultUI.SetInfo(reply.newAccessory, Refresh);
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
        if (await LoadUI.Cover(() => User.ShopNetwork.BuyItem(shopPreset.ID, num)) is not { } reply || IsDestroyed) return;
        AudioController.Instance?.PlaySE("coins").Forget();
        exchangeUI.Enable(false);
        if (isUnit) ShowNewUnits(reply, reply.SbResult).Forget();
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

    Task ShowNewUnits(SnapshotMessage reply, ForgingResult[] results) => Workshop.ShowForgingResult(WorkshopUIControl.GetNewWeaponList(reply), results, () =>
    {
        if (results.Length == 0) Refresh();
        else gachaResultUI.SetInfo(results, Refresh).Forget();
    });

    void Refresh() => forgingUIView.updateAllGachaData().Forget();
}
