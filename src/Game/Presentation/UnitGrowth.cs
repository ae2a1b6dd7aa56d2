namespace Kelto;

/// <summary>
/// Remembers the level, experience, favorability and fatigue of a unit, for example before a battle, and shows the change afterwards with an animation. The
/// methods return the values to display at a moment of this animation.
/// </summary>
public sealed class UnitGrowth(Sabrel oldUnit)
{
    readonly long id = oldUnit.ID;
    readonly int level = oldUnit.Level, fatigue = oldUnit.Fatigue;
    readonly long exp = GetTotalExp(oldUnit);
    readonly float favorability = oldUnit.Favorability;

    /// <summary>Current data of the unit; null if the player no longer owns it.</summary>
    public Sabrel? Current => UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict.GetValueOrDefault(id);

    public long Exp => Current is { } unit ? GetTotalExp(unit) - exp : 0;

    /// <summary>Maximum favorability: 200 for a unit with the favorability class 1, 100 for all others.</summary>
    float MaxFavorability => Current is { FavorabilityClass: 1 } ? 200 : 100;

    public float Favorability => (Current?.Favorability ?? favorability) - favorability;

    public int Fatigue => Math.Max(0, (Current?.Fatigue ?? fatigue) - fatigue);

    /// <summary>
    /// Starts to record the progress of a unit. Returns null if the player has no unit with this ID, for example for an empty place in a team.
    /// </summary>
    public static UnitGrowth? Create(long id)
        => UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict.GetValueOrDefault(id) is { } unit ? new UnitGrowth(unit) : null;

    /// <summary>Returns the level, the fill level of the experience bar (0 to 1), and whether the level is higher than at the start.</summary>
    /// <param name="progress">Progress of the animation, from 0 to 1.</param>
    public (int Level, float Filled, bool IsHigher) GetLevel(float progress)
    {
        if (Current is not { } unit) return (level, 0, false);
        var (currentLevel, totalExp, curve) = (level, exp + Exp * (double)progress, GetExpType(unit));
        while (currentLevel < unit.Level && (progress >= 1 || totalExp >= ExpTypePreset.Instance.GetTotalExp(curve, currentLevel + 1))) currentLevel++;
        var filled = currentLevel == unit.MaxLevel ? 1 : (float)(totalExp - ExpTypePreset.Instance.GetTotalExp(curve, currentLevel)) / ExpTypePreset.Instance.GetNeedExp(curve, currentLevel);
        return (currentLevel, filled, currentLevel > level);
    }

    public float GetFavorability(float progress) => float.Lerp(favorability, Current?.Favorability ?? favorability, progress) / MaxFavorability;

    public int GetFatigue(float progress) => (int)(fatigue + Fatigue * progress);

    static int GetExpType(Sabrel unit) => SabrelPreset.Instance.Find(unit.PresetID)?.expType ?? 0;

    static long GetTotalExp(Sabrel unit) => (long)ExpTypePreset.Instance.GetTotalExp(GetExpType(unit), unit.Level) + unit.Exp;
}
