namespace Kelto.BattleScene.Families;

/// <summary>
/// Status effects that raise attributes depending on other values, such as lost health or the number of hits.
/// Some also change the unit's hits: <see cref="HitCalculation"/> calculates that part.
/// </summary>
static class Conversions
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = new()
    {
        // Arguments: attribute to raise, percentage for each status effect on the unit, and the maximum number of status effects that count.
        [UtilityCommand.BUFFNUMBER_CONVERT] = new()
        {
            Active = static (effect, unit) =>
            {
                var count = Math.Clamp(unit.buffList.Count, 0, Math.Max(0, effect.Whole(2)));
                if (effect.CommandAt(0) is not UtilityCommand.Null and var command)
                    unit.Fight.Strategy.AddAttributeUtility(new AttributeUtility(effect, unit.BattleID, command, effect.Number(1) * count / 100));
            },
        },
        // Arguments: attribute to raise, attribute from which the amount is calculated, and the percentage of that attribute.
        [UtilityCommand.STATUS_CONVERT] = new()
        {
            Active = Register,
            Added = static (effect, unit) => Raise(effect, unit, effect.CommandAt(0), effect.PercentageOf(2, unit.Attr.GetOriginalAttributeValue(effect.CommandAt(1)))),
        },
        // Arguments: size of one step of lost health in percent, then pairs of an attribute and the percentage by which each lost step raises it.
        [UtilityCommand.LOSTHP_CONVERT] = new() { Active = Register, Added = static (effect, unit) => RaisePairs(effect, unit, 1, HitCalculation.CountLostHealthSteps(effect, unit)) },
        // Arguments: pairs of an attribute and the percentage by which each hit of the unit raises it.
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
