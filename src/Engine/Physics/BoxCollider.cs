namespace Engine;

/// <summary>A box that rotates with its object. One side may be 0.</summary>
public sealed class BoxCollider : SolidCollider
{
    [Authored] public Vector3 Size { get; set => Change(ref field, value); } = Vector3.One;

    private protected override Solid Shape(Vector3 center, Vector3 scale) => Solid.Box(center, Vector3.Abs(Size) * scale / 2, Transform.Rotation);
}
