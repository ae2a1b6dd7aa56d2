namespace Kelto;

/// <summary>When an active skill is used.</summary>
public enum ActiveSkillType
{
    Null, NormalAttack, Weapon, Ultimate,
}
