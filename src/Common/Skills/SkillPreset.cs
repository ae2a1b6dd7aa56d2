namespace Kelto;

/// <summary>
/// Base class of the tables of active and passive skills. Each level of a skill has its own row, and <c>levelUp</c> is the ID of the next level. Other tables
/// contain the ID of the first level.
/// </summary>
public abstract class SkillPreset<T> : Preset<T> where T : SkillPreset<T>, new()
{
    int levelBefore;

    public string name = "", tip = "";
    public string[] tipArgs = [];
    public string note = "", icon = "";
    public int levelUp, levelUpRequirementID;

    /// <summary>Highest level of the skill to which this row belongs.</summary>
    public int MaxLevel => Level + Steps(row => row.levelUp);

    /// <summary>Name of the icon's sprite, without the folder.</summary>
    public string Picture => Path.GetFileName(icon);

    public int Level => 1 + Steps(row => row.levelBefore);

    public T? GetLevelUpPreset(int basePresetID, int level)
    {
        var row = Find(basePresetID);
        for (; row is not null && level > 1; level--) row = Find(row.levelUp);
        return row;
    }

    /// <summary>Returns the description of the skill, with numbers in place of its placeholders.</summary>
    /// <param name="argsColorCode">Color of the values of the next level, which follow the current ones; null to leave them out.</param>
    public string TipAfterArgumentsReplaced(string? argsColorCode = null)
    {
        if (tipArgs.Length == 0) return tip;
        if (argsColorCode is null || Find(levelUp) is not { } next) return string.Format(tip, tipArgs);
        return string.Format(tip, tipArgs.Select((now, i) => i < next.tipArgs.Length ? $"<color=#FFEEC0>{now}</color>→<color={argsColorCode}>{next.tipArgs[i]}</color>" : now).ToArray());
    }

    /// <summary>Returns the text about the skill that the player reads.</summary>
    /// <param name="argsColorCode">Color of the values of the next level; null to leave them out.</param>
    public virtual string Describe(string? argsColorCode = null) => TipAfterArgumentsReplaced(argsColorCode);

    protected override void BuildPool()
    {
        foreach (var row in Datas.Where(row => row.levelUp != 0))
        {
            var next = Find(row.levelUp) ?? throw new InvalidDataException($"row {row.ID}, column levelUp: there is no row {row.levelUp}");
            // If the levels formed a loop, counting them would never end.
            for (var (level, steps) = (next, 0); level is not null && steps < Length; (level, steps) = (Find(level.levelUp), steps + 1))
                if (level == row) throw new InvalidDataException($"row {row.ID}, column levelUp: the levels above lead back to this row");
            next.levelBefore = row.ID;
        }
    }

    int Steps(Func<T, int> onward)
    {
        var steps = 0;
        for (var row = Find(onward((T)this)); row is not null; row = Find(onward(row))) steps++;
        return steps;
    }
}
