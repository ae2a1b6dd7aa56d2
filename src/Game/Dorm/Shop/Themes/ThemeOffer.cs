namespace Kelto.DormScene;

/// <summary>All that the shop has of a theme, and what one of each costs. Together, what is on sale costs less.</summary>
public sealed record ThemeOffer(FurnitureThemePreset Theme, List<FurnitureShopPreset> Articles)
{
    /// <summary>Without what the player can have no more of.</summary>
    public List<FurnitureShopPreset> Left { get; } = Articles.FindAll(static article => User.DormNetwork.GetMost(article) > 0);

    public int StandardCoin => Left.Sum(static article => IsOnSale(article) ? article.DiscountStandard : article.FurCoinStandard);

    public int PremiumCoin => Left.Sum(static article => IsOnSale(article) ? article.DiscountPremium : article.FurCoinPremium);

    /// <summary>One for each theme of which anything is for sale.</summary>
    public static List<ThemeOffer> FindAll() => [.. FurnitureShopPreset.Instance.Datas
        .Where(static article => article.Furniture is not null).GroupBy(static article => FurnitureThemePreset.Instance.Find(article.Furniture!.theme))
        .Where(static group => group.Key is not null).Select(static group => new ThemeOffer(group.Key!, [.. group]))];

    static bool IsOnSale(FurnitureShopPreset article) => article.tab == ShopTabType.Sale;
}
