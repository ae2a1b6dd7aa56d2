namespace Kelto.BattleScene;

/// <summary>A condition that must be met before an effect acts. <see cref="ConditionTable"/> defines what each command checks.</summary>
public sealed class Condition(ConditionPreset row)
{
    readonly ConditionTarget target = Parser.ToEnum(row.target, ConditionTarget.Self);
    readonly Func<Character, string[], bool>? check = ConditionTable.Find(Parser.ToEnum(row.command, ConditionCommand.Null));
    readonly string[] args = [row.arg_1, row.arg_2, row.arg_3, row.arg_4, row.arg_5, row.arg_6, row.arg_7];

    /// <summary>
    /// Returns whether the condition is met. The result is false if the unit to check does not exist, for example if there is no attacker now.
    /// </summary>
    public bool Check(Character unit)
    {
        if (check is null) return true;
        var checkedUnit = target switch
        {
            ConditionTarget.Attacker => unit.Fight.Rules.currentAttacker,
            ConditionTarget.Underer => unit.Fight.Rules.currentUnderer,
            _ => unit,
        };
        return checkedUnit is not null && check(checkedUnit, args);
    }
}
