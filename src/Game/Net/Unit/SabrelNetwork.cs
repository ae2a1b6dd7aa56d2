namespace Kelto.Networking;

/// <summary>The units that the player owns.</summary>
public sealed class SabrelNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    readonly List<Sabrel> modifiedSBList = [];
    Task sending = Task.CompletedTask;

    public Dictionary<long, Sabrel> SabrelDict { get; } = [];

    /// <summary>Whether there is no room for another one.</summary>
    public bool IsSBArmorySlotFull => SabrelDict.Count >= userNetwork.Player.TotalArmorySlotsAmount;

    public void RecvSabrelList(Sabrel[] list) => SabrelDict.Refill(list, unit => unit.ID);

    /// <summary>Takes in somebody new. Nobody can send her away by mistake, if the player wants it so.</summary>
    public void Welcome(Sabrel unit)
    {
        SabrelDict[unit.ID] = unit;
        if (ConfigTools.UserConfig is { optionSetting.IsAutoLockNewSB: true }) SetSabrelLock(unit.ID, true).Forget();
    }

    public void AddSabrelToDict(Sabrel sabrel) => SabrelDict[sabrel.ID] = sabrel;

    /// <summary>Notes a unit that was changed here, for <see cref="SendSabrelStatusChange"/>.</summary>
    public void AddSBToModifiedList(Sabrel sabrel)
    {
        if (!modifiedSBList.Contains(sabrel)) modifiedSBList.Add(sabrel);
    }

    /// <summary>Tells the server of all units that were changed here. Without any it goes on at once.</summary>
    public Task<bool> SendSabrelStatusChange(Action? action = null) => After(ref sending, async () =>
    {
        if (modifiedSBList.Count == 0)
        {
            action?.Invoke();
            return true;
        }
        List<Sabrel> sent = [.. modifiedSBList];
        modifiedSBList.Clear();
        if (await Do<SnapshotMessage>("sabrel/modify", new SabrelModifyMessage { ModifiedSBList = sent }, action, takesChanges: false)) return true;
        sent.ForEach(AddSBToModifiedList);
        return false;
    });

    public Task<GetSabrelListMessage?> SendUpdateSabrelList(Action? recvAfterAction = null)
        => Ask<GetSabrelListMessage>("Sabrel/GetSabrelList", null, reply =>
        {
            RecvSabrelList(reply.SabrelList);
            recvAfterAction?.Invoke();
        }, takesChanges: false);

    public Task<bool> UpdateFatigue(Action? action = null) => Do<GetSabrelListMessage>("sabrel/updateFatigue", null, action);

    public Task<bool> UpdateListFatigue(Sabrel[] units, Action? action = null)
        => Do<GetSabrelListMessage>("sabrel/updateFatigue", new GetSabrelListMessage { SabrelList = units }, action);

    public Task<bool> RecoveryFatigueAndDeadstate(long SBID, int fatigue, DeadState deadState, Action? action = null)
        => Do<GetSabrelListMessage>("sabrel/recoveryFatigueAndDeadstate",
            new RecoveryFatigueAndDeadstateMessage { SBID = SBID, fatigue = fatigue, deadstate = deadState }, action);

    /// <summary>Lets a unit gain levels. The action hears whether it went better than well.</summary>
    public Task<SabrelStrengthenMsg?> StrengthenSBAttr(SabrelStrengthenRequest request, Action<bool>? action = null)
        => Ask<SabrelStrengthenMsg>("Sabrel/Enhance", request, reply => action?.Invoke(reply.isGreatSuccess),
            error => error == SBErrorCode.Plot_Is_Lock && ShowName(error));

    public Task<bool> ReformSB(SabrelReformRequest request, Action? action = null)
        => Do<SabrelReformResponse>("Sabrel/ReformSabrel", request, action);

    public Task<bool> ReformRollBackSB(ReformRollBackRequest request, Action? action = null)
        => Do<SabrelReformResponse>("strengthen/reformRollBack", request, action);

    public Task<SkillStrengthenResponse?> SkillStrengthenSB(SkillStrengthenRequest request, Action<SkillStrengthenResponse>? action = null)
        => Ask("strengthen/skillStrengthen", request, action);

    public Task<LockSabrelResponseMessage?> SetSabrelLock(long sbID, bool setlock, Action? action = null)
        => Ask<LockSabrelResponseMessage>("sabrel/setsabrellock", new LockSabrelMessage { SbID = sbID, SetLock = setlock }, reply =>
        {
            if (reply.IsModify && SabrelDict.TryGetValue(sbID, out var unit)) unit.Lock = setlock;
            action?.Invoke();
        });

    /// <summary>Locks the units that are open, and opens those that are locked.</summary>
    public Task<bool> ChangeSbsLockState(List<long> IDs, Action? action = null)
        => Do<SnapshotMessage>("sabrel/changesbslockstate", new ChangeSbsLockStateRequest { IDs = IDs }, action);

    /// <param name="isBattle">Whether the dress is for battles, else for everywhere else.</param>
    public Task<EquipSkinMessage?> EquipSkin(long sbID, bool isBattle, int skinID, Action? action = null)
        => Ask<EquipSkinMessage>("sabrel/equipskin", new EquipSkinMessage { sbID = sbID, isBattle = isBattle, skinID = skinID }, reply =>
        {
            if (SabrelDict.TryGetValue(reply.sbID, out var unit)) unit.Skin[reply.isBattle ? 0 : 1] = reply.skinID;
            action?.Invoke();
        });

    /// <summary>Puts a soul stone into a unit. The action hears whether it went better than well.</summary>
    public Task<SoulFusionRes?> SoulFusionRequest(long i_sbId, int i_soulSlot, int i_soulStoneId, Action<bool>? i_onSuccess = null)
        => Ask<SoulFusionRes>("sabrel/soulfusion", new SoulFusionReq { sbId = i_sbId, soulSlot = i_soulSlot, soulStoneId = i_soulStoneId },
            reply => i_onSuccess?.Invoke(reply.isGreat));

    public Task<bool> SoulDefusionRequest(long i_sbId, int i_soulSlot, Action? i_onSuccess = null)
        => Do<SoulDefusionRes>("sabrel/souldefusion", new SoulDefusionMessage { sbId = i_sbId, soulSlot = i_soulSlot }, i_onSuccess);

    /// <summary>How good a unit is at exploring, with what she wears and how she was reformed.</summary>
    public int CalculateExploreValue(long sbID)
    {
        if (!SabrelDict.TryGetValue(sbID, out var unit)) return 0;
        var accessories = userNetwork.AccessoryNetwork.AccessoryDict;
        return (SabrelPreset.Instance.Find(unit.PresetID)?.tan ?? 0)
            + unit.AccessoryArray.Sum(id => accessories.GetValueOrDefault(id)?.Tan ?? 0)
            + unit.ReformContentArray.Sum(id => ReformContentsPreset.Instance.Find(id)?.tan ?? 0);
    }

    /// <summary>The units that a team could take along on an errand: neither overworked nor living in a room nor standing in another team.</summary>
    public List<Sabrel> GetIdleSBListForErrand(byte index)
    {
        var busy = userNetwork.DormNetwork.dormList.SelectMany(room => room.CharacterList).Concat(userNetwork.TeamNetwork.GetAllSBIDWithoutSpecificTeam(index)).ToHashSet();
        return [.. SabrelDict.Values.Where(unit => !busy.Contains(unit.ID) && !FatiguePreset.Instance.CheckFatigureRange(unit.Fatigue, "RangeOverwork"))];
    }
}
