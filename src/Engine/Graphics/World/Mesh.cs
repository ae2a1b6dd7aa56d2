namespace Engine;

/// <summary>A 3D shape of triangles. The corners of a triangle are clockwise when it is seen from outside.</summary>
public sealed class Mesh : EngineObject
{
    /// <summary>Maximum number of joints. Model.glsl has three rows in <c>_Bones</c> for each.</summary>
    const int MaxJoints = 40;

    MeshVertex[] vertices;
    int[] indices;
    GpuMesh<MeshVertex>? gpuMesh;
    int gpuVersion;

    public Mesh(string name, MeshVertex[] vertices, int[] indices)
    {
        Name = name;
        this.vertices = vertices;
        this.indices = indices;
        Bounds = Measure(vertices);
    }

    public ReadOnlySpan<MeshVertex> Vertices => vertices;

    public ReadOnlySpan<int> Indices => indices;

    /// <summary>The box around the mesh in its rest pose, in its own space.</summary>
    public Bounds Bounds { get; private set; }

    /// <summary>For each joint, the matrix from the space of the mesh to the space of the joint in the rest pose. Empty for a rigid mesh.</summary>
    public Matrix4x4[] InverseBinds
    {
        get;
        init => field = value.Length <= MaxJoints ? value : throw new ArgumentException($"The mesh {Name} has {value.Length} bones, but the shaders support only {MaxJoints}.");
    } = [];

    /// <summary>The next level of detail, with fewer triangles; null if there is none.</summary>
    public Mesh? CoarserMesh { get; init; }

    /// <summary>Increases with every change of the triangles.</summary>
    public int Version { get; private set; }

    public void SetShape(MeshVertex[] newVertices, int[] newIndices)
    {
        vertices = newVertices;
        indices = newIndices;
        Bounds = Measure(newVertices);
        Version++;
    }

    /// <summary>The mesh in GPU memory. Uploads it first if it is new or has changed.</summary>
    internal GpuMesh GpuMesh
    {
        get
        {
            if (gpuMesh is not null && gpuVersion == Version) return gpuMesh;
            gpuMesh ??= new GpuMesh<MeshVertex>();
            gpuVersion = Version;
            gpuMesh.SetVertices(vertices);
            gpuMesh.SetIndices(indices);
            return gpuMesh;
        }
    }

    internal override void Free() => Destroy();

    /// <summary>Frees the memory of the mesh and its levels of detail, also on the GPU.</summary>
    public void Destroy()
    {
        IsDestroyed = true;
        (vertices, indices) = ([], []);
        gpuMesh?.Free();
        gpuMesh = null;
        CoarserMesh?.Destroy();
    }

    static Bounds Measure(MeshVertex[] vertices)
    {
        var bounds = Bounds.Empty;
        foreach (ref readonly var vertex in vertices.AsSpan()) bounds = bounds.Including(vertex.Position);
        return bounds;
    }
}
