using Newtonsoft.Json;

namespace Kelto;

/// <summary>Every effect of the game: what it does, when, for how long, and to whom it passes on.</summary>
[LoadedAt(LoadTime.Login)]
public class UtilityPreset : Preset<UtilityPreset>
{
    public string name = "", tip = "", note = "", icon = "", conditions = "", utilityCommand = "";
    public string arg_1 = "", arg_2 = "", arg_3 = "", arg_4 = "", arg_5 = "", arg_6 = "", arg_7 = "";
    public string effect = "", effectPoint = "", sound = "", startEffect = "", startSound = "", startEffectPoint = "";
    public string endEffect = "", endSound = "", endEffectPoint = "", type = "";
    public int group, stackMax;
    public string state = "", limitation = "", timeCalculation = "";
    public int duration;
    public string updateTiming = "", activeTiming = "";
    public string[] activeTimingArgs = [];
    public string flag = "";
    public string transferTiming_1 = "", transferRange_1 = "", transferRangeArg_1 = "", transferRangeTarget_1 = "", transferChance_1 = "", transferUtilityIDs_1 = "";
    public string transferTiming_2 = "", transferRange_2 = "", transferRangeArg_2 = "", transferRangeTarget_2 = "", transferChance_2 = "", transferUtilityIDs_2 = "";

    /// <summary>A row of one's own, to change.</summary>
    [JsonIgnore]
    public UtilityPreset Clone => (UtilityPreset)MemberwiseClone();

    public List<UtilityPreset> GetIDsCloneArray(int[] IDs) => IDs.Select(Find).OfType<UtilityPreset>().Select(row => row.Clone).ToList();

    /// <summary>What a unit's formation does for its own side, then what it does to the other.</summary>
    public string GetSbAllFormationInfo(int sbPresetID)
    {
        var unit = SabrelPreset.Instance.DictID[sbPresetID];
        return $"{Tips(unit.friendFormationUtilityIDs)}\n{Tips(unit.enemyFormationUtilityIDs)}".Trim();
    }

    string Tips(int[] IDs) => string.Concat(IDs.Select((id, i) => Find(id) is { } row ? row.tip + (i < IDs.Length - 1 ? "，" : "") : ""));
}
