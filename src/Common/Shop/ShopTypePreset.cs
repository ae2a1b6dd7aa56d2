using Newtonsoft.Json;

namespace Kelto;

/// <summary>Table of shop tabs. <c>spoilType</c> and <c>spoilID</c> list the currencies and items that are shown above the tab.</summary>
[LoadedAt(LoadTime.MainScene)]
public class ShopTypePreset : Preset<ShopTypePreset>
{
    List<ShopResourceData>? resources;

    public int id;
    public string name = "";
    public int layout, currencyCloum;
    public SpoilType[] spoilType = [];
    public int[] spoilID = [];
    public string openTime = "", closeTime = "", icon = "", shop_bn = "";

    [JsonIgnore]
    public List<ShopResourceData> ShopResourceDataList => resources
        ??= spoilType.Zip(spoilID, (type, id) => new ShopResourceData { spoilType = type, contentId = id }).ToList();

    public bool IsShopOpen() => TimeWindow.IsOpen(openTime, closeTime);
}
