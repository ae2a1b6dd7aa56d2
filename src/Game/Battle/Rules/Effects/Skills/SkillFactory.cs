using Kelto.BattleScene;

namespace Kelto;

/// <summary>Makes skills of their rows. Null where there is no such row.</summary>
public static class SkillFactory
{
    public static ActiveSkill? CreateActiveSkill(int id, Character owner)
        => ActiveSkillPreset.Instance.Find(id) is { } row ? new ActiveSkill(row, owner) : null;

    public static PassiveSkill? CreatePassiveSkill(int id, Character owner)
        => PassiveSkillPreset.Instance.Find(id) is { } row ? new PassiveSkill(row, owner) : null;
}
