namespace Kelto;

/// <summary>Skills of a whole team, which the player's level and the stages behind her unlock.</summary>
[LoadedAt(LoadTime.Login)]
public class CheerUpSkillPreset : Preset<CheerUpSkillPreset>
{
    public string name = "", tip = "", icon = "", targetFaction = "";
    public int[] utilityIDs = [];
    public int unLockStage, unLockLevel;
    public string SEName = "";
}
