namespace Kelto.DormScene;

// What is kept of the rooms: by the server, and of layouts that the player likes, on this device.
public sealed partial class DormManager
{
    /// <summary>Index of the layout that the player was editing when the system ended the game. It is not among the slots that the player sees.</summary>
    public const int InterruptedSet = 0;

    Task<bool> saving = Task.FromResult(true);

    /// <summary>Saves the room as it stands. If that fails, the player has been told why, and it still stands so.</summary>
    public Task<bool> SaveDormPlacement() => saving = SaveAfter(saving);

    /// <summary>Saves what rooms are called, and which of them opens first.</summary>
    public async Task<bool> SaveDormInfo(params IEnumerable<int> setDormIDs)
        => await Rooms.SaveDormInfomation(DormCollection.DefaultDormID, NamesOf(setDormIDs)) is not null;

    /// <summary>Saves who lives where.</summary>
    public async Task<bool> SaveRoomInData() => await Rooms.SaveDormCharacter(FindUnits()) is not null;

    /// <summary>Saves both.</summary>
    public async Task<bool> SaveDormitoryData(params IEnumerable<int> setDormIDs)
        => await Rooms.SaveDormitoryData(DormCollection.DefaultDormID, NamesOf(setDormIDs), FindUnits()) is not null;

    /// <summary>Saves names, default room and residents, as far as they have changed.</summary>
    public Task<bool> SaveRooms() => FindChanges() switch
    {
        (true, true, var renamed) => SaveDormitoryData(renamed),
        (true, false, var renamed) => SaveDormInfo(renamed),
        (false, true, _) => SaveRoomInData(),
        _ => Task.FromResult(true),
    };

    /// <summary>Buys one more room, which becomes the last.</summary>
    public async Task<bool> BuyDorm() => await Rooms.BuyDorm(DormCollection.DormList.Add) is not null;

    /// <summary>Keeps the room as it stands under a name.</summary>
    /// <param name="index">From 1 to 5, or <see cref="InterruptedSet"/>.</param>
    public void SaveMySet(int index, string fileName)
    {
        var (room, placement) = (CurrentDorm, Core.GetSystem<PlacementSystem>()!);
        var kept = new DormData { dormID = room.dormID, dormName = room.dormName, mySetName = fileName, gorgeous = placement.GetGorgeous(), characterList = room.characterList };
        placement.SaveItemPlacement(kept);
        SafeFile.Write(PathOf(index), WireFormat.Write(kept));
    }

    /// <summary>What is kept there; null for nothing. To the server all of it will be new.</summary>
    public static DormData? LoadMySet(int index) => SafeFile.ReadOrSetAside(PathOf(index), static text =>
    {
        var kept = WireFormat.Read<DormData>(new StringReader(text))!;
        foreach (var piece in kept.itemList) piece.inRoomID = 0;
        return kept;
    });

    public static void DeleteMySet(int index) => SafeFile.Delete(PathOf(index));

    /// <summary>Furnishes the room as it was kept. The player is told what is missing.</summary>
    public async Task FurnishLike(DormData kept) => TellMissing(await Core.GetSystem<PlacementSystem>()!.SetUpItemPlacement(kept));

    bool HasChangedRooms => FindChanges() is { Info: true } or { Residents: true };

    (bool Info, bool Residents, List<int> Renamed) FindChanges()
    {
        var (own, known) = (DormCollection, Rooms.GetDormDataCollection());
        var pairs = own.DormList.Zip(known.DormList).ToList();
        var renamed = pairs.FindAll(static pair => pair.First.dormName != pair.Second.dormName).ConvertAll(static pair => pair.First.dormID);
        return (renamed.Count > 0 || own.DefaultDormID != known.DefaultDormID,
            pairs.Exists(static pair => !pair.First.characterList.SequenceEqual(pair.Second.characterList)), renamed);
    }

    async Task<bool> SaveAll()
    {
        await TakeBackUnanswered();
        return await SaveRooms();
    }

    static string PathOf(int index) => Path.Combine(DataFolder.Path, $"DormData{index}.json");

    /// <summary>What was new the last time has a name by then.</summary>
    async Task<bool> SaveAfter(Task<bool> before)
    {
        await before;
        var (room, layout) = (CurrentDorm, new DormData { dormID = currentDormIndex });
        Core.GetSystem<PlacementSystem>()!.SaveItemPlacement(layout);
        return await Rooms.SaveDormPlacement(layout, () => (room.Shell, room.itemList, room.gorgeous) = (layout.Shell, layout.itemList, layout.gorgeous)) is not null;
    }

    /// <summary>Once the room stands as before, nobody wants a layout that was saved without an answer.</summary>
    Task<bool> TakeBackUnanswered() => saving = TakeBackAfter(saving);

    async Task<bool> TakeBackAfter(Task<bool> before)
    {
        await before;
        await Rooms.TakeBackUnanswered(DormCollection.DormList);
        return true;
    }

    Dictionary<int, string> NamesOf(IEnumerable<int> rooms) => rooms.ToDictionary(static id => id, id => DormCollection.DormList[id].dormName ?? "");

    /// <summary>As they live now: whoever moves while the server answers is news to it.</summary>
    Dictionary<int, List<long>> FindUnits() => DormCollection.DormList.ToDictionary(static room => room.dormID, static room => room.characterList.ToList());
}
