using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Shows a model in the midst of an interface, each of its materials over the one before. Pictures can mask it, rectangles do not.</summary>
public sealed class MeshGraphic : Graphic
{
    readonly Material pose = new(Shader.Picture, "Pose");
    readonly float[] rows = new float[12];

    public Mesh? Mesh { get; set; }

    public List<Material> Materials { get; } = [];

    public override Texture? Texture => null;

    public override void Build(TriangleList triangles) { }

    /// <param name="place">Where the graphic comes among others.</param>
    internal void AddTo(DrawList draws, Draw place, Matrix4x4 world)
    {
        if (Mesh.OrNull() is not { } mesh) return;
        ModelRenderer.WriteRows(MemoryMarshal.Cast<float, Vector4>(rows.AsSpan()), world);
        pose.Set("_Bones", rows);
        foreach (var material in Materials) draws.Add(place with { Mesh = mesh.Card, IndexCount = mesh.Card.IndexCount, Material = material, Own = pose });
    }
}
