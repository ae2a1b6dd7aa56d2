namespace Server;

/// <summary>Answers requests about accessories: equip, strengthen, lock and dismantle.</summary>
static class Accessories
{
    public static void Register(Operations all) => all
        .Add<long[]>("accessory/accessorydismantling", Dismantle)
        .Add<AccessoryStrengthenReq>("accessory/accessorystrengthen", Strengthen)
        .Add<AccessoryEquipReq>("accessory/accessoryequip", Wear)
        .Add<ChangeAccessoryLockStateRequest>("accessory/changeaccessorylockstate", TurnLocks)
        .Add<BelongingsEquipReq>("accessory/belongingsequip", Carry);

    static DismantlingMsg Dismantle(Account own, long[] ids)
    {
        foreach (var accessory in ids.Select(id => UseUp(own, id)))
        {
            own.GiveDismantlingRewards(own.Row<AccessoryPreset>(accessory.PresetID).dismantling);
            own.Count(QuestCompleteType.Accessory_DismantlingCount);
        }
        return new DismantlingMsg();
    }

    static AccessoryStrengthenRes Strengthen(Account own, AccessoryStrengthenReq request)
    {
        var accessory = own.Accessory(request.ID);
        if (accessory.Level >= ConstData.ACCESSORY_MAX_LEVEL) throw new Rejection(Accessory_Level_IsMax);
        if (request.IDs.Length is 0 or > ConstData.STRENGTHEN_SELECTABLE_MAX || request.IDs.Contains(request.ID)) throw new Rejection(Parameter_Error);
        accessory.Exp += request.IDs.Select(id => UseUp(own, id)).Sum(fodder => own.Row<AccessoryExpMultiplierPreset>(1).Worth(Levels(own, fodder), fodder.Level));
        accessory.Level = Math.Max(accessory.Level, Levels(own, accessory).LevelAt(accessory.Exp));
        own.Count(QuestCompleteType.Accessory_StrengthenCount);
        return new AccessoryStrengthenRes { accessory = accessory };
    }

    static AccessoryExpToLvPreset Levels(Account own, Accessory accessory)
        => own.Row<AccessoryExpToLvPreset>(own.Row<AccessoryPreset>(accessory.PresetID).rarity);

    static Accessory UseUp(Account own, long id)
    {
        var accessory = own.Accessory(id);
        if (accessory.SabrelID != 0) throw new Rejection(Accessory_Using);
        if (accessory.Lock) throw new Rejection(Dismantling_Condition_Error);
        own.Accessories.Remove(id);
        return accessory;
    }

    /// <summary>Equips an accessory, also if another unit has it. ID 0 removes the accessory from the slot.</summary>
    static SnapshotMessage Wear(Account own, AccessoryEquipReq request)
    {
        var (unit, slot) = (own.Unit(request.SBID), request.AccessoryIndex);
        if (slot < 0 || slot >= unit.AccessoryUnlockedSlotCount) throw new Rejection(Belongings_Slot_Not_Open);
        RequireAtHome(unit.ID);

        own.Unequip(unit, slot);
        if (request.EquipAccessoryID == 0) return new SnapshotMessage();
        var accessory = own.Accessory(request.EquipAccessoryID);
        RequireAtHome(accessory.SabrelID);
        if (own.Units.TryGetValue(accessory.SabrelID, out var wearer))
            own.Unequip(wearer, Array.IndexOf(wearer.AccessoryArray, accessory.ID));
        var type = own.Row<AccessoryPreset>(accessory.PresetID).type;
        if (unit.AccessoryArray.Any(worn => worn != 0 && own.Row<AccessoryPreset>(own.Accessory(worn).PresetID).type == type))
            throw new Rejection(Accessory_Type_IsSame);
        unit.AccessoryArray[slot] = accessory.ID;
        accessory.SabrelID = unit.ID;
        own.Count(QuestCompleteType.Equip_Accessory);
        return new SnapshotMessage();

        // Accessories of units on an errand cannot be changed.
        void RequireAtHome(long id)
        {
            if (own.Errands.Values.Any(errand => errand.SBIDs.Contains(id))) throw new Rejection(Character_In_Errand_Cannot_Be_Edit);
        }
    }

    static SnapshotMessage TurnLocks(Account own, ChangeAccessoryLockStateRequest request)
    {
        foreach (var id in request.IDs) own.Accessory(id).Lock ^= true;
        return new SnapshotMessage();
    }

    /// <summary>Rejects all belongings: units have no slots for them yet.</summary>
    static SnapshotMessage Carry(Account own, BelongingsEquipReq request)
    {
        var unit = own.Unit(request.SBID);
        if (request.BelongingsSlotIndex < 0 || request.BelongingsSlotIndex >= unit.AvailableBelongingsSlot)
            throw new Rejection(Belongings_Slot_Not_Open);
        throw new Rejection(Belongings_Slot_IsMax);
    }
}
