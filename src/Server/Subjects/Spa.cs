namespace Server;

/// <summary>Answers requests about the spa, where units recover from fatigue.</summary>
static class Spa
{
    const int Places = ConstData.SPA_AMOUNT, Ticket = ConstData.RECOVER_FATIGUE_ITEM_ID, PointsOfTicket = ConstData.RECOVER_FATIGUE_POINTS;

    public static void Register(Operations all) => all
        .Add<DoSpaReq>("spa/dospa", Massage)
        .Add<SpaUseItemReq>("spa/UseItem", UseTickets)
        .Add<SpaSlotSetReq>("spa/SlotSet", SetPlaces)
        .Add<SpaUseTeamItemReq>("spa/UseTeamItem", RestTeam)
        .Add<SpaUnlockSlotReq>("spa/UnlockSlot", OpenPlace);

    static DoSpaRes Massage(Account own, DoSpaReq request)
    {
        foreach (var unit in request.SBIDs.Distinct().Select(id => own.Unit(id))) Rest(own, unit, 1);
        return new DoSpaRes();
    }

    static SpaUseItemRes UseTickets(Account own, SpaUseItemReq request)
    {
        var unit = own.Unit(request.SBID);
        // The unit recovers during the request, so the client may send one ticket more than necessary. The player keeps that ticket.
        var needed = Needed(own, unit);
        if (request.itemId != Ticket || request.itemNum < 1 || request.itemNum > needed + 1) throw new Rejection(SpaRoom_Param_Error);
        if (request.slotIdx != -1 && own.Spa.GetValueOrDefault(request.slotIdx)?.SBID != unit.ID) throw new Rejection(SpaRoom_Param_Error);
        Rest(own, unit, Math.Min(request.itemNum, needed));
        return new SpaUseItemRes();
    }

    static SpaUseTeamItemRes RestTeam(Account own, SpaUseTeamItemReq request)
    {
        foreach (var unit in own.Members(own.Team(request.teamIdx).GetMembers())) Rest(own, unit, Needed(own, unit));
        return new SpaUseTeamItemRes();
    }

    /// <summary>Assigns units to slots. Locked slots are ignored.</summary>
    static SpaSlotSetRes SetPlaces(Account own, SpaSlotSetReq request)
    {
        var wanted = request.SlotSetDict.Where(entry => own.Spa.ContainsKey(entry.Key))
            .ToDictionary(entry => entry.Key, entry => Math.Max(0, entry.Value));
        if (request.SlotSetDict.Any(entry => entry.Value > 0 && !wanted.ContainsKey(entry.Key))) throw new Rejection(SpaRoom_Param_Error);

        // Update the fatigue of all units first, because units recover faster in the spa.
        foreach (var unit in own.Units.Values) own.UpdateFatigue(unit);
        foreach (var (place, id) in wanted)
        {
            var room = own.Spa[place];
            if (id == room.SBID) continue;
            if (id != 0)
            {
                own.Unit(id);
                own.Count(QuestCompleteType.Spa_Count);
            }
            (room.SBID, room.UpdateTime) = (id, own.Now);
        }
        var occupied = own.Spa.Values.Where(room => room.SBID != 0).ToList();
        if (occupied.DistinctBy(room => room.SBID).Count() < occupied.Count) throw new Rejection(SpaRoom_Param_Error);
        return new SpaSlotSetRes();
    }

    static SpaUnlockSlotRes OpenPlace(Account own, SpaUnlockSlotReq request)
    {
        if (request.slotIdx is < 1 or > Places) throw new Rejection(SpaRoom_Param_Error);
        if (own.Spa.ContainsKey(request.slotIdx)) throw new Rejection(SpaRoom_Already_Unlock_Error);
        own.PayItem(ConstData.SPA_UNLOCK_SLOT_ITEM_ID, 1, SpaRoom_Unlock_Item_Not_Enough_Error);
        own.OpenSpaPlace(request.slotIdx);
        return new SpaUnlockSlotRes();
    }

    static int Needed(Account own, Sabrel unit)
        => (Math.Max(0, own.UpdateFatigue(unit).Fatigue - own.FatigueRule("SpaBottomLine")) + PointsOfTicket - 1) / PointsOfTicket;

    static void Rest(Account own, Sabrel unit, int tickets)
    {
        if (tickets == 0) return;
        own.PayItem(Ticket, tickets);
        own.UpdateFatigue(unit).Rest(tickets * PointsOfTicket, own.FatigueRule("SpaBottomLine"));
        own.Count(QuestCompleteType.Spa_Count);
    }
}
