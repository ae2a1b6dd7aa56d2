namespace Kelto.BattleScene.Families;

/// <summary>
/// Harmful status effects that cause damage or prevent a unit from acting.
/// Fear, anger, charm and resistances have no functions here: other classes check whether a unit has them.
/// </summary>
static class AbnormalStates
{
    const int MinMoraleAfterSeal = 50;

    public static readonly Dictionary<UtilityCommand, Effect> Table = new()
    {
        // Bleeding causes damage each time that the effect acts. The argument from the effect's table row is the damage, in percent of the maximum health.
        [UtilityCommand.BLEEDING] = new()
        {
            Initialize = static effect => effect.Value = effect.Number(0),
            Active = static (effect, unit) =>
            {
                effect.Value += unit.buffList.Where(static held => held.Command == UtilityCommand.BLEEDING_ADD).Sum(static held => held.Number(0));
                Hurt(effect, unit, effect.Value * unit.GetMaxHp() / 100);
            },
            Shown = ShowDamage,
        },
        // Arguments from the effect's table row: the damage each time that the poison acts, and the amount by which this damage rises when an attacker of the
        // water element hits the unit.
        [UtilityCommand.POISONING] = new()
        {
            Initialize = static effect => effect.Value = effect.Number(0),
            Active = static (effect, unit) => Hurt(effect, unit, effect.Value),
            ReactionTiming = UtilityActiveTiming.UnderAttackHit,
            Reaction = static (effect, unit) => effect.Value += IsAttackedWith(FiveElements.Water, unit) ? effect.Number(1) : 0,
            Shown = ShowDamage,
        },
        // Arguments from the effect's table row: the damage each time that the fire acts, and the number of turns by which the effect becomes longer when an
        // attacker of the wood element hits the unit.
        [UtilityCommand.BURNING] = new()
        {
            Active = static (effect, unit) => Hurt(effect, unit, effect.Whole(0)),
            ReactionTiming = UtilityActiveTiming.UnderAttackHit,
            Reaction = static (effect, unit) => effect.Duration += IsAttackedWith(FiveElements.Wood, unit) ? effect.Whole(1) : 0,
            Shown = ShowDamage,
        },
        // The unit cannot act. An attack by a unit of the fire element is always critical and ends the effect.
        [UtilityCommand.PETRIFIED] = new()
        {
            Active = static (_, unit) => LoseTurn(unit),
            ReactionTiming = UtilityActiveTiming.UnderAttackBefore,
            Reaction = static (effect, unit) =>
            {
                if (!IsAttackedWith(FiveElements.Fire, unit)) return;
                unit.Fight.Strategy.AddAttributeUtility(new AttributeUtility(effect, unit.BattleID, UtilityCommand.CRIP_FORCE_UNDERER));
                unit.RemoveBuff(effect);
            },
        },
        // Arguments from the effect's table row: the chance that the unit loses its turn, and the amount by which this chance rises when an attacker of the
        // earth element hits the unit. Both are in percent.
        [UtilityCommand.PARALYSIS] = new()
        {
            Initialize = static effect => effect.Value = effect.Whole(0),
            Active = static (effect, unit) =>
            {
                if (unit.Fight.Dice.Succeeds(effect.Value)) LoseTurn(unit);
            },
            ReactionTiming = UtilityActiveTiming.UnderAttackHit,
            Reaction = static (effect, unit) => effect.Value += IsAttackedWith(FiveElements.Earth, unit) ? effect.Whole(1) : 0,
        },
        // Arguments from the effect's table row: the size of the landing area while the unit is frozen, in percent of the normal size, and the number of turns
        // by which the effect becomes longer when an attacker of the metal element hits the unit.
        [UtilityCommand.FREEZING] = new()
        {
            Active = static (effect, unit) => unit.FallArea?.SetRangePower(effect.Whole(0) / 100f, 0),
            Removed = static (_, unit) => unit.FallArea?.SetRangePower(1, 0),
            ReactionTiming = UtilityActiveTiming.UnderAttackHit,
            Reaction = static (effect, unit) => effect.Duration += IsAttackedWith(FiveElements.Metal, unit) ? effect.Whole(1) : 0,
        },
        [UtilityCommand.SEALACUPOINT] = new()
        {
            Removed = static (_, unit) =>
            {
                if (unit.GetUnyoungValue() < MinMoraleAfterSeal) unit.SetUnyoungValue(MinMoraleAfterSeal, unit.Fight.Rules.OnUnyoungSet);
            },
        },
    };

    static void Hurt(Utility effect, Character unit, float damage)
    {
        effect.LastDamage = (int)MathF.Round(damage);
        unit.AddHp(-effect.LastDamage, unit.Fight.Rules.OnAnyCharacterHpChanged);
    }

    static void ShowDamage(Utility effect, Character unit) => unit.Fight.Rules.OnDamaged(new ProcessedData(unit, effect.LastDamage));

    static bool IsAttackedWith(FiveElements element, Character unit) => unit.Fight.Rules.currentAttacker?.FiveElements == element;

    static void LoseTurn(Character unit)
    {
        if (unit == unit.Fight.nowActionCharacter) unit.IsActivable = false;
    }
}
