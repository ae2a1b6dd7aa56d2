namespace Kelto;

public enum BattleColliderType { Box, Cylinder }

/// <summary>An object of an arena as a server for duels knows it: its shape, and what it does to those who stand on it.</summary>
public class PVPMovableObject
{
    public string name = "";
    public BattleColliderType colliderType;
    public Vector3 colliderCenter;

    /// <summary>Of a cylinder its radius and its height.</summary>
    public Vector3 colliderSize;
    public BattleEventType eventType;
    public BattleEventTiming eventTiming;

    /// <summary>The effect that it has.</summary>
    public int eventUtilityID;
}
