namespace Engine;

/// <summary>A draw call: triangles with their material and sort order.</summary>
struct Draw
{
    /// <summary>The mesh in GPU memory. Null if the triangles of this draw call are in <see cref="DrawList.Triangles"/>.</summary>
    public GpuMesh? Mesh;

    /// <summary>The triangles from which the mesh was made; null if they are unknown.</summary>
    public TriangleList? Triangles;

    public int FirstIndex;
    public int IndexCount;
    public Material Material;

    /// <summary>Overrides the shader of the material, unless null.</summary>
    public Shader? Shader;

    /// <summary>Overrides "_MainTex" of the material, unless null.</summary>
    public Texture? Texture;

    /// <summary>Values that override those of the material for this draw call; null for none.</summary>
    public Material? Overrides;

    public MaskTexture? Mask;

    /// <summary>True to show only the parts outside of the mask.</summary>
    public bool IsOutsideMask;

    /// <summary>True if all triangles are opaque.</summary>
    public bool IsOpaque;

    /// <summary>True to omit the outline, which has as many triangles as the object itself.</summary>
    public bool OmitsOutline;

    /// <summary>Render queue; 0 uses the queue of the material.</summary>
    public int Queue;

    public int SortingLayer;
    public int Order;

    /// <summary>The vertices of the triangles; empty if they are unknown.</summary>
    public readonly ReadOnlySpan<Vertex> Vertices => Triangles is null ? [] : Triangles.GetVertices(FirstIndex, IndexCount);

    /// <summary>Distance from the camera to the object along the view direction, in world units.</summary>
    public float Distance;

    /// <summary>Distance from the middle of the object to its far end, in world units.</summary>
    public float Depth;
}
