namespace Kelto.Networking;

/// <summary>The slots in the spa, where units recover faster.</summary>
public sealed class SpaNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    const int Slots = ConstData.SPA_AMOUNT, Locked = -1;

    /// <summary>ID of the unit in each slot: 0 for an empty slot, -1 for a locked slot.</summary>
    public Dictionary<int, long> SpaRoomList { get; } = [];

    public Task<bool> DoSpa(List<long> SBIDs, Action? action = null) => TryRequest<DoSpaRes>("spa/dospa", new DoSpaReq { SBIDs = SBIDs }, action);

    /// <summary>Uses items so that a unit in the spa recovers at once. Returns false after a failure.</summary>
    public Task<bool> SpaUseItem(int slotIdx, long SBID, int itemId, int itemNum, Action? action = null)
        => TryRequest<SpaUseItemRes>("spa/UseItem", new SpaUseItemReq { slotIdx = slotIdx, SBID = SBID, itemId = itemId, itemNum = itemNum }, action);

    /// <param name="slots">New content of all slots, in the form of <see cref="SpaRoomList"/>.</param>
    /// <returns>False after a failure.</returns>
    public Task<bool> SpaSlotSet(Dictionary<int, long> slots, Action? action = null)
        => TryRequest<SpaSlotSetRes>("spa/SlotSet", new SpaSlotSetReq { SlotSetDict = slots }, action);

    /// <summary>Uses items so that a whole team recovers at once. Returns false after a failure.</summary>
    public Task<bool> SpaUseTeamItem(int teamIdx, Action? action = null)
        => TryRequest<SpaUseTeamItemRes>("spa/UseTeamItem", new SpaUseTeamItemReq { teamIdx = teamIdx }, action);

    /// <summary>Unlocks a slot. The action also runs after a rejection, because the screen may be out of date. Returns false after a failure.</summary>
    public Task<bool> SpaUnlockSlot(int slotIdx, Action? action = null) => StartOperation(async () =>
    {
        var isUnlocked = await TryRequest<SpaUnlockSlotRes>("spa/UnlockSlot", new SpaUnlockSlotReq { slotIdx = slotIdx });
        action?.Invoke();
        return isUnlocked;
    });

    public void RecivSpaRoomList(List<SpaRoom>? rooms)
    {
        SpaRoomList.Clear();
        if (rooms is null) return;
        for (var slot = 1; slot <= Slots; slot++) SpaRoomList[slot] = Locked;
        rooms.ForEach(UpdateSpaRoom);
    }

    public void UpdateSpaRoom(SpaRoom room) => SpaRoomList[room.RoomIdx] = room.SBID;

    public bool IsSpaNow(long sbID) => SpaRoomList.ContainsValue(sbID);

    /// <summary>Returns the slot of a unit; -1 if the unit is not in the spa.</summary>
    public int GetSpaSBIDIndex(long sbID) => SpaRoomList.Where(slot => slot.Value == sbID).Select(slot => slot.Key).FirstOrDefault(-1);

    public List<long> GetSpaSBIDList() => [.. SpaRoomList.Values.Where(id => id > 0)];
}
