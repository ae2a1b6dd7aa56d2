namespace Kelto;

/// <summary>Shape of the area that an attack or effect reaches.</summary>
public enum UtilityRange
{
    Single, All, Circle, Sector, Rectangle, Penetrate,
}
