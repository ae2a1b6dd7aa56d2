namespace Kelto;

/// <summary>How a unit grows from what she was when this was made to what she is now. A share of it, from 0 to 1, is what a bar shows on its way.</summary>
public sealed class UnitGrowth(Sabrel before)
{
    readonly long id = before.ID;
    readonly int level = before.Level, fatigue = before.Fatigue;
    readonly long exp = TotalOf(before);
    readonly float favorability = before.Favorability;

    /// <summary>Her record of today; null once she has gone.</summary>
    public Sabrel? Now => UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict.GetValueOrDefault(id);

    public long Exp => Now is { } now ? TotalOf(now) - exp : 0;

    /// <summary>Whoever is bound to the player can like her twice as much.</summary>
    float MostFavorability => Now is { FavorabilityClass: 1 } ? 200 : 100;

    public float Favorability => (Now?.Favorability ?? favorability) - favorability;

    public int Fatigue => Math.Max(0, (Now?.Fatigue ?? fatigue) - fatigue);

    /// <summary>Null for a place in which nobody is.</summary>
    public static UnitGrowth? Of(long id)
        => UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict.GetValueOrDefault(id) is { } unit ? new UnitGrowth(unit) : null;

    /// <summary>Her level, and how full her bar is.</summary>
    public (int Level, float Filled, bool IsHigher) LevelAt(float share)
    {
        if (Now is not { } now) return (level, 0, false);
        var (reached, total, curve) = (level, exp + Exp * (double)share, CurveOf(now));
        while (reached < now.Level && (share >= 1 || total >= ExpTypePreset.Instance.GetTotalExp(curve, reached + 1))) reached++;
        var filled = reached == now.MaxLevel ? 1 : (float)(total - ExpTypePreset.Instance.GetTotalExp(curve, reached)) / ExpTypePreset.Instance.GetNeedExp(curve, reached);
        return (reached, filled, reached > level);
    }

    public float FavorAt(float share) => float.Lerp(favorability, Now?.Favorability ?? favorability, share) / MostFavorability;

    public int FatigueAt(float share) => (int)(fatigue + Fatigue * share);

    static int CurveOf(Sabrel unit) => SabrelPreset.Instance.Find(unit.PresetID)?.expType ?? 0;

    static long TotalOf(Sabrel unit) => (long)ExpTypePreset.Instance.GetTotalExp(CurveOf(unit), unit.Level) + unit.Exp;
}
