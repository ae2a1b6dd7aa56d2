/*
 * Keeps the player's dormitory rooms and the affection of units: room names, residents, room
 * purchases, gifts, conversations and stories. SaveRooms combines SaveNames and SetResidents,
 * which also serve requests of their own. SetResidents rebuilds Player.DormUsedSBs from the rooms,
 * and UnitsToTalkTo reads that list to find who can talk, so the list must be renewed whenever
 * residents change. Talk checks against UnitsToTalkTo and then restarts the unit's pause in
 * account.Talks. ListStories and FinishStory both start from Stories.Open, so a story that is not
 * open can be neither listed nor finished.
 */
namespace Server;

/// <summary>Answers requests about dormitory rooms, their residents, gifts and conversations.</summary>
static class Dormitory
{
    internal const int MaxResidents = 5;

    const int MaxNameLength = 60, StoryCrystals = 20;

    /// <summary>ID of the drop table for the gifts that a unit gives in return if it likes the player's gift.</summary>
    const int ReturnGiftTable = 901;

    public static void Register(Operations all) => all
        .Add<SaveDormInfoMessage>("dorm/savedorminfomation", SaveNames)
        .Add<SaveDormCharacterReq>("dorm/savedormcharacter", SaveUnits)
        .Add<SaveDormitoryReq>("dorm/savedormitorydata", SaveRooms)
        .Add("dorm/buyDorm", BuyRoom)
        .Add<SendGiftReq>("dorm/sendgift", ReceiveGift)
        .Add("dorm/getfavorabilityevent", account => new GetFavorabilityEventRes { DormEventSBs = UnitsToTalkTo(account) })
        .Add<DoFavorabilityEventReq>("dorm/dofavorabilityevent", Talk)
        .Add<GetStoryEventReq>("dorm/getstoryevent", ListStories)
        .Add<DoStoryEventReq>("dorm/dostoryevent", FinishStory);

    public static DormRelatedData Describe(Account account) => new()
    {
        DormCountMax = account.Row<DormConstPreset>(1).dormCountMax, DefaultDormIndex = account.DefaultRoom,
        DormList = [.. account.Rooms.Values], FurnitureList = [.. account.Furniture.Values], FurnitureSettingList = [.. account.Pieces.Values],
    };

    /// <summary>
    /// Changes only the rooms named in the request, but answers with the names of all rooms.
    /// </summary>
    static SaveDormInfoMessage SaveNames(Account account, SaveDormInfoMessage request)
    {
        account.DefaultRoom = account.Room(request.DefaultDormID).DormID;
        // Names of 1 to 60 characters pass. A null or empty name, or one of 61 characters, rejects
        // the request.
        foreach (var (id, name) in request.DormNameDict)
            account.Room(id).DormName = name is { Length: > 0 and <= MaxNameLength } ? name : throw new Rejection(Parameter_Error);
        return new SaveDormInfoMessage
        {
            DefaultDormID = account.DefaultRoom, DormNameDict = account.Rooms.ToDictionary(room => room.Key, room => room.Value.DormName),
        };
    }

    static SaveDormCharacterRes SaveUnits(Account account, SaveDormCharacterReq request)
    {
        SetResidents(account, request.CharacterDict);
        return new SaveDormCharacterRes
        {
            CharacterDict = account.Rooms.ToDictionary(room => room.Key, room => room.Value.CharacterList),
            DormUsedSBs = account.Player.DormUsedSBs,
        };
    }

    static SaveDormitoryRes SaveRooms(Account account, SaveDormitoryReq request)
    {
        SaveNames(account, new SaveDormInfoMessage { DefaultDormID = request.DefaultDormID, DormNameDict = request.DormNameDict });
        SetResidents(account, request.CharacterDict);
        return new SaveDormitoryRes { DormUsedSBs = account.Player.DormUsedSBs };
    }

    /// <summary>Sets the residents of rooms. A unit leaves its previous room.</summary>
    static void SetResidents(Account account, Dictionary<int, List<long>> residents)
    {
        // Rooms are handled one after the other, so if the request puts a unit into two rooms, the
        // later one keeps it.
        foreach (var (id, units) in residents)
        {
            var room = account.Room(id);
            // A list may hold up to five units, and no unit twice. An empty list is valid and
            // clears the room.
            if (units.Count > MaxResidents || units.Distinct().Count() < units.Count) throw new Rejection(Parameter_Error);
            // The lookup serves only as a check that the player has the unit, so its result is
            // dropped.
            foreach (var unit in units) account.Unit(unit, Character_Not_In_Bag);
            // Clears the units from every room before the new list is set. With units 7 and 8 in
            // room 1 and 9 in room 2, setting room 2 to 8 and 9 leaves only 7 in room 1.
            foreach (var other in account.Rooms.Values) other.CharacterList.RemoveAll(units.Contains);
            room.CharacterList = units;
        }
        // Built once after all moves, since each step of the loop can still take units out of
        // rooms that were handled earlier.
        account.Player.DormUsedSBs = [.. account.Rooms.Values.SelectMany(room => room.CharacterList)];
    }

