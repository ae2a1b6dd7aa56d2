using static Kelto.PublicButton;

namespace Kelto.DormScene;

/// <summary>Details of the selected shop item, with buttons to buy it or to preview it in the room.</summary>
public sealed class ShopInfoFurniture : Component
{
    [Authored] public Text itemName = null!, typeSub = null!, remainText = null!, owned = null!;
    [Authored] public Text theme = null!, gridSize = null!, gorgeous = null!, instruction = null!;
    [Authored] public FurnitureModelView figure = null!;
    [Authored] public FurniturePriceUI price = null!;
    [Authored] public PublicButton btnPreview = null!, btnPurchase = null!;

    /// <summary>Labels such as "new", in the order of <see cref="ShopTabType"/>. The value <c>None</c> has no label.</summary>
    [Authored] public SceneObject[] tabs = [];

    /// <summary>Container of the details. It is hidden until the player has selected an item.</summary>
    [Authored] public SceneObject shown = null!;

    int shopID;

    /// <summary>
    /// True to highlight the purchase button of the selected item. False on the theme page, where the button for the whole theme is highlighted.
    /// </summary>
    public bool HighlightsPurchase { get; set; }

    static DormNetwork Dorm => User.DormNetwork;

    /// <summary>Fills a list with shop items. The selected item stays selected if it is in the new list; otherwise, the first one is selected.</summary>
    public void FillList<T>(Rows<T> buttons, List<FurnitureShopPreset> shopItems) where T : FurnitureBtnUI
    {
        buttons.Clear();
        foreach (var shopItem in shopItems) buttons.Add().SetupUI(shopItem, () => RefreshInfo(shopItem));
        if (shopItems.Count == 0) return;
        var index = Math.Max(shopItems.FindIndex(shopItem => shopItem.ID == shopID), 0);
        buttons[index].mainButton.SetQuietly(true);
        RefreshInfo(shopItems[index]);
    }

    void RefreshInfo(FurnitureShopPreset shopItem)
    {
        var (row, maxQuantity) = (shopItem.Furniture!, Dorm.GetMaxQuantity(shopItem));
        (shopID, shown.ActiveSelf) = (shopItem.ID, true);
        (itemName.Value, typeSub.Value, instruction.Value) = (row.name, row.typeSub.Text, row.instruction);
        owned.Value = $"{Tools.GetSystemText(SystemText.OwnedQuantity)}: {Dorm.ItemOwned.GetValueOrDefault(row.ID)}";
        remainText.Value = shopItem is { tab: ShopTabType.Limited, maximum: > 0 } ? $"剩餘：{maxQuantity}" : "";
        foreach (var (index, tab) in tabs.Index()) tab.ActiveSelf = shopItem.tab == (ShopTabType)(index + 1);
        (theme.Value, gorgeous.Value, gridSize.Value) = (FurnitureThemePreset.Instance.Find(row.theme)?.name ?? "", $"{row.gorgeous}", "");
        figure.Show(row, size => gridSize.Value = size is { } cells ? $"{cells.X}x{cells.Y}" : "---");
        price.Show(shopItem.FurCoinStandard, shopItem.FurCoinPremium);
        btnPreview.SetBtnListener(() => Rooms.shopUI.OpenPreview(shopItem));
        btnPurchase.SetBtnListener(() => Rooms.shopUI.OpenBuyConfirmUI(shopItem));
        btnPurchase.SetBtnState(maxQuantity == 0 ? ButtonState.Disable : HighlightsPurchase ? ButtonState.Highlight : ButtonState.Default);
    }
}
