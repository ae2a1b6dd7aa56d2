namespace Kelto;

/// <summary>Where a unit stands, and the degrees by which it is turned.</summary>
public class PVPCharacterPosition
{
    public Vector3 position;
    public float rotation;
}
