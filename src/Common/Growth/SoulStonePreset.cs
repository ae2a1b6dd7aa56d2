namespace Kelto;

/// <summary>Table of soul stones. Each has a normal effect, and a stronger one that it receives after a great success. The ID is that of the item.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SoulStonePreset : Preset<SoulStonePreset>
{
    public int cost, skillId, gSkillId;
}
