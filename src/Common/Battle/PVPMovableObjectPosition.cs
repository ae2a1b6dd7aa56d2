namespace Kelto;

/// <summary>The position of an obstacle in the arena of a match, and its yaw in degrees.</summary>
public class PVPMovableObjectPosition
{
    public Vector3 position;
    public float rotation;
    public string name = "";

    public override string ToString() => $"[Name: {name}; Position: {position}; Rotation: {rotation}]";
}
