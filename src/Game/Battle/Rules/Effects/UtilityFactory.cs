using Kelto.BattleScene;

namespace Kelto;

/// <summary>Creates effects from table rows.</summary>
public static class UtilityFactory
{
    /// <summary>Creates the effect with this ID. Returns null if no row has the ID.</summary>
    public static Utility? CreateUtility(int id, int sourceBattleID,
        UtilitySourceType utilitySource = UtilitySourceType.Null, FormationType formationType = FormationType.Null)
        => UtilityPreset.Instance.Find(id) is { } row ? CreateUtility(row, sourceBattleID, utilitySource, formationType) : null;

    /// <summary>
    /// Creates an effect from its table row. Effects that return damage or count hits have classes of their own, because they collect data during the battle.
    /// </summary>
    public static Utility CreateUtility(UtilityPreset row, int sourceBattleID,
        UtilitySourceType utilitySource = UtilitySourceType.Null, FormationType formationType = FormationType.Null)
        => Parser.ToEnum(row.utilityCommand, UtilityCommand.Null) switch
        {
            UtilityCommand.DAMAGE_REFLECT => new Utility_DamageReflect(row, sourceBattleID, utilitySource, formationType),
            UtilityCommand.HITNUMBER_CONVERT => new Utility_HitNumberConvert(row, sourceBattleID, utilitySource, formationType),
            _ => new Utility(row, sourceBattleID, utilitySource, formationType),
        };

    /// <summary>Creates the effects with these IDs. IDs without a row are skipped.</summary>
    public static Utility[] CreateUtilities(int[] ids, int sourceBattleID, UtilitySourceType utilitySource = UtilitySourceType.Null)
        => [.. ids.Select(id => CreateUtility(id, sourceBattleID, utilitySource)).OfType<Utility>()];

    /// <summary>Creates a group of effects from the values of a table row.</summary>
    /// <param name="chance">Chance of each effect, in percent. An empty text means 100.</param>
    /// <param name="target">Name of a <see cref="TargetType"/>.</param>
    public static UtilitiesGroup CreateUtilitiesGroup(int sourceBattleID, string chance, string target, int[] ids)
        => new(ToChance(chance), Parser.ToEnum(target, TargetType.Self), CreateUtilities(ids, sourceBattleID));

    /// <summary>Reads from the row which other effects this effect passes on, when, and to which units.</summary>
    public static UtilityTransferTimingEvents CreateTransfers(UtilityPreset row, int sourceBattleID) => new(((UtilityTransferGroup?[])
    [
        CreateUtilityTransferGroup(sourceBattleID, row.transferTiming_1, row.transferRange_1, row.transferRangeArg_1,
            row.transferRangeTarget_1, row.transferChance_1, row.transferUtilityIDs_1),
        CreateUtilityTransferGroup(sourceBattleID, row.transferTiming_2, row.transferRange_2, row.transferRangeArg_2,
            row.transferRangeTarget_2, row.transferChance_2, row.transferUtilityIDs_2),
    ]).OfType<UtilityTransferGroup>().ToArray());

    static UtilityTransferGroup? CreateUtilityTransferGroup(int sourceBattleID, string timing, string range, string rangeArgs, string target, string chance, string ids)
    {
        if (ids == "" || CreateUtilities(Parser.ToInts(ids, ';'), sourceBattleID) is not { Length: > 0 } effects) return null;
        return new UtilityTransferGroup(Parser.ToEnum(timing, UtilityActiveTiming.Null), Parser.ToEnum(range, UtilityRange.Single),
            Parser.ToFloats(rangeArgs, ';'), Parser.ToEnum(target, TargetType.Self), ToChance(chance), effects);
    }

    static int ToChance(string text) => text == "" ? 100 : Parser.ToInt(text);
}
