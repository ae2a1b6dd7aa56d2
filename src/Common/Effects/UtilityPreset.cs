using Newtonsoft.Json;

namespace Kelto;

/// <summary>Table of all effects: what they do, when, for how long, and which further effects they cause.</summary>
[LoadedAt(LoadTime.Login)]
public class UtilityPreset : Preset<UtilityPreset>
{
    public string name = "", tip = "", note = "", icon = "";

    /// <summary>What the effect does, as a <see cref="UtilityCommand"/>, and the arguments of this command.</summary>
    public string utilityCommand = "", arg_1 = "", arg_2 = "", arg_3 = "", arg_4 = "", arg_5 = "", arg_6 = "", arg_7 = "";

    /// <summary>IDs of <see cref="ConditionPreset"/> rows that must be met. "12&amp;13;14" means 12 and 13, or 14.</summary>
    public string conditions = "";

    /// <summary>When the effect acts, a <see cref="UtilityActiveTiming"/>. If it is empty, the effect acts once, immediately.</summary>
    public string activeTiming = "";
    public string[] activeTimingArgs = [];

    /// <summary>
    /// Duration of the effect, as a number of turns or uses. <c>updateTiming</c> says which of them count, see <see cref="BuffUpdateTiming"/>. If it is empty,
    /// the effect never ends.
    /// </summary>
    public int duration;
    public string updateTiming = "", timeCalculation = "";

    /// <summary>
    /// A unit can have only one effect of each group; the last one replaces the others. <c>stackMax</c> limits how often it can have the same effect; 0 for no
    /// limit.
    /// </summary>
    public int group, stackMax;

    /// <summary>
    /// <c>state</c> is a <see cref="UtilityState"/>, <c>limitation</c> a <see cref="UtilityLimitation"/>, and <c>flag</c> a list of <see cref="UtilityFlag"/>
    /// separated by ";".
    /// </summary>
    public string state = "", limitation = "", flag = "", type = "";

    /// <summary>
    /// Names of the visual and sound effects, and of the points on the model where they appear. If they are empty, those of the command are used.
    /// </summary>
    public string effect = "", effectPoint = "", sound = "", startEffect = "", startSound = "", startEffectPoint = "", endEffect = "", endSound = "", endEffectPoint = "";

    /// <summary>
    /// Further effects that this one causes: when (a <see cref="UtilityActiveTiming"/>), for which units, with which chance, and which effects.
    /// </summary>
    public string transferTiming_1 = "", transferRange_1 = "", transferRangeArg_1 = "", transferRangeTarget_1 = "", transferChance_1 = "", transferUtilityIDs_1 = "";
    public string transferTiming_2 = "", transferRange_2 = "", transferRangeArg_2 = "", transferRangeTarget_2 = "", transferChance_2 = "", transferUtilityIDs_2 = "";

    /// <summary>Returns a copy of this row. The copy can be changed, but the row itself is shared by all code.</summary>
    [JsonIgnore]
    public UtilityPreset Clone => (UtilityPreset)MemberwiseClone();

    public List<UtilityPreset> GetIDsCloneArray(int[] IDs) => FindAll(IDs).Select(row => row.Clone).ToList();

    /// <summary>Returns a description of the unit's formation: first its effect on allies, then that on enemies.</summary>
    public string GetSbAllFormationInfo(int sbPresetID)
    {
        var unit = SabrelPreset.Instance.DictID[sbPresetID];
        return $"{Tips(unit.friendFormationUtilityIDs)}\n{Tips(unit.enemyFormationUtilityIDs)}".Trim();
    }

    string Tips(int[] IDs) => string.Concat(IDs.Select((id, i) => Find(id) is { } row ? row.tip + (i < IDs.Length - 1 ? "，" : "") : ""));
}
