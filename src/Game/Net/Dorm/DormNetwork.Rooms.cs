using Kelto.DormScene;
using static Kelto.SBErrorCode;

namespace Kelto.Networking;

// Requests that save the furniture and residents of rooms, and that buy new rooms.
public sealed partial class DormNetwork
{
    /// <summary>The last layout for which no response has arrived; null if there is none. It is unknown whether the server has saved it.</summary>
    DormData? unanswered;

    /// <summary>True if it is unknown which layout the server has, because a response was lost.</summary>
    public bool IsPlacementUnanswered => unanswered is not null;

    /// <summary>
    /// Sends the changes of a room to the server. The response contains the IDs of new furniture items and the new beauty rating, which are written to the
    /// room. Returns null after a failure.
    /// </summary>
    public Task<SaveDormPlacementRes?> SaveDormPlacement(DormData dormData, Action? action = null) => SavePlacement(dormData, action, isQuiet: false);

    /// <summary>
    /// Restores a room on the server after the player has discarded a layout for which no response had arrived.
    /// If the server cannot be reached, <see cref="IsPlacementUnanswered"/> stays true.
    /// </summary>
    /// <param name="rooms">The rooms as they were last saved.</param>
    public async Task RevertUnanswered(List<DormData> rooms)
    {
        if (unanswered is { } last) await SavePlacement(rooms[last.dormID], null, isQuiet: true);
    }

    async Task<SaveDormPlacementRes?> SavePlacement(DormData dormData, Action? action, bool isQuiet)
    {
        // Send the unanswered layout again first. Its response shows what the server has, and only then can the new changes be determined.
        if (unanswered is { } last && await SendPlacement(last, null, isQuiet) is null) return null;
        return await SendPlacement(dormData, action, isQuiet);
    }

    Task<SaveDormPlacementRes?> SendPlacement(DormData dormData, Action? action, bool isQuiet)
    {
        unanswered = dormData;
        var savedFurniture = GetFurnitureIn(dormData.dormID).ToDictionary(furniture => furniture.ID, ToFurnitureData);
        var remaining = dormData.itemList.FindAll(furniture => savedFurniture.ContainsKey(furniture.inRoomID));
        var added = dormData.itemList.FindAll(furniture => !savedFurniture.ContainsKey(furniture.inRoomID));
        var request = new SaveDormPlacementReq
        {
            DormID = dormData.dormID, MatFloor = dormData.matFloor, MatWall = dormData.matWall, MatBkG = dormData.matBkG, Corridor = dormData.corridor,
            DeleteList = [.. savedFurniture.Keys.Except(remaining.ConvertAll(furniture => furniture.inRoomID))],
            ChangeList = [.. remaining.Where(furniture => !furniture.Equals(savedFurniture[furniture.inRoomID])).Select(Write)],
            NewList = [.. added.Select(Write)],
        };
        return Request<SaveDormPlacementRes>("dorm/savedormplacement", request, ApplyResponse, error => HandlePlacementError(error, isQuiet));

        void ApplyResponse(SaveDormPlacementRes reply)
        {
            unanswered = null;
            foreach (var (furniture, newData) in added.Zip(reply.NewList)) furniture.inRoomID = newData.ID;
            dormData.gorgeous = reply.Gorgeous;
            var room = dormList[dormData.dormID];
            room.Gorgeous = reply.Gorgeous;
            (room.MatFloor, room.MatWall, room.MatBkG, room.Corridor) = (request.MatFloor, request.MatWall, request.MatBkG, request.Corridor);
            foreach (var id in request.DeleteList) furnitureSettingDict.Remove(id);
            foreach (var furniture in request.ChangeList.Concat(reply.NewList)) furnitureSettingDict[furniture.ID] = furniture;
            action?.Invoke();
        }

        FurnitureSetting Write(FurnitureData furniture) => ToFurnitureSetting(furniture, dormData.dormID);
    }

