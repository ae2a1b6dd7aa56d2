namespace Kelto.DormScene;

/// <summary>What the player has bought. Either <see cref="article"/> or <see cref="theme"/> is set.</summary>
public sealed class ReceiveCommodityUIEventArgs : EventArgs
{
    public readonly FurnitureShopPreset? article;
    public readonly FurnitureThemePreset? theme;
    public readonly int quantity;

    public ReceiveCommodityUIEventArgs(FurnitureShopPreset article, int quantity) => (this.article, this.quantity) = (article, quantity);

    /// <param name="quantity">Number of furniture items.</param>
    public ReceiveCommodityUIEventArgs(FurnitureThemePreset theme, int quantity) => (this.theme, this.quantity) = (theme, quantity);
}
