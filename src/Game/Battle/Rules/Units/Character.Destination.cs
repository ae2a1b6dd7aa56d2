using Kelto.AssetMenu;

namespace Kelto.BattleScene;

// Position and direction of a unit in the game logic. The model can still be on its way there.
public sealed partial class Character
{
    Vector3 position;

    /// <summary>Raised when the unit's position changes and the model must move there at once.</summary>
    public event Action<Vector3>? Moved;

    /// <summary>Raised when the unit's rotation changes and the model must turn at once.</summary>
    public event Action<Quaternion>? Turned;

    /// <summary>Raised when the terrain moves the unit. Arguments: the offset, and the duration of the animation in seconds.</summary>
    public event Action<Vector3, float>? MovedByTerrain;

    /// <summary>Position of the unit's feet.</summary>
    public Vector3 Position
    {
        get => position;
        set
        {
            position = value;
            Moved?.Invoke(value);
        }
    }

    public Quaternion Rotation
    {
        get;
        set
        {
            field = value;
            Turned?.Invoke(value);
        }
    } = Quaternion.Identity;

    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Angles.LookRotation(value);
    }

    /// <summary>Position of the unit after its attack, including the height.</summary>
    public Vector3 FallPosition { get; set; }

    /// <summary>Area in which the unit may land after its attack; null if the unit's table row defines none.</summary>
    public IFallArea? FallArea { get; set; }

    /// <summary>Calculates the unit's paths to its targets and to its landing position; null if the unit's weapon has no paths.</summary>
    public PredictivePath? characterRoute { get; set; }

    /// <summary>Settings for the knockback that the unit causes with a heavy weapon.</summary>
    public KnockUpToRepel KnockUpToRepel { get; }

    public float ColliderHeight => body.height;

    public float ColliderRadius => body.radius;

    public Vector3 ColliderCenter => body.center;

    /// <summary>The space that the unit occupies, as an upright cylinder.</summary>
    public Cylinder Cylinder => new(Position + ColliderCenter, ColliderRadius, ColliderHeight);

    /// <summary>Moves the unit to its start position in the arena.</summary>
    public void Enter(CustomTransform startPosition)
    {
        FallPosition = Position = startPosition.position;
        Rotation = Angles.ToRotation(startPosition.rotationEuler);
    }

    /// <summary>Turns the unit towards another one. Does nothing if both are at the same position.</summary>
    public void Face(Character other)
    {
        var direction = Tools.GetDirectionHorizon(Position, other.Position);
        if (direction != Vector3.Zero) Forward = direction;
    }

    /// <summary>Moves the unit together with the terrain. The position changes at once; the model follows in the given number of seconds.</summary>
    public void MoveWithTerrain(Vector3 direction, float seconds)
    {
        SetPositionWithoutModel(FallPosition = Position + direction);
        MovedByTerrain?.Invoke(direction, seconds);
    }

    /// <summary>Changes the position without moving the model. An animation moves the model later.</summary>
    public void SetPositionWithoutModel(Vector3 place) => position = place;
}
