using System.Globalization;
using Newtonsoft.Json;

namespace Kelto;

/// <summary>The articles of the furniture shop. They come from the server alone.</summary>
public class FurnitureShopPreset : Preset<FurnitureShopPreset>
{
    public static readonly string DateStringFormat = "yyyy:MM:dd";

    public string name = "";

    /// <summary><c>form</c> is 1 for a piece, whose key <c>contentID</c> is, and 2 for a theme.</summary>
    public int available, tab, form, contentID, FurCoinStandard, FurCoinPremium, DiscountStandard, DiscountPremium;
    public string ForSaleDate = "", DiscontinuedDate = "";
    public int maximum;

    [JsonIgnore]
    public DateTime GetForSaleDate => DateTime.ParseExact(ForSaleDate, DateStringFormat, CultureInfo.InvariantCulture);

    [JsonIgnore]
    public DateTime GetDiscontinuedDate => DateTime.ParseExact(DiscontinuedDate, DateStringFormat, CultureInfo.InvariantCulture);

    protected override string? FileName => null;

    public static void InitializeFromServer(List<FurnitureShopPreset> rows) => Replace([.. rows], "FurnitureShop", () => { });
}
