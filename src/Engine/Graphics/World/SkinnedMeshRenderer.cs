namespace Engine;

/// <summary>Shows a mesh that is deformed by joints. The joints are ordinary objects.</summary>
public sealed class SkinnedMeshRenderer : ModelRenderer
{
    /// <summary>The joints, in the order in which the vertices of the mesh refer to them. The bounding box of the mesh moves with the first joint.</summary>
    [Authored] public Transform[] Bones { get; set; } = [];

    public override Bounds Bounds => Mesh.OrNull() is { } mesh && Bones.Length > 0
        ? mesh.Bounds.Transform(mesh.InverseBinds[0] * Bones[0].World)
        : Bounds.Around(Transform.Position, Vector3.Zero);

    internal override void Draw(View view, DrawList draws)
    {
        base.Draw(view, draws);
        if (!CastsShadows || SharedMaterial is not { Shader.Queue: <= Shader.LastOpaqueQueue } material || Mesh.OrNull() is not { } mesh || Bones.Length == 0) return;
        // Add a shadow on the ground only under meshes that reach the ground in the rest pose. The head, for example, is a separate mesh and needs none.
        if (mesh.Bounds.Min.Y < 0.1f && Bones[0].Parent is { } root) FootShadow.Add(view, draws, Bones[0].Position with { Y = root.Position.Y }, MathF.Min(mesh.Bounds.Size.X * 0.6f, 1), material);
    }

    private protected override Vector4 Floor => Bones is [{ Parent: { } root }, ..] ? new Vector4(root.Up, -Vector3.Dot(root.Up, root.Position)) : default;

    private protected override int JointCount => Bones.Length;

    private protected override void WritePose(Span<Vector4> rows)
    {
        var inverseBinds = Mesh!.InverseBinds;
        for (var i = 0; i < Bones.Length; i++) WriteRows(rows[(i * 3)..], inverseBinds[i] * Bones[i].World);
    }

    /// <summary>Returns the mesh in its current pose, as a rigid mesh in the space of this object. Null if there is no mesh.</summary>
    public Mesh? BakePose()
    {
        if (Mesh.OrNull() is not { } mesh) return null;
        Matrix4x4.Invert(Transform.World, out var toLocal);
        var matrices = GetMatrices(mesh, toLocal);
        var vertices = mesh.Vertices.ToArray();
        foreach (ref var vertex in vertices.AsSpan())
        {
            var matrix = Blend(matrices, vertex);
            vertex.Position = Vector3.Transform(vertex.Position, matrix);
            vertex.Normal = MeshVertex.Pack(Vector3.TransformNormal(MeshVertex.Unpack(vertex.Normal), matrix).Normalized());
            vertex.Line = MeshVertex.Pack(Vector3.TransformNormal(MeshVertex.Unpack(vertex.Line), matrix).Normalized(), (vertex.Line >> 24) / 255f);
            (vertex.Joints, vertex.Weights) = (0, 255);
        }
        return new Mesh(mesh.Name, vertices, mesh.Indices.ToArray());
    }

    /// <summary>Returns the distance at which a ray meets the shape in its current pose, in world units; null if the ray misses it. The coarsest mesh is used.</summary>
    public float? FindDistance(Ray ray)
    {
        if (Mesh.OrNull() is not { } mesh) return null;
        var (matrices, shape, nearest) = (GetMatrices(mesh, Matrix4x4.Identity), Coarsest(mesh), float.PositiveInfinity);
        var points = new Vector3[shape.Vertices.Length];
        for (var i = 0; i < points.Length; i++) points[i] = Vector3.Transform(shape.Vertices[i].Position, Blend(matrices, shape.Vertices[i]));
        for (var i = 0; i < shape.Indices.Length; i += 3)
            if (ray.FindDistance(points[shape.Indices[i]], points[shape.Indices[i + 1]], points[shape.Indices[i + 2]]) is { } distance) nearest = MathF.Min(nearest, distance);
        return float.IsFinite(nearest) ? nearest : null;
    }

    /// <summary>Returns a matrix for each joint. It moves a vertex from the rest pose to the current pose.</summary>
    Matrix4x4[] GetMatrices(Mesh mesh, Matrix4x4 fromWorld) => [.. Bones.Select((bone, i) => mesh.InverseBinds[i] * bone.World * fromWorld)];

    /// <summary>Returns the matrix of a vertex: the matrices of its joints, mixed by its skin weights.</summary>
    static Matrix4x4 Blend(Matrix4x4[] matrices, in MeshVertex vertex)
    {
        var matrix = new Matrix4x4();
        for (var k = 0; k < 32; k += 8)
            if ((vertex.Weights >> k & 255) is > 0 and var weight) matrix += matrices[vertex.Joints >> k & 255] * (weight / 255f);
        return matrix;
    }
}
