using Kelto.AssetMenu;

namespace Kelto.BattleScene;

// Where she stands. That is a matter of the rules; her model, if she has one, is where she is seen.
public sealed partial class Character
{
    /// <summary>Where her feet are. Her model is there at once.</summary>
    public Vector3 Position
    {
        get;
        set
        {
            field = value;
            model?.Transform.Position = value;
        }
    }

    public Quaternion Rotation
    {
        get;
        set
        {
            field = value;
            model?.Transform.Rotation = value;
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

    /// <summary>The ground lifts or lowers her; she stands there at once and is seen to get there.</summary>
    public void Rise(float height, float seconds)
    {
        MoveUnseen(FallPosition = Position + Vector3.UnitY * height);
        if (model is not null) Tools.MoveVertical(model.Transform, height, seconds);
    }

    /// <summary>She stands elsewhere, where she is seen only when that is shown.</summary>
    public void MoveUnseen(Vector3 place)
    {
        var seen = model?.Transform.Position;
        Position = place;
        if (seen is { } start) model!.Transform.Position = start;
    }
}
