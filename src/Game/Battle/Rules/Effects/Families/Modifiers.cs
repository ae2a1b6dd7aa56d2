namespace Kelto.BattleScene.Families;

/// <summary>
/// Status effects that make a unit stronger or weaker. A changed attribute, such as the defense, stays changed until the status effect ends.
/// All other values, such as the damage of skills, only change for the rest of the turn in which the status effect acts.
/// </summary>
static class Modifiers
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = ((Dictionary<UtilityCommand, Effect>)new()
    {
        // Register the effect with the numbers 0 and 0. They are not used, because the damage calculation reads the arguments of this effect itself.
        [UtilityCommand.STATUSCONVERT_DAMAGE] = new() { Active = static (effect, unit) => Register(effect, unit, 0, 0) },
    })
    .Concat(All(static () => new Effect { Added = ChangeAttribute, Active = static (effect, unit) => Register(effect, unit, 0, 0) },
        UtilityCommand.ATK, UtilityCommand.DEF, UtilityCommand.RNG, UtilityCommand.AGI, UtilityCommand.AGIP, UtilityCommand.DEX, UtilityCommand.DEXP,
        UtilityCommand.CRI, UtilityCommand.BLC))
    .Concat(All(static () => new Effect { Active = static (effect, unit) => Register(effect, unit, effect.Number(0) / 100, effect.Number(1)) },
        [
            UtilityCommand.SKILL_DAMAGE, UtilityCommand.COUNTERATTACK, UtilityCommand.INTERCEPT, UtilityCommand.CRIDAMAGE_UNDERER,
            .. Enum.GetValues<UtilityCommand>().Where(static command => command is >= UtilityCommand.FRONTATK and <= UtilityCommand.DAMAGE_AMOUNT),
        ]))
    .ToDictionary();

    /// <summary>Changes an attribute by a percentage of its original value (first argument) and by a fixed amount (second argument).</summary>
    static void ChangeAttribute(Utility effect, Character unit)
    {
        var amount = effect.Number(1) + effect.PercentageOf(0, unit.Attr.GetOriginalAttributeValue(effect.Command));
        unit.Attr.AddAttritubeValue(effect.Command, amount);
        effect.Undo += () => unit.Attr.AddAttritubeValue(effect.Command, -amount);
    }

    static void Register(Utility effect, Character unit, float percent, float fixedValue)
        => unit.Fight.Strategy.AddAttributeUtility(new AttributeUtility(effect, unit.BattleID, effect.Command, percent, fixedValue));

    static IEnumerable<KeyValuePair<UtilityCommand, Effect>> All(Func<Effect> make, params UtilityCommand[] commands)
        => commands.Select(command => KeyValuePair.Create(command, make()));
}
