namespace Kelto.BattleScene.Families;

/// <summary>What lengthens, removes or sets off other effects, and what changes the game of the acupoints.</summary>
static class Management
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = new()
    {
        [UtilityCommand.ACUPOINTDAMAGE] = new() { Active = static (effect, unit) => unit.Fight.Acupoints.AddDamagePwoer(effect.Number(0)) },
        [UtilityCommand.ACUPOINTTIME] = new() { Active = static (effect, unit) => unit.Fight.Acupoints.AddDuration(effect.Number(0)) },
        [UtilityCommand.ACUPOINTAMOUNT] = new() { Active = static (effect, unit) => unit.Fight.Acupoints.AddClickCount(effect.Whole(0)) },

        // Which effect, by how much each of it makes the damage larger, and the damage.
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
        // What harms her ends; that nothing more can is decided where it would come.
        [UtilityCommand.INVINCIBLE] = new() { Added = static (_, unit) => unit.RemoveBuff(static held => held.State == UtilityState.Negative, isRemoveAll: true) },

        // Which kind or which effect, and by how many turns.
        [UtilityCommand.ALLBUFF_EXTEND] = new()
        {
            Active = static (effect, unit) => Extend(unit, effect.Whole(1), held => held.State != UtilityState.Null && held.State == StateOf(effect)),
        },
        [UtilityCommand.BUFF_EXTEND] = new() { Active = static (effect, unit) => Extend(unit, effect.Whole(1), held => held.ID == effect.Whole(0)) },

        // Which kind, and how many of it; 0 for all.
        [UtilityCommand.BUFFREMOVE] = new()
        {
            Active = static (effect, unit) =>
            {
                if (StateOf(effect) is not UtilityState.Null and var state)
                    unit.RemoveBuffs(Draw(unit.FindAllBuff(held => held.State == state), effect.Whole(1), unit.Fight.Dice));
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
        [UtilityCommand.COUNTERINVALID] = new() { Active = static (_, unit) => unit.Fight.CounterAttacks.Prevent() },
    };

    static UtilityState StateOf(Utility effect) => Parser.ToEnum(effect.Args[0], UtilityState.Null);

    static void Extend(Character unit, int turns, Predicate<Utility> match)
    {
        foreach (var held in unit.FindAllBuff(match))
            if (held.UpdateTiming != BuffUpdateTiming.Forever) held.Duration += turns;
    }

    /// <summary>So many of them by chance, but never only the oldest, which is mostly hers by nature.</summary>
    static List<Utility> Draw(List<Utility> effects, int count, Dice dice)
    {
        if (count <= 0 || count >= effects.Count) return effects;
        // Each of them gets another place, so that the first is no longer in front.
        for (var last = effects.Count - 1; last > 0; last--)
        {
            var other = dice.Between(0, last);
            (effects[other], effects[last]) = (effects[last], effects[other]);
        }
        return effects[..count];
    }
}
