namespace Kelto.DormScene;

/// <summary>What the player has bought. Either <see cref="shopItem"/> or <see cref="theme"/> is set.</summary>
public sealed class ReceiveCommodityUIEventArgs : EventArgs
{
    public readonly FurnitureShopPreset? shopItem;
    public readonly FurnitureThemePreset? theme;
    public readonly int quantity;

    public ReceiveCommodityUIEventArgs(FurnitureShopPreset shopItem, int quantity) => (this.shopItem, this.quantity) = (shopItem, quantity);

    /// <summary>Creates the dialog content for a theme.</summary>
    /// <param name="quantity">Number of furniture items that the player has bought.</param>
    public ReceiveCommodityUIEventArgs(FurnitureThemePreset theme, int quantity) => (this.theme, this.quantity) = (theme, quantity);
}
