namespace Kelto;

/// <summary>Table of soul stones: the normal effect, and the one after a great success. The ID is that of the item.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SoulStonePreset : Preset<SoulStonePreset>
{
    public int cost, skillId, gSkillId;
}
