namespace Kelto;

/// <summary>The items that raising a skill by one level costs.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SkillLevelUpRequirementPreset : Preset<SkillLevelUpRequirementPreset>
{
    public int[] material = [], quantity = [];
}
