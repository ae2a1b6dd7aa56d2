namespace Kelto.MainScene;

/// <summary>One kind of foe that waits in a stage.</summary>
/// <param name="Level">Her level there.</param>
public sealed record EnemyInfoData(EnemyPreset Row, int Level, AiStrategy Strategy)
{
    public bool isElite => Row.Rank is EnemyLevelType.Elite or EnemyLevelType.Boss;

    /// <summary>What she is like at her level.</summary>
    public int At(int[] curve) => Tools.ComputeLeveledAttribute(curve, Level);

    /// <summary>Who stands in the waves of a stage, each kind once.</summary>
    public static List<EnemyInfoData> Of(StagePreset stage)
    {
        var foes = new List<EnemyInfoData>();
        foreach (var wave in stage.BattlefieldID.Select(BattlefieldPreset.Instance.Find))
            foreach (var (place, id) in (wave?.enemyPresetID ?? []).Index())
                if (EnemyPreset.Instance.Find(id) is { } row) foes.Add(new EnemyInfoData(row, wave!.LevelAt(place), wave.StrategyAt(place)));
        return [.. foes.DistinctBy(static foe => (foe.Row.name, foe.Level, foe.Strategy))];
    }
}
