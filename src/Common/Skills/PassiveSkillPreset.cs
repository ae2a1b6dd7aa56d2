namespace Kelto;

/// <summary>Table of passive skills. Each is a set of effects that always act.</summary>
[LoadedAt(LoadTime.Login)]
public class PassiveSkillPreset : SkillPreset<PassiveSkillPreset>
{
    public int[] utilityIDs = [];
}
