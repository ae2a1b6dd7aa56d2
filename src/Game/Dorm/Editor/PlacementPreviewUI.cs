namespace Kelto.DormScene;

/// <summary>What is tried in the room and what it costs: over a piece in hand, or below the room for a part of it.</summary>
public sealed class PlacementPreviewUI : UIView<PlacementPreviewUIControl>
{
    [Authored] public RoomSign sign = null!;
    [Authored] public Button backBtn = null!, timeBtn = null!;
    [Authored] public SceneObject day = null!, night = null!;

    /// <summary>Goes with a piece.</summary>
    [Authored] public ModifyBar modifyBar = null!;

    /// <summary>Stands below the room.</summary>
    [Authored] public SceneObject itemInfoGO = null!;
    [Authored] public Button confirmBtn = null!, storeBtn = null!, cancelBtn = null!;
    [Authored] public FurniturePlate plate = null!;
    [Authored] public Text itemNameText = null!;

    /// <summary>What it costs, in either place.</summary>
    [Authored] public List<FurniturePriceUI> prices = [];

    bool oriNightSwitch;

    static DormRenderSetting Light => DormRenderSetting.GetInstance()!;

    public override void Initialize(SceneObject? setRootUI, PlacementPreviewUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        modifyBar.Confirmed = confirmBtn.Clicked = () => uiControl.AskToBuy(stays: true);
        modifyBar.Stored = storeBtn.Clicked = () => uiControl.AskToBuy(stays: false);
        modifyBar.Cancelled = cancelBtn.Clicked = backBtn.Clicked = () => uiControl.BackToShop().Forget();
        timeBtn.Clicked = () => SetTime(!Light.nightSwitch);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        var (article, row, isPart) = (uiControl.currentShopPreset, uiControl.Furniture, !uiControl.CurItemCanModify);
        (itemInfoGO.ActiveSelf, timeBtn.Object.ActiveSelf, itemNameText.Value) = (isPart, isPart, row.name);
        plate.Show(row);
        foreach (var price in prices) price.Show(article.FurCoinStandard, article.FurCoinPremium);
        sign.Refresh();
        SetTime(oriNightSwitch = Light.nightSwitch);
    }

    /// <summary>As late as it was before.</summary>
    public void RestoreTime() => SetTime(oriNightSwitch);

    void SetTime(bool isNight)
    {
        Light.ChangeTime(isNight);
        (day.ActiveSelf, night.ActiveSelf) = (!isNight, isNight);
    }
}
