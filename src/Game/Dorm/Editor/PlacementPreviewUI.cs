namespace Kelto.DormScene;

/// <summary>
/// Shows the name and the price of the furniture in the preview. For furniture that can be moved, the buttons follow it. For a part of the room, such as a
/// floor, they are at the bottom of the screen.
/// </summary>
public sealed class PlacementPreviewUI : UIView<PlacementPreviewUIControl>
{
    [Authored] public RoomSign sign = null!;
    [Authored] public Button backBtn = null!, timeBtn = null!;
    [Authored] public SceneObject day = null!, night = null!;

    /// <summary>Buttons for furniture that can be moved.</summary>
    [Authored] public ModifyBar modifyBar = null!;

    /// <summary>Panel at the bottom of the screen, for a part of the room such as a floor.</summary>
    [Authored] public SceneObject itemInfoGO = null!;
    [Authored] public Button confirmBtn = null!, storeBtn = null!, cancelBtn = null!;
    [Authored] public FurnitureIcon furnitureIcon = null!;
    [Authored] public Text itemNameText = null!;

    /// <summary>Displays of the price: one next to furniture that can be moved, and one in the panel for a part of the room.</summary>
    [Authored] public List<FurniturePriceUI> prices = [];

    bool oriNightSwitch;

    static DormRenderSetting Light => DormRenderSetting.GetInstance()!;

    public override void Initialize(SceneObject? setRootUI, PlacementPreviewUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        modifyBar.Confirmed = confirmBtn.Clicked = () => uiControl.AskToBuy(keepsInRoom: true);
        modifyBar.Stored = storeBtn.Clicked = () => uiControl.AskToBuy(keepsInRoom: false);
        modifyBar.Cancelled = cancelBtn.Clicked = backBtn.Clicked = () => uiControl.BackToShop().Forget();
        timeBtn.Clicked = () => SetTime(!Light.nightSwitch);
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        var (shopItem, row, isPart) = (uiControl.currentShopPreset, uiControl.Furniture, !uiControl.CurItemCanModify);
        (itemInfoGO.ActiveSelf, timeBtn.Object.ActiveSelf, itemNameText.Value) = (isPart, isPart, row.name);
        furnitureIcon.Show(row);
        foreach (var price in prices) price.Show(shopItem.FurCoinStandard, shopItem.FurCoinPremium);
        sign.Refresh();
        SetTime(oriNightSwitch = Light.nightSwitch);
    }

    /// <summary>Switches back to day or night, as it was before the preview.</summary>
    public void RestoreTime() => SetTime(oriNightSwitch);

    void SetTime(bool isNight)
    {
        Light.ChangeTime(isNight);
        (day.ActiveSelf, night.ActiveSelf) = (!isNight, isNight);
    }
}
