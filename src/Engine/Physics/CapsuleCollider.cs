namespace Engine;

/// <summary>A cylinder with round ends along one axis of its object.</summary>
public sealed class CapsuleCollider : SolidCollider
{
    [Authored] public float Radius { get; set => Change(ref field, value); } = 0.5f;

    /// <summary>Length including the round ends.</summary>
    [Authored] public float Height { get; set => Change(ref field, value); } = 2;

    [Authored] public Axis Direction { get; set => Change(ref field, value); } = Axis.Y;

    private protected override Solid Shape(Vector3 center, Vector3 scale)
    {
        var along = Direction.ToVector();
        var across = scale - scale * along;
        return Solid.Capsule(center, along, Height * Vector3.Dot(scale, along), Radius * MathF.Max(across.X, MathF.Max(across.Y, across.Z)), Transform.Rotation);
    }
}
