/*
 * Adds a name and unit price to the selectable shop button, whose base SetupUI handles the icon,
 * the sold-out mask and the selection callback.
 */
namespace Kelto.DormScene;

/// <summary>A shop item with its name and price.</summary>
public sealed class CommodityBtnUI : FurnitureBtnUI
{
    [Authored] public Text nameText = null!;
    [Authored] public FurniturePriceUI price = null!;

    public override void SetupUI(FurnitureShopPreset shopItem, Action btnAction)
    {
        base.SetupUI(shopItem, btnAction);
        nameText.Value = shopItem.name;
        price.Show(shopItem.FurCoinStandard, shopItem.FurCoinPremium);
    }
}
