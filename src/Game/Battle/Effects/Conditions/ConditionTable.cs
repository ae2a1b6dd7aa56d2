/*
 * Looks up the test for a condition command; the caller then runs it with a unit and the text
 * arguments, a comparison sign followed by a number, and the test leaves the verdict to a shared
 * comparison.
 */
namespace Kelto.BattleScene;

/// <summary>What each command of a condition asks about somebody, given its arguments.</summary>
[Unbuilt]
static class ConditionTable
{
    /// <summary>
    /// The health test reads its number as a percentage of the unit's maximum: with a maximum of
    /// 800 and "50", current health is compared with 400. The attack test compares with the number
    /// itself.
    /// </summary>
    static readonly Dictionary<ConditionCommand, Func<Character, string[], bool>> all = new()
    {
        [ConditionCommand.Attribute_MaxHP] = static (unit, args) => Compare(unit.GetHp(), args[0], unit.GetMaxHp() * Parser.ToFloat(args[1]) / 100),
        [ConditionCommand.Attribute_ATK] = static (unit, args) => Compare(unit.Attr.Atk, args[0], Parser.ToFloat(args[1])),
    };

    /// <summary>Null for what always holds.</summary>
    public static Func<Character, string[], bool>? Of(ConditionCommand command) => all.GetValueOrDefault(command);

    /// <summary>
    /// A sign that parses to none of the listed cases makes the condition fail, whereas a command
    /// without an entry yields null. Equality is exact, with no tolerance for rounding.
    /// </summary>
    static bool Compare(float value, string sign, float other) => Parser.ToLogic(sign) switch
    {
        Logic.Greater => value > other,
        Logic.GreaterOrEquals => value >= other,
        Logic.Equals => value == other,
        Logic.NotEquals => value != other,
        Logic.LessOrEquals => value <= other,
        Logic.Less => value < other,
        _ => false,
    };
}
