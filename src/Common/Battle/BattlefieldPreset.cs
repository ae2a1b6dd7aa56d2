namespace Kelto;

/// <summary>
/// Table of battle waves. Three lists describe the enemies: ID (0 for an empty position), level and target strategy. Entries at the same index belong to the
/// same enemy.
/// </summary>
[LoadedAt(LoadTime.Login)]
public class BattlefieldPreset : Preset<BattlefieldPreset>
{
    public string prefabPath = "", victoryType = "", defeatType = "";
    public int dropsID, Exp, beforeBattleTalkID, afterBattleTalkID;
    public string BackgroundMusic = "";
    public int[] enemyPresetID = [], enemyLevel = [];
    public string[] enemyAiStrategy = [];
    public int[] enemyList = [], environmentList = [], terrainList = [];

    /// <summary>Returns the level of the enemy at a position; 1 if the row contains no level for it.</summary>
    public int LevelAt(int place) => Math.Max(1, enemyLevel.ElementAtOrDefault(place));

    public AiStrategy StrategyAt(int place) => Parser.ToEnum(enemyAiStrategy.ElementAtOrDefault(place), AiStrategy.FiveElementCounter);
}
