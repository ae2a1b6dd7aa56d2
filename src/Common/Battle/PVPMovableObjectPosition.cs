namespace Kelto;

/// <summary>Where an object of an arena stands, and the degrees by which it is turned.</summary>
public class PVPMovableObjectPosition
{
    public Vector3 position;
    public float rotation;
    public string name = "";
}
