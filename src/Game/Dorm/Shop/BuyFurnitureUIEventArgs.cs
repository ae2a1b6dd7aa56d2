namespace Kelto.DormScene;

/// <summary>What the player is about to buy, and who buys it when she has agreed.</summary>
public sealed class BuyFurnitureUIEventArgs : EventArgs
{
    public readonly BuyCommodityMode mode;
    public readonly string name;
    public readonly Task<Sprite?> icon;

    /// <summary>Null for a theme.</summary>
    public readonly FurniturePreset? furniture;

    /// <summary>The price of one, in both kinds of coins.</summary>
    public readonly int standardCoin, premiumCoin;

    /// <summary>The most that she can have at once.</summary>
    public readonly int limitAmount;

    /// <summary>Whether some of a theme is sold out for her.</summary>
    public readonly bool isSomeItemMax;

    /// <summary>Told how many.</summary>
    public readonly Action<int> okAction;

    /// <summary>For a piece, to be put into storage or to the place where she tries it.</summary>
    public BuyFurnitureUIEventArgs(BuyCommodityMode mode, FurnitureShopPreset article, Action<int> okAction)
    {
        (this.mode, furniture, name, icon, this.okAction) = (mode, article.Furniture!, article.name, article.Furniture!.LoadFurnitureIcon(), okAction);
        (standardCoin, premiumCoin) = (article.FurCoinStandard, article.FurCoinPremium);
        limitAmount = mode == BuyCommodityMode.Placement ? 1 : UserNetwork.GetInstance()!.DormNetwork.GetMost(article);
    }

    /// <summary>For a theme.</summary>
    public BuyFurnitureUIEventArgs(FurnitureThemePreset theme, int standardCoin, int premiumCoin, bool isSomeItemMax, Action okAction)
    {
        (mode, name, icon, limitAmount) = (BuyCommodityMode.Theme, theme.name, theme.LoadThemeIcon(1), 1);
        (this.standardCoin, this.premiumCoin, this.isSomeItemMax, this.okAction) = (standardCoin, premiumCoin, isSomeItemMax, _ => okAction());
    }
}
