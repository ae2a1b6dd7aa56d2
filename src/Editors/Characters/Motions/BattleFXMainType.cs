using System.ComponentModel;

namespace RTE.CharacterEditor;

/// <summary>Condition under which the effects of an animation play: always, or only in one kind of attack.</summary>
public enum BattleFXMainType
{
    [Description("一般")] General,
    [Description("普攻")] NormalAttack,
    [Description("武器技")] WeaponAttack,
}
