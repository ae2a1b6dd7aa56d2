namespace Engine;

/// <summary>Renders several rigid meshes as one mesh. Each of them moves with its own object, as if this object were a joint of the combined mesh.</summary>
sealed class MeshBatchRenderer : ModelRenderer
{
    /// <summary>Maximum number of meshes. It must not exceed the number of joints in Model.glsl.</summary>
    public const int MaxMeshes = 32;

    MeshRenderer[] renderers = [];
    float height;

    public override Bounds Bounds
    {
        get
        {
            var all = Bounds.Empty;
            foreach (var shape in renderers) all = all.Including(shape.Bounds);
            return all;
        }
    }

    // At low quality, furniture has no outlines. This saves a third of the triangles in a furnished room.
    private protected override bool HasOutline => Quality.Level > 0;

    private protected override int MaxLodSteps => MeshRenderer.MaxRigidLodSteps;

    private protected override int JointCount => renderers.Length;

    /// <summary>Sets the meshes. Their own renderers no longer draw them.</summary>
    public void Show(MeshRenderer[] renderers, Material material)
    {
        (this.renderers, height) = (renderers, renderers.Average(static shape => shape.Bounds.Size.Y));
        (SharedMaterial, CastsShadows, ReceivesShadows) = (material, renderers[0].CastsShadows, renderers[0].ReceivesShadows);
        foreach (var shape in renderers) shape.IsBatched = true;
        Mesh = null;
        for (var level = renderers.Max(shape => CountLevels(shape.Mesh!)); level > 0; level--) Mesh = new Mesh(Name, [], []) { CoarserMesh = Mesh };
    }

    protected override void OnDestroyed()
    {
        foreach (var shape in renderers) shape.IsBatched = false;
        Mesh?.Destroy();
    }

    private protected override float GetLodHeight(in Bounds box) => height;

    static int CountLevels(Mesh mesh) => mesh.CoarserMesh is { } coarse ? 1 + CountLevels(coarse) : 1;

    /// <summary>Returns a level of detail; the coarsest one if the mesh has fewer levels.</summary>
    static Mesh GetLod(Mesh mesh, int level) => level > 0 && mesh.CoarserMesh is { } coarse ? GetLod(coarse, level - 1) : mesh;

    /// <summary>Builds the combined mesh for a level of detail when this level is first visible, because most levels are never needed.</summary>
    private protected override Mesh Prepare(Mesh lod)
    {
        if (!lod.Indices.IsEmpty) return lod;
        var level = CountLevels(Mesh!) - CountLevels(lod);
        var meshes = Array.ConvertAll(renderers, shape => GetLod(shape.Mesh!, level));
        var vertices = new MeshVertex[meshes.Sum(static mesh => mesh.Vertices.Length)];
        var indices = new int[meshes.Sum(static mesh => mesh.Indices.Length)];
        var (first, next) = (0, 0);
        for (var i = 0; i < meshes.Length; i++)
        {
            foreach (var index in meshes[i].Indices) indices[next++] = first + index;
            foreach (ref readonly var vertex in meshes[i].Vertices) vertices[first++] = vertex with { Joints = (uint)i, Weights = 255 };
        }
        lod.SetShape(vertices, indices);
        return lod;
    }

    private protected override void WritePose(Span<Vector4> rows)
    {
        for (var i = 0; i < renderers.Length; i++) WriteRows(rows[(i * 3)..], renderers[i].Transform.World);
    }
}
