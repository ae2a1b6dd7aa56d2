namespace Kelto;

/// <summary>The start position of a unit in a match, and its yaw in degrees.</summary>
public class PVPCharacterPosition
{
    public Vector3 position;
    public float rotation;

    public override string ToString() => $"[Position: {position}; Rotation: {rotation}]";
}
