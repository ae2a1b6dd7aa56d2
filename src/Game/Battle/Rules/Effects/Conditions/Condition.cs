namespace Kelto.BattleScene;

/// <summary>Something that has to hold before an effect acts. What its command asks stands in <see cref="ConditionTable"/>.</summary>
public sealed class Condition(ConditionPreset row)
{
    readonly ConditionTarget target = Parser.ToEnum(row.target, ConditionTarget.Self);
    readonly Func<Character, string[], bool>? ask = ConditionTable.Of(Parser.ToEnum(row.command, ConditionCommand.Null));
    readonly string[] args = [row.arg_1, row.arg_2, row.arg_3, row.arg_4, row.arg_5, row.arg_6, row.arg_7];

    /// <summary>Without the one whom it asks about it does not hold.</summary>
    public bool Check(Character unit)
    {
        if (ask is null) return true;
        var asked = target switch
        {
            ConditionTarget.Attacker => unit.Fight.Rules.currentAttacker,
            ConditionTarget.Underer => unit.Fight.Rules.currentUnderer,
            _ => unit,
        };
        return asked is not null && ask(asked, args);
    }
}
