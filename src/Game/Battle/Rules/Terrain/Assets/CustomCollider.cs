namespace Kelto.AssetMenu;

public enum StandType { GeneralStandBy, HighStandBy }

public enum HeightLevel { MovableObject0, MovableObject1, MovableObject2 }

public enum ColliderType { Box, Cylinder }

/// <summary>Properties of a terrain object for the game logic: its shape, its height, the pose of units that stand on it, and its effect on them.</summary>
public sealed record CustomCollider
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

    /// <summary>Gives an object these properties. Its previous collider and effect are removed.</summary>
    public void AddTo(SceneObject placed)
    {
        (placed.Tag, placed.Layer) = ($"{standType}", Layers.GetIndex($"{heightLevel}"));
        placed.Get<BattleCollider>()?.DestroyNow();
        placed.Get<BattleEvent>()?.DestroyNow();
        if (colliderType == ColliderType.Box)
        {
            var box = placed.Add<BoxHDO>();
            (box.center, box.size) = (center, size);
        }
        else
        {
            var cylinder = placed.Add<CylinderHDO>();
            (cylinder.center, cylinder.radius, cylinder.height) = (center, radius, height);
        }
        if (eventType == BattleEventType.NULL) return;

        var battleEvent = placed.Add<BattleEvent>();
        (battleEvent.type, battleEvent.timing, battleEvent.utilityID) = (eventType, eventTiming, utilityID);
    }

    /// <summary>
    /// Returns a copy of these properties with the current values of an object. Properties that the object does not have, such as the radius of a box, keep
    /// their old values.
    /// </summary>
    public CustomCollider ReadFrom(SceneObject placed)
    {
        var battleEvent = placed.Get<BattleEvent>();
        var read = this with
        {
            standType = Enum.Parse<StandType>(placed.Tag), heightLevel = Enum.Parse<HeightLevel>(Layers.Name(placed.Layer)),
            eventType = battleEvent?.type ?? BattleEventType.NULL, eventTiming = battleEvent?.timing ?? eventTiming, utilityID = battleEvent?.utilityID ?? utilityID,
        };
        return placed.Get<BattleCollider>() switch
        {
            BoxBattleCollider box => read with { colliderType = ColliderType.Box, center = box.center, size = box.size },
            CylinderBattleCollider cylinder => read with { colliderType = ColliderType.Cylinder, center = cylinder.center, radius = cylinder.radius, height = cylinder.height },
            _ => read,
        };
    }
}
