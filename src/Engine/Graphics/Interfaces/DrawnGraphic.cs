namespace Engine;

/// <summary>What the drawing keeps of a graphic: its triangles, and of what they were made.</summary>
sealed class DrawnGraphic(Graphic graphic)
{
    readonly TriangleList own = new();
    int contentVersion = -1;
    int sizeVersion = -1;
    int clipVersion;
    Matrix4x4 world;
    Matrix4x4 place;
    Color tint;

    /// <summary>Itself, if it is a model, which brings no triangles of its own to the canvas.</summary>
    public MeshGraphic? Model => tint.A > 0 ? graphic as MeshGraphic : null;

    public Texture? Texture { get; private set; }

    public Material? Material { get; private set; }

    public Clip? Clip { get; private set; }

    /// <summary>Whether it no longer looks like the run in which it was drawn.</summary>
    public bool StartsNewRun { get; private set; }

    /// <summary>Grows with every change of what <see cref="AddShapeTo"/> gives.</summary>
    public int Version { get; private set; }

    // Where its triangles lie among those of the canvas.
    public int FirstVertex { get; set; }
    public int VertexCount { get; set; }
    public int FirstIndex { get; set; }
    public int IndexCount { get; set; }

    /// <summary>Says whether its triangles in the canvas have to be made anew.</summary>
    /// <param name="isResized">Letters are drawn for the pixels that there are, even if nothing has moved.</param>
    public bool Update(in CanvasItem item, bool isResized)
    {
        var isChanged = false;
        var newWorld = item.World;
        if (newWorld != world || isResized)
        {
            place = world = newWorld;
            if (graphic is Text text && Canvas.Above(graphic.Transform) is { } canvas)
            {
                place = canvas.OnPixel(world);
                text.PixelsPerUnit = canvas.LetterScale(world);
            }
            Version++;
            isChanged = true;
        }
        if (!ReferenceEquals(graphic.Texture, Texture) || graphic.ContentVersion != contentVersion || graphic.Rect.SizeVersion != sizeVersion)
        {
            (contentVersion, sizeVersion) = (graphic.ContentVersion, graphic.Rect.SizeVersion);
            own.Clear();
            graphic.Build(own);
            Version++;
            isChanged = true;
        }

        // Building may have brought another texture.
        var (texture, material, clip) = (graphic.Texture, graphic.Material.OrNull(), Clip.Of(item.Mask));
        StartsNewRun = !ReferenceEquals(texture, Texture) || !ReferenceEquals(material, Material) || !ReferenceEquals(clip?.Cover, Clip?.Cover);
        isChanged |= StartsNewRun || !ReferenceEquals(clip, Clip) || (clip?.Version ?? 0) != clipVersion || item.Tint != tint;
        (Texture, Material, Clip, tint, clipVersion) = (texture, material, clip, item.Tint, clip?.Version ?? 0);
        return isChanged;
    }

    /// <summary>Adds all of it in white, seen or not, in the world's space.</summary>
    public void AddShapeTo(TriangleList triangles)
    {
        var first = triangles.Vertices.Length;
        foreach (var vertex in own.Vertices) triangles.AddVertex(Vector3.Transform(vertex.Position, place), vertex.Uv, uint.MaxValue);
        triangles.AddTriangles(own.Indices, first);
    }

    /// <summary>Adds what is seen of it, in the world's space.</summary>
    public void AddTo(TriangleList triangles)
    {
        if (tint.A <= 0) return;
        var first = triangles.Vertices.Length;
        var filter = tint.ToBytes();
        foreach (var vertex in own.Vertices)
            triangles.AddVertex(Vector3.Transform(vertex.Position, place), vertex.Uv, filter == uint.MaxValue ? vertex.Color : Color.Multiply(vertex.Color, filter));
        if (Clip is null) triangles.AddTriangles(own.Indices, first);
        else Clip.Cut(triangles, first, own.Indices);
    }
}
