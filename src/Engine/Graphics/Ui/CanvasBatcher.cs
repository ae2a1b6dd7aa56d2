namespace Engine;

/// <summary>
/// Renders all UI elements of a canvas from one mesh, with as few draw calls as possible. Elements that do not overlap may change their order, so that all
/// texts of a list form one batch. Only changes since the last frame are processed.
/// </summary>
sealed class CanvasBatcher
{
    // Maximum number of moved elements that are checked for overlaps one by one. If more have moved, building all batches again is faster.
    const int MaxMoved = 40;

    readonly List<CachedGraphic> graphics = [];
    readonly List<GraphicBatch> batches = [];
    readonly TriangleList triangles = new();
    readonly TriangleList changed = new();
    readonly GpuMesh<Vertex> mesh = new();
    int batchCount;
    int itemsVersion = -1;
    (string, int, Camera?, int) order;
    Vector2 pixels;

    /// <summary>True if the canvas looks the same as in the last frame.</summary>
    public bool IsUnchanged { get; private set; }

    /// <summary>Updates the triangles. Call this once per frame.</summary>
    public void Update(Canvas canvas)
    {
        var items = canvas.Items.All;
        var mustRebuild = itemsVersion != canvas.Items.Version;
        itemsVersion = canvas.Items.Version;
        if (mustRebuild)
        {
            graphics.Clear();
            foreach (var item in items) graphics.Add(item.Graphic.Cache ??= new CachedGraphic(item.Graphic));
        }

        var isResized = pixels != canvas.PixelSize;
        pixels = canvas.PixelSize;
        Matrix4x4.Invert(canvas.Transform.World, out var toCanvas);
        var (first, end, moved) = (int.MaxValue, 0, 0);
        for (var i = 0; i < items.Length; i++)
        {
            var graphic = graphics[i];
            var area = graphic.Area;
            if (!graphic.Update(items[i], toCanvas, isResized) || mustRebuild) continue;
            changed.Clear();
            graphic.AddTo(changed);
            if (graphic.NeedsNewBatch || graphic.Area != area && (++moved > MaxMoved || !KeepsRenderOrder(graphic)) || !ReplaceTriangles(graphic))
            {
                mustRebuild = true;
                continue;
            }
            if (graphic.VertexCount == 0) continue;
            first = Math.Min(first, graphic.FirstVertex);
            end = Math.Max(end, graphic.FirstVertex + changed.Vertices.Length);
        }
        if (mustRebuild) Rebuild();
        else if (first < end) mesh.ChangeVertices(first, triangles.Vertices[first..end]);
        IsUnchanged = HasSameOrder(canvas) && !mustRebuild && first >= end;
        for (var i = 0; i < batchCount; i++) IsUnchanged &= batches[i].IsUnchanged();
    }

    bool HasSameOrder(Canvas canvas)
    {
        var now = (canvas.SortingLayer, canvas.Order, canvas.ViewCamera, canvas.Object.Layer);
        var isSame = now == order;
        order = now;
        return isSame;
    }

    public void AddTo(DrawList draws, View view, Canvas canvas)
    {
        var draw = new Draw
        {
            Mesh = mesh,
            Triangles = triangles,
            Queue = Shader.Default.Queue,
            SortingLayer = SortingLayers.GetIndex(canvas.SortingLayer),
            Order = canvas.Order,
            Distance = view.DistanceTo(canvas.Transform.Position),
        };
        for (var i = 0; i < batchCount; i++)
        {
            var batch = batches[i];
            draw.Mask = batch.Mask?.GetTexture(view);
            if (batch.Texture is not { GpuTexture: null } || IsInView(batch, view, draw.Mask)) batch.AddTo(draws, draw);
        }
    }

    public bool ShowsTexture(Texture texture)
    {
        for (var i = 0; i < batchCount; i++)
            if (ReferenceEquals(batches[i].Texture, texture)) return true;
        return false;
    }

    /// <summary>Returns whether an opaque UI element fills the view and hides everything behind it.</summary>
    /// <param name="view">Matrix from world space to clip space.</param>
    public bool FillsView(in Matrix4x4 view)
    {
        for (var i = 0; i < batchCount; i++)
            if (batches[i].IsOpaque && View.FindFullScreenQuad(view, triangles, batches[i].FirstIndex, batches[i].IndexCount) is not null) return true;
        return false;
    }

