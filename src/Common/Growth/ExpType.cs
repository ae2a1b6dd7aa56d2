namespace Kelto;

/// <summary>Experience curves, which define how much experience each level needs. The value is the ID of the row in <see cref="ExpTypePreset"/>.</summary>
public enum ExpType
{
    EasyExp = 1, NormalExp, PlayerExp, PassExp,
}
