/*
 * Holds the client's copy of the rooms, the furniture stock, the placed furniture and the shop
 * trade records. RecvServerData replaces the first three together, and the Update methods change
 * single entries afterwards. Placed furniture of all rooms shares one dictionary, so a room's
 * contents are found by DormID when GetDormDataCollection builds the editable copies.
 */
using Kelto.DormScene;
using static Kelto.SBErrorCode;

namespace Kelto.Networking;

/// <summary>The player's rooms and furniture, as the server knows them. The ID of a room is its index in the list.</summary>
public sealed partial class DormNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    int dormCountMax = 3, defaultDormID;
    /// <summary>
    /// Placed items by their own ID, not by FurnitureID, because several pieces of the same
    /// furniture can be placed.
    /// </summary>
    readonly Dictionary<int, FurnitureSetting> furnitureSettingDict = [];
    readonly Dictionary<int, FurnitureTradeRecord> tradeRecordDict = [];

    public List<CustomDorm> dormList { get; private set; } = [];

    public List<Furniture> furnitureList { get; private set; } = [];

    /// <summary>Index of the room that the player entered last.</summary>
    public int LastRoom { get; set; }

    /// <summary>Number of furniture items that the player owns, by furniture ID.</summary>
    public Dictionary<int, int> ItemOwned => furnitureList.ToDictionary(furniture => furniture.FurnitureID, furniture => furniture.Quantity);

    /// <summary>
    /// Copies both lists, so later additions do not change the received message. The elements
    /// themselves stay shared with it.
    /// </summary>
    public void RecvServerData(DormRelatedData dormRelatedData)
    {
        (dormCountMax, defaultDormID, unanswered) = (dormRelatedData.DormCountMax, dormRelatedData.DefaultDormIndex, null);
        (dormList, furnitureList) = ([.. dormRelatedData.DormList], [.. dormRelatedData.FurnitureList]);
        furnitureSettingDict.ReplaceAll(dormRelatedData.FurnitureSettingList, setting => setting.ID);
    }

    public void RecvTradeRecordList(List<FurnitureTradeRecord>? list) => tradeRecordDict.ReplaceAll(list, record => record.PresetID);

    public void UpdateFurniture(Furniture furnitureData)
    {
        // The quantity is a new total, not an increase: 3 owned and 5 received gives 5. Updating
        // the existing entry keeps one per FurnitureID, without which ToDictionary in ItemOwned
        // would throw.
        if (furnitureList.Find(owned => owned.FurnitureID == furnitureData.FurnitureID) is { } owned)
            (owned.Quantity, owned.Used) = (furnitureData.Quantity, furnitureData.Used);
        else furnitureList.Add(furnitureData);
    }

    public void UpdateTradeRecord(FurnitureTradeRecord tradeRecord) => tradeRecordDict[tradeRecord.PresetID] = tradeRecord;

    /// <summary>
    /// Returns null if there is no record for this preset, which GetMaxQuantity counts as 0
    /// purchases.
    /// </summary>
    public FurnitureTradeRecord? GetTradeRecord(int fShopPresetID) => tradeRecordDict.GetValueOrDefault(fShopPresetID);

    /// <summary>Returns how many of a shop item the player can buy now.</summary>
    public int GetMaxQuantity(FurnitureShopPreset article) => article.GetMost(GetTradeRecord(article.ID)?.Count ?? 0);

    /// <summary>Returns a copy of all rooms for editing. Changes reach the server only when they are saved.</summary>
    public DormDataCollection GetDormDataCollection() => new()
    {
        DormCountMax = dormCountMax, DefaultDormID = defaultDormID, DormList = dormList.ConvertAll(GenerateDormData),
    };

    /// <summary>
    /// Builds new furniture objects and a new character list, so edits to them leave the stored
    /// room as it was.
    /// </summary>
    DormData GenerateDormData(CustomDorm room) => new()
    {
        dormID = room.DormID, dormName = room.DormName, gorgeous = room.Gorgeous,
        matFloor = room.MatFloor, matWall = room.MatWall, matBkG = room.MatBkG, corridor = room.Corridor,
        itemList = [.. GetFurnitureIn(room.DormID).Select(ToFurnitureData)], characterList = [.. room.CharacterList],
    };

    IEnumerable<FurnitureSetting> GetFurnitureIn(int dormID) => furnitureSettingDict.Values.Where(furniture => furniture.DormID == dormID);

    static FurnitureData ToFurnitureData(FurnitureSetting furniture) => new()
    {
        inRoomID = furniture.ID, FurnitureID = furniture.FurnitureID, sGridPosition = new Cell(furniture.PosX, furniture.PosY),
        sFace = (ItemFace)furniture.Face, sStackLayer = furniture.StackLayer, grid = furniture.Grid,
    };

    /// <summary>
    /// Reverse of ToFurnitureData. The room must be passed in, because FurnitureData does not know
    /// its room. An item that was never saved keeps ID 0.
    /// </summary>
    static FurnitureSetting ToFurnitureSetting(FurnitureData furniture, int dormID) => new()
    {
        ID = furniture.inRoomID, DormID = dormID, FurnitureID = furniture.FurnitureID, PosX = furniture.sGridPosition.X, PosY = furniture.sGridPosition.Y,
        Face = (int)furniture.sFace, StackLayer = furniture.sStackLayer, Grid = furniture.grid,
    };

    /// <summary>
    /// The pattern binds tighter than the &amp;&amp; operator, so both codes reach ShowErrorCode.
    /// Any other code returns false without a message from here.
    /// </summary>
    static bool HandleRoomError(SBErrorCode error) => error is Dorm_Not_Own or Character_Not_In_Bag && ShowErrorCode(error);
}
