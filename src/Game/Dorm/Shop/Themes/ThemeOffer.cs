namespace Kelto.DormScene;

/// <summary>All shop items of a theme, and the price for one of each. Items on sale are cheaper if the player buys the whole theme.</summary>
public sealed record ThemeOffer(FurnitureThemePreset Theme, List<FurnitureShopPreset> ShopItems)
{
    /// <summary>Shop items that the player can still buy.</summary>
    public List<FurnitureShopPreset> Purchasable { get; } = ShopItems.FindAll(static shopItem => User.DormNetwork.GetMaxQuantity(shopItem) > 0);

    public int StandardCoin => Purchasable.Sum(static shopItem => IsOnSale(shopItem) ? shopItem.DiscountStandard : shopItem.FurCoinStandard);

    public int PremiumCoin => Purchasable.Sum(static shopItem => IsOnSale(shopItem) ? shopItem.DiscountPremium : shopItem.FurCoinPremium);

    /// <summary>Returns the offers of all themes that have at least one shop item.</summary>
    public static List<ThemeOffer> FindAll() => [.. FurnitureShopPreset.Instance.Datas
        .Where(static shopItem => shopItem.Furniture is not null).GroupBy(static shopItem => FurnitureThemePreset.Instance.Find(shopItem.Furniture!.theme))
        .Where(static group => group.Key is not null).Select(static group => new ThemeOffer(group.Key!, [.. group]))];

    static bool IsOnSale(FurnitureShopPreset shopItem) => shopItem.tab == ShopTabType.Sale;
}
