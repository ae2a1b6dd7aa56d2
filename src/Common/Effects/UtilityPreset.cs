using Newtonsoft.Json;

namespace Kelto;

/// <summary>Every effect of the game: what it does, when, for how long, and to whom it passes on.</summary>
[LoadedAt(LoadTime.Login)]
public class UtilityPreset : Preset<UtilityPreset>
{
    public string name = "", tip = "", note = "", icon = "";

    /// <summary>What it does, a <see cref="UtilityCommand"/>, and what that is told.</summary>
    public string utilityCommand = "", arg_1 = "", arg_2 = "", arg_3 = "", arg_4 = "", arg_5 = "", arg_6 = "", arg_7 = "";

    /// <summary>Rows of <see cref="ConditionPreset"/> without which it does nothing: "12&amp;13;14" are 12 and 13 together, or 14.</summary>
    public string conditions = "";

    /// <summary>The moment at which it acts on who has it, a <see cref="UtilityActiveTiming"/>. Without one it acts at once and is gone.</summary>
    public string activeTiming = "";
    public string[] activeTimingArgs = [];

    /// <summary>How long it stays, counted by a <see cref="BuffUpdateTiming"/>; without one, for ever.</summary>
    public int duration;
    public string updateTiming = "", timeCalculation = "";

    /// <summary>Of several with one group somebody has only the last, and of one so many at once; 0 is any number.</summary>
    public int group, stackMax;

    /// <summary>A <see cref="UtilityState"/>, a <see cref="UtilityLimitation"/>, and any of <see cref="UtilityFlag"/> with ";" between them.</summary>
    public string state = "", limitation = "", flag = "", type = "";

    /// <summary>What is seen and heard of it, if that is not what all effects of its command have in common.</summary>
    public string effect = "", effectPoint = "", sound = "", startEffect = "", startSound = "", startEffectPoint = "", endEffect = "", endSound = "", endEffectPoint = "";

    /// <summary>To whom it passes on which other effects, and when, a <see cref="UtilityActiveTiming"/>.</summary>
    public string transferTiming_1 = "", transferRange_1 = "", transferRangeArg_1 = "", transferRangeTarget_1 = "", transferChance_1 = "", transferUtilityIDs_1 = "";
    public string transferTiming_2 = "", transferRange_2 = "", transferRangeArg_2 = "", transferRangeTarget_2 = "", transferChance_2 = "", transferUtilityIDs_2 = "";

    /// <summary>A row of one's own, to change.</summary>
    [JsonIgnore]
    public UtilityPreset Clone => (UtilityPreset)MemberwiseClone();

    public List<UtilityPreset> GetIDsCloneArray(int[] IDs) => FindAll(IDs).Select(row => row.Clone).ToList();

    /// <summary>What a unit's formation does for its own side, then what it does to the other.</summary>
    public string GetSbAllFormationInfo(int sbPresetID)
    {
        var unit = SabrelPreset.Instance.DictID[sbPresetID];
        return $"{Tips(unit.friendFormationUtilityIDs)}\n{Tips(unit.enemyFormationUtilityIDs)}".Trim();
    }

    string Tips(int[] IDs) => string.Concat(IDs.Select((id, i) => Find(id) is { } row ? row.tip + (i < IDs.Length - 1 ? "，" : "") : ""));
}
