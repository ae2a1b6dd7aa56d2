namespace Server;

/// <summary>Answers requests about units: locks, dresses, recovery and dismantling.</summary>
static class Units
{
    public static void Register(Operations all) => all
        .Add("Sabrel/GetSabrelList", own => new ResponseWithoutChanges(Rest(own)))
        .Add<SabrelModifyMessage>("sabrel/modify", Modify)
        .Add("sabrel/updateFatigue", Rest)
        .Add<RecoveryFatigueAndDeadstateMessage>("sabrel/recoveryFatigueAndDeadstate", Recover)
        .Add<LockSabrelMessage>("sabrel/setsabrellock", Lock)
        .Add<ChangeSbsLockStateRequest>("sabrel/changesbslockstate", TurnLocks)
        .Add<EquipSkinMessage>("sabrel/equipskin", Dress)
        .Add<long[]>("workshop/dismantling", Dismantle)
        .Add<NewRepairRequestMsg>("workshop/repairing", Repair);

    static GetSabrelListMessage Rest(Account own) => new() { SabrelList = [.. own.Units.Values.Select(own.UpdateFatigue)] };

    /// <summary>The client sends whole units, but the player can change only their lock.</summary>
    static object? Modify(Account own, SabrelModifyMessage request)
    {
        foreach (var wanted in request.ModifiedSBList) own.Unit(wanted.ID).Lock = wanted.Lock;
        return null;
    }

    /// <summary>The client reports the recovery of a unit. The server calculates it itself and rejects a lower fatigue.</summary>
    static GetSabrelListMessage Recover(Account own, RecoveryFatigueAndDeadstateMessage request)
    {
        if (request.fatigue < own.UpdateFatigue(own.Unit(request.SBID)).Fatigue || !Enum.IsDefined(request.deadstate))
            throw new Rejection(Parameter_Error);
        return Rest(own);
    }

    static LockSabrelResponseMessage Lock(Account own, LockSabrelMessage request)
    {
        own.Unit(request.SbID).Lock = request.SetLock;
        return new LockSabrelResponseMessage { IsModify = true };
    }

    static SnapshotMessage TurnLocks(Account own, ChangeSbsLockStateRequest request)
    {
        foreach (var id in request.IDs) own.Unit(id).Lock ^= true;
        return new SnapshotMessage();
    }

    /// <summary>Changes the dress of a unit. ID 0 is the default one.</summary>
    static EquipSkinMessage Dress(Account own, EquipSkinMessage request)
    {
        var unit = own.Unit(request.sbID);
        if (request.skinID != 0)
        {
            var skin = own.Row<SkinPreset>(request.skinID);
            var model = request.isBattle ? skin.prefab : skin.dormPrefab;
            if (!own.OwnsSkin(skin.ID) || skin.belongsTo != unit.PresetID || model == "") throw new Rejection(Parameter_Error);
        }
        unit.Skin[request.isBattle ? 0 : 1] = request.skinID;
        return request;
    }

    static DismantlingMsg Dismantle(Account own, long[] ids)
    {
        foreach (var unit in ids.Select(id => own.Unit(id, Dismantling_Condition_Error)))
        {
            if (unit.Lock || own.IsBusy(unit)) throw new Rejection(Dismantling_Condition_Error);
            for (var slot = 0; slot < unit.AccessoryArray.Length; slot++) own.Unequip(unit, slot);
            own.Units.Remove(unit.ID);
            own.GiveDismantlingRewards(own.Row<SabrelPreset>(unit.PresetID).dismantling);
            own.Count(QuestCompleteType.Dismantling_Count);
        }
        return new DismantlingMsg();
    }

    /// <summary>Accepts only repairs without costs, which have no effect: units recover by themselves.</summary>
    static RepairRequestDoneMsg Repair(Account own, NewRepairRequestMsg request)
    {
        if (request.SabrelID.Length == 0) throw new Rejection(Sabrel_ID_NULL);
        foreach (var id in request.SabrelID) own.Unit(id);
        if (request.materials is not { Money: 0, Metal: 0, Wood: 0, AnimalProduct: 0, Ore: 0 })
            throw new Rejection(Repairing_Materials_Cost_Incorrect);
        own.Count(QuestCompleteType.Repairing_Count);
        return new RepairRequestDoneMsg { SabrelID = request.SabrelID };
    }
}
