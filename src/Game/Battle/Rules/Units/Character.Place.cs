using Kelto.AssetMenu;

namespace Kelto.BattleScene;

// Where she stands. Where she is seen is a matter of whoever shows her.
public sealed partial class Character
{
    Vector3 position;

    /// <summary>She stands elsewhere, or looks elsewhere, and is to be seen so at once.</summary>
    public event Action<Vector3>? Moved;

    /// <inheritdoc cref="Moved"/>
    public event Action<Quaternion>? Turned;

    /// <summary>The ground has moved her so far, which is seen in so many seconds.</summary>
    public event Action<Vector3, float>? Carried;

    /// <summary>Where her feet are.</summary>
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
        set => Rotation = Angles.Looking(value);
    }

    /// <summary>Where she will stand after her attack, its height included.</summary>
    public Vector3 FallPosition { get; set; }

    /// <summary>Where she may land.</summary>
    public IFallArea? FallArea { get; set; }

    /// <summary>The ways that she could take to her targets and on to where she lands.</summary>
    public PredictivePath? characterRoute { get; set; }

    /// <summary>How a heavy weapon of hers throws its targets.</summary>
    public KnockUpToRepel KnockUpToRepel { get; }

    public float ColliderHeight => body.height;

    public float ColliderRadius => body.radius;

    public Vector3 ColliderCenter => body.center;

    /// <summary>The room that she takes.</summary>
    public Cylinder Cylinder => new(Position + ColliderCenter, ColliderRadius, ColliderHeight);

    /// <summary>Puts her where the arena wants her to begin.</summary>
    public void Enter(CustomTransform place)
    {
        FallPosition = Position = place.position;
        Rotation = Angles.ToRotation(place.rotationEuler);
    }

    /// <summary>Turns her toward somebody, as far as that is a direction.</summary>
    public void Face(Character other)
    {
        var way = Tools.GetDirectionHorizon(Position, other.Position);
        if (way != Vector3.Zero) Forward = way;
    }

    /// <summary>The ground moves her; she stands there at once and is seen to get there.</summary>
    public void Carry(Vector3 way, float seconds)
    {
        MoveUnseen(FallPosition = Position + way);
        Carried?.Invoke(way, seconds);
    }

    /// <summary>She stands elsewhere, where she is seen only when that is shown.</summary>
    public void MoveUnseen(Vector3 place) => position = place;
}
