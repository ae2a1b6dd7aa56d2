namespace Engine;

/// <summary>A shape of triangles, which run clockwise for whoever sees their outer side.</summary>
public sealed class Mesh : EngineObject
{
    /// <summary>As many as <c>_Bones</c> has rows for, three each.</summary>
    const int MostBones = 40;

    MeshVertex[] vertices;
    int[] indices;
    CardMesh<MeshVertex>? card;
    int cardVersion;

    public Mesh(string name, MeshVertex[] vertices, int[] indices)
    {
        Name = name;
        this.vertices = vertices;
        this.indices = indices;
        Bounds = Measure(vertices);
    }

    public ReadOnlySpan<MeshVertex> Vertices => vertices;

    public ReadOnlySpan<int> Indices => indices;

    /// <summary>In the mesh's own space, at rest.</summary>
    public Bounds Bounds { get; private set; }

    /// <summary>For each bone, from the mesh's space to that of the bone at rest. Empty for a shape that does not bend.</summary>
    public Matrix4x4[] InverseBinds
    {
        get;
        init => field = value.Length <= MostBones ? value : throw new ArgumentException($"'{Name}' hangs on {value.Length} bones, but shaders know {MostBones}.");
    } = [];

    /// <summary>The same shape with fewer triangles, for small pictures and slow machines.</summary>
    public Mesh? Coarse { get; init; }

    /// <summary>Grows with every change of the shape.</summary>
    public int Version { get; private set; }

    public void SetShape(MeshVertex[] newVertices, int[] newIndices)
    {
        vertices = newVertices;
        indices = newIndices;
        Bounds = Measure(newVertices);
        Version++;
    }

    /// <summary>As the graphics card holds it, brought there if it is new or has changed.</summary>
    internal CardMesh Card
    {
        get
        {
            if (card is not null && cardVersion == Version) return card;
            card ??= new CardMesh<MeshVertex>();
            cardVersion = Version;
            card.SetVertices(vertices);
            card.SetIndices(indices);
            return card;
        }
    }

    internal override void Free() => Destroy();

    /// <summary>Frees it here and on the graphics card.</summary>
    public void Destroy()
    {
        IsDestroyed = true;
        (vertices, indices) = ([], []);
        card?.Free();
        card = null;
        Coarse?.Destroy();
    }

    static Bounds Measure(MeshVertex[] vertices)
    {
        var bounds = Bounds.Empty;
        foreach (ref readonly var vertex in vertices.AsSpan()) bounds = bounds.Including(vertex.Position);
        return bounds;
    }
}