    static BuyDormRes BuyRoom(Account account)
    {
        var row = account.Row<DormConstPreset>(1);
        if (account.Rooms.Count >= row.dormCountMax) throw new Rejection(Dorm_Number_IsMax);
        // The price depends on the number of rooms owned before the purchase, so it must be read
        // before AddRoom raises that number.
        account.Pay(Currency.Crystal, row.GetDormPrice(account.Rooms.Count));
        return new BuyDormRes { NewDorm = account.AddRoom() };
    }

    static SendGiftRes ReceiveGift(Account account, SendGiftReq request)
    {
        var unit = account.Unit(request.SBFlowID);
        var gift = account.Row<ItemsPreset>(request.GiftID, Gift_Not_Own);
        // Owning none of the gift gives a different error from owning too few, which is left to
        // PayItem below.
        if (!gift.IsGift || account.CountOf(gift.ID) == 0) throw new Rejection(Gift_Not_Own);
        // The quantity is a factor of the affection below, so a negative one would lower it.
        if (request.Quantity < 1) throw new Rejection(Parameter_Error);
        account.PayItem(gift.ID, request.Quantity, Gift_Not_Enough);

        var taste = account.Row<SabrelPreset>(unit.PresetID).TasteOf(gift);
        account.AddAffection(unit, request.Quantity * account.Row<FavorabilityPreset>(1).GetGiftValue(taste, gift.rarity));
        account.Count(QuestCompleteType.Favorability_SendGiftCount, request.Quantity);
        if (taste != Taste.Liked) return new SendGiftRes();

        // Each liked gift brings its own draw from the table, so three gifts give three draws. The
        // combined result is both added to the account and shown to the player.
        var returnGifts = Shop.Combine(Enumerable.Range(0, request.Quantity).SelectMany(_ => account.DrawItems(ReturnGiftTable)));
        account.Give(returnGifts);
        return new SendGiftRes { SpoilList = returnGifts };
    }

    /// <summary>Returns the IDs of residents who have something to say, because the last conversation is long enough ago.</summary>
    static List<long> UnitsToTalkTo(Account account)
    {
        var pause = TimeSpan.FromSeconds(account.Row<FavorabilityPreset>(1).eventTime);
        // A unit without an entry in Talks gets the default date, which lies so far back that it
        // can talk at once. Otherwise, with a pause of 3600 seconds, a unit that talked at 10:00
        // is listed again from 11:00 on.
        return account.Player.DormUsedSBs.FindAll(unit => account.Talks.GetValueOrDefault(unit) + pause <= account.Now);
    }

    static DoFavorabilityEventRes Talk(Account account, DoFavorabilityEventReq request)
    {
        // Covers two cases with one check: units that live in no room, and residents whose pause
        // is still running.
        if (!UnitsToTalkTo(account).Contains(request.SBFlowID)) throw new Rejection(Character_Not_In_Bag);
        // Must be set before the reply is built, so that the pause already applies to this unit in
        // the list that is returned.
        account.Talks[request.SBFlowID] = account.Now;
        account.AddAffection(account.Unit(request.SBFlowID), account.Row<FavorabilityPreset>(1).eventValue);
        return new DoFavorabilityEventRes { DormEventSBs = UnitsToTalkTo(account) };
    }

    /// <summary>Returns the IDs of the unlocked stories that the player has not finished, by the preset ID of the unit that tells them.</summary>
    static object ListStories(Account account, GetStoryEventReq request)
    {
        // A story without an entry in Plots yields null here, which the final operator turns into
        // true, so it counts as unfinished.
        var stories = Stories.Open(account).Where(plot => !account.Plots.GetValueOrDefault(plot.ID)?.IsFinished ?? true).ToList();
        // Several units can share a preset. Without Distinct, the second one would be a duplicate
        // key and ToDictionary would throw. A story with several tellers is listed under each of
        // them.
        return new ResponseWithoutChanges(new GetStoryEventRes
        {
            PlotDict = request.SBFlowIDList.Select(id => account.Unit(id, Character_Not_In_Bag).PresetID).Distinct()
                .ToDictionary(unit => unit, unit => stories.FindAll(plot => plot.plotSB.Contains(unit)).ConvertAll(plot => plot.ID)),
        });
    }

    static DoStoryEventRes FinishStory(Account account, DoStoryEventReq request)
    {
        // A story that is open but has an empty list of tellers does not belong to the dormitory
        // and is rejected as locked.
        var plot = Stories.Open(account).FirstOrDefault(plot => plot.ID == request.PlotPresetID && plot.plotSB is not [])
            ?? throw new Rejection(Plot_Is_Lock);
        // Must be read before Stories.Finish, because afterwards a first reading could not be told
        // from a repeat. The first gives 20 crystals; a repeat is accepted with a reward of 0.
        var isNew = !account.Story(plot.ID).IsFinished;
        var reward = new Spoil(SpoilType.Currency, (int)Currency.Crystal, isNew ? StoryCrystals : 0);
        Stories.Finish(account, plot);
        account.Give(reward);
        return new DoStoryEventRes { IsFinished = 1, EventSpoil = reward };
    }
}
