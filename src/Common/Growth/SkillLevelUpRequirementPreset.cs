namespace Kelto;

/// <summary>The items that raising a skill by one level costs.</summary>
public class SkillLevelUpRequirementPreset : Preset<SkillLevelUpRequirementPreset>
{
    public int[] material = [], quantity = [];
}