    bool HandlePlacementError(SBErrorCode error, bool isQuiet)
    {
        // Stay on this screen. A lost connection usually leads to the title, where the player would lose the unsaved layout.
        if (error == NotConnected) return isQuiet || ShowError("連不上伺服器，佈置還沒存好。\n房間維持現在的樣子，等一下再存一次。");
        unanswered = null;
        return error is Parameter_Null or Dorm_Not_Own or Furniture_Not_In_Dorm or Furniture_Not_In_Bag or Furniture_Not_Enough
            && ShowErrorCode(error, "\n佈置還沒存好。重新登入，就會看到現在有哪些傢俱。");
    }

    public Task<SaveDormInfoMessage?> SaveDormInfomation(int setDefaultDormID, Dictionary<int, string> setDormNameDict, Action? action = null)
    {
        var request = new SaveDormInfoMessage { DefaultDormID = setDefaultDormID, DormNameDict = setDormNameDict };
        return Request<SaveDormInfoMessage>("dorm/savedorminfomation", request, reply =>
        {
            ApplyNames(reply.DefaultDormID, reply.DormNameDict);
            action?.Invoke();
        }, HandleRoomError);
    }

    public Task<SaveDormCharacterRes?> SaveDormCharacter(Dictionary<int, List<long>> setCharacterDict, Action? action = null)
        => Request<SaveDormCharacterRes>("dorm/savedormcharacter", new SaveDormCharacterReq { CharacterDict = setCharacterDict }, reply =>
        {
            ApplyResidents(reply.DormUsedSBs, reply.CharacterDict);
            action?.Invoke();
        }, HandleRoomError);

    /// <summary>Saves the names and the residents of rooms in one request. Returns null after a failure.</summary>
    public Task<SaveDormitoryRes?> SaveDormitoryData(int setDefaultDormID, Dictionary<int, string> setDormNameDict,
        Dictionary<int, List<long>> setCharacterDict, Action? action = null)
    {
        var request = new SaveDormitoryReq { DefaultDormID = setDefaultDormID, DormNameDict = setDormNameDict, CharacterDict = setCharacterDict };
        return Request<SaveDormitoryRes>("dorm/savedormitorydata", request, reply =>
        {
            ApplyNames(setDefaultDormID, setDormNameDict);
            ApplyResidents(reply.DormUsedSBs, setCharacterDict);
            action?.Invoke();
        }, HandleRoomError);
    }

    /// <summary>Buys another room. It includes a floor, a wall, a background and a corridor. Returns null after a failure.</summary>
    public Task<BuyDormRes?> BuyDorm(Action<DormData>? action = null) => Request<BuyDormRes>("dorm/buyDorm", new BuyDormReq(), reply =>
    {
        dormList.Add(reply.NewDorm);
        var room = GenerateDormData(reply.NewDorm);
        foreach (var part in room.Shell)
        {
            var owned = furnitureList.Find(furniture => furniture.FurnitureID == part) ?? new Furniture();
            UpdateFurniture(new Furniture { FurnitureID = part, Quantity = owned.Quantity + 1, Used = owned.Used + 1 });
        }
        action?.Invoke(room);
    }, static error => error switch
    {
        Dorm_Number_IsMax => ShowError(Tools.GetSystemText(SystemText.RoomAmountIsMaximum)),
        Currency_Not_Enough => ShowError(Tools.GetSystemText(SystemText.MoneyNotEnough)),
        _ => false,
    });

    void ApplyNames(int defaultDorm, Dictionary<int, string> names)
    {
        defaultDormID = defaultDorm;
        foreach (var (id, name) in names) dormList[id].DormName = name;
    }

    void ApplyResidents(List<long> changedRooms, Dictionary<int, List<long>> unitsByRoom)
    {
        userNetwork.Player.DormUsedSBs = changedRooms;
        foreach (var (id, units) in unitsByRoom) dormList[id].CharacterList = [.. units];
    }
}
