namespace Engine;

/// <summary>Shows a shape that does not bend.</summary>
public sealed class MeshRenderer : ModelRenderer
{
    public override Bounds Bounds => Mesh.OrNull() is { } mesh ? mesh.Bounds.Placed(Transform.World) : Bounds.Around(Transform.Position, Vector3.Zero);

    private protected override int BoneCount => 1;

    private protected override void WritePose(Span<Vector4> rows) => WriteRows(rows, Transform.World);
}
