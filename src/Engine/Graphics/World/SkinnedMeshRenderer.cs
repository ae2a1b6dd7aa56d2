namespace Engine;

/// <summary>Shows a shape that hangs on bones, which are ordinary objects.</summary>
public sealed class SkinnedMeshRenderer : ModelRenderer
{
    /// <summary>In the order in which the mesh numbers them; the first one carries the bounds.</summary>
    [Authored] public Transform[] Bones { get; set; } = [];

    public override Bounds Bounds => Mesh.OrNull() is { } mesh && Bones.Length > 0
        ? mesh.Bounds.Transform(mesh.InverseBinds[0] * Bones[0].World)
        : Bounds.Around(Transform.Position, Vector3.Zero);

    internal override void Draw(View view, DrawList draws)
    {
        base.Draw(view, draws);
        if (!CastsShadows || SharedMaterial is not { Shader.Queue: <= Shader.LastSolidQueue } worn || Mesh.OrNull() is not { } mesh || Bones.Length == 0) return;
        // Only what reaches the ground at rest; heads do not.
        if (mesh.Bounds.Min.Y < 0.1f && Bones[0].Parent is { } root) FootShadow.Add(view, draws, Bones[0].Position with { Y = root.Position.Y }, MathF.Min(mesh.Bounds.Size.X * 0.6f, 1), worn);
    }

    private protected override Vector4 Floor => Bones is [{ Parent: { } root }, ..] ? new Vector4(root.Up, -Vector3.Dot(root.Up, root.Position)) : default;

    private protected override int BoneCount => Bones.Length;

    private protected override void WritePose(Span<Vector4> rows)
    {
        var inverseBinds = Mesh!.InverseBinds;
        for (var i = 0; i < Bones.Length; i++) WriteRows(rows[(i * 3)..], inverseBinds[i] * Bones[i].World);
    }

    /// <summary>The shape as it stands now, in the space of this object, without bones.</summary>
    public Mesh? BakePose()
    {
        if (Mesh.OrNull() is not { } mesh) return null;
        Matrix4x4.Invert(Transform.World, out var toLocal);
        var moves = FindMoves(mesh, toLocal);
        var vertices = mesh.Vertices.ToArray();
        foreach (ref var vertex in vertices.AsSpan())
        {
            var move = Blend(moves, vertex);
            vertex.Position = Vector3.Transform(vertex.Position, move);
            vertex.Normal = MeshVertex.Pack(Vector3.TransformNormal(MeshVertex.Unpack(vertex.Normal), move).Normalized());
            vertex.Line = MeshVertex.Pack(Vector3.TransformNormal(MeshVertex.Unpack(vertex.Line), move).Normalized(), (vertex.Line >> 24) / 255f);
            (vertex.Joints, vertex.Weights) = (0, 255);
        }
        return new Mesh(mesh.Name, vertices, mesh.Indices.ToArray());
    }

    /// <summary>Returns the distance at which a ray meets the shape in its current pose, in world units; null if the ray misses it. The coarsest mesh is used.</summary>
    public float? FindDistance(Ray ray)
    {
        if (Mesh.OrNull() is not { } mesh) return null;
        var (moves, shape, nearest) = (FindMoves(mesh, Matrix4x4.Identity), Coarsest(mesh), float.PositiveInfinity);
        var points = new Vector3[shape.Vertices.Length];
        for (var i = 0; i < points.Length; i++) points[i] = Vector3.Transform(shape.Vertices[i].Position, Blend(moves, shape.Vertices[i]));
        for (var i = 0; i < shape.Indices.Length; i += 3)
            if (ray.FindDistance(points[shape.Indices[i]], points[shape.Indices[i + 1]], points[shape.Indices[i + 2]]) is { } distance) nearest = MathF.Min(nearest, distance);
        return float.IsFinite(nearest) ? nearest : null;
    }

    /// <summary>Returns for each bone how it moves a point of the mesh at rest.</summary>
    Matrix4x4[] FindMoves(Mesh mesh, Matrix4x4 fromWorld) => [.. Bones.Select((bone, i) => mesh.InverseBinds[i] * bone.World * fromWorld)];

    /// <summary>Returns how the bones move a vertex together.</summary>
    static Matrix4x4 Blend(Matrix4x4[] moves, in MeshVertex vertex)
    {
        var move = new Matrix4x4();
        for (var k = 0; k < 32; k += 8)
            if ((vertex.Weights >> k & 255) is > 0 and var weight) move += moves[vertex.Joints >> k & 255] * (weight / 255f);
        return move;
    }
}
