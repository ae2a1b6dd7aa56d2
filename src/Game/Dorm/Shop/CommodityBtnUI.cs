namespace Kelto.DormScene;

/// <summary>A shop item with its name and price.</summary>
public sealed class CommodityBtnUI : FurnitureBtnUI
{
    [Authored] public Text nameText = null!;
    [Authored] public FurniturePriceUI price = null!;

    public override void SetupUI(FurnitureShopPreset article, Action btnAction)
    {
        base.SetupUI(article, btnAction);
        nameText.Value = article.name;
        price.Show(article.FurCoinStandard, article.FurCoinPremium);
    }
}
