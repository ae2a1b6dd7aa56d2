namespace Kelto.MainScene;

/// <summary>One kind of enemy in a stage.</summary>
/// <param name="Level">The enemy's level in this stage.</param>
public sealed record EnemyInfoData(EnemyPreset Row, int Level, AiStrategy Strategy)
{
    public bool isElite => Row.Rank is EnemyLevelType.Elite or EnemyLevelType.Boss;

    /// <summary>Returns an attribute of the enemy at its level.</summary>
    /// <param name="curve">Values of the attribute at level 1 and at the maximum level.</param>
    public int GetAttribute(int[] curve) => Tools.ComputeLeveledAttribute(curve, Level);

    /// <summary>Returns the enemies in all waves of a stage. Equal enemies are listed once.</summary>
    public static List<EnemyInfoData> GetAll(StagePreset stage)
    {
        var enemies = new List<EnemyInfoData>();
        foreach (var wave in stage.BattlefieldID.Select(BattlefieldPreset.Instance.Find))
            foreach (var (index, id) in (wave?.enemyPresetID ?? []).Index())
                if (EnemyPreset.Instance.Find(id) is { } row) enemies.Add(new EnemyInfoData(row, wave!.LevelAt(index), wave.StrategyAt(index)));
        return [.. enemies.DistinctBy(static enemy => (enemy.Row.name, enemy.Level, enemy.Strategy))];
    }
}
