namespace Kelto.BattleScene.Families;

/// <summary>
/// Status effects that raise attributes by an amount that depends on other values, such as lost health or the number of hits.
/// Some also change the damage of the unit's hits: <see cref="HitCalculation"/> calculates that part.
/// </summary>
static class Conversions
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = new()
    {
        // Raises an attribute for each status effect on the unit. Arguments from the effect's table row: the attribute, its increase for each status effect in
        // percent, and the maximum number of status effects that count.
        [UtilityCommand.BUFFNUMBER_CONVERT] = new()
        {
            Active = static (effect, unit) =>
            {
                var count = Math.Clamp(unit.buffList.Count, 0, Math.Max(0, effect.Whole(2)));
                if (effect.CommandAt(0) is not UtilityCommand.Null and var command)
                    unit.Fight.Strategy.AddAttributeUtility(new AttributeUtility(effect, unit.BattleID, command, effect.Number(1) * count / 100));
            },
        },
        // Adds a part of one attribute to another. Arguments from the effect's table row: the attribute to raise, the other attribute, and the percentage of
        // the other attribute that is added.
        [UtilityCommand.STATUS_CONVERT] = new()
        {
            Active = Register,
            Added = static (effect, unit) =>
            {
                // HitCalculation changes all values that are not attributes.
                if (effect.CommandAt(0) is >= UtilityCommand.ATK and <= UtilityCommand.BLC and var command)
                    Raise(effect, unit, command, effect.PercentageOf(2, unit.Attr.GetOriginalAttributeValue(effect.CommandAt(1))));
            },
        },
        // Raises attributes when the unit has lost health. Arguments from the effect's table row: the size of a step in percent of the maximum health, then
        // pairs of an attribute and a percentage. For each step that the unit has lost, the attribute rises by this percentage.
        [UtilityCommand.LOSTHP_CONVERT] = new() { Active = Register, Added = static (effect, unit) => RaisePairs(effect, unit, 1, HitCalculation.CountLostHealthSteps(effect, unit)) },
        // Raises attributes with each hit that the unit lands. Arguments from the effect's table row: pairs of an attribute and the percentage by which it
        // rises.
        [UtilityCommand.HITNUMBER_CONVERT] = new()
        {
            Active = static (effect, unit) =>
            {
                Register(effect, unit);
                effect.Undo?.Invoke();
                effect.Undo = null;
                RaisePairs(effect, unit, 0, ((Utility_HitNumberConvert)effect).HitNumber);
            },
        },
    };

    static void Register(Utility effect, Character unit)
        => unit.Fight.Strategy.AddAttributeUtility(new AttributeUtility(effect, unit.BattleID, effect.Command));

    static void RaisePairs(Utility effect, Character unit, int first, int times)
    {
        foreach (var (command, percent) in effect.Pairs(first))
            Raise(effect, unit, command, percent * unit.Attr.GetOriginalAttributeValue(command) * times / 100);
    }

    static void Raise(Utility effect, Character unit, UtilityCommand command, float amount)
    {
        unit.Attr.AddAttritubeValue(command, amount);
        effect.Undo += () => unit.Attr.AddAttritubeValue(command, -amount);
    }
}
