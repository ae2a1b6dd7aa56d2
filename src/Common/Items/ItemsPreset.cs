using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// The items. <c>correspondingID</c> and <c>quantity</c> say what one stands for: the outfit of a skin, the content of a package,
/// the experience that it gives.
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

    /// <summary>The coins that using one takes.</summary>
    public int cost;

    /// <summary>Whether companions are glad of it: of presents, of books to learn from, and of oil for their blades.</summary>
    [JsonIgnore]
    public bool IsGift => type == SpoilType.Present || type == SpoilType.Exp && subType == Books || ID == ConstData.BLADE_OIL_ITEM_ID;

    /// <summary>Whether it is a package of which the player chooses one thing.</summary>
    [JsonIgnore]
    public bool IsChoice => type == SpoilType.GiftPackage && subType == Choice;
}