    /// <summary>Returns whether a moved element still has the correct render order relative to all elements that it now overlaps.</summary>
    bool KeepsRenderOrder(CachedGraphic graphic)
    {
        foreach (var other in graphics)
            if (other.CanvasOrder < graphic.CanvasOrder != other.RenderOrder < graphic.RenderOrder && other.IsVisible && other.Area.Touches(graphic.Area) && other != graphic) return false;
        return true;
    }

    /// <summary>
    /// Returns whether a batch is in the visible area. If not, its texture is not uploaded to the GPU. An example is the next page of a slide show.
    /// </summary>
    bool IsInView(GraphicBatch batch, View view, MaskTexture? mask)
    {
        var shape = triangles.GetVertices(batch.FirstIndex, batch.IndexCount);
        if (shape.IsEmpty) return true;
        var (start, end) = view.GetPixelArea(shape);
        if (mask is not null)
        {
            start = Vector2.Max(start, mask.Position);
            end = Vector2.Min(end, mask.Position + new Vector2(mask.Texture.Width, mask.Texture.Height));
        }
        return start.X < end.X && start.Y < end.Y;
    }

    /// <summary>Overwrites the old triangles of an element with its changed ones. Returns false if their number or their indices are different.</summary>
    bool ReplaceTriangles(CachedGraphic graphic)
    {
        if (changed.Vertices.Length != graphic.VertexCount || changed.Indices.Length != graphic.IndexCount) return false;
        var old = triangles.Indices.Slice(graphic.FirstIndex, graphic.IndexCount);
        for (var i = 0; i < old.Length; i++)
            if (old[i] != changed.Indices[i] + graphic.FirstVertex) return false;
        changed.Vertices.CopyTo(triangles.EditableVertices[graphic.FirstVertex..]);
        return true;
    }

    void Rebuild()
    {
        CreateBatches();
        triangles.Clear();
        var renderOrder = 0;
        for (var i = 0; i < batchCount; i++)
        {
            batches[i].FirstIndex = triangles.Indices.Length;
            foreach (var graphic in batches[i].Members)
            {
                (graphic.RenderOrder, graphic.FirstVertex, graphic.FirstIndex) = (renderOrder++, triangles.Vertices.Length, triangles.Indices.Length);
                graphic.AddTo(triangles);
                graphic.VertexCount = triangles.Vertices.Length - graphic.FirstVertex;
                graphic.IndexCount = triangles.Indices.Length - graphic.FirstIndex;
            }
            batches[i].IndexCount = triangles.Indices.Length - batches[i].FirstIndex;
        }
        mesh.SetVertices(triangles.Vertices);
        mesh.SetIndices(triangles.Indices);
    }

    /// <summary>Distributes the elements over as few batches as possible.</summary>
    void CreateBatches()
    {
        batchCount = 0;
        for (var i = 0; i < graphics.Count; i++)
        {
            var graphic = graphics[i];
            graphic.CanvasOrder = i;
            // Invisible elements have no triangles in the mesh.
            (graphic.FirstVertex, graphic.VertexCount, graphic.FirstIndex, graphic.IndexCount) = (0, 0, 0, 0);
            if (!graphic.IsVisible) continue;
            if (FindBatch(graphic) is { } batch) batch.Add(graphic);
            else StartBatch(graphic);
        }
        for (var i = batchCount; i < batches.Count; i++) batches[i].Clear();
    }

    void StartBatch(CachedGraphic graphic)
    {
        if (batchCount == batches.Count) batches.Add(new GraphicBatch());
        batches[batchCount++].Begin(graphic);
    }

    /// <summary>
    /// Returns the batch to which an element can be added; null if it needs a new one. The element must not be rendered before another element that it covers.
    /// </summary>
    GraphicBatch? FindBatch(CachedGraphic graphic)
    {
        for (var i = batchCount - 1; i >= 0; i--)
        {
            if (batches[i].CanAdd(graphic)) return batches[i];
            if (batches[i].Overlaps(graphic)) return null;
        }
        return null;
    }
}
