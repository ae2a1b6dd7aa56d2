namespace Engine;

/// <summary>
/// Limits UI elements to the area of a mask and of all masks around it. Rectangular masks cut the triangles, so they need no additional rendering. Masks with
/// an image use a <see cref="Mask"/>.
/// </summary>
sealed class ClipRegion(MaskArea mask)
{
    const int MaxCorners = 32;

    static int frame;

    readonly List<Plane> planes = [];
    readonly List<Plane> newPlanes = [];
    int updatedFrame;

    /// <summary>Increases when one of the rectangular masks changes.</summary>
    public int Version { get; private set; }

    public GraphicMask? Mask { get; private set; }

    /// <summary>Starts a new frame. Each mask is then updated when it is next used.</summary>
    public static void BeginFrame() => frame++;

    public static ClipRegion? Get(MaskArea? mask)
    {
        if (mask is null) return null;
        var clip = mask.Clip ??= new ClipRegion(mask);
        if (clip.updatedFrame != frame) clip.Update();
        return clip;
    }

    /// <summary>Adds triangles, without the parts that are outside of the rectangular masks.</summary>
    /// <param name="first">Index of the first vertex of the triangles.</param>
    /// <param name="corners">Indices of the corners, counted from <paramref name="first"/>.</param>
    public void Cut(TriangleList triangles, int first, ReadOnlySpan<int> corners)
    {
        var isInside = true;
        foreach (var plane in planes)
        {
            var outside = 0;
            foreach (var vertex in triangles.Vertices[first..])
                if (Plane.DotCoordinate(plane, vertex.Position) < 0) outside++;
            if (outside == triangles.Vertices.Length - first)
            {
                triangles.RemoveVerticesAfter(first);
                return;
            }
            isInside &= outside == 0;
        }
        if (isInside) triangles.AddTriangles(corners, first);
        else
            for (var i = 0; i < corners.Length; i += 3) CutTriangle(triangles, first + corners[i], first + corners[i + 1], first + corners[i + 2]);
    }

    void Update()
    {
        updatedFrame = frame;
        var outer = Get(mask.ParentMask);
        newPlanes.Clear();
        if (outer is not null) newPlanes.AddRange(outer.planes);
        if (mask is RectMask) AddSides();
        if (!newPlanes.SequenceEqual(planes))
        {
            planes.Clear();
            planes.AddRange(newPlanes);
            Version++;
        }

        var graphic = mask is RectMask ? null : mask.Get<Graphic>();
        if (graphic is not { IsRunning: true }) Mask = outer?.Mask;
        else if (Mask?.Graphic != graphic || Mask.Outer != outer?.Mask) Mask = new GraphicMask(graphic, outer?.Mask, isSolid: mask is Mask);
    }

    /// <summary>Adds the four sides of the rectangle as planes that face inward.</summary>
    void AddSides()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        mask.Rect.GetWorldCorners(corners);
        var middle = (corners[0] + corners[2]) / 2;
        for (var i = 0; i < 4; i++)
        {
            var inward = (middle - (corners[i] + corners[(i + 1) % 4]) / 2).Normalized();
            newPlanes.Add(new Plane(inward, -Vector3.Dot(inward, corners[i])));
        }
    }

    void CutTriangle(TriangleList triangles, int a, int b, int c)
    {
        Span<Vertex> shape = stackalloc Vertex[MaxCorners];
        Span<Vertex> remaining = stackalloc Vertex[MaxCorners];
        (shape[0], shape[1], shape[2]) = (triangles.Vertices[a], triangles.Vertices[b], triangles.Vertices[c]);
        var count = 3;
        foreach (var plane in planes)
        {
            var newCount = 0;
            for (var i = 0; i < count; i++)
            {
                var (from, to) = (shape[i], shape[(i + 1) % count]);
                var (start, end) = (Plane.DotCoordinate(plane, from.Position), Plane.DotCoordinate(plane, to.Position));
                if (start >= 0) remaining[newCount++] = from;
                if (start < 0 != end < 0) remaining[newCount++] = Vertex.Mix(from, to, start / (start - end));
            }
            count = newCount;
            if (count < 3) return;
            var swap = shape;
            shape = remaining;
            remaining = swap;
        }
        var first = triangles.Vertices.Length;
        foreach (var vertex in shape[..count]) triangles.AddVertex(vertex.Position, vertex.Uv, vertex.Color);
        for (var i = 2; i < count; i++) triangles.AddTriangle(first, first + i - 1, first + i);
    }
}
