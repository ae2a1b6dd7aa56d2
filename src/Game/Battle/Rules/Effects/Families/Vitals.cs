namespace Kelto.BattleScene.Families;

/// <summary>What gives or takes health, shields, heart and time. Most read a percentage first and a fixed amount second.</summary>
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
        // It stays until it is used up, and then takes the effect with it.
        [UtilityCommand.LIFE_SHEILD] = new() { Added = static (effect, unit) => unit.Attr.AddHpSheild((int)Amount(effect, unit.GetMaxHp())) },
        [UtilityCommand.MAXHP] = new()
        {
            Added = static (effect, unit) =>
            {
                var added = (int)effect.Share(0, unit.GetMaxHp());
                unit.AddMaxHp(added, unit.Fight.Rules.OnAnyCharacterHpChanged);
                effect.TakeBack += () =>
                {
                    unit.Attr.MaxHp = Math.Max(1, unit.Attr.MaxHp - added);
                    unit.SetHp(Math.Min(unit.GetHp(), unit.GetMaxHp()), unit.Fight.Rules.OnAnyCharacterHpChanged);
                };
            },
        },
        // Without a percentage it is all of her own.
        [UtilityCommand.WEIGHT] = new()
        {
            Added = static (effect, unit) =>
            {
                var own = unit.Attr.OriginalWeight;
                var added = (int)(effect.Number(1) + (effect.Number(0) == 0 ? own : effect.Share(0, own)));
                var (waited, waits) = (AddWeight(unit, added, added), unit.Waits);
                // A wait that has begun since then has been changed by all of it.
                effect.TakeBack += () => AddWeight(unit, -added, unit.Waits == waits ? -waited : -added);
            },
        },
        [UtilityCommand.UNYONG] = new()
        {
            Active = static (effect, unit) => unit.AddUnyoungValue((int)MathF.Round(Amount(effect, unit.GetUnyoungValue())), unit.Fight.Rules.OnUnyoungSet),
        },
        // By how much heart an attack gives her.
        [UtilityCommand.UNYONGD] = new()
        {
            Added = static (effect, unit) =>
            {
                var (origin, current) = (unit.Attr.OriginUnyongDelta, unit.Attr.CurrentUnyongDelta);
                var (least, most) = ((int)MathF.Round(Amount(effect, origin.unyongMin)), (int)MathF.Round(Amount(effect, origin.unyongMax)));
                (current.unyongMin, current.unyongMax) = (current.unyongMin + least, current.unyongMax + most);
                effect.TakeBack += () => (current.unyongMin, current.unyongMax) = (current.unyongMin - least, current.unyongMax - most);
            },
        },
    };

    static float Amount(Utility effect, float whole) => effect.Number(1) + effect.Share(0, whole);

    /// <summary>Makes all her turns longer, and the wait for the next one too unless it is her turn. Tells by how much that wait has changed.</summary>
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
