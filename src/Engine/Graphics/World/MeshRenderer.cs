namespace Engine;

/// <summary>Shows a shape that does not bend.</summary>
public sealed class MeshRenderer : Renderer
{
    [Authored(Optional = true)] public Mesh? Mesh { get; set; }

    public override Bounds Bounds => Mesh.OrNull() is { } mesh ? mesh.Bounds.Placed(Transform.World) : Bounds.Around(Transform.Position, Vector3.Zero);
}
