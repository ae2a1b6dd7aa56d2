namespace Kelto;

/// <summary>Table of the achievements for which a stage gives a flower.</summary>
[LoadedAt(LoadTime.Login)]
public class StageAchievementPreset : Preset<StageAchievementPreset>
{
    public string description = "";
    public StageAchievementType achievementType;
    public int progress, deaths, bossKills, enemyKills;
    public int[] enemyPresetIDs = [], sbPresetIDs = [];
    public string[] weaponTypes = [], characterTypes = [];
}
