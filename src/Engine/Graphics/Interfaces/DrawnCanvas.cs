namespace Engine;

/// <summary>
/// A canvas on the graphics card: the triangles of all its graphics in one mesh, and the runs that can be drawn at once.
/// What does not hide each other changes places for that: all texts of a list come after all its pictures.
/// Only what has changed since the last frame is touched.
/// </summary>
sealed class DrawnCanvas
{
    // Where more than that move, sharing all out anew is quicker than looking what each of them hides.
    const int MostMoved = 40;

    readonly List<DrawnGraphic> graphics = [];
    readonly List<DrawnRun> runs = [];
    readonly TriangleList triangles = new();
    readonly TriangleList changed = new();
    readonly CardMesh<Vertex> mesh = new();
    int runCount;
    int itemsVersion = -1;
    (string, int, Camera?, int) order;
    Vector2 pixels;

    /// <summary>Whether it looks as it did in the frame before.</summary>
    public bool IsStill { get; private set; }

    /// <summary>Brings the triangles up to date, once a frame.</summary>
    public void Update(Canvas canvas)
    {
        var items = canvas.Items.All;
        var mustPack = itemsVersion != canvas.Items.Version;
        itemsVersion = canvas.Items.Version;
        if (mustPack)
        {
            graphics.Clear();
            foreach (var item in items) graphics.Add(item.Graphic.Drawn ??= new DrawnGraphic(item.Graphic));
        }

        var isResized = pixels != canvas.PixelSize;
        pixels = canvas.PixelSize;
        Matrix4x4.Invert(canvas.Transform.World, out var toCanvas);
        var (first, end, moved) = (int.MaxValue, 0, 0);
        for (var i = 0; i < items.Length; i++)
        {
            var graphic = graphics[i];
            var area = graphic.Area;
            if (!graphic.Update(items[i], toCanvas, isResized) || mustPack) continue;
            changed.Clear();
            graphic.AddTo(changed);
            if (graphic.StartsNewRun || graphic.Area != area && (++moved > MostMoved || !KeepsItsTurn(graphic)) || !TakeIn(graphic))
            {
                mustPack = true;
                continue;
            }
            if (graphic.VertexCount == 0) continue;
            first = Math.Min(first, graphic.FirstVertex);
            end = Math.Max(end, graphic.FirstVertex + changed.Vertices.Length);
        }
        if (mustPack) Pack();
        else if (first < end) mesh.ChangeVertices(first, triangles.Vertices[first..end]);
        IsStill = KeepsItsOrder(canvas) && !mustPack && first >= end;
        for (var i = 0; i < runCount; i++) IsStill &= runs[i].IsStill();
    }

    bool KeepsItsOrder(Canvas canvas)
    {
        var now = (canvas.SortingLayer, canvas.Order, canvas.ViewCamera, canvas.Object.Layer);
        var isSame = now == order;
        order = now;
        return isSame;
    }

    public void AddTo(DrawList draws, View view, Canvas canvas)
    {
        var place = new Draw
        {
            Mesh = mesh,
            Triangles = triangles,
            Queue = Shader.Picture.Queue,
            SortingLayer = SortingLayers.Number(canvas.SortingLayer),
            Order = canvas.Order,
            Distance = view.DistanceTo(canvas.Transform.Position),
        };
        for (var i = 0; i < runCount; i++)
        {
            var run = runs[i];
            place.Mask = run.Cover?.MapFor(view);
            if (run.Texture is not { Card: null } || IsSeen(run, view, place.Mask)) run.AddTo(draws, place);
        }
    }

    public bool Shows(Texture texture)
    {
        for (var i = 0; i < runCount; i++)
            if (ReferenceEquals(runs[i].Texture, texture)) return true;
        return false;
    }

    /// <summary>Whether one of its pictures lets nothing be seen of what lies below.</summary>
    /// <param name="view">From the world to what the graphics card clips by.</param>
    public bool Fills(in Matrix4x4 view)
    {
        for (var i = 0; i < runCount; i++)
            if (runs[i].IsSolid && View.FindFilling(view, triangles, runs[i].FirstIndex, runs[i].IndexCount) is not null) return true;
        return false;
    }

