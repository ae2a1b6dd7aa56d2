namespace Kelto.DormScene;

// Saves the rooms on the server, and the player's own furniture layouts on this device.
public sealed partial class DormManager
{
    Task<bool> saving = Task.FromResult(true);

    /// <summary>
    /// Index of the layout of the current room that the player has not saved yet. Each room has its own: 0, -1, -2 and so on. It is not among the slots that the
    /// player sees.
    /// </summary>
    public int UnsavedLayout => -CurrentDorm.dormID;

    /// <summary>
    /// Saves the current furniture layout on the server. Returns false if that fails. The player has then seen the error, and the layout stays unsaved.
    /// </summary>
    public Task<bool> SaveDormPlacement() => saving = SaveAfter(saving);

    /// <summary>Saves the names of these rooms and the default room. Returns false if the request fails.</summary>
    public async Task<bool> SaveDormInfo(params IEnumerable<int> setDormIDs)
        => await Server.SaveDormInfomation(DormCollection.DefaultDormID, GetNames(setDormIDs)) is not null;

    /// <summary>Saves which units live in which room. Returns false if the request fails.</summary>
    public async Task<bool> SaveRoomInData() => await Server.SaveDormCharacter(GetResidents()) is not null;

    /// <summary>Saves the names of these rooms, the default room and the residents of all rooms. Returns false if the request fails.</summary>
    public async Task<bool> SaveDormitoryData(params IEnumerable<int> setDormIDs)
        => await Server.SaveDormitoryData(DormCollection.DefaultDormID, GetNames(setDormIDs), GetResidents()) is not null;

    /// <summary>Saves the names of the rooms, the default room and the residents if they have changed. Returns false if the request fails.</summary>
    public Task<bool> SaveRooms() => FindChanges() switch
    {
        (true, true, var renamed) => SaveDormitoryData(renamed),
        (true, false, var renamed) => SaveDormInfo(renamed),
        (false, true, _) => SaveRoomInData(),
        _ => Task.FromResult(true),
    };

    /// <summary>Buys a room and adds it to the end of the list. Returns false if the request fails.</summary>
    public async Task<bool> BuyDorm() => await Server.BuyDorm(DormCollection.DormList.Add) is not null;

    /// <summary>Saves the current furniture layout on this device.</summary>
    /// <param name="index">Slot from 1 to 5, or <see cref="UnsavedLayout"/>.</param>
    public void SaveMySet(int index, string fileName)
    {
        var (room, placement) = (CurrentDorm, Core.GetSystem<PlacementSystem>()!);
        var layout = new DormData { dormID = room.dormID, dormName = room.dormName, mySetName = fileName, gorgeous = placement.GetGorgeous(), characterList = room.characterList };
        placement.SaveItemPlacement(layout);
        SafeFile.Write(GetPath(index), WireFormat.Write(layout));
    }

    /// <summary>
    /// Loads a layout from this device. Returns null if the slot is empty or its file is corrupted. The IDs that the server gave to the furniture are removed,
    /// because they may be outdated.
    /// </summary>
    public static DormData? LoadMySet(int index) => SafeFile.ReadOrSetAside(GetPath(index), static text =>
    {
        var layout = WireFormat.Read<DormData>(new StringReader(text))!;
        foreach (var item in layout.itemList) item.inRoomID = 0;
        return layout;
    });

    public static void DeleteMySet(int index) => SafeFile.Delete(GetPath(index));

    /// <summary>Applies a saved layout to the current room, and tells the player which furniture is missing.</summary>
    public async Task ApplyLayout(DormData layout) => ReportMissing(await Core.GetSystem<PlacementSystem>()!.SetUpItemPlacement(layout));

    bool HasUnsavedRooms => FindChanges() is { Info: true } or { Residents: true };

    (bool Info, bool Residents, List<int> Renamed) FindChanges()
    {
        var (edited, saved) = (DormCollection, Server.GetDormDataCollection());
        var pairs = edited.DormList.Zip(saved.DormList).ToList();
        var renamed = pairs.FindAll(static pair => pair.First.dormName != pair.Second.dormName).ConvertAll(static pair => pair.First.dormID);
        return (renamed.Count > 0 || edited.DefaultDormID != saved.DefaultDormID,
            pairs.Exists(static pair => !pair.First.characterList.SequenceEqual(pair.Second.characterList)), renamed);
    }

    async Task<bool> SaveAll()
    {
        await RevertUnansweredSave();
        return await SaveRooms();
    }

    static string GetPath(int index) => Path.Combine(DataFolder.Path, $"DormData{index}.json");

    /// <summary>Wait for the previous request: its response contains the IDs of new furniture.</summary>
    async Task<bool> SaveAfter(Task<bool> previous)
    {
        await previous;
        var (room, layout) = (CurrentDorm, new DormData { dormID = currentDormIndex });
        Core.GetSystem<PlacementSystem>()!.SaveItemPlacement(layout);
        return await Server.SaveDormPlacement(layout, () => (room.Shell, room.itemList, room.gorgeous) = (layout.Shell, layout.itemList, layout.gorgeous)) is not null;
    }

    /// <summary>
    /// Restores the last saved layout on the server if the response to a later save was lost. The server may have received that later layout.
    /// </summary>
    Task<bool> RevertUnansweredSave() => saving = RevertAfter(saving);

    async Task<bool> RevertAfter(Task<bool> previous)
    {
        await previous;
        await Server.RevertUnanswered(DormCollection.DormList);
        return true;
    }

    Dictionary<int, string> GetNames(IEnumerable<int> rooms) => rooms.ToDictionary(static id => id, id => DormCollection.DormList[id].dormName ?? "");

    /// <summary>Copies the lists, because the player can change the residents before the server responds.</summary>
    Dictionary<int, List<long>> GetResidents() => DormCollection.DormList.ToDictionary(static room => room.dormID, static room => room.characterList.ToList());
}
