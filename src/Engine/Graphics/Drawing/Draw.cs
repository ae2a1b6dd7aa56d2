namespace Engine;

/// <summary>Some triangles to draw, with everything that the graphics card must know.</summary>
struct Draw
{
    /// <summary>Null takes them from the list's own triangles.</summary>
    public CardMesh? Mesh;

    /// <summary>What the mesh was made of, where that is known.</summary>
    public TriangleList? Triangles;

    public int FirstIndex;
    public int IndexCount;
    public Material Material;

    /// <summary>Goes before that of the material.</summary>
    public Shader? Shader;

    /// <summary>Goes before the main texture of the material.</summary>
    public Texture? Texture;

    /// <summary>Values of this one thing; they go before those of the material.</summary>
    public Material? Own;

    public CoverMap? Mask;

    /// <summary>Whether only what lies outside the mask is seen.</summary>
    public bool IsOutsideMask;

    /// <summary>Whether nothing shines through it.</summary>
    public bool IsSolid;

    /// <summary>Leaves out the ink lines, which take as many triangles as the thing itself.</summary>
    public bool HasNoLines;

    /// <summary>0 takes that of the material.</summary>
    public int Queue;

    public int SortingLayer;
    public int Order;

    /// <summary>The corners of its triangles, where they are known.</summary>
    public readonly ReadOnlySpan<Vertex> Shape => Triangles is null ? [] : Triangles.VerticesOf(FirstIndex, IndexCount);

    /// <summary>From the camera, along its view.</summary>
    public float Distance;

    /// <summary>How far it goes on from there.</summary>
    public float Depth;
}