    /// <summary>Whether all that it hides or is hidden by, where it is now, is drawn before and after it as it should.</summary>
    bool KeepsItsTurn(DrawnGraphic graphic)
    {
        foreach (var other in graphics)
            if (other.Number < graphic.Number != other.Turn < graphic.Turn && other.IsSeen && other.Area.Touches(graphic.Area) && other != graphic) return false;
        return true;
    }

    /// <summary>Pictures that nobody sees yet, such as the other pages of a slide show, are not brought to the graphics card.</summary>
    bool IsSeen(DrawnRun run, View view, CoverMap? mask)
    {
        var shape = triangles.VerticesOf(run.FirstIndex, run.IndexCount);
        if (shape.IsEmpty) return true;
        var (start, end) = view.PixelsOf(shape);
        if (mask is not null)
        {
            start = Vector2.Max(start, mask.Start);
            end = Vector2.Min(end, mask.Start + new Vector2(mask.Texture.Width, mask.Texture.Height));
        }
        return start.X < end.X && start.Y < end.Y;
    }

    /// <summary>Puts the changed triangles of a graphic where its old ones are, if they are as many and hang together the same way.</summary>
    bool TakeIn(DrawnGraphic graphic)
    {
        if (changed.Vertices.Length != graphic.VertexCount || changed.Indices.Length != graphic.IndexCount) return false;
        var old = triangles.Indices.Slice(graphic.FirstIndex, graphic.IndexCount);
        for (var i = 0; i < old.Length; i++)
            if (old[i] != changed.Indices[i] + graphic.FirstVertex) return false;
        changed.Vertices.CopyTo(triangles.EditableVertices[graphic.FirstVertex..]);
        return true;
    }

    void Pack()
    {
        Share();
        triangles.Clear();
        var turn = 0;
        for (var i = 0; i < runCount; i++)
        {
            runs[i].FirstIndex = triangles.Indices.Length;
            foreach (var graphic in runs[i].Members)
            {
                (graphic.Turn, graphic.FirstVertex, graphic.FirstIndex) = (turn++, triangles.Vertices.Length, triangles.Indices.Length);
                graphic.AddTo(triangles);
                graphic.VertexCount = triangles.Vertices.Length - graphic.FirstVertex;
                graphic.IndexCount = triangles.Indices.Length - graphic.FirstIndex;
            }
            runs[i].IndexCount = triangles.Indices.Length - runs[i].FirstIndex;
        }
        mesh.SetVertices(triangles.Vertices);
        mesh.SetIndices(triangles.Indices);
    }

    /// <summary>Shares the graphics out among as few runs as it can.</summary>
    void Share()
    {
        runCount = 0;
        for (var i = 0; i < graphics.Count; i++)
        {
            var graphic = graphics[i];
            graphic.Number = i;
            // What is not seen lies nowhere among the triangles.
            (graphic.FirstVertex, graphic.VertexCount, graphic.FirstIndex, graphic.IndexCount) = (0, 0, 0, 0);
            if (!graphic.IsSeen) continue;
            if (FindRun(graphic) is { } run) run.Add(graphic);
            else BeginRun(graphic);
        }
        for (var i = runCount; i < runs.Count; i++) runs[i].Clear();
    }

    void BeginRun(DrawnGraphic graphic)
    {
        if (runCount == runs.Count) runs.Add(new DrawnRun());
        runs[runCount++].Begin(graphic);
    }

    /// <summary>One that looks like a graphic and is not drawn before anything that it hides.</summary>
    DrawnRun? FindRun(DrawnGraphic graphic)
    {
        for (var i = runCount - 1; i >= 0; i--)
        {
            if (runs[i].LooksLike(graphic)) return runs[i];
            if (runs[i].Touches(graphic)) return null;
        }
        return null;
    }
}
