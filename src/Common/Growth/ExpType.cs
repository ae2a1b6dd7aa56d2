namespace Kelto;

/// <summary>The experience curves; the value is the row of the curve.</summary>
public enum ExpType
{
    EasyExp = 1, NormalExp, PlayerExp, PassExp,
}
