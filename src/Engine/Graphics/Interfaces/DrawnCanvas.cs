using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// A canvas on the graphics card: the triangles of all its graphics in one mesh, and the runs that can be drawn at once.
/// Only what has changed since the last frame is touched.
/// </summary>
sealed class DrawnCanvas
{
    static readonly Material plain = new(Shader.Picture);

    readonly List<DrawnGraphic> graphics = [];
    readonly List<Run> runs = [];
    readonly TriangleList triangles = new();
    readonly TriangleList changed = new();
    readonly CardMesh<Vertex> mesh = new();
    int itemsVersion = -1;
    Vector2 pixels;

    /// <summary>Brings the triangles up to date, once a frame.</summary>
    public void Update(Canvas canvas)
    {
        var items = canvas.Items;
        var mustPack = itemsVersion != canvas.ItemsVersion;
        itemsVersion = canvas.ItemsVersion;
        if (mustPack)
        {
            graphics.Clear();
            foreach (var item in items) graphics.Add(item.Graphic.Drawn ??= new DrawnGraphic(item.Graphic));
        }

        var isResized = pixels != canvas.PixelSize;
        pixels = canvas.PixelSize;
        var (first, end) = (int.MaxValue, 0);
        for (var i = 0; i < items.Length; i++)
        {
            var graphic = graphics[i];
            if (!graphic.Update(items[i], isResized) || mustPack) continue;
            changed.Clear();
            graphic.AddTo(changed);
            if (graphic.StartsNewRun || !TakeIn(graphic))
            {
                mustPack = true;
                continue;
            }
            first = Math.Min(first, graphic.FirstVertex);
            end = Math.Max(end, graphic.FirstVertex + changed.Vertices.Length);
        }
        if (mustPack) Pack();
        else if (first < end) mesh.ChangeVertices(first, triangles.Vertices[first..end]);
    }

    public void AddTo(DrawList draws, View view, Canvas canvas)
    {
        var place = new Draw
        {
            Mesh = mesh,
            Queue = Shader.Picture.Queue,
            SortingLayer = SortingLayers.Number(canvas.SortingLayer),
            Order = canvas.Order,
            Distance = view.DistanceTo(canvas.Transform.Position),
        };
        foreach (var run in CollectionsMarshal.AsSpan(runs))
        {
            place.Mask = run.Cover?.MapFor(view);
            if (run.Texture is { Card: null } && !IsSeen(run, view, place.Mask)) continue;
            if (run.Model is { } model) model.AddTo(draws, place, model.Transform.World);
            else draws.Add(place with { FirstIndex = run.FirstIndex, IndexCount = run.IndexCount, Texture = run.Texture, Material = run.Material });
        }
    }

    /// <summary>Pictures that nobody sees yet, such as the other pages of a slide show, are not brought to the graphics card.</summary>
    bool IsSeen(in Run run, View view, CoverMap? mask)
    {
        var indices = triangles.Indices.Slice(run.FirstIndex, run.IndexCount);
        if (indices.IsEmpty) return true;
        var (min, max) = (int.MaxValue, 0);
        foreach (var index in indices) (min, max) = (Math.Min(min, index), Math.Max(max, index));
        var (start, end) = view.PixelsOf(triangles.Vertices[min..(max + 1)]);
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
        triangles.Clear();
        runs.Clear();
        foreach (var graphic in graphics)
        {
            (graphic.FirstVertex, graphic.FirstIndex) = (triangles.Vertices.Length, triangles.Indices.Length);
            graphic.AddTo(triangles);
            graphic.VertexCount = triangles.Vertices.Length - graphic.FirstVertex;
            graphic.IndexCount = triangles.Indices.Length - graphic.FirstIndex;
            if (graphic.IndexCount == 0 && graphic.Model is null) continue;

            var run = new Run(graphic.FirstIndex, graphic.IndexCount, graphic.Texture, graphic.Material ?? plain, graphic.Clip?.Cover, graphic.Model);
            if (runs.Count > 0 && runs[^1].LooksLike(run)) runs[^1] = runs[^1] with { IndexCount = runs[^1].IndexCount + run.IndexCount };
            else runs.Add(run);
        }
        mesh.SetVertices(triangles.Vertices);
        mesh.SetIndices(triangles.Indices);
    }

    readonly record struct Run(int FirstIndex, int IndexCount, Texture? Texture, Material Material, Cover? Cover, MeshGraphic? Model)
    {
        public bool LooksLike(in Run other)
            => ReferenceEquals(Texture, other.Texture) && ReferenceEquals(Material, other.Material) && ReferenceEquals(Cover, other.Cover)
                && Model is null && other.Model is null;
    }
}
