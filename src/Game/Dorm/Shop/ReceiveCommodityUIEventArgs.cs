namespace Kelto.DormScene;

/// <summary>What the player has bought: an article, or the whole of a theme.</summary>
public sealed class ReceiveCommodityUIEventArgs : EventArgs
{
    public readonly FurnitureShopPreset? article;
    public readonly FurnitureThemePreset? theme;
    public readonly int quantity;

    public ReceiveCommodityUIEventArgs(FurnitureShopPreset article, int quantity) => (this.article, this.quantity) = (article, quantity);

    /// <param name="quantity">How many pieces it is.</param>
    public ReceiveCommodityUIEventArgs(FurnitureThemePreset theme, int quantity) => (this.theme, this.quantity) = (theme, quantity);
}
