namespace Engine;

/// <summary>A sphere. If the object is scaled unevenly, the largest scale counts.</summary>
public sealed class SphereCollider : SolidCollider
{
    [Authored] public float Radius { get; set => Change(ref field, value); } = 0.5f;

    private protected override Solid Shape(Vector3 center, Vector3 scale) => Solid.Ball(center, Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
}
