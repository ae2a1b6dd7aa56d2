namespace Kelto.DormScene;

/// <summary>What the player is about to buy, and who buys it when she has agreed.</summary>
public sealed class BuyFurnitureUIEventArgs : EventArgs
{
    public readonly BuyCommodityMode mode;
    public readonly string name;

    /// <summary>The sort of a piece, or how many belong to a theme.</summary>
    public readonly string about;
    public readonly Task<Sprite?> icon;
    public readonly bool canInteract;

    /// <summary>The price of one, in both kinds of coins.</summary>
    public readonly int standardCoin, premiumCoin;

    /// <summary>The most that she can have at once; 0 if it is sold out for her.</summary>
    public readonly int limitAmount;

    /// <summary>Whether some of a theme is sold out for her.</summary>
    public readonly bool isSomeItemMax;

    /// <summary>Told how many.</summary>
    public readonly Action<int> okAction;

    /// <summary>For a piece, to be put into storage or to the place where she tries it.</summary>
    public BuyFurnitureUIEventArgs(BuyCommodityMode mode, FurnitureShopPreset article, Action<int> okAction)
    {
        var row = article.Furniture!;
        (this.mode, name, about, icon, canInteract, this.okAction) = (mode, row.name, row.typeSub.Text, row.LoadFurnitureIcon(), row.interactable, okAction);
        (standardCoin, premiumCoin) = (article.FurCoinStandard, article.FurCoinPremium);
        limitAmount = Math.Min(User.DormNetwork.GetMost(article), mode == BuyCommodityMode.Placement ? 1 : byte.MaxValue);
    }

    /// <summary>For one of each piece of a theme.</summary>
    public BuyFurnitureUIEventArgs(ThemeOffer offer, Action okAction)
    {
        (mode, name, about, icon, limitAmount, this.okAction) = (BuyCommodityMode.Theme, offer.Theme.name, $"共 {offer.Left.Count} 件傢俱", offer.Theme.LoadThemeIcon(1), 1, _ => okAction());
        (standardCoin, premiumCoin, isSomeItemMax) = (offer.StandardCoin, offer.PremiumCoin, offer.Left.Count < offer.Articles.Count);
    }
}
