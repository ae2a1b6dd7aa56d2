namespace Engine;

/// <summary>What the drawing keeps of a graphic: its triangles, and of what they were made.</summary>
sealed class DrawnGraphic(Graphic graphic)
{
    const float edge = 0.05f;

    readonly TriangleList own = new();
    int contentVersion = -1;
    int sizeVersion = -1;
    int clipVersion;
    int cells = 1;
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

    /// <summary>Where it can be seen, in the plane of the canvas.</summary>
    public Bounds Area { get; private set; }

    /// <summary>Whether there is anything of it, seen or hidden by masks.</summary>
    public bool IsSeen => tint.A > 0 && (own.Indices.Length > 0 || graphic is MeshGraphic);

    // Where it comes among the graphics of the canvas, and when it is drawn; then where its triangles lie among all.
    public int Number { get; set; }
    public int Turn { get; set; }
    public int FirstVertex { get; set; }
    public int VertexCount { get; set; }
    public int FirstIndex { get; set; }
    public int IndexCount { get; set; }

    /// <summary>Says whether its triangles in the canvas have to be made anew.</summary>
    /// <param name="toCanvas">From the world's space to that of the canvas.</param>
    /// <param name="isResized">Letters are drawn for the pixels that there are, even if nothing has moved.</param>
    public bool Update(in CanvasItem item, in Matrix4x4 toCanvas, bool isResized)
    {
        var isChanged = false;
        var newWorld = item.World;
        if (newWorld != world || isResized)
        {
            place = world = newWorld;
            if (graphic is Text text && Canvas.Above(graphic.Transform) is { } canvas)
            {
                place = canvas.AlignToPixel(world);
                text.PixelsPerUnit = canvas.GetTextScale(world);
            }
            Version++;
            isChanged = true;
        }
        var newCells = graphic.Material.OrNull()?.Shader.Cells ?? 1;
        if (newCells != cells || !ReferenceEquals(graphic.Texture, Texture) || graphic.ContentVersion != contentVersion || graphic.Rect.SizeVersion != sizeVersion)
        {
            (contentVersion, sizeVersion) = (graphic.ContentVersion, graphic.Rect.SizeVersion);
            own.Clear();
            graphic.Build(own);
            if ((cells = newCells) > 1) own.Divide(cells);
            Version++;
            isChanged = true;
        }
        if (isChanged) Area = FindArea(place * toCanvas);

        // Building may have brought another texture.
        var (texture, material, clip) = (graphic.Texture, graphic.Material.OrNull(), Clip.Of(item.Mask));
        StartsNewRun = !ReferenceEquals(texture, Texture) || !ReferenceEquals(material, Material) || !ReferenceEquals(clip?.Cover, Clip?.Cover);
        isChanged |= StartsNewRun || !ReferenceEquals(clip, Clip) || (clip?.Version ?? 0) != clipVersion || item.Tint != tint;
        (Texture, Material, Clip, tint, clipVersion) = (texture, material, clip, item.Tint, clip?.Version ?? 0);
        return isChanged;
    }

    Bounds FindArea(in Matrix4x4 place)
    {
        // A model may reach anywhere.
        if (graphic is MeshGraphic) return new Bounds(new Vector3(float.MinValue), new Vector3(float.MaxValue));
        var area = Bounds.Empty;
        foreach (var vertex in own.Vertices) area = area.Including(vertex.Position);
        if (area.IsEmpty) return area;
        area = area.Transform(place);
        // What stands out of the plane is seen aside of where it is. Neighbours that only touch do not hide each other.
        var aside = MathF.Max(-area.Min.Z, area.Max.Z) - edge;
        return new Bounds((area.Min - new Vector3(aside)) with { Z = 0 }, (area.Max + new Vector3(aside)) with { Z = 0 });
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
