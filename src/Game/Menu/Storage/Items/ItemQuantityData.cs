namespace Kelto;

/// <summary>A required material, with the quantity that the player had when this object was created. Nothing in the game uses it.</summary>
/// <param name="ItemID">ID of the material; 0 if none is required.</param>
public sealed record ItemQuantityData(int ItemID, int RequiredQuantity, int NowQuantity, int Rarity, Sprite? Icon, Sprite? RarityBgIcon, ItemsPreset? ItemsPreset)
{
    public bool HasEnough() => ItemID == 0 || NowQuantity >= RequiredQuantity;
}
