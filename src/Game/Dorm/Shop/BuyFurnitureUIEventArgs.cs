namespace Kelto.DormScene;

/// <summary>Content of the purchase dialog, and the action that runs when the player confirms it.</summary>
public sealed class BuyFurnitureUIEventArgs : EventArgs
{
    public readonly BuyCommodityMode mode;
    public readonly string name;

    /// <summary>Description below the name: the subtype of a single furniture item, or the number of items in a theme.</summary>
    public readonly string description;
    public readonly Task<Sprite?> icon;
    public readonly bool canInteract;

    /// <summary>Price of one item in both currencies.</summary>
    public readonly int standardCoin, premiumCoin;

    /// <summary>Maximum quantity for this purchase; 0 if the player has reached the purchase limit.</summary>
    public readonly int limitAmount;

    /// <summary>True if the player can no longer buy some items of the theme.</summary>
    public readonly bool isSomeItemMax;

    /// <summary>Action that runs when the player confirms the purchase. Receives the quantity.</summary>
    public readonly Action<int> okAction;

    /// <summary>Creates the dialog content for a single furniture item.</summary>
    public BuyFurnitureUIEventArgs(BuyCommodityMode mode, FurnitureShopPreset shopItem, Action<int> okAction)
    {
        var row = shopItem.Furniture!;
        this.mode = mode;
        name = row.name;
        description = row.typeSub.Text;
        icon = row.LoadFurnitureIcon();
        canInteract = row.interactable;
        this.okAction = okAction;
        (standardCoin, premiumCoin) = (shopItem.FurCoinStandard, shopItem.FurCoinPremium);
        limitAmount = Math.Min(User.DormNetwork.GetMaxQuantity(shopItem), mode == BuyCommodityMode.Placement ? 1 : byte.MaxValue);
    }

    /// <summary>Creates the dialog content for a theme. The player buys one of each of its items.</summary>
    public BuyFurnitureUIEventArgs(ThemeOffer offer, Action okAction)
    {
        mode = BuyCommodityMode.Theme;
        name = offer.Theme.name;
        description = $"共 {offer.Purchasable.Count} 件傢俱";
        icon = offer.Theme.LoadThemeIcon(1);
        limitAmount = 1;
        this.okAction = _ => okAction();
        standardCoin = offer.StandardCoin;
        premiumCoin = offer.PremiumCoin;
        isSomeItemMax = offer.Purchasable.Count < offer.ShopItems.Count;
    }
}
