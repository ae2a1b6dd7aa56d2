namespace Kelto.BattleScene.Families;

/// <summary>
/// Effects that change health, shields, morale or waiting time. For most of them, the first argument is a percentage and the second a fixed amount.
/// </summary>
static class Vitals
{
    public static readonly Dictionary<UtilityCommand, Effect> Table = new()
    {
        [UtilityCommand.DEAD] = new()
        {
            Active = static (_, unit) =>
            {
                if (unit.DeadState == DeadState.None) unit.SetHp(0, unit.Fight.Rules.OnAnyCharacterHpChanged);
            },
        },
        // Adds a shield to the unit. The status effect ends when the shield has no health left.
        [UtilityCommand.LIFE_SHEILD] = new() { Added = static (effect, unit) => unit.Attr.AddHpSheild((int)Amount(effect, unit.GetMaxHp())) },
        [UtilityCommand.MAXHP] = new()
        {
            Added = static (effect, unit) =>
            {
                var added = (int)effect.PercentageOf(0, unit.GetMaxHp());
                unit.AddMaxHp(added, unit.Fight.Rules.OnAnyCharacterHpChanged);
                effect.Undo += () =>
                {
                    unit.Attr.MaxHp = Math.Max(1, unit.Attr.MaxHp - added);
                    unit.SetHp(Math.Min(unit.GetHp(), unit.GetMaxHp()), unit.Fight.Rules.OnAnyCharacterHpChanged);
                };
            },
        },
        // Makes the unit wait longer for its turns. Arguments from the effect's table row: a percentage of the unit's normal waiting time, and a fixed amount.
        // The sum of both is added. A percentage of 0 counts as 100 %.
        [UtilityCommand.WEIGHT] = new()
        {
            Added = static (effect, unit) =>
            {
                var own = unit.Attr.OriginalWeight;
                ChangeWaitingTime(effect, unit, (int)(effect.Number(1) + (effect.Number(0) == 0 ? own : effect.PercentageOf(0, own))));
            },
        },
        [UtilityCommand.UNYONG] = new()
        {
            Active = static (effect, unit) => unit.AddUnyoungValue((int)MathF.Round(Amount(effect, unit.GetUnyoungValue())), unit.Fight.Rules.OnUnyoungSet),
        },
        // Changes how much morale the unit gains from an attack. Arguments from the effect's table row: a percentage of the normal value, and a fixed amount.
        [UtilityCommand.UNYONGD] = new()
        {
            Added = static (effect, unit) =>
            {
                var (origin, current) = (unit.Attr.OriginUnyongDelta, unit.Attr.CurrentUnyongDelta);
                var (min, max) = ((int)MathF.Round(Amount(effect, origin.unyongMin)), (int)MathF.Round(Amount(effect, origin.unyongMax)));
                (current.unyongMin, current.unyongMax) = (current.unyongMin + min, current.unyongMax + max);
                effect.Undo += () => (current.unyongMin, current.unyongMax) = (current.unyongMin - min, current.unyongMax - max);
            },
        },
    };

    /// <summary>Makes a unit wait longer for each of its turns until the effect ends. A negative amount makes it wait less.</summary>
    public static void ChangeWaitingTime(Utility effect, Character unit, int amount)
    {
        var (waited, waits) = (AddWeight(unit, amount, amount), unit.WaitingPeriods);
        // When the effect ends, the unit may still wait for the same turn as at the start of the effect. Then subtract only what was really added to this
        // waiting time. A later waiting time contains the whole amount.
        effect.Undo += () => AddWeight(unit, -amount, unit.WaitingPeriods == waits ? -waited : -amount);
    }

    static float Amount(Utility effect, float whole) => effect.Number(1) + effect.PercentageOf(0, whole);

    /// <summary>
    /// Changes how long a unit waits before each of its future turns, and its current waiting time as well, unless it is the unit's turn now. Returns the
    /// change of the current waiting time.
    /// </summary>
    /// <param name="bias">Change for all future turns.</param>
    /// <param name="wait">Change of the current waiting time.</param>
    static int AddWeight(Character unit, int bias, int wait)
    {
        unit.AddWeightBias(bias);
        if (unit == unit.Fight.nowActionCharacter) return 0;
        var before = unit.Attr.CurrentWeight;
        unit.AddWeight(wait);
        unit.IsWeightChange = true;
        return unit.Attr.CurrentWeight - before;
    }
}
