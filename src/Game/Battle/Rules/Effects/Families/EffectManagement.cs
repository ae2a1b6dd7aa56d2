namespace Kelto.BattleScene.Families;

/// <summary>
/// Effects that extend or remove other status effects or turn them into damage, and effects that change the minigame in which the player taps weak points
/// (acupoints) of an enemy.
/// </summary>
static class EffectManagement
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = new()
    {
        [UtilityCommand.ACUPOINTDAMAGE] = new() { Active = static (effect, unit) => unit.Fight.Acupoints.AddDamagePwoer(effect.Number(0)) },
        [UtilityCommand.ACUPOINTTIME] = new() { Active = static (effect, unit) => unit.Fight.Acupoints.AddDuration(effect.Number(0)) },
        [UtilityCommand.ACUPOINTAMOUNT] = new() { Active = static (effect, unit) => unit.Fight.Acupoints.AddClickCount(effect.Whole(0)) },

        // Removes certain status effects from the unit and turns them into damage. Arguments from the effect's table row: the ID of these status effects, the
        // fraction by which each of them increases the damage, and the damage.
        [UtilityCommand.DETONATE] = new()
        {
            Active = static (effect, unit) =>
            {
                var charges = unit.FindAllBuff(held => held.ID == effect.Whole(0));
                if (charges.Count == 0) return;
                unit.AddHp(-(int)MathF.Round(effect.Number(2) * (1 + effect.Number(1) * charges.Count)), unit.Fight.Rules.OnAnyCharacterHpChanged);
                unit.RemoveBuffs(charges);
            },
        },
        // Removes the negative status effects. <see cref="Character.AddBuff"/> rejects new ones while this effect lasts.
        [UtilityCommand.INVINCIBLE] = new() { Added = static (_, unit) => unit.RemoveBuff(static held => held.State == UtilityState.Negative, isRemoveAll: true) },

        // Extends status effects. Arguments from the effect's table row: which status effects ("Positive" or "Negative" for ALLBUFF_EXTEND, an ID for
        // BUFF_EXTEND), and the number of additional turns.
        [UtilityCommand.ALLBUFF_EXTEND] = new()
        {
            Active = static (effect, unit) => Extend(unit, effect.Whole(1), held => held.State != UtilityState.Null && held.State == StateOf(effect)),
        },
        [UtilityCommand.BUFF_EXTEND] = new() { Active = static (effect, unit) => Extend(unit, effect.Whole(1), held => held.ID == effect.Whole(0)) },

        // Removes status effects that are selected at random. Arguments from the effect's table row: "Positive" or "Negative", and the number of status effects
        // to remove; 0 removes all.
        [UtilityCommand.BUFFREMOVE] = new()
        {
            Active = static (effect, unit) =>
            {
                if (StateOf(effect) is not UtilityState.Null and var state)
                    unit.RemoveBuffs(SelectRandom(unit.FindAllBuff(held => held.State == state), effect.Whole(1), unit.Fight.Dice));
            },
        },
        [UtilityCommand.BUFFREMOVE_ID] = new()
        {
            Active = static (effect, unit) =>
            {
                var ids = Array.ConvertAll(effect.Args, Parser.ToInt);
                unit.RemoveBuff(held => held.ID != 0 && ids.Contains(held.ID), isRemoveAll: true);
            },
        },
        [UtilityCommand.COUNTERINVALID] = new() { Active = static (_, unit) => unit.Fight.CounterAttacks.CancelCounterAttack() },
    };

    static UtilityState StateOf(Utility effect) => Parser.ToEnum(effect.Args[0], UtilityState.Null);

    static void Extend(Character unit, int turns, Predicate<Utility> match)
    {
        foreach (var held in unit.FindAllBuff(match))
            if (held.UpdateTiming != BuffUpdateTiming.Forever) held.Duration += turns;
    }

    /// <summary>
    /// Returns a random selection of the status effects. If only one is selected, it is never the oldest, because that one is usually permanent.
    /// </summary>
    static List<Utility> SelectRandom(List<Utility> effects, int count, Dice dice)
    {
        if (count <= 0 || count >= effects.Count) return effects;
        // The oldest status effect is the first in the list. This kind of shuffle moves every element to another place, so the oldest one never stays first.
        for (var last = effects.Count - 1; last > 0; last--)
        {
            var other = dice.Between(0, last);
            (effects[other], effects[last]) = (effects[last], effects[other]);
        }
        return effects[..count];
    }
}
