using Kelto.DormScene;
using static Kelto.SBErrorCode;

namespace Kelto.Networking;

// Rooms: what stands there, who lives there, and one more of them.
public sealed partial class DormNetwork
{
    /// <summary>The last layout that was sent without an answer; null if there is none. The server may have saved it, or not.</summary>
    DormData? unanswered;

    /// <summary>Whether it is unknown which layout the server has, because an answer was lost.</summary>
    public bool IsPlacementUnanswered => unanswered is not null;

    /// <summary>Tells the server how a room differs from what it knows. Afterwards the new pieces have the keys that they got, and the room its beauty.</summary>
    public Task<SaveDormPlacementRes?> SaveDormPlacement(DormData dormData, Action? action = null) => SavePlacement(dormData, action, isQuiet: false);

    /// <summary>The player has given up what was saved without an answer, so the server gets that room as it was before. If it cannot be reached, unanswered it stays.</summary>
    /// <param name="rooms">As they were last saved.</param>
    public async Task TakeBackUnanswered(List<DormData> rooms)
    {
        if (unanswered is { } last) await SavePlacement(rooms[last.dormID], null, isQuiet: true);
    }

    async Task<SaveDormPlacementRes?> SavePlacement(DormData dormData, Action? action, bool isQuiet)
    {
        // Told the same once more, the server says what it has, and only then can be told what differs by now.
        if (unanswered is { } last && await SendPlacement(last, null, isQuiet) is null) return null;
        return await SendPlacement(dormData, action, isQuiet);
    }

    Task<SaveDormPlacementRes?> SendPlacement(DormData dormData, Action? action, bool isQuiet)
    {
        unanswered = dormData;
        var known = PiecesIn(dormData.dormID).ToDictionary(piece => piece.ID, ToFurnitureData);
        var kept = dormData.itemList.FindAll(piece => known.ContainsKey(piece.inRoomID));
        var added = dormData.itemList.FindAll(piece => !known.ContainsKey(piece.inRoomID));
        var request = new SaveDormPlacementReq
        {
            DormID = dormData.dormID, MatFloor = dormData.matFloor, MatWall = dormData.matWall, MatBkG = dormData.matBkG, Corridor = dormData.corridor,
            DeleteList = [.. known.Keys.Except(kept.ConvertAll(piece => piece.inRoomID))],
            ChangeList = [.. kept.Where(piece => !piece.Equals(known[piece.inRoomID])).Select(Write)],
            NewList = [.. added.Select(Write)],
        };
        return Ask<SaveDormPlacementRes>("dorm/savedormplacement", request, TakeOver, error => RefusePlacement(error, isQuiet));

        void TakeOver(SaveDormPlacementRes reply)
        {
            unanswered = null;
            foreach (var (piece, answer) in added.Zip(reply.NewList)) piece.inRoomID = answer.ID;
            dormData.gorgeous = reply.Gorgeous;
            var room = dormList[dormData.dormID];
            room.Gorgeous = reply.Gorgeous;
            (room.MatFloor, room.MatWall, room.MatBkG, room.Corridor) = (request.MatFloor, request.MatWall, request.MatBkG, request.Corridor);
            foreach (var id in request.DeleteList) furnitureSettingDict.Remove(id);
            foreach (var piece in request.ChangeList.Concat(reply.NewList)) furnitureSettingDict[piece.ID] = piece;
            action?.Invoke();
        }

        FurnitureSetting Write(FurnitureData piece) => ToFurnitureSetting(piece, dormData.dormID);
    }

    bool RefusePlacement(SBErrorCode error, bool isQuiet)
    {
        // The title, where a lost connection leads otherwise, would cost the player all that she has done.
        if (error == NotConnected) return isQuiet || ShowError("連不上伺服器，佈置還沒存好。\n房間維持現在的樣子，等一下再存一次。");
        unanswered = null;
        return error is Parameter_Null or Dorm_Not_Own or Furniture_Not_In_Dorm or Furniture_Not_In_Bag or Furniture_Not_Enough
            && ShowName(error, "\n佈置還沒存好。重新登入，就會看到現在有哪些傢俱。");
    }

    public Task<SaveDormInfoMessage?> SaveDormInfomation(int setDefaultDormID, Dictionary<int, string> setDormNameDict, Action? action = null)
    {
        var request = new SaveDormInfoMessage { DefaultDormID = setDefaultDormID, DormNameDict = setDormNameDict };
        return Ask<SaveDormInfoMessage>("dorm/savedorminfomation", request, reply =>
        {
            TakeNames(reply.DefaultDormID, reply.DormNameDict);
            action?.Invoke();
        }, RefuseRoom);
    }

    public Task<SaveDormCharacterRes?> SaveDormCharacter(Dictionary<int, List<long>> setCharacterDict, Action? action = null)
        => Ask<SaveDormCharacterRes>("dorm/savedormcharacter", new SaveDormCharacterReq { CharacterDict = setCharacterDict }, reply =>
        {
            TakeUnits(reply.DormUsedSBs, reply.CharacterDict);
            action?.Invoke();
        }, RefuseRoom);

    /// <summary>Both at once.</summary>
    public Task<SaveDormitoryRes?> SaveDormitoryData(int setDefaultDormID, Dictionary<int, string> setDormNameDict,
        Dictionary<int, List<long>> setCharacterDict, Action? action = null)
    {
        var request = new SaveDormitoryReq { DefaultDormID = setDefaultDormID, DormNameDict = setDormNameDict, CharacterDict = setCharacterDict };
        return Ask<SaveDormitoryRes>("dorm/savedormitorydata", request, reply =>
        {
            TakeNames(setDefaultDormID, setDormNameDict);
            TakeUnits(reply.DormUsedSBs, setCharacterDict);
            action?.Invoke();
        }, RefuseRoom);
    }

    /// <summary>Buys another room, which comes with a floor, a wall, a view and a corridor.</summary>
    public Task<BuyDormRes?> BuyDorm(Action<DormData>? action = null) => Ask<BuyDormRes>("dorm/buyDorm", new BuyDormReq(), reply =>
    {
        dormList.Add(reply.NewDorm);
        var room = GenerateDormData(reply.NewDorm);
        foreach (var part in room.Shell)
        {
            var known = furnitureList.Find(furniture => furniture.FurnitureID == part) ?? new Furniture();
            UpdateFurniture(new Furniture { FurnitureID = part, Quantity = known.Quantity + 1, Used = known.Used + 1 });
        }
        action?.Invoke(room);
    }, static error => error switch
    {
        Dorm_Number_IsMax => ShowError(Tools.GetSystemText(SystemText.RoomAmountIsMaximum)),
        Currency_Not_Enough => ShowError(Tools.GetSystemText(SystemText.MoneyNotEnough)),
        _ => false,
    });

    void TakeNames(int defaultDorm, Dictionary<int, string> names)
    {
        defaultDormID = defaultDorm;
        foreach (var (id, name) in names) dormList[id].DormName = name;
    }

    void TakeUnits(List<long> all, Dictionary<int, List<long>> byRoom)
    {
        userNetwork.Player.DormUsedSBs = all;
        foreach (var (id, units) in byRoom) dormList[id].CharacterList = [.. units];
    }
}
