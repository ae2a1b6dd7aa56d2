namespace Kelto;

/// <summary>The area that an attack or a transfer covers.</summary>
public enum UtilityRange
{
    Single, All, Circle, Sector, Rectangle, Penetrate,
}
