using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// Table of items. <c>correspondingID</c> and <c>quantity</c> depend on the type of the item: the ID of a skin, the content of a package, or an amount of
/// experience.
/// </summary>
[LoadedAt(LoadTime.Login)]
public class ItemsPreset : Preset<ItemsPreset>
{
    const int Books = 2, Choice = 2;

    public string name = "";
    public SpoilType type;
    public int subType, correspondingID, quantity;
    public string icon = "";
    public int rarity, max;
    public string keepTime = "", revokeTime = "", tip = "";
    public string[] extraArgument = [];

    /// <summary>Price for using the item, in coins.</summary>
    public int cost;

    /// <summary>True if the item can be given to a companion in the dormitory: presents, books, and blade oil.</summary>
    [JsonIgnore]
    public bool IsGift => type == SpoilType.Present || type == SpoilType.Exp && subType == Books || ID == ConstData.BLADE_OIL_ITEM_ID;

    /// <summary>True for a package from which the player selects one reward.</summary>
    [JsonIgnore]
    public bool IsChoice => type == SpoilType.GiftPackage && subType == Choice;
}
