/*
 * Registers one handler per request name and applies each request to the units of the account. The
 * handlers look units up by ID through the account and throw a Rejection when a condition isn't
 * met. Fatigue is computed by the account, so the handlers that answer with units go through
 * UpdateFatigue, which refreshes them first.
 */
namespace Server;

/// <summary>Answers requests about units: to lock them, change their clothes, let them recover, and dismantle them.</summary>
static class Units
{
    public static void Register(Operations all) => all
        .Add("Sabrel/GetSabrelList", account => new ResponseWithoutChanges(UpdateFatigue(account)))
        .Add<SabrelModifyMessage>("sabrel/modify", Modify)
        .Add("sabrel/updateFatigue", UpdateFatigue)
        .Add<RecoveryFatigueAndDeadstateMessage>("sabrel/recoveryFatigueAndDeadstate", Recover)
        .Add<LockSabrelMessage>("sabrel/setsabrellock", Lock)
        .Add<ChangeSbsLockStateRequest>("sabrel/changesbslockstate", ToggleLocks)
        .Add<EquipSkinMessage>("sabrel/equipskin", ChangeSkin)
        .Add<long[]>("workshop/dismantling", Dismantle)
        .Add<NewRepairRequestMsg>("workshop/repairing", Repair);

    /// <summary>
    /// The list is built at once, so the fatigue of all units is brought up to date before the
    /// reply is returned.
    /// </summary>
    static GetSabrelListMessage UpdateFatigue(Account account) => new() { SabrelList = [.. account.Units.Values.Select(account.UpdateFatigue)] };

    /// <summary>The client sends whole units, but the player can change only their lock.</summary>
    static object? Modify(Account account, SabrelModifyMessage request)
    {
        foreach (var wanted in request.ModifiedSBList) account.Unit(wanted.ID).Lock = wanted.Lock;
        return null;
    }

    /// <summary>The client reports the recovery of a unit. The server calculates it itself and rejects a lower fatigue.</summary>
    static GetSabrelListMessage Recover(Account account, RecoveryFatigueAndDeadstateMessage request)
    {
        // With a computed fatigue of 40, a report of 39 is rejected, while 40 or 45 passes. The
        // reported number isn't stored: the reply carries the computed one.
        if (request.fatigue < account.UpdateFatigue(account.Unit(request.SBID)).Fatigue || !Enum.IsDefined(request.deadstate))
            throw new Rejection(Parameter_Error);
        return UpdateFatigue(account);
    }

    static LockSabrelResponseMessage Lock(Account account, LockSabrelMessage request)
    {
        account.Unit(request.SbID).Lock = request.SetLock;
        return new LockSabrelResponseMessage { IsModify = true };
    }

    static SnapshotMessage ToggleLocks(Account account, ChangeSbsLockStateRequest request)
    {
        // XOR with true flips the lock, so an ID that is listed twice ends up as it was.
        foreach (var id in request.IDs) account.Unit(id).Lock ^= true;
        return new SnapshotMessage();
    }

    /// <summary>Changes the dress of a unit. ID 0 is the default one.</summary>
    static EquipSkinMessage ChangeSkin(Account account, EquipSkinMessage request)
    {
        var unit = account.Unit(request.sbID);
        if (request.skinID != 0)
        {
            var skin = account.Row<SkinPreset>(request.skinID);
            var model = request.isBattle ? skin.prefab : skin.dormPrefab;
            // The skin must belong to the unit's preset, not to the single unit, and must have a
            // model for the place where it is to be worn. An empty name means that there is none.
            if (!account.OwnsSkin(skin.ID) || skin.belongsTo != unit.PresetID || model == "") throw new Rejection(Parameter_Error);
        }
        // Slot 0 holds the dress for battle, slot 1 the one for the dorm.
        unit.Skin[request.isBattle ? 0 : 1] = request.skinID;
        return request;
    }

    static DismantlingMsg Dismantle(Account account, long[] ids)
    {
        // Select is lazy: each ID is looked up only after the units before it have been removed
        // from account.Units.
        foreach (var unit in ids.Select(id => account.Unit(id, Dismantling_Condition_Error)))
        {
            if (unit.Lock || account.IsBusy(unit)) throw new Rejection(Dismantling_Condition_Error);
            for (var slot = 0; slot < unit.AccessoryArray.Length; slot++) account.Unequip(unit, slot);
            account.Units.Remove(unit.ID);
            account.GiveDismantlingRewards(account.Row<SabrelPreset>(unit.PresetID).dismantling);
            account.Count(QuestCompleteType.Dismantling_Count);
        }
        return new DismantlingMsg();
    }

    /// <summary>Accepts only repairs without costs, which have no effect: units recover by themselves.</summary>
    static RepairRequestDoneMsg Repair(Account account, NewRepairRequestMsg request)
    {
        if (request.SabrelID.Length == 0) throw new Rejection(Sabrel_ID_NULL);
        // The result is dropped, as the call serves only to look up the ID.
        foreach (var id in request.SabrelID) account.Unit(id);
        // The pattern doesn't match null either, so a request without materials is rejected like
        // one with costs.
        if (request.materials is not { Money: 0, Metal: 0, Wood: 0, AnimalProduct: 0, Ore: 0 })
            throw new Rejection(Repairing_Materials_Cost_Incorrect);
        // Counts one repair per request, however many units it names.
        account.Count(QuestCompleteType.Repairing_Count);
        return new RepairRequestDoneMsg { SabrelID = request.SabrelID };
    }
}
