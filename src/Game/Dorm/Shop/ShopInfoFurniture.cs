using static Kelto.PublicButton;

namespace Kelto.DormScene;

/// <summary>All that there is to know of a piece before it is bought. It can be tried in the room.</summary>
public sealed class ShopInfoFurniture : Component
{
    [Authored] public Text itemName = null!, typeSub = null!, remainText = null!, owned = null!;
    [Authored] public Text theme = null!, gridSize = null!, gorgeous = null!, instruction = null!;
    [Authored] public FurnitureFigure figure = null!;
    [Authored] public FurniturePriceUI price = null!;
    [Authored] public PublicButton btnPreview = null!, btnPurchase = null!;

    /// <summary>What can be special about it, in the order of <see cref="ShopTabType"/>.</summary>
    [Authored] public SceneObject[] tabs = [];

    /// <summary>Seen with a piece. Before the first one there is nothing to tell.</summary>
    [Authored] public SceneObject shown = null!;

    int shopID;

    /// <summary>Whether to buy this piece is the next step, and not to buy more than it.</summary>
    public bool IsNextStep { get; set; }

    static DormNetwork Dorm => User.DormNetwork;

    /// <summary>Lays out what is for sale. The player goes on with what she looks at, if it is among it.</summary>
    public void LayOut<T>(Rows<T> buttons, List<FurnitureShopPreset> goods) where T : FurnitureBtnUI
    {
        buttons.Clear();
        foreach (var article in goods) buttons.Add().SetupUI(article, () => RefreshInfo(article));
        if (goods.Count == 0) return;
        var index = Math.Max(goods.FindIndex(article => article.ID == shopID), 0);
        buttons[index].mainButton.SetQuietly(true);
        RefreshInfo(goods[index]);
    }

    void RefreshInfo(FurnitureShopPreset article)
    {
        var (row, most) = (article.Furniture!, Dorm.GetMost(article));
        (shopID, shown.ActiveSelf) = (article.ID, true);
        (itemName.Value, typeSub.Value, instruction.Value) = (row.name, row.typeSub.Text, row.instruction);
        owned.Value = $"{Tools.GetSystemText(SystemText.OwnedQuantity)}: {Dorm.ItemOwned.GetValueOrDefault(row.ID)}";
        remainText.Value = article is { tab: ShopTabType.Limited, maximum: > 0 } ? $"剩餘：{most}" : "";
        foreach (var (index, tab) in tabs.Index()) tab.ActiveSelf = article.tab == (ShopTabType)(index + 1);
        (theme.Value, gorgeous.Value, gridSize.Value) = (FurnitureThemePreset.Instance.Find(row.theme)?.name ?? "", $"{row.gorgeous}", "");
        figure.Show(row, size => gridSize.Value = size is { } cells ? $"{cells.X}x{cells.Y}" : "---");
        price.Show(article.FurCoinStandard, article.FurCoinPremium);
        btnPreview.SetBtnListener(() => Rooms.shopUI.TryInRoom(article));
        btnPurchase.SetBtnListener(() => Rooms.shopUI.OpenBuyConfirmUI(article));
        btnPurchase.SetBtnState(most == 0 ? ButtonState.Disable : IsNextStep ? ButtonState.Highlight : ButtonState.Default);
    }
}
