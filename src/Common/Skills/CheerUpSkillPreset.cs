namespace Kelto;

/// <summary>Table of cheer skills, which a whole team has. The player's level and cleared stages unlock them.</summary>
[LoadedAt(LoadTime.Login)]
public class CheerUpSkillPreset : Preset<CheerUpSkillPreset>
{
    public string name = "", tip = "", icon = "", targetFaction = "";
    public int[] utilityIDs = [];
    public int unLockStage, unLockLevel;
    public string SEName = "";
}
