namespace Kelto;

/// <summary>The soul stones, by their item: which effect one gives, and which after a great success.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SoulStonePreset : Preset<SoulStonePreset>
{
    public int cost, skillId, gSkillId;
}
