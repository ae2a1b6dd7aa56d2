using System.Globalization;
using Kelto.DormScene;
using Newtonsoft.Json;

namespace Kelto;

/// <summary>Table of the items in the furniture shop. The client has no file for it, but receives the rows from the server.</summary>
public class FurnitureShopPreset : Preset<FurnitureShopPreset>
{
    public static readonly string DateStringFormat = "yyyy:MM:dd";

    public string name = "";

    /// <summary><c>form</c> is 1 for furniture and 2 for a theme. <c>contentID</c> is the ID of either.</summary>
    public int available, form, contentID, FurCoinStandard, FurCoinPremium, DiscountStandard, DiscountPremium;
    public ShopTabType tab;
    public string ForSaleDate = "", DiscontinuedDate = "";
    public int maximum;

    /// <summary>The furniture that is sold. Null for a theme, and for furniture that is not on sale.</summary>
    [JsonIgnore]
    public FurniturePreset? Furniture => available == 1 && form == 1 ? FurniturePreset.Instance.Find(contentID) : null;

    [JsonIgnore]
    public DateTime GetForSaleDate => DateTime.ParseExact(ForSaleDate, DateStringFormat, CultureInfo.InvariantCulture);

    [JsonIgnore]
    public DateTime GetDiscontinuedDate => DateTime.ParseExact(DiscontinuedDate, DateStringFormat, CultureInfo.InvariantCulture);

    protected override string? FileName => null;

    /// <summary>Returns how many of this item the player can buy at once. Earlier purchases reduce the number only if the item is limited.</summary>
    /// <param name="bought">Number that the player has bought before.</param>
    public int GetMost(int bought)
        => maximum < 1 ? byte.MaxValue : Math.Clamp(tab == ShopTabType.Limited ? maximum - bought : maximum, 0, byte.MaxValue);

    public static void InitializeFromServer(List<FurnitureShopPreset> rows) => Replace([.. rows], "FurnitureShop", () => { });
}
