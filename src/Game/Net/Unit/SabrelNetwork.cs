namespace Kelto.Networking;

/// <summary>The units that the player owns.</summary>
public sealed class SabrelNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    readonly List<Sabrel> modifiedSBList = [];
    Task sending = Task.CompletedTask;

    public Dictionary<long, Sabrel> SabrelDict { get; } = [];

    /// <summary>True if the player has no space for another unit.</summary>
    public bool IsSBArmorySlotFull => SabrelDict.Count >= userNetwork.Player.TotalArmorySlotsAmount;

    public void RecvSabrelList(Sabrel[] list) => SabrelDict.ReplaceAll(list, unit => unit.ID);

    /// <summary>Adds a new unit. If the player has switched on the option that locks new units, the unit is locked at once.</summary>
    public void AddNewUnit(Sabrel unit)
    {
        SabrelDict[unit.ID] = unit;
        if (ConfigTools.UserConfig is { optionSetting.IsAutoLockNewSB: true }) SetSabrelLock(unit.ID, true).Forget();
    }

    public void AddSabrelToDict(Sabrel sabrel) => SabrelDict[sabrel.ID] = sabrel;

    /// <summary>Marks a unit as changed, so that <see cref="SendSabrelStatusChange"/> sends it.</summary>
    public void AddSBToModifiedList(Sabrel sabrel)
    {
        if (!modifiedSBList.Contains(sabrel)) modifiedSBList.Add(sabrel);
    }

    /// <summary>Sends all changed units to the server. If there are none, no request is sent. Returns false after a failure.</summary>
    public Task<bool> SendSabrelStatusChange(Action? action = null) => StartAfterPrevious(ref sending, async () =>
    {
        if (modifiedSBList.Count == 0)
        {
            action?.Invoke();
            return true;
        }
        List<Sabrel> sentUnits = [.. modifiedSBList];
        modifiedSBList.Clear();
        if (await TryRequest<SnapshotMessage>("sabrel/modify", new SabrelModifyMessage { ModifiedSBList = sentUnits }, action, appliesChanges: false)) return true;
        sentUnits.ForEach(AddSBToModifiedList);
        return false;
    });

    public Task<GetSabrelListMessage?> SendUpdateSabrelList(Action? recvAfterAction = null)
        => Request<GetSabrelListMessage>("Sabrel/GetSabrelList", null, reply =>
        {
            RecvSabrelList(reply.SabrelList);
            recvAfterAction?.Invoke();
        }, appliesChanges: false);

    public Task<bool> UpdateFatigue(Action? action = null) => TryRequest<GetSabrelListMessage>("sabrel/updateFatigue", null, action);

    public Task<bool> UpdateListFatigue(Sabrel[] units, Action? action = null)
        => TryRequest<GetSabrelListMessage>("sabrel/updateFatigue", new GetSabrelListMessage { SabrelList = units }, action);

    public Task<bool> RecoveryFatigueAndDeadstate(long SBID, int fatigue, DeadState deadState, Action? action = null)
        => TryRequest<GetSabrelListMessage>("sabrel/recoveryFatigueAndDeadstate",
            new RecoveryFatigueAndDeadstateMessage { SBID = SBID, fatigue = fatigue, deadstate = deadState }, action);

    /// <summary>Raises the level of a unit. The action receives true after a great success. Returns null after a failure.</summary>
    public Task<SabrelStrengthenMsg?> StrengthenSBAttr(SabrelStrengthenRequest request, Action<bool>? action = null)
        => Request<SabrelStrengthenMsg>("Sabrel/Enhance", request, reply => action?.Invoke(reply.isGreatSuccess),
            error => error == SBErrorCode.Plot_Is_Lock && ShowErrorCode(error));

    public Task<bool> ReformSB(SabrelReformRequest request, Action? action = null)
        => TryRequest<SabrelReformResponse>("Sabrel/ReformSabrel", request, action);

    public Task<bool> ReformRollBackSB(ReformRollBackRequest request, Action? action = null)
        => TryRequest<SabrelReformResponse>("strengthen/reformRollBack", request, action);

    public Task<SkillStrengthenResponse?> SkillStrengthenSB(SkillStrengthenRequest request, Action<SkillStrengthenResponse>? action = null)
        => Request("strengthen/skillStrengthen", request, action);

    public Task<LockSabrelResponseMessage?> SetSabrelLock(long sbID, bool setlock, Action? action = null)
        => Request<LockSabrelResponseMessage>("sabrel/setsabrellock", new LockSabrelMessage { SbID = sbID, SetLock = setlock }, reply =>
        {
            if (reply.IsModify && SabrelDict.TryGetValue(sbID, out var unit)) unit.Lock = setlock;
            action?.Invoke();
        });

    /// <summary>Locks the unlocked units in the list, and unlocks the locked ones. Returns false after a failure.</summary>
    public Task<bool> ChangeSbsLockState(List<long> IDs, Action? action = null)
        => TryRequest<SnapshotMessage>("sabrel/changesbslockstate", new ChangeSbsLockStateRequest { IDs = IDs }, action);

    /// <param name="isBattle">True to change the skin for battles, false to change the skin for all other scenes.</param>
    /// <returns>The response; null after a failure.</returns>
    public Task<EquipSkinMessage?> EquipSkin(long sbID, bool isBattle, int skinID, Action? action = null)
        => Request<EquipSkinMessage>("sabrel/equipskin", new EquipSkinMessage { sbID = sbID, isBattle = isBattle, skinID = skinID }, reply =>
        {
            if (SabrelDict.TryGetValue(reply.sbID, out var unit)) unit.Skin[reply.isBattle ? 0 : 1] = reply.skinID;
            action?.Invoke();
        });

    /// <summary>
    /// Puts a soul stone into a slot of a unit. The action receives true after a great success, which gives the stone a stronger effect. Returns null after a
    /// failure.
    /// </summary>
    public Task<SoulFusionRes?> SoulFusionRequest(long i_sbId, int i_soulSlot, int i_soulStoneId, Action<bool>? i_onSuccess = null)
        => Request<SoulFusionRes>("sabrel/soulfusion", new SoulFusionReq { sbId = i_sbId, soulSlot = i_soulSlot, soulStoneId = i_soulStoneId },
            reply => i_onSuccess?.Invoke(reply.isGreat));

    public Task<bool> SoulDefusionRequest(long i_sbId, int i_soulSlot, Action? i_onSuccess = null)
        => TryRequest<SoulDefusionRes>("sabrel/souldefusion", new SoulDefusionMessage { sbId = i_sbId, soulSlot = i_soulSlot }, i_onSuccess);

    /// <summary>
    /// Returns the exploration value of a unit, including the effects of its accessories and reforms. A reform is a permanent improvement of a unit.
    /// </summary>
    public int CalculateExploreValue(long sbID)
    {
        if (!SabrelDict.TryGetValue(sbID, out var unit)) return 0;
        var accessories = userNetwork.AccessoryNetwork.AccessoryDict;
        return (SabrelPreset.Instance.Find(unit.PresetID)?.tan ?? 0)
            + unit.AccessoryArray.Sum(id => accessories.GetValueOrDefault(id)?.Tan ?? 0)
            + unit.ReformContentArray.Sum(id => ReformContentsPreset.Instance.Find(id)?.tan ?? 0);
    }

    /// <summary>Returns the units that can join a team for an errand. Overworked units and units in a dormitory room or in another team cannot.</summary>
    public List<Sabrel> GetIdleSBListForErrand(byte index)
    {
        var busy = userNetwork.DormNetwork.dormList.SelectMany(room => room.CharacterList).Concat(userNetwork.TeamNetwork.GetAllSBIDWithoutSpecificTeam(index)).ToHashSet();
        return [.. SabrelDict.Values.Where(unit => !busy.Contains(unit.ID) && !FatiguePreset.Instance.CheckFatigureRange(unit.Fatigue, "RangeOverwork"))];
    }
}
