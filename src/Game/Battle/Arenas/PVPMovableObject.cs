namespace Kelto;

public enum BattleColliderType { Box, Cylinder }

/// <summary>Describes a terrain object to the server of a match between players: its shape, and its effect on the units that stand on it.</summary>
public class PVPMovableObject
{
    public string name = "";
    public BattleColliderType colliderType;
    public Vector3 colliderCenter;

    /// <summary>Size of a box, in world units. For a cylinder, <c>X</c> is the radius and <c>Y</c> is the height.</summary>
    public Vector3 colliderSize;
    public BattleEventType eventType;
    public BattleEventTiming eventTiming;

    /// <summary>ID of the status effect in the table <c>Utility</c>.</summary>
    public int eventUtilityID;
}
