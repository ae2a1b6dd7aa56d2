namespace Kelto.BattleScene.Families;

/// <summary>
/// What makes somebody stronger or weaker. Attributes change for as long as she has the effect; everything else changes the hits of a turn
/// each time that the effect acts.
/// </summary>
static class Modifiers
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = ((Dictionary<UtilityCommand, Effect>)new()
    {
        // Their numbers are read by the damage from the effect itself.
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

    /// <summary>So many percent of what she has by nature, and so much more.</summary>
    static void ChangeAttribute(Utility effect, Character unit)
    {
        var amount = effect.Number(1) + effect.Share(0, unit.Attr.GetOriginalAttributeValue(effect.Command));
        unit.Attr.AddAttritubeValue(effect.Command, amount);
        effect.TakeBack += () => unit.Attr.AddAttritubeValue(effect.Command, -amount);
    }

    static void Register(Utility effect, Character unit, float percent, float fixedValue)
        => unit.Fight.Strategy.AddAttributeUtility(new AttributeUtility(effect, unit.BattleID, effect.Command, percent, fixedValue));

    static IEnumerable<KeyValuePair<UtilityCommand, Effect>> All(Func<Effect> make, params UtilityCommand[] commands)
        => commands.Select(command => KeyValuePair.Create(command, make()));
}
