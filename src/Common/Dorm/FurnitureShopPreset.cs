using System.Globalization;
using Kelto.DormScene;
using Newtonsoft.Json;

namespace Kelto;

/// <summary>The articles of the furniture shop. They come from the server alone.</summary>
public class FurnitureShopPreset : Preset<FurnitureShopPreset>
{
    public static readonly string DateStringFormat = "yyyy:MM:dd";

    public string name = "";

    /// <summary><c>form</c> is 1 for a piece, whose key <c>contentID</c> is, and 2 for a theme.</summary>
    public int available, form, contentID, FurCoinStandard, FurCoinPremium, DiscountStandard, DiscountPremium;
    public ShopTabType tab;
    public string ForSaleDate = "", DiscontinuedDate = "";
    public int maximum;

    /// <summary>What is sold; null where it is no piece of furniture that is for sale.</summary>
    [JsonIgnore]
    public FurniturePreset? Furniture => available == 1 && form == 1 ? FurniturePreset.Instance.Find(contentID) : null;

    [JsonIgnore]
    public DateTime GetForSaleDate => DateTime.ParseExact(ForSaleDate, DateStringFormat, CultureInfo.InvariantCulture);

    [JsonIgnore]
    public DateTime GetDiscontinuedDate => DateTime.ParseExact(DiscontinuedDate, DateStringFormat, CultureInfo.InvariantCulture);

    protected override string? FileName => null;

    /// <summary>How many somebody can buy at once who has bought so many before. Only what is limited runs out.</summary>
    public int GetMost(int bought)
        => maximum < 1 ? byte.MaxValue : Math.Clamp(tab == ShopTabType.Limited ? maximum - bought : maximum, 0, byte.MaxValue);

    public static void InitializeFromServer(List<FurnitureShopPreset> rows) => Replace([.. rows], "FurnitureShop", () => { });
}
