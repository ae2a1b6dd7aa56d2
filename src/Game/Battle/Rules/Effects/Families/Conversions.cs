namespace Kelto.BattleScene.Families;

/// <summary>
/// What turns one thing into another: attributes, lost health, effects or hits into strength. While somebody has the effect, it raises her attributes;
/// what it adds to her hits is read from it by <see cref="Blow"/>.
/// </summary>
static class Conversions
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = new()
    {
        // What grows, by how many percent for each effect that she has, and how many count at most.
        [UtilityCommand.BUFFNUMBER_CONVERT] = new()
        {
            Active = static (effect, unit) =>
            {
                var count = Math.Clamp(unit.buffList.Count, 0, Math.Max(0, effect.Whole(2)));
                if (effect.CommandAt(0) is not UtilityCommand.Null and var command)
                    unit.Fight.Strategy.AddAttributeUtility(new AttributeUtility(effect, unit.BattleID, command, effect.Number(1) * count / 100));
            },
        },
        // What grows, by what, and by how many percent of that.
        [UtilityCommand.STATUS_CONVERT] = new()
        {
            Active = Register,
            Added = static (effect, unit) => Raise(effect, unit, effect.CommandAt(0), effect.Share(2, unit.Attr.GetOriginalAttributeValue(effect.CommandAt(1)))),
        },
        // A share of health in percent, and for each that is lost what grows by how many percent.
        [UtilityCommand.LOSTHP_CONVERT] = new() { Active = Register, Added = static (effect, unit) => RaisePairs(effect, unit, 1, Blow.LostSteps(effect, unit)) },
        // For each hit that she has landed what grows by how many percent.
        [UtilityCommand.HITNUMBER_CONVERT] = new()
        {
            Active = static (effect, unit) =>
            {
                Register(effect, unit);
                effect.TakeBack?.Invoke();
                effect.TakeBack = null;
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
        effect.TakeBack += () => unit.Attr.AddAttritubeValue(command, -amount);
    }
}
