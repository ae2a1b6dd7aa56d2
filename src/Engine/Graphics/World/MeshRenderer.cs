namespace Engine;

/// <summary>Shows a rigid mesh.</summary>
public sealed class MeshRenderer : ModelRenderer
{
    public override Bounds Bounds => Mesh.OrNull() is { } mesh ? mesh.Bounds.Transform(Transform.World) : Bounds.Around(Transform.Position, Vector3.Zero);

    /// <summary>True if an <see cref="MeshBatch"/> renders the mesh.</summary>
    internal bool IsBatched { get; set; }

    /// <summary>
    /// Maximum number of steps to a coarser level of detail. The coarsest level of rigid meshes has visible errors, so only low quality uses it.
    /// </summary>
    internal static int MaxRigidLodSteps => Quality.Level > 0 ? 1 : 2;

    private protected override int MaxLodSteps => MaxRigidLodSteps;

    private protected override int JointCount => 1;

    /// <summary>Render a batched mesh separately only for cameras with a replacement tag, because they select each object by its shader.</summary>
    internal override void Draw(View view, DrawList draws)
    {
        if (!IsBatched || view.Camera?.ReplacementTag is not null) base.Draw(view, draws);
    }

    internal override void DrawShadow(View view, DrawList draws)
    {
        if (!IsBatched) base.DrawShadow(view, draws);
    }

    private protected override void WritePose(Span<Vector4> rows) => WriteRows(rows, Transform.World);
}
