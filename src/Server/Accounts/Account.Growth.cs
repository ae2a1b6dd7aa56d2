namespace Server;

// Changes the levels, the fatigue and the affection of units, and the level of the player.
public sealed partial class Account
{
    const int MaxPlayerLevel = 100;

    internal void GiveExp(Sabrel unit, long amount)
        => (unit.Level, unit.Exp) = AddExp(Row<SabrelPreset>(unit.PresetID).expType, unit.Level, unit.Exp, amount, unit.MaxLevel);

    internal void GivePlayerExp(long amount)
    {
        var (level, exp) = AddExp((int)ExpType.PlayerExp, Player.Level, Player.Exp, amount, MaxPlayerLevel);
        (Player.Level, Player.Exp) = ((byte)level, exp);
    }

    void GivePassExp(int amount)
    {
        if (Pass is null) return;
        var maxLevel = Tables.All<PassPreset>().Count(row => row.passId == Pass.PassID);
        var (level, exp) = AddExp((int)ExpType.PassExp, Pass.Level, (uint)Pass.Exp, amount, maxLevel);
        (Pass.Level, Pass.Exp) = (level, (int)exp);
    }

    /// <summary>Returns the new level and experience after a unit or player has gained experience. At the maximum level, experience stays 0.</summary>
    (int Level, uint Exp) AddExp(int curve, int level, uint exp, long gained, int maxLevel)
    {
        var steps = Tables.All<ExpPreset>(Row<ExpTypePreset>(curve).ExpType);
        var left = exp + gained;
        for (; level < maxLevel && left >= NeededExp(level); level++) left -= NeededExp(level);
        return (level, level < maxLevel ? (uint)left : 0);

        long NeededExp(int ofLevel) => Math.Max(1, Array.Find(steps, step => step.ID == ofLevel)?.NeedExp ?? 1);
    }

    internal float ExpRatio(Sabrel unit)
    {
        var steps = Tables.All<ExpPreset>(Row<ExpTypePreset>(Row<SabrelPreset>(unit.PresetID).expType).ExpType);
        return unit.Exp / (float)Math.Max(1, Array.Find(steps, step => step.ID == unit.Level)?.NeedExp ?? 1);
    }

    /// <summary>
    /// Returns a value that depends on the range in which a number lies. Example: with the starts 0, 20, 50 and the values 95, 90, 80, the number 30 gives 90.
    /// </summary>
    /// <param name="starts">Name of the table row with the starts of the ranges.</param>
    /// <param name="values">Name of the table row with the value for each range.</param>
    internal int StrengthenRule(string starts, string values, int number)
        => Parameter(values)[Math.Max(0, Array.FindLastIndex(Parameter(starts), start => start <= number))];

    internal int StrengthenRule(string name) => Parameter(name)[0];

    int[] Parameter(string name) => Tables.All<StrengthenParaPreset>().First(row => row.paraName == name).paraValue;

    /// <summary>Updates the fatigue of a unit to the current time, and returns the unit.</summary>
    internal Sabrel UpdateFatigue(Sabrel unit)
    {
        var rulePrefix = Spa.Values.Any(room => room.SBID == unit.ID) ? "Spa" : "General";
        unit.Recover(Now, FatigueRule($"{rulePrefix}DecreaseTime"), FatigueRule($"{rulePrefix}BottomLine"));
        return unit;
    }

    /// <summary>Stores the injury of a unit after a battle, unless the unit already has a worse one.</summary>
    internal void SetInjury(Sabrel unit, DeadState state)
    {
        if (state <= unit.DeadState) return;
        (unit.DeadState, unit.InjuryRest) = (state, FatigueRule("InjuryRest"));
    }

    internal int FatigueRule(string name) => Tables.All<FatiguePreset>().First(row => row.paraName == name).paraValue[0];

    internal void AddFatigue(Sabrel unit, int amount)
    {
        if (UpdateFatigue(unit).Fatigue <= FatigueRule("GeneralBottomLine")) unit.FatigueChangeTime = Now;
        unit.Fatigue += amount;
    }

    internal void AddAffection(Sabrel unit, float amount)
    {
        unit.Favorability = Math.Clamp(unit.Favorability + amount, 0, FavorabilityPreset.MaxAffection);
        var thresholds = Row<FavorabilityPreset>(1).thresholds;
        unit.FavorabilityLevel = Math.Max(0, Array.FindLastIndex(thresholds, threshold => threshold <= unit.Favorability));
    }
}
