namespace Kelto;

/// <summary>Table of the items needed to raise a skill by one level.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SkillLevelUpRequirementPreset : Preset<SkillLevelUpRequirementPreset>
{
    public int[] material = [], quantity = [];
}
