namespace Kelto;

/// <summary>A material that something takes, and how much of it the player had when that was asked.</summary>
/// <param name="ItemID">0 where nothing is needed.</param>
public sealed record ItemQuantityData(int ItemID, int RequiredQuantity, int NowQuantity, int Rarity, Sprite? Icon, Sprite? RarityBgIcon, ItemsPreset? ItemsPreset)
{
    public bool HasEnough() => ItemID == 0 || NowQuantity >= RequiredQuantity;
}
