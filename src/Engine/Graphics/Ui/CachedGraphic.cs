namespace Engine;

/// <summary>The triangles of a UI element, and the values from which they were made.</summary>
sealed class CachedGraphic(Graphic graphic)
{
    const float touchTolerance = 0.05f;

    readonly TriangleList triangles = new();
    int contentVersion = -1;
    int sizeVersion = -1;
    int clipVersion;
    int gridSize = 1;
    Matrix4x4 world;
    Matrix4x4 placement;
    Color tint;

    /// <summary>The UI element if it shows a model; otherwise null. Models have their own mesh.</summary>
    public MeshGraphic? Model => tint.A > 0 ? graphic as MeshGraphic : null;

    public Texture? Texture { get; private set; }

    public Material? Material { get; private set; }

    public ClipRegion? Clip { get; private set; }

    /// <summary>True if the element no longer fits into its batch, because its texture, material or mask has changed.</summary>
    public bool NeedsNewBatch { get; private set; }

    /// <summary>Increases with every change of the triangles that <see cref="AddShapeTo"/> adds.</summary>
    public int Version { get; private set; }

    /// <summary>Visible area, in the plane of the canvas.</summary>
    public Bounds Area { get; private set; }

    /// <summary>True if the element has triangles and is not fully transparent. Masks may still hide it.</summary>
    public bool IsVisible => tint.A > 0 && (triangles.Indices.Length > 0 || graphic is MeshGraphic);

    /// <summary>Position among the elements of the canvas. Later elements are in front of earlier ones.</summary>
    public int CanvasOrder { get; set; }

    /// <summary>Position in the render order. It can differ from <see cref="CanvasOrder"/>, because similar elements are rendered together.</summary>
    public int RenderOrder { get; set; }

    public int FirstVertex { get; set; }
    public int VertexCount { get; set; }
    public int FirstIndex { get; set; }
    public int IndexCount { get; set; }

    /// <summary>Updates the triangles. Returns whether they have changed in the mesh of the canvas.</summary>
    /// <param name="toCanvas">Matrix from world space to the space of the canvas.</param>
    /// <param name="isResized">True if the canvas has a new size in pixels. Text is then rendered again, even if it has not moved.</param>
    public bool Update(in CanvasItem item, in Matrix4x4 toCanvas, bool isResized)
    {
        var isChanged = false;
        var newWorld = item.World;
        if (newWorld != world || isResized)
        {
            placement = world = newWorld;
            if (graphic is Text text && Canvas.Above(graphic.Transform) is { } canvas)
            {
                placement = canvas.AlignToPixel(world);
                text.PixelsPerUnit = canvas.GetTextScale(world);
            }
            Version++;
            isChanged = true;
        }
        var newGridSize = graphic.Material.OrNull()?.Shader.GridSize ?? 1;
        if (newGridSize != gridSize || !ReferenceEquals(graphic.Texture, Texture) || graphic.ContentVersion != contentVersion || graphic.Rect.SizeVersion != sizeVersion)
        {
            (contentVersion, sizeVersion) = (graphic.ContentVersion, graphic.Rect.SizeVersion);
            Build();
            if ((gridSize = newGridSize) > 1) triangles.Subdivide(gridSize);
            Version++;
            isChanged = true;
        }
        if (isChanged) Area = FindArea(placement * toCanvas);

        // Read the texture after the triangles were built: if the element is a text, building them can replace its texture.
        var (texture, material, clip) = (graphic.Texture, graphic.Material.OrNull(), ClipRegion.Get(item.Mask));
        NeedsNewBatch = !ReferenceEquals(texture, Texture) || !ReferenceEquals(material, Material) || !ReferenceEquals(clip?.Mask, Clip?.Mask);
        isChanged |= NeedsNewBatch || !ReferenceEquals(clip, Clip) || (clip?.Version ?? 0) != clipVersion || item.Tint != tint;
        (Texture, Material, Clip, tint, clipVersion) = (texture, material, clip, item.Tint, clip?.Version ?? 0);
        return isChanged;
    }

    void Build()
    {
        triangles.Clear();
        try
        {
            graphic.Build(triangles);
        }
        catch (Exception exception)
        {
            // The element stays invisible until it changes. All others are rendered.
            Log.Error(exception);
            triangles.Clear();
        }
    }

    Bounds FindArea(in Matrix4x4 placement)
    {
        // A model can be anywhere on the canvas, so its area is unlimited.
        if (graphic is MeshGraphic) return new Bounds(new Vector3(float.MinValue), new Vector3(float.MaxValue));
        var area = Bounds.Empty;
        foreach (var vertex in triangles.Vertices) area = area.Including(vertex.Position);
        if (area.IsEmpty) return area;
        area = area.Transform(placement);
        // If the element is tilted out of the canvas, perspective can make it larger: add a margin to its area. The tolerance makes the area slightly smaller,
        // so that elements that only touch do not count as overlapping.
        var margin = MathF.Max(-area.Min.Z, area.Max.Z) - touchTolerance;
        return new Bounds((area.Min - new Vector3(margin)) with { Z = 0 }, (area.Max + new Vector3(margin)) with { Z = 0 });
    }

    /// <summary>Adds all triangles in white and without masks, in world space. They are the shape of a mask that this element defines.</summary>
    public void AddShapeTo(TriangleList triangles)
    {
        var first = triangles.Vertices.Length;
        foreach (var vertex in this.triangles.Vertices) triangles.AddVertex(Vector3.Transform(vertex.Position, placement), vertex.Uv, uint.MaxValue);
        triangles.AddTriangles(this.triangles.Indices, first);
    }

    /// <summary>Adds the visible triangles in their colors, in world space.</summary>
    public void AddTo(TriangleList triangles)
    {
        if (tint.A <= 0) return;
        var first = triangles.Vertices.Length;
        var tintBytes = tint.ToBytes();
        foreach (var vertex in this.triangles.Vertices)
            triangles.AddVertex(Vector3.Transform(vertex.Position, placement), vertex.Uv, tintBytes == uint.MaxValue ? vertex.Color : Color.Multiply(vertex.Color, tintBytes));
        if (Clip is null) triangles.AddTriangles(this.triangles.Indices, first);
        else Clip.Cut(triangles, first, this.triangles.Indices);
    }
}
