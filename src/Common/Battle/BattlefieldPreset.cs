namespace Kelto;

/// <summary>One wave of a battle. The three lists of enemies go together: id (0 for an empty place), level and whom each attacks.</summary>
[LoadedAt(LoadTime.Login)]
public class BattlefieldPreset : Preset<BattlefieldPreset>
{
    public string prefabPath = "", victoryType = "", defeatType = "";
    public int dropsID, Exp, beforeBattleTalkID, afterBattleTalkID;
    public string BackgroundMusic = "";
    public int[] enemyPresetID = [], enemyLevel = [];
    public string[] enemyAiStrategy = [];
    public int[] enemyList = [], environmentList = [], terrainList = [];

    /// <summary>Foes without a level of their own are of the first.</summary>
    public int LevelAt(int place) => Math.Max(1, enemyLevel.ElementAtOrDefault(place));

    public AiStrategy StrategyAt(int place) => Parser.ToEnum(enemyAiStrategy.ElementAtOrDefault(place), AiStrategy.FiveElementCounter);
}
