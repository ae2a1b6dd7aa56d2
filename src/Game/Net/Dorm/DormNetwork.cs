using Kelto.DormScene;
using static Kelto.SBErrorCode;

namespace Kelto.Networking;

/// <summary>The player's rooms and furniture, as the server knows them. The ID of a room is its index in the list.</summary>
public sealed partial class DormNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    int dormCountMax = 3, defaultDormID;
    readonly Dictionary<int, FurnitureSetting> furnitureSettingDict = [];
    readonly Dictionary<int, FurnitureTradeRecord> tradeRecordDict = [];

    public List<CustomDorm> dormList { get; private set; } = [];

    public List<Furniture> furnitureList { get; private set; } = [];

    /// <summary>Index of the room that the player entered last.</summary>
    public int LastRoom { get; set; }

    /// <summary>Number of furniture items that the player owns, by furniture ID.</summary>
    public Dictionary<int, int> ItemOwned => furnitureList.ToDictionary(furniture => furniture.FurnitureID, furniture => furniture.Quantity);

    public void RecvServerData(DormRelatedData dormRelatedData)
    {
        (dormCountMax, defaultDormID, unanswered) = (dormRelatedData.DormCountMax, dormRelatedData.DefaultDormIndex, null);
        (dormList, furnitureList) = ([.. dormRelatedData.DormList], [.. dormRelatedData.FurnitureList]);
        furnitureSettingDict.ReplaceAll(dormRelatedData.FurnitureSettingList, setting => setting.ID);
    }

    public void RecvTradeRecordList(List<FurnitureTradeRecord>? list) => tradeRecordDict.ReplaceAll(list, record => record.PresetID);

    public void UpdateFurniture(Furniture furnitureData)
    {
        if (furnitureList.Find(known => known.FurnitureID == furnitureData.FurnitureID) is { } known)
            (known.Quantity, known.Used) = (furnitureData.Quantity, furnitureData.Used);
        else furnitureList.Add(furnitureData);
    }

    public void UpdateTradeRecord(FurnitureTradeRecord tradeRecord) => tradeRecordDict[tradeRecord.PresetID] = tradeRecord;

    public FurnitureTradeRecord? GetTradeRecord(int fShopPresetID) => tradeRecordDict.GetValueOrDefault(fShopPresetID);

    /// <summary>Returns how many of a shop item the player can buy now.</summary>
    public int GetMaxQuantity(FurnitureShopPreset article) => article.GetMost(GetTradeRecord(article.ID)?.Count ?? 0);

    /// <summary>Returns a copy of all rooms for editing. Changes reach the server only when they are saved.</summary>
    public DormDataCollection GetDormDataCollection() => new()
    {
        DormCountMax = dormCountMax, DefaultDormID = defaultDormID, DormList = dormList.ConvertAll(GenerateDormData),
    };

    DormData GenerateDormData(CustomDorm room) => new()
    {
        dormID = room.DormID, dormName = room.DormName, gorgeous = room.Gorgeous,
        matFloor = room.MatFloor, matWall = room.MatWall, matBkG = room.MatBkG, corridor = room.Corridor,
        itemList = [.. GetFurnitureIn(room.DormID).Select(ToFurnitureData)], characterList = [.. room.CharacterList],
    };

    IEnumerable<FurnitureSetting> GetFurnitureIn(int dormID) => furnitureSettingDict.Values.Where(piece => piece.DormID == dormID);

    static FurnitureData ToFurnitureData(FurnitureSetting piece) => new()
    {
        inRoomID = piece.ID, FurnitureID = piece.FurnitureID, sGridPosition = new Cell(piece.PosX, piece.PosY),
        sFace = (ItemFace)piece.Face, sStackLayer = piece.StackLayer, grid = piece.Grid,
    };

    static FurnitureSetting ToFurnitureSetting(FurnitureData piece, int dormID) => new()
    {
        ID = piece.inRoomID, DormID = dormID, FurnitureID = piece.FurnitureID, PosX = piece.sGridPosition.X, PosY = piece.sGridPosition.Y,
        Face = (int)piece.sFace, StackLayer = piece.sStackLayer, Grid = piece.grid,
    };

    static bool HandleRoomError(SBErrorCode error) => error is Dorm_Not_Own or Character_Not_In_Bag && ShowErrorCode(error);
}
