/*
 * Lowers the fatigue of units with tickets and manages the places where units rest. The three
 * ticket requests differ in how they choose units and ticket numbers, but all pay and recover
 * through Recover. AssignUnits and UnlockSlot change account.Spa, which has an entry only for
 * unlocked places. Fatigue is brought up to date before it is read or before a unit changes its
 * place.
 */
namespace Server;

/// <summary>Answers requests about the spa, where units recover from fatigue.</summary>
static class Spa
{
    const int SlotCount = ConstData.SPA_AMOUNT, Ticket = ConstData.RECOVER_FATIGUE_ITEM_ID, PointsPerTicket = ConstData.RECOVER_FATIGUE_POINTS;

    public static void Register(Operations all) => all
        .Add<DoSpaReq>("spa/dospa", UseOneTicketEach)
        .Add<SpaUseItemReq>("spa/UseItem", UseTickets)
        .Add<SpaSlotSetReq>("spa/SlotSet", AssignUnits)
        .Add<SpaUseTeamItemReq>("spa/UseTeamItem", RestTeam)
        .Add<SpaUnlockSlotReq>("spa/UnlockSlot", UnlockSlot);

    static DoSpaRes UseOneTicketEach(Account account, DoSpaReq request)
    {
        // Distinct keeps a unit that is listed twice from costing two tickets.
        foreach (var unit in request.SBIDs.Distinct().Select(id => account.Unit(id))) Recover(account, unit, 1);
        return new DoSpaRes();
    }

    static SpaUseItemRes UseTickets(Account account, SpaUseItemReq request)
    {
        var unit = account.Unit(request.SBID);
        // The unit may have recovered a little since the client calculated the number of tickets. So the server accepts one ticket too many, but does not use
        // it.
        var needed = CountNeededTickets(account, unit);
        // If 3 tickets are needed, a request for 4 is accepted and uses 3, while a request for 5
        // is rejected.
        if (request.itemId != Ticket || request.itemNum < 1 || request.itemNum > needed + 1) throw new Rejection(SpaRoom_Param_Error);
        // A slotIdx of -1 names no place. Any other value must be the place where this unit is
        // resting.
        if (request.slotIdx != -1 && account.Spa.GetValueOrDefault(request.slotIdx)?.SBID != unit.ID) throw new Rejection(SpaRoom_Param_Error);
        Recover(account, unit, Math.Min(request.itemNum, needed));
        return new SpaUseItemRes();
    }

    static SpaUseTeamItemRes RestTeam(Account account, SpaUseTeamItemReq request)
    {
        foreach (var unit in account.Members(account.Team(request.teamIdx).GetMembers())) Recover(account, unit, CountNeededTickets(account, unit));
        return new SpaUseTeamItemRes();
    }

    /// <summary>Assigns units to the places of the spa. Places that the player has not unlocked are ignored.</summary>
    static SpaSlotSetRes AssignUnits(Account account, SpaSlotSetReq request)
    {
        // Negative IDs become 0, which means that the place is emptied.
        var wanted = request.SlotSetDict.Where(entry => account.Spa.ContainsKey(entry.Key))
            .ToDictionary(entry => entry.Key, entry => Math.Max(0, entry.Value));
        // Only entries that would empty a locked place are dropped silently. Putting a unit there
        // is rejected.
        if (request.SlotSetDict.Any(entry => entry.Value > 0 && !wanted.ContainsKey(entry.Key))) throw new Rejection(SpaRoom_Param_Error);

        // Update the fatigue of all units first, because units recover faster in the spa.
        foreach (var unit in account.Units.Values) account.UpdateFatigue(unit);
        foreach (var (slot, id) in wanted)
        {
            var room = account.Spa[slot];
            // A unit that stays where it is keeps its UpdateTime and does not count again for the
            // quest.
            if (id == room.SBID) continue;
            if (id != 0)
            {
                account.Unit(id);
                account.Count(QuestCompleteType.Spa_Count);
            }
            (room.SBID, room.UpdateTime) = (id, account.Now);
        }
        // Duplicates are checked after all changes, so that two units can swap places in one
        // request. A check inside the loop would see the same unit twice halfway through.
        var occupied = account.Spa.Values.Where(room => room.SBID != 0).ToList();
        if (occupied.DistinctBy(room => room.SBID).Count() < occupied.Count) throw new Rejection(SpaRoom_Param_Error);
        return new SpaSlotSetRes();
    }

    static SpaUnlockSlotRes UnlockSlot(Account account, SpaUnlockSlotReq request)
    {
        if (request.slotIdx is < 1 or > SlotCount) throw new Rejection(SpaRoom_Param_Error);
        if (account.Spa.ContainsKey(request.slotIdx)) throw new Rejection(SpaRoom_Already_Unlock_Error);
        account.PayItem(ConstData.SPA_UNLOCK_SLOT_ITEM_ID, 1, SpaRoom_Unlock_Item_Not_Enough_Error);
        account.UnlockSpaSlot(request.slotIdx);
        return new SpaUnlockSlotRes();
    }

    /// <summary>
    /// Rounds up to whole tickets. If a ticket were worth 10 points, 25 points above the bottom
    /// line would give (25 + 9) / 10 = 3. A unit at or below the line needs 0.
    /// </summary>
    static int CountNeededTickets(Account account, Sabrel unit)
        => (Math.Max(0, account.UpdateFatigue(unit).Fatigue - account.FatigueRule("SpaBottomLine")) + PointsPerTicket - 1) / PointsPerTicket;

    static void Recover(Account account, Sabrel unit, int tickets)
    {
        // A rested unit costs nothing and does not count for the quest, which matters when
        // RestTeam passes a whole team.
        if (tickets == 0) return;
        account.PayItem(Ticket, tickets);
        account.UpdateFatigue(unit).Rest(tickets * PointsPerTicket, account.FatigueRule("SpaBottomLine"));
        account.Count(QuestCompleteType.Spa_Count);
    }
}
