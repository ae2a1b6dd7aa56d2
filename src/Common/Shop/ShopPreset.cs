using System.Globalization;
using Newtonsoft.Json;

namespace Kelto;

/// <summary>
/// Table of shop items. The client has no file for it, but receives the rows from the server. Three lists describe the price; entries at the same index belong
/// together.
/// </summary>
public class ShopPreset : Preset<ShopPreset>
{
    /// <summary>IDs of shop tabs that other screens open. The tab for packages requires a monthly card.</summary>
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

    /// <summary><c>maximum</c> is how many a player can buy; 0 for no limit.</summary>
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
