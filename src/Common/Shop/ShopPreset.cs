using System.Globalization;
using Newtonsoft.Json;

namespace Kelto;

/// <summary>The articles of the shops. They come from the server alone. The three lists of prices go together.</summary>
public class ShopPreset : Preset<ShopPreset>
{
    /// <summary>The shops to which others send the player. That of packages only opens with a monthly card.</summary>
    public const int SpaTickets = 2, Dresses = 11, Packages = 999;

    public const int MostAtOnce = 9999;

    public static readonly string DateStringFormat = "yyyy:MM:dd";

    List<PriceData>? _PriceDataList;

    public string name = "";
    public int shopType;
    public SpoilType form;
    public int contentID;
    public ShopTabType tab;
    public SpoilType[] spoilType = [];
    public int[] spoilID = [], price = [];
    public SellPeriodType sellPeriodType;

    /// <summary><c>maximum</c> is how many one player can buy, 0 for any number.</summary>
    public int maximum, needCharacterID, preGoodsID;
    public string ForSaleDate = "", DiscontinuedDate = "";

    [JsonIgnore]
    public List<PriceData> PriceDataList => _PriceDataList
        ??= spoilType.Zip(spoilID, price).Select(entry => new PriceData { spoilType = entry.First, contentId = entry.Second, price = entry.Third }).ToList();

    [JsonIgnore]
    public DateTime GetForSaleDate => DateTime.ParseExact(ForSaleDate, DateStringFormat, CultureInfo.InvariantCulture);

    [JsonIgnore]
    public DateTime GetDiscontinuedDate => DateTime.ParseExact(DiscontinuedDate, DateStringFormat, CultureInfo.InvariantCulture);

    protected override string? FileName => null;

    public static void InitializeFromServer(List<ShopPreset> rows) => Replace([.. rows], "Shop", () => { });
}
