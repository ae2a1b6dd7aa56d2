namespace Server;

/// <summary>Answers requests about dormitory rooms, their residents, gifts and conversations.</summary>
static class Dormitory
{
    internal const int MostInRoom = 5;

    const int LongestName = 60, StoryCrystals = 20;

    /// <summary>ID of the drop table for the gifts that a unit gives in return if it likes the player's gift.</summary>
    const int Thanks = 901;

    public static void Register(Operations all) => all
        .Add<SaveDormInfoMessage>("dorm/savedorminfomation", SaveNames)
        .Add<SaveDormCharacterReq>("dorm/savedormcharacter", SaveUnits)
        .Add<SaveDormitoryReq>("dorm/savedormitorydata", SaveBoth)
        .Add("dorm/buyDorm", BuyRoom)
        .Add<SendGiftReq>("dorm/sendgift", TakeGift)
        .Add("dorm/getfavorabilityevent", own => new GetFavorabilityEventRes { DormEventSBs = UnitsToTalkTo(own) })
        .Add<DoFavorabilityEventReq>("dorm/dofavorabilityevent", Talk)
        .Add<GetStoryEventReq>("dorm/getstoryevent", OfferStories)
        .Add<DoStoryEventReq>("dorm/dostoryevent", FinishStory);

    public static DormRelatedData Describe(Account own) => new()
    {
        DormCountMax = own.Row<DormConstPreset>(1).dormCountMax, DefaultDormIndex = own.DefaultRoom,
        DormList = [.. own.Rooms.Values], FurnitureList = [.. own.Furniture.Values], FurnitureSettingList = [.. own.Pieces.Values],
    };

    static SaveDormInfoMessage SaveNames(Account own, SaveDormInfoMessage request)
    {
        own.DefaultRoom = own.Room(request.DefaultDormID).DormID;
        foreach (var (id, name) in request.DormNameDict)
            own.Room(id).DormName = name is { Length: > 0 and <= LongestName } ? name : throw new Rejection(Parameter_Error);
        return new SaveDormInfoMessage
        {
            DefaultDormID = own.DefaultRoom, DormNameDict = own.Rooms.ToDictionary(room => room.Key, room => room.Value.DormName),
        };
    }

    static SaveDormCharacterRes SaveUnits(Account own, SaveDormCharacterReq request)
    {
        Move(own, request.CharacterDict);
        return new SaveDormCharacterRes
        {
            CharacterDict = own.Rooms.ToDictionary(room => room.Key, room => room.Value.CharacterList),
            DormUsedSBs = own.Player.DormUsedSBs,
        };
    }

    static SaveDormitoryRes SaveBoth(Account own, SaveDormitoryReq request)
    {
        SaveNames(own, new SaveDormInfoMessage { DefaultDormID = request.DefaultDormID, DormNameDict = request.DormNameDict });
        Move(own, request.CharacterDict);
        return new SaveDormitoryRes { DormUsedSBs = own.Player.DormUsedSBs };
    }

    /// <summary>Sets the residents of rooms. A unit leaves its previous room.</summary>
    static void Move(Account own, Dictionary<int, List<long>> wanted)
    {
        foreach (var (id, units) in wanted)
        {
            var room = own.Room(id);
            if (units.Count > MostInRoom || units.Distinct().Count() < units.Count) throw new Rejection(Parameter_Error);
            foreach (var unit in units) own.Unit(unit, Character_Not_In_Bag);
            foreach (var other in own.Rooms.Values) other.CharacterList.RemoveAll(units.Contains);
            room.CharacterList = units;
        }
        own.Player.DormUsedSBs = [.. own.Rooms.Values.SelectMany(room => room.CharacterList)];
    }

    static BuyDormRes BuyRoom(Account own)
    {
        var row = own.Row<DormConstPreset>(1);
        if (own.Rooms.Count >= row.dormCountMax) throw new Rejection(Dorm_Number_IsMax);
        own.Pay(Currency.Crystal, row.GetDormPrice(own.Rooms.Count));
        return new BuyDormRes { NewDorm = own.AddRoom() };
    }

    static SendGiftRes TakeGift(Account own, SendGiftReq request)
    {
        var unit = own.Unit(request.SBFlowID);
        var gift = own.Row<ItemsPreset>(request.GiftID, Gift_Not_Own);
        if (!gift.IsGift || own.CountOf(gift.ID) == 0) throw new Rejection(Gift_Not_Own);
        if (request.Quantity < 1) throw new Rejection(Parameter_Error);
        own.PayItem(gift.ID, request.Quantity, Gift_Not_Enough);

        var (taste, rule) = (own.Row<SabrelPreset>(unit.PresetID).TasteOf(gift), own.Row<FavorabilityPreset>(1));
        var values = taste switch { Taste.Liked => rule.likedValues, Taste.Disliked => rule.dislikedValues, _ => rule.generalValues };
        own.AddAffection(unit, request.Quantity * values[Math.Clamp(gift.rarity - 2, 0, values.Length - 1)]);
        own.Count(QuestCompleteType.Favorability_SendGiftCount, request.Quantity);
        if (taste != Taste.Liked) return new SendGiftRes();

        var thanks = Shop.Combine(Enumerable.Range(0, request.Quantity).SelectMany(_ => own.DrawItems(Thanks)));
        own.Give(thanks);
        return new SendGiftRes { SpoilList = thanks };
    }

    /// <summary>Returns the IDs of residents who have something to say, because the last conversation is long enough ago.</summary>
    static List<long> UnitsToTalkTo(Account own)
    {
        var pause = TimeSpan.FromSeconds(own.Row<FavorabilityPreset>(1).eventTime);
        return own.Player.DormUsedSBs.FindAll(unit => own.Talks.GetValueOrDefault(unit) + pause <= own.Now);
    }

    static DoFavorabilityEventRes Talk(Account own, DoFavorabilityEventReq request)
    {
        if (!UnitsToTalkTo(own).Contains(request.SBFlowID)) throw new Rejection(Character_Not_In_Bag);
        own.Talks[request.SBFlowID] = own.Now;
        own.AddAffection(own.Unit(request.SBFlowID), own.Row<FavorabilityPreset>(1).eventValue);
        return new DoFavorabilityEventRes { DormEventSBs = UnitsToTalkTo(own) };
    }

    /// <summary>Returns the IDs of the unlocked stories that the player has not finished, by the preset ID of the unit that tells them.</summary>
    static object OfferStories(Account own, GetStoryEventReq request)
    {
        var stories = Stories.Open(own).Where(plot => !own.Plots.GetValueOrDefault(plot.ID)?.IsFinished ?? true).ToList();
        return new ResponseWithoutChanges(new GetStoryEventRes
        {
            PlotDict = request.SBFlowIDList.Select(id => own.Unit(id, Character_Not_In_Bag).PresetID).Distinct()
                .ToDictionary(unit => unit, unit => stories.FindAll(plot => plot.plotSB.Contains(unit)).ConvertAll(plot => plot.ID)),
        });
    }

    static DoStoryEventRes FinishStory(Account own, DoStoryEventReq request)
    {
        var plot = Stories.Open(own).FirstOrDefault(plot => plot.ID == request.PlotPresetID && plot.plotSB is not [])
            ?? throw new Rejection(Plot_Is_Lock);
        var isNew = !own.Story(plot.ID).IsFinished;
        var reward = new Spoil(SpoilType.Currency, (int)Currency.Crystal, isNew ? StoryCrystals : 0);
        Stories.Finish(own, plot);
        own.Give(reward);
        return new DoStoryEventRes { IsFinished = 1, EventSpoil = reward };
    }
}
