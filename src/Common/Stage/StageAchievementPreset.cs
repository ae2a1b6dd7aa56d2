namespace Kelto;

/// <summary>Table of the goals that stages can have. The player receives a flower for each goal that is reached.</summary>
[LoadedAt(LoadTime.Login)]
public class StageAchievementPreset : Preset<StageAchievementPreset>
{
    public string description = "";
    public StageAchievementType achievementType;
    public int progress, deaths, bossKills, enemyKills;
    public int[] enemyPresetIDs = [], sbPresetIDs = [];
    public string[] weaponTypes = [], characterTypes = [];
}
