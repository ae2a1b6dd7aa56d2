namespace Engine;

/// <summary>A mask with the shape of a UI element.</summary>
/// <param name="outer">The mask around this one; null if there is none.</param>
/// <param name="isSolid">True to treat opacities up to 50 % as outside of the mask.</param>
sealed class GraphicMask(Graphic picture, GraphicMask? outer, bool isSolid)
{
    static readonly Material opacityMaterial = new(Shader.BuiltIn("Cover"));
    static readonly Material solidMaterial = MakeSolid();

    readonly TriangleList triangles = new();
    GpuMesh<Vertex>? mesh;
    MaskTexture? maskTexture;
    (Matrix4x4 View, int Shape, Texture? Texture, int TextureVersion, MaskTexture? Outer) lastState;

    public Graphic Graphic { get; } = picture;

    public GraphicMask? Outer { get; } = outer;

    /// <summary>Returns the mask for a view. It is rendered again only after a change.</summary>
    public MaskTexture GetTexture(View view)
    {
        var shape = Graphic.Cache!;
        var texture = shape.Texture.OrNull();
        var now = (view.Matrix, shape.Version, texture, texture?.Version ?? 0, Outer?.GetTexture(view));
        if (maskTexture is not null && now == lastState && texture is not RenderTexture) return maskTexture;
        lastState = now;

        triangles.Clear();
        shape.AddShapeTo(triangles);
        mesh ??= new GpuMesh<Vertex>();
        mesh.SetVertices(triangles.Vertices);
        mesh.SetIndices(triangles.Indices);
        maskTexture = MaskTexture.Create(maskTexture, view, triangles.Vertices);
        view.Render(new Draw { IndexCount = mesh.IndexCount, Material = isSolid ? solidMaterial : opacityMaterial, Texture = texture, Mask = now.Item5 }, mesh);
        return maskTexture;
    }

    static Material MakeSolid()
    {
        var material = opacityMaterial.Copy();
        material.Set("_From", 0.5f);
        return material;
    }
}
