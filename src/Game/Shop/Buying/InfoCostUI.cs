namespace Kelto.ShopScene;

/// <summary>The price of an article, its parts side by side.</summary>
public sealed class InfoCostUI : Component
{
    [Authored] public CostUI cost = null!;

    Rows<CostUI>? costs;
    List<PriceData> prices = [];

    /// <summary>Shows what one costs.</summary>
    public void RefreshCost(ShopPreset preset)
    {
        prices = preset.PriceDataList;
        (costs ??= new Rows<CostUI>(cost)).Clear();
        foreach (var price in prices)
        {
            var part = costs.Add();
            part.line.ActiveSelf = costs.Count > 1;
            part.SetCost(price);
        }
    }

    /// <summary>Shows what so many cost, and in red what the player cannot pay.</summary>
    public void RefreshCostText(int i_itemCount)
    {
        foreach (var (index, price) in prices.Index()) costs![index].UpdateText(Tools.HasEnough(price, i_itemCount), (long)price.price * i_itemCount);
    }
}
