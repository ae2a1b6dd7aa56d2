using Kelto.BattleScene;

namespace Kelto;

/// <summary>Creates skills from table rows. The methods return null if no row has the ID.</summary>
public static class SkillFactory
{
    public static ActiveSkill? CreateActiveSkill(int id, Character owner)
        => ActiveSkillPreset.Instance.Find(id) is { } row ? new ActiveSkill(row, owner) : null;

    public static PassiveSkill? CreatePassiveSkill(int id, Character owner)
        => PassiveSkillPreset.Instance.Find(id) is { } row ? new PassiveSkill(row, owner) : null;
}
