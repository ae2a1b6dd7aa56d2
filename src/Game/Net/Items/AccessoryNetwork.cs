namespace Kelto.Networking;

/// <summary>The accessories that the player owns.</summary>
public sealed class AccessoryNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    public Dictionary<long, Accessory> AccessoryDict { get; } = [];

    /// <summary>True if the player has no space for another accessory.</summary>
    public bool IsAccessorySlotFull => !HasRoom(1);

    /// <summary>Returns true if the player has no space for this number of additional accessories.</summary>
    public bool IsAccessorySlotFull2(int num) => !HasRoom(num);

    public void RecvAccessoryList(Accessory[] list)
    {
        AccessoryDict.Clear();
        foreach (var accessory in list) AddAccessory(accessory);
    }

    /// <summary>
    /// Adds or replaces an accessory. Its attributes are calculated from its type and level. The attributes that the server sends are ignored.
    /// </summary>
    public void AddAccessory(Accessory accessory)
    {
        accessory.SetAttribute(0);
        AccessoryDict[accessory.ID] = accessory;
    }

    /// <summary>Returns the accessories that a unit wears, with the attributes that they have on this unit.</summary>
    public IEnumerable<Accessory> FindEquipped(Sabrel unit)
    {
        foreach (var id in unit.AccessoryArray)
        {
            if (AccessoryDict.GetValueOrDefault(id) is not { } accessory) continue;
            accessory.SetAttribute(unit.PresetID);
            yield return accessory;
        }
    }

    public Task<DismantlingMsg?> AccessoryDismantling(List<long> dismatlingIDs, Action<DismantlingMsg>? action = null)
        => Request("accessory/accessorydismantling", dismatlingIDs, action);

    /// <summary>Strengthens an accessory. The other accessories in the request are used up. Returns null after a failure.</summary>
    public Task<AccessoryStrengthenRes?> AccessoryStrengthen(long strengthenID, List<long> fertilizerIDs, Action<AccessoryStrengthenRes>? action = null)
        => Request("accessory/accessorystrengthen", new AccessoryStrengthenReq { ID = strengthenID, IDs = [.. fertilizerIDs] }, action);

    public Task<bool> AccessoryEquip(long sbID, long accessoryID, int accessoryIndex, Action? action = null)
        => TryRequest<SnapshotMessage>("accessory/accessoryequip", new AccessoryEquipReq { SBID = sbID, AccessoryIndex = accessoryIndex, EquipAccessoryID = accessoryID }, action);

    /// <summary>Locks the unlocked accessories in the list, and unlocks the locked ones. Returns false after a failure.</summary>
    public Task<bool> ChangeAccessoryLockState(List<long> IDs, Action? action = null)
        => TryRequest<SnapshotMessage>("accessory/changeaccessorylockstate", new ChangeAccessoryLockStateRequest { IDs = IDs }, action);

    public Task<bool> BelongingsEquip(long sbID, int itemBelongingsID, int belongingsIndex, int count, Action? action = null)
        => TryRequest<SnapshotMessage>("accessory/belongingsequip",
            new BelongingsEquipReq { SBID = sbID, BelongingsSlotIndex = belongingsIndex, EquipBelongingsID = itemBelongingsID, Count = count }, action);

    bool HasRoom(int num) => AccessoryDict.Count + num <= userNetwork.Player.TotalAccessorySlotsAmount;
}
