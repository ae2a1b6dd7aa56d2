using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Shows a model as a UI element. Each material renders the whole model again. Masks with an image apply to it, rectangular masks do not.</summary>
public sealed class MeshGraphic : Graphic
{
    readonly Material pose = new(Shader.Default, "Pose");
    readonly float[] rows = new float[12];

    public Mesh? Mesh { get; set; }

    public List<Material> Materials { get; } = [];

    public override Texture? Texture => null;

    public override void Build(TriangleList triangles) { }

    /// <summary>Adds a draw call for each material of the model.</summary>
    /// <param name="draw">Template for these draw calls. It contains the sort order of the UI element.</param>
    internal void AddTo(DrawList draws, Draw draw, Matrix4x4 world)
    {
        if (Mesh.OrNull() is not { } mesh) return;
        ModelRenderer.WriteRows(MemoryMarshal.Cast<float, Vector4>(rows.AsSpan()), world);
        pose.Set("_Bones", rows);
        foreach (var material in Materials) draws.Add(draw with { Mesh = mesh.GpuMesh, IndexCount = mesh.GpuMesh.IndexCount, Material = material, Overrides = pose });
    }
}
