namespace Kelto.DormScene;

/// <summary>All shop items of a theme, and the price for one of each. Items on sale are cheaper if the player buys the whole theme.</summary>
public sealed record ThemeOffer(FurnitureThemePreset Theme, List<FurnitureShopPreset> ShopItems)
{
    /// <summary>Shop items that the player can still buy.</summary>
    public List<FurnitureShopPreset> Purchasable { get; } = ShopItems.FindAll(static article => User.DormNetwork.GetMost(article) > 0);

    public int StandardCoin => Purchasable.Sum(static article => IsOnSale(article) ? article.DiscountStandard : article.FurCoinStandard);

    public int PremiumCoin => Purchasable.Sum(static article => IsOnSale(article) ? article.DiscountPremium : article.FurCoinPremium);

    /// <summary>Returns the offers of all themes that have at least one shop item.</summary>
    public static List<ThemeOffer> FindAll() => [.. FurnitureShopPreset.Instance.Datas
        .Where(static article => article.Furniture is not null).GroupBy(static article => FurnitureThemePreset.Instance.Find(article.Furniture!.theme))
        .Where(static group => group.Key is not null).Select(static group => new ThemeOffer(group.Key!, [.. group]))];

    static bool IsOnSale(FurnitureShopPreset article) => article.tab == ShopTabType.Sale;
}
