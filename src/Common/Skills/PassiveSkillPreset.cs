namespace Kelto;

/// <summary>Skills that are always at work, each a set of effects.</summary>
[LoadedAt(LoadTime.Login)]
public class PassiveSkillPreset : SkillPreset<PassiveSkillPreset>
{
    public int[] utilityIDs = [];
}
