/*
 * Keeps, for one mask, the planes of all rectangles around a graphic and the Cover of the picture
 * masks. Of creates the Clip on first use and updates it once after each BeginFrame, parent masks
 * first, because each takes over the planes and Cover of its outer one. DrawnGraphic compares
 * Version and the Cover reference to see whether its triangles or its run must be made anew. Cut
 * works in world space on vertices that the caller has already added.
 */
namespace Engine;

/// <summary>
/// What a mask and those around it leave of the graphics below. Rectangles cut the triangles themselves,
/// so that they cost nothing to draw; pictures let through by their opacity.
/// </summary>
sealed class Clip(MaskArea mask)
{
    /// <summary>
    /// A plane adds at most one corner to a convex shape, so a triangle in seven nested rectangles
    /// has at most 3 + 7 * 4 = 31.
    /// </summary>
    const int MostCorners = 32;

    static int frame;

    readonly List<Plane> planes = [];
    readonly List<Plane> newPlanes = [];
    int updatedIn;

    /// <summary>Grows when the rectangles change.</summary>
    public int Version { get; private set; }

    public Cover? Cover { get; private set; }

    /// <summary>From now on masks may have changed.</summary>
    public static void BeginFrame() => frame++;

    public static Clip? Of(MaskArea? mask)
    {
        if (mask is null) return null;
        var clip = mask.Clip ??= new Clip(mask);
        if (clip.updatedIn != frame) clip.Update();
        return clip;
    }

    /// <summary>Adds triangles between the vertices from <paramref name="first"/> on, cut where they leave the rectangles.</summary>
    public void Cut(TriangleList triangles, int first, ReadOnlySpan<int> corners)
    {
        var isWhole = true;
        foreach (var plane in planes)
        {
            var outside = 0;
            foreach (var vertex in triangles.Vertices[first..])
                if (Plane.DotCoordinate(plane, vertex.Position) < 0) outside++;
            // One plane with every vertex behind it is enough to drop the graphic, vertices
            // included.
            if (outside == triangles.Vertices.Length - first)
            {
                triangles.Shorten(first);
                return;
            }
            isWhole &= outside == 0;
        }
        if (isWhole) triangles.AddTriangles(corners, first);
        else
            for (var i = 0; i < corners.Length; i += 3) CutTriangle(triangles, first + corners[i], first + corners[i + 1], first + corners[i + 2]);
    }

    void Update()
    {
        updatedIn = frame;
        var outer = Of(mask.ParentMask);
        newPlanes.Clear();
        if (outer is not null) newPlanes.AddRange(outer.planes);
        if (mask is RectMask) AddSides();
        // Version must stay the same for equal planes, or every graphic below would be rebuilt
        // each frame.
        if (!newPlanes.SequenceEqual(planes))
        {
            planes.Clear();
            planes.AddRange(newPlanes);
            Version++;
        }

        var picture = mask is RectMask ? null : mask.Get<Graphic>();
        // The old Cover object is kept while picture and outer Cover are the same, since runs
        // compare it by reference.
        if (picture is not { IsRunning: true }) Cover = outer?.Cover;
        else if (Cover?.Picture != picture || Cover.Outer != outer?.Cover) Cover = new Cover(picture, outer?.Cover, isSolid: mask is Mask);
    }

    /// <summary>The four sides of the rectangle, each looking inward.</summary>
    void AddSides()
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        mask.Rect.GetWorldCorners(corners);
        var middle = (corners[0] + corners[2]) / 2;
        for (var i = 0; i < 4; i++)
        {
            var inward = (middle - (corners[i] + corners[(i + 1) % 4]) / 2).Normalized();
            // Points on the side give 0, points inside a positive distance: with inward (1, 0, 0)
            // and a corner at x = 10, x = 12 gives 2.
            newPlanes.Add(new Plane(inward, -Vector3.Dot(inward, corners[i])));
        }
    }

    void CutTriangle(TriangleList triangles, int a, int b, int c)
    {
        Span<Vertex> shape = stackalloc Vertex[MostCorners];
        Span<Vertex> rest = stackalloc Vertex[MostCorners];
        (shape[0], shape[1], shape[2]) = (triangles.Vertices[a], triangles.Vertices[b], triangles.Vertices[c]);
        var count = 3;
        foreach (var plane in planes)
        {
            var left = 0;
            for (var i = 0; i < count; i++)
            {
                var (from, to) = (shape[i], shape[(i + 1) % count]);
                var (start, end) = (Plane.DotCoordinate(plane, from.Position), Plane.DotCoordinate(plane, to.Position));
                if (start >= 0) rest[left++] = from;
                // The edge crosses the plane here: distances 3 and -1 give 3 / 4 of the way.
                // Different signs keep the divisor from being zero.
                if (start < 0 != end < 0) rest[left++] = Vertex.Mix(from, to, start / (start - end));
            }
            count = left;
            if (count < 3) return;
            var swap = shape;
            shape = rest;
            rest = swap;
        }
        var first = triangles.Vertices.Length;
        foreach (var vertex in shape[..count]) triangles.AddVertex(vertex.Position, vertex.Uv, vertex.Color);
        // The shape is convex, so a fan from its first corner fills it: five corners give three
        // triangles.
        for (var i = 2; i < count; i++) triangles.AddTriangle(first, first + i - 1, first + i);
    }
}
