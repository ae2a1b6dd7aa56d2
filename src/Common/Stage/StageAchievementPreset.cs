namespace Kelto;

/// <summary>What stages reward with a flower.</summary>
[LoadedAt(LoadTime.Login)]
public class StageAchievementPreset : Preset<StageAchievementPreset>
{
    public string description = "";
    public StageAchievementType achievementType;
    public int progress, deaths, bossKills, enemyKills;
    public int[] enemyPresetIDs = [], sbPresetIDs = [];
    public string[] weaponTypes = [], characterTypes = [];
}
