using System.ComponentModel;

namespace RTE.CharacterEditor;

/// <summary>When the effects of a movement are seen: always, or when it is part of an attack of that kind.</summary>
public enum BattleFXMainType
{
    [Description("一般")] General,
    [Description("普攻")] NormalAttack,
    [Description("武器技")] WeaponAttack,
}
