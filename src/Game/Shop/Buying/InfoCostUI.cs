namespace Kelto.ShopScene;

/// <summary>Shows the price of a shop item. A price can have several parts.</summary>
public sealed class InfoCostUI : Component
{
    [Authored] public CostUI cost = null!;

    Rows<CostUI>? costs;
    List<PriceData> prices = [];

    /// <summary>Shows the price of a single item.</summary>
    public void RefreshCost(ShopPreset preset)
    {
        prices = preset.PriceDataList;
        (costs ??= new Rows<CostUI>(cost)).Clear();
        foreach (var price in prices)
        {
            var part = costs.Add();
            part.separator.ActiveSelf = costs.Count > 1;
            part.SetCost(price);
        }
    }

    /// <summary>Shows the price of several items. Amounts that the player cannot pay are red.</summary>
    public void RefreshCostText(int i_itemCount)
    {
        foreach (var (index, price) in prices.Index()) costs![index].UpdateText(Tools.HasEnough(price, i_itemCount), (long)price.price * i_itemCount);
    }
}
