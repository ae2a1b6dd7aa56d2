/*
 * Handles a player's requests to dismantle, strengthen, equip and lock accessories, each routed
 * from Register to one method. Dismantle and Strengthen both use up accessories through Consume,
 * which refuses those that are worn or locked. Who wears what is stored twice, as
 * accessory.SabrelID and as an ID in the unit's AccessoryArray, and Equip keeps the two in step. A
 * value of 0 stands for no wearer on one side and for an empty slot on the other.
 */
namespace Server;

/// <summary>Answers requests about accessories: equip, strengthen, lock and dismantle.</summary>
static class Accessories
{
    public static void Register(Operations all) => all
        .Add<long[]>("accessory/accessorydismantling", Dismantle)
        .Add<AccessoryStrengthenReq>("accessory/accessorystrengthen", Strengthen)
        .Add<AccessoryEquipReq>("accessory/accessoryequip", Equip)
        .Add<ChangeAccessoryLockStateRequest>("accessory/changeaccessorylockstate", ToggleLocks)
        .Add<BelongingsEquipReq>("accessory/belongingsequip", EquipBelongings);

    static DismantlingMsg Dismantle(Account account, long[] ids)
    {
        // The query is lazy, so each accessory is consumed and rewarded before the next ID is
        // looked up.
        foreach (var accessory in ids.Select(id => Consume(account, id)))
        {
            account.GiveDismantlingRewards(account.Row<AccessoryPreset>(accessory.PresetID).dismantling);
            account.Count(QuestCompleteType.Accessory_DismantlingCount);
        }
        return new DismantlingMsg();
    }

    static AccessoryStrengthenRes Strengthen(Account account, AccessoryStrengthenReq request)
    {
        var accessory = account.Accessory(request.ID);
        if (accessory.Level >= ConstData.ACCESSORY_MAX_LEVEL) throw new Rejection(Accessory_Level_IsMax);
        // The target must not be among its own materials, because Consume would remove the
        // accessory that is being strengthened.
        if (request.IDs.Length is 0 or > ConstData.STRENGTHEN_SELECTABLE_MAX || request.IDs.Contains(request.ID)) throw new Rejection(Parameter_Error);
        // A material is valued by its level and the table of its own rarity, not by the target's
        // table. Its exact Exp is not passed on.
        accessory.Exp += request.IDs.Select(id => Consume(account, id)).Sum(material => account.Row<AccessoryExpMultiplierPreset>(1).Worth(LevelTableOf(account, material), material.Level));
        // Exp is a running total that is not reduced on a level-up, so the level is looked up from
        // the whole sum. Math.Max keeps the level from falling if the table gives a lower one.
        accessory.Level = Math.Max(accessory.Level, LevelTableOf(account, accessory).LevelAt(accessory.Exp));
        account.Count(QuestCompleteType.Accessory_StrengthenCount);
        return new AccessoryStrengthenRes { accessory = accessory };
    }

    /// <summary>
    /// The rarity of the accessory's preset is the row ID of its level table, so accessories of
    /// equal rarity share one table.
    /// </summary>
    static AccessoryExpToLvPreset LevelTableOf(Account account, Accessory accessory)
        => account.Row<AccessoryExpToLvPreset>(account.Row<AccessoryPreset>(accessory.PresetID).rarity);

    /// <summary>
    /// Takes an accessory out of the account and returns it, so that the caller can still read its
    /// preset and level. Both checks come before the removal.
    /// </summary>
    static Accessory Consume(Account account, long id)
    {
        var accessory = account.Accessory(id);
        if (accessory.SabrelID != 0) throw new Rejection(Accessory_Using);
        if (accessory.Lock) throw new Rejection(Dismantling_Condition_Error);
        account.Accessories.Remove(id);
        return accessory;
    }

    /// <summary>Equips an accessory, also if another unit has it. ID 0 removes the accessory from the slot.</summary>
    static SnapshotMessage Equip(Account account, AccessoryEquipReq request)
    {
        var (unit, slot) = (account.Unit(request.SBID), request.AccessoryIndex);
        // Slots count from 0: with 2 unlocked slots, 0 and 1 are accepted and 2 is rejected.
        if (slot < 0 || slot >= unit.AccessoryUnlockedSlotCount) throw new Rejection(Belongings_Slot_Not_Open);
        RequireNotOnErrand(unit.ID);

        // The slot is emptied before the type check below, so an accessory can be replaced by
        // another of the same type.
        account.Unequip(unit, slot);
        if (request.EquipAccessoryID == 0) return new SnapshotMessage();
        var accessory = account.Accessory(request.EquipAccessoryID);
        RequireNotOnErrand(accessory.SabrelID);
        // The wearer can be this same unit. The accessory then leaves its old slot first, so it
        // does not collide with itself in the type check.
        if (account.Units.TryGetValue(accessory.SabrelID, out var wearer))
            account.Unequip(wearer, Array.IndexOf(wearer.AccessoryArray, accessory.ID));
        var type = account.Row<AccessoryPreset>(accessory.PresetID).type;
        // A unit wears at most one accessory of each type. If types 1 and 3 remain on it, another
        // of type 3 is rejected, while type 2 is accepted.
        if (unit.AccessoryArray.Any(worn => worn != 0 && account.Row<AccessoryPreset>(account.Accessory(worn).PresetID).type == type))
            throw new Rejection(Accessory_Type_IsSame);
        unit.AccessoryArray[slot] = accessory.ID;
        accessory.SabrelID = unit.ID;
        account.Count(QuestCompleteType.Equip_Accessory);
        return new SnapshotMessage();

        // Accessories of units on an errand cannot be changed.
        void RequireNotOnErrand(long id)
        {
            if (account.Errands.Values.Any(errand => errand.SBIDs.Contains(id))) throw new Rejection(Character_In_Errand_Cannot_Be_Edit);
        }
    }

    static SnapshotMessage ToggleLocks(Account account, ChangeAccessoryLockStateRequest request)
    {
        // Flips each lock instead of setting it, so an ID that is listed twice ends up unchanged.
        foreach (var id in request.IDs) account.Accessory(id).Lock ^= true;
        return new SnapshotMessage();
    }

    /// <summary>Rejects every request to equip belongings, because units have no slots for them yet.</summary>
    static SnapshotMessage EquipBelongings(Account account, BelongingsEquipReq request)
    {
        var unit = account.Unit(request.SBID);
        if (request.BelongingsSlotIndex < 0 || request.BelongingsSlotIndex >= unit.AvailableBelongingsSlot)
            throw new Rejection(Belongings_Slot_Not_Open);
        throw new Rejection(Belongings_Slot_IsMax);
    }
}
