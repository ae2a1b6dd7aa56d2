namespace Kelto.Networking;

/// <summary>The player's rooms and furniture.</summary>
[Unbuilt]
public sealed class DormNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    int dormCountMax = 3, defaultDormID;
    readonly Dictionary<int, FurnitureSetting> furnitureSettingDict = [];
    readonly Dictionary<int, FurnitureTradeRecord> tradeRecordDict = [];

    public List<CustomDorm> dormList { get; private set; } = [];

    public List<Furniture> furnitureList { get; private set; } = [];

    /// <summary>How many the player owns of each piece of furniture.</summary>
    public Dictionary<int, int> ItemOwned => furnitureList.ToDictionary(furniture => furniture.FurnitureID, furniture => furniture.Quantity);

    public void RecvServerData(DormRelatedData dormRelatedData)
    {
        (dormCountMax, defaultDormID) = (dormRelatedData.DormCountMax, dormRelatedData.DefaultDormIndex);
        (dormList, furnitureList) = ([.. dormRelatedData.DormList], [.. dormRelatedData.FurnitureList]);
        furnitureSettingDict.Refill(dormRelatedData.FurnitureSettingList, setting => setting.ID);
    }

    public void RecvTradeRecordList(List<FurnitureTradeRecord>? list) => tradeRecordDict.Refill(list, record => record.PresetID);

    public void UpdateFurniture(Furniture furnitureData)
    {
        if (furnitureList.Find(known => known.FurnitureID == furnitureData.FurnitureID) is { } known)
            (known.Quantity, known.Used) = (furnitureData.Quantity, furnitureData.Used);
        else furnitureList.Add(furnitureData);
    }

    public void UpdateTradeRecord(FurnitureTradeRecord tradeRecord) => tradeRecordDict[tradeRecord.PresetID] = tradeRecord;

    public FurnitureTradeRecord? GetTradeRecord(int fShopPresetID) => tradeRecordDict.GetValueOrDefault(fShopPresetID);
}
