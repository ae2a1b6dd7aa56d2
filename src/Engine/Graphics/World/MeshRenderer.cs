namespace Engine;

/// <summary>Shows a shape that does not bend.</summary>
public sealed class MeshRenderer : ModelRenderer
{
    public override Bounds Bounds => Mesh.OrNull() is { } mesh ? mesh.Bounds.Transform(Transform.World) : Bounds.Around(Transform.Position, Vector3.Zero);

    /// <summary>See <see cref="Ensemble"/>.</summary>
    internal bool IsDrawnByOther { get; set; }

    /// <summary>The edges of things show their third shape sooner than bodies do: that is for machines that cannot do otherwise.</summary>
    internal static int StepsOfStiff => Quality.Level > 0 ? 1 : 2;

    private protected override int MostSteps => StepsOfStiff;

    private protected override int BoneCount => 1;

    /// <summary>A camera that picks shapes by what they wear has to find this one alone.</summary>
    internal override void Draw(View view, DrawList draws)
    {
        if (!IsDrawnByOther || view.Camera?.ReplacementTag is not null) base.Draw(view, draws);
    }

    internal override void DrawShadow(View view, DrawList draws)
    {
        if (!IsDrawnByOther) base.DrawShadow(view, draws);
    }

    private protected override void WritePose(Span<Vector4> rows) => WriteRows(rows, Transform.World);
}
