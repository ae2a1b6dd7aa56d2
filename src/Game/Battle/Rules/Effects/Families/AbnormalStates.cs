namespace Kelto.BattleScene.Families;

/// <summary>
/// What ails somebody: wounds that go on hurting, limbs that do not obey. Fear, anger, charm, seals and the resistances do nothing by themselves;
/// other rules look for them.
/// </summary>
static class AbnormalStates
{
    const int LeastAfterSeal = 50;

    public static readonly Dictionary<UtilityCommand, Effect> Table = new()
    {
        // Percent of the whole health.
        [UtilityCommand.BLEEDING] = new()
        {
            Begin = static effect => effect.Value = effect.Number(0),
            Active = static (effect, unit) =>
            {
                effect.Value += unit.buffList.Where(static held => held.Command == UtilityCommand.BLEEDING_ADD).Sum(static held => held.Number(0));
                Hurt(effect, unit, effect.Value * unit.GetMaxHp() / 100);
            },
            Shown = ShowDamage,
        },
        // Damage, and how much more after each hit with water.
        [UtilityCommand.POISONING] = new()
        {
            Begin = static effect => effect.Value = effect.Number(0),
            Active = static (effect, unit) => Hurt(effect, unit, effect.Value),
            AnswersAt = UtilityActiveTiming.UnderAttackHit,
            Answer = static (effect, unit) => effect.Value += IsStruckWith(FiveElements.Water, unit) ? effect.Number(1) : 0,
            Shown = ShowDamage,
        },
        // Damage, and how many turns more after each hit with wood.
        [UtilityCommand.BURNING] = new()
        {
            Active = static (effect, unit) => Hurt(effect, unit, effect.Whole(0)),
            AnswersAt = UtilityActiveTiming.UnderAttackHit,
            Answer = static (effect, unit) => effect.Duration += IsStruckWith(FiveElements.Wood, unit) ? effect.Whole(1) : 0,
            Shown = ShowDamage,
        },
        // Fire breaks the stone, and strikes hard.
        [UtilityCommand.PETRIFIED] = new()
        {
            Active = static (_, unit) => LoseTurn(unit),
            AnswersAt = UtilityActiveTiming.UnderAttackBefore,
            Answer = static (effect, unit) =>
            {
                if (!IsStruckWith(FiveElements.Fire, unit)) return;
                unit.Fight.Strategy.AddAttributeUtility(new AttributeUtility(effect, unit.BattleID, UtilityCommand.CRIP_FORCE_UNDERER));
                unit.RemoveBuff(effect);
            },
        },
        // How likely a turn is lost, and how much more after each hit with earth.
        [UtilityCommand.PARALYSIS] = new()
        {
            Begin = static effect => effect.Value = effect.Whole(0),
            Active = static (effect, unit) =>
            {
                if (unit.Fight.Dice.Succeeds(effect.Value)) LoseTurn(unit);
            },
            AnswersAt = UtilityActiveTiming.UnderAttackHit,
            Answer = static (effect, unit) => effect.Value += IsStruckWith(FiveElements.Earth, unit) ? effect.Whole(1) : 0,
        },
        // Percent of the reach that is left for landing, and how many turns more after each hit with metal.
        [UtilityCommand.FREEZING] = new()
        {
            Active = static (effect, unit) => unit.FallArea?.SetRangePower(effect.Whole(0) / 100f, 0),
            Removed = static (_, unit) => unit.FallArea?.SetRangePower(1, 0),
            AnswersAt = UtilityActiveTiming.UnderAttackHit,
            Answer = static (effect, unit) => effect.Duration += IsStruckWith(FiveElements.Metal, unit) ? effect.Whole(1) : 0,
        },
        [UtilityCommand.SEALACUPOINT] = new()
        {
            Removed = static (_, unit) =>
            {
                if (unit.GetUnyoungValue() < LeastAfterSeal) unit.SetUnyoungValue(LeastAfterSeal, unit.Fight.Rules.OnUnyoungSet);
            },
        },
    };

    static void Hurt(Utility effect, Character unit, float damage)
    {
        effect.LastDamage = (int)MathF.Round(damage);
        unit.AddHp(-effect.LastDamage, unit.Fight.Rules.OnAnyCharacterHpChanged);
    }

    static void ShowDamage(Utility effect, Character unit) => unit.Fight.Rules.OnDamaged(new ProcessedData(unit, effect.LastDamage));

    static bool IsStruckWith(FiveElements element, Character unit) => unit.Fight.Rules.currentAttacker?.FiveElements == element;

    static void LoseTurn(Character unit)
    {
        if (unit == unit.Fight.nowActionCharacter) unit.IsActivable = false;
    }
}
