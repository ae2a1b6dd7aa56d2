namespace Kelto.AssetMenu;

public enum StandType { GeneralStandBy, HighStandBy }

public enum HeightLevel { MovableObject0, MovableObject1, MovableObject2 }

public enum ColliderType { Box, Cylinder }

/// <summary>What a height object is for the rules: its solid, how high and how one stands on it, and what that does.</summary>
public sealed class CustomCollider
{
    [Authored] public StandType standType;
    [Authored] public HeightLevel heightLevel;
    [Authored] public ColliderType colliderType;
    [Authored] public Vector3 center;
    [Authored] public Vector3 size = Vector3.One;
    [Authored] public float radius = 0.5f;
    [Authored] public float height = 1.5f;
    [Authored] public BattleEventType eventType;
    [Authored] public BattleEventTiming eventTiming;
    [Authored] public int utilityID;
}
