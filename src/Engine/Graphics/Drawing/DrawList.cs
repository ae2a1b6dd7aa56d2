using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Sorts and executes the draw calls of a camera. Opaque objects come first, from near to far. Transparent objects follow, sorted by sorting layer, order,
/// queue and distance.
/// </summary>
sealed class DrawList
{
    readonly List<Draw> draws = [];
    readonly List<SortKey> order = [];
    readonly List<int> indices = [];
    readonly HashSet<Texture> compressed = [];
    GpuMesh<Vertex>? mesh;

    /// <summary>Triangles that are created again in every frame, in world space.</summary>
    public TriangleList Triangles { get; } = new();

    /// <summary>True if the list contains opaque objects. Only these need smooth edges.</summary>
    public bool HasOpaque { get; private set; }

    public int Count => order.Count;

    /// <summary>Returns a draw call. After <see cref="Render"/> has sorted the list, the index is the position in the render order.</summary>
    public ref readonly Draw this[int index] => ref CollectionsMarshal.AsSpan(draws)[order[index].Number];

    public void Clear()
    {
        HasOpaque = false;
        draws.Clear();
        order.Clear();
        Triangles.Clear();
    }

    public void Add(in Draw draw)
    {
        if (draw.IndexCount == 0) return;
        var queue = draw.Queue > 0 ? draw.Queue : draw.Material.Queue ?? draw.Material.Shader.Queue;
        HasOpaque |= queue <= Shader.LastOpaqueQueue;
        // Sort opaque objects by their far end: scenery that surrounds other objects then comes after them.
        order.Add(queue <= Shader.LastOpaqueQueue
            ? new SortKey(0, 0, 0, queue, (int)((draw.Distance + draw.Depth) * 1000), draws.Count)
            : new SortKey(1, draw.SortingLayer, draw.Order, queue, (int)(draw.Distance * -1000), draws.Count));
        draws.Add(draw);
    }

    /// <summary>Adds a draw call for the triangles that were added to <see cref="Triangles"/> since it had <paramref name="firstIndex"/> indices.</summary>
    public void AddTriangles(Draw draw, int firstIndex)
        => Add(draw with { Mesh = null, FirstIndex = firstIndex, IndexCount = Triangles.Indices.Length - firstIndex });

    /// <summary>Sorts and executes all draw calls.</summary>
    /// <param name="staticLayers">Replaces the first draw calls by a saved image if they have not changed; null if the target is not empty.</param>
    public void Render(View view, StaticLayerCache? staticLayers = null)
    {
        order.Sort();
        RemoveHidden(view);
        MergeTriangles();
        DecodeTextures();
        for (var i = staticLayers?.RestoreUnchanged(this, view) ?? 0; i < Count; i++)
        {
            if (this[i].IndexCount > 0) Render(this[i], view);
            if (i + 1 == staticLayers?.UnchangedCount) staticLayers.Save(view.Target);
        }
    }

    void Render(in Draw draw, View view)
    {
        try
        {
            view.Render(draw, draw.Mesh ?? mesh!);
        }
        catch (Exception exception)
        {
            // An object that cannot be rendered, for example because of an error in its shader, must not hide the others.
            Log.Error(exception);
        }
    }

    /// <summary>Removes everything behind an opaque image that fills the view.</summary>
    void RemoveHidden(View view)
    {
        for (var i = Count - 1; i >= 0; i--)
        {
            ref var draw = ref CollectionsMarshal.AsSpan(draws)[order[i].Number];
            if (!draw.IsOpaque || View.FindFullScreenQuad(view.Matrix, draw.Triangles!, draw.FirstIndex, draw.IndexCount) is not { } first) continue;
            (draw.FirstIndex, draw.IndexCount) = (first, draw.FirstIndex + draw.IndexCount - first);
            order.RemoveRange(0, i);
            return;
        }
    }

    /// <summary>Decodes the textures that are visible for the first time, in parallel. A menu may show a dozen new textures at once.</summary>
    void DecodeTextures()
    {
        for (var i = 0; i < Count; i++)
            if (this[i].Texture is { IsCompressed: true } texture) compressed.Add(texture);
        if (compressed.Count == 0) return;
        Parallel.ForEach(compressed, static texture => texture.Decode());
        compressed.Clear();
    }

    /// <summary>Sorts the triangles by render order and merges neighboring draw calls with the same material and texture.</summary>
    void MergeTriangles()
    {
        if (Triangles.Indices.IsEmpty) return;
        indices.Clear();
        var allDraws = CollectionsMarshal.AsSpan(draws);
        var last = -1;
        foreach (var key in CollectionsMarshal.AsSpan(order))
        {
            ref var draw = ref allDraws[key.Number];
            if (draw.Mesh is not null)
            {
                last = -1;
                continue;
            }
            var triangleIndices = Triangles.Indices.Slice(draw.FirstIndex, draw.IndexCount);
            draw.FirstIndex = indices.Count;
            indices.AddRange(triangleIndices);
            if (last >= 0 && CanMerge(allDraws[last], draw))
            {
                allDraws[last].IndexCount += draw.IndexCount;
                draw.IndexCount = 0;
            }
            else last = key.Number;
        }
        mesh ??= new GpuMesh<Vertex>();
        mesh.SetVertices(Triangles.Vertices);
        mesh.SetIndices(CollectionsMarshal.AsSpan(indices));
    }

    static bool CanMerge(in Draw a, in Draw b)
        => ReferenceEquals(a.Material, b.Material) && ReferenceEquals(a.Texture, b.Texture) && ReferenceEquals(a.Overrides, b.Overrides)
            && ReferenceEquals(a.Mask, b.Mask) && a.IsOutsideMask == b.IsOutsideMask;

    readonly record struct SortKey(int Phase, int Layer, int Order, int Queue, int Distance, int Number) : IComparable<SortKey>
    {
        public int CompareTo(SortKey other)
        {
            var difference = Phase.CompareTo(other.Phase);
            if (difference == 0) difference = Layer.CompareTo(other.Layer);
            if (difference == 0) difference = Order.CompareTo(other.Order);
            if (difference == 0) difference = Queue.CompareTo(other.Queue);
            if (difference == 0) difference = Distance.CompareTo(other.Distance);
            return difference != 0 ? difference : Number.CompareTo(other.Number);
        }
    }
}
