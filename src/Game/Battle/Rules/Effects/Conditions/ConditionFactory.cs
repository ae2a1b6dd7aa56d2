using Kelto.BattleScene;

namespace Kelto;

/// <summary>
/// Creates a check from the condition IDs in the tables. "12&amp;13;14" means: conditions 12 and 13 are met, or condition 14. An empty text is always met.
/// </summary>
public static class ConditionFactory
{
    public static Predicate<Character> CreateUtilitiesGroupCheck(string conditions)
    {
        if (conditions == "") return static _ => true;
        var choices = Array.ConvertAll(conditions.Split(';'), static choice
            => ConditionPreset.Instance.FindAll(Parser.ToInts(choice, '&')).Select(static row => new BattleScene.Condition(row)).ToArray());
        return unit => Array.Exists(choices, choice => Array.TrueForAll(choice, condition => condition.Check(unit)));
    }
}
