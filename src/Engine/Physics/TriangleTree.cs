namespace Engine;

/// <summary>Finds triangles of a mesh by position. The tree consists of boxes that each contain two smaller boxes, down to a few triangles.</summary>
sealed class TriangleTree
{
    const int MaxTrianglesPerLeaf = 4;

    readonly Vector3[] corners;
    readonly int[] order;
    readonly List<Node> nodes = [];

    public TriangleTree(Mesh mesh)
    {
        Mesh = mesh;
        corners = new Vector3[mesh.Indices.Length];
        for (var i = 0; i < corners.Length; i++) corners[i] = mesh.Vertices[mesh.Indices[i]].Position;
        order = [.. Enumerable.Range(0, corners.Length / 3)];
        Build(0, order.Length);
    }

    public Mesh Mesh { get; }

    public (Vector3 A, Vector3 B, Vector3 C) Corners(int triangle) => (corners[triangle * 3], corners[triangle * 3 + 1], corners[triangle * 3 + 2]);

    /// <summary>Returns the distance to the nearest triangle that a ray hits; NaN if there is none.</summary>
    public float Cast(Ray ray, out int triangle)
    {
        triangle = -1;
        var nearest = float.PositiveInfinity;
        var slope = Vector3.One / ray.Direction;
        for (var i = 0; i < nodes.Count;)
        {
            var node = nodes[i];
            if (!node.Box.Crosses(ray.Origin, slope, nearest))
            {
                i = node.Next;
                continue;
            }
            for (var n = node.First; n < node.First + node.Count; n++)
            {
                if (!(GetDistance(ray, order[n]) is var distance && distance >= 0 && distance < nearest)) continue;
                (nearest, triangle) = (distance, order[n]);
            }
            i++;
        }
        return triangle < 0 ? float.NaN : nearest;
    }

    public IEnumerable<int> Touching(Bounds box)
    {
        for (var i = 0; i < nodes.Count;)
        {
            var node = nodes[i];
            if (!node.Box.Touches(box))
            {
                i = node.Next;
                continue;
            }
            for (var n = node.First; n < node.First + node.Count; n++) yield return order[n];
            i++;
        }
    }

    Bounds BoxOf(int triangle) => Bounds.Empty.Including(corners[triangle * 3]).Including(corners[triangle * 3 + 1]).Including(corners[triangle * 3 + 2]);

    /// <summary>
    /// Adds a node for these triangles to the list, followed by all nodes inside it. <see cref="Node.Next"/> is the index of the first node after them. A
    /// search continues there if the ray misses the box of this node.
    /// </summary>
    void Build(int first, int count)
    {
        var box = Bounds.Empty;
        for (var i = first; i < first + count; i++) box = box.Including(BoxOf(order[i]));
        var index = nodes.Count;
        nodes.Add(default);
        if (count > MaxTrianglesPerLeaf)
        {
            var size = box.Size;
            var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
            order.AsSpan(first, count).Sort((a, b) => BoxOf(a).Center[axis].CompareTo(BoxOf(b).Center[axis]));
            Build(first, count / 2);
            Build(first + count / 2, count - count / 2);
        }
        nodes[index] = new Node(box, first, count > MaxTrianglesPerLeaf ? 0 : count, nodes.Count);
    }

    /// <summary>Returns the distance to a triangle, in multiples of the length of the ray's direction. NaN if the ray misses the triangle.</summary>
    float GetDistance(Ray ray, int triangle)
    {
        var (a, b, c) = Corners(triangle);
        var (ab, ac) = (b - a, c - a);
        var across = Vector3.Cross(ray.Direction, ac);
        var scale = 1 / Vector3.Dot(ab, across);
        var from = ray.Origin - a;
        var u = Vector3.Dot(from, across) * scale;
        var around = Vector3.Cross(from, ab);
        var v = Vector3.Dot(ray.Direction, around) * scale;
        return u >= 0 && v >= 0 && u + v <= 1 ? Vector3.Dot(ac, around) * scale : float.NaN;
    }

    readonly record struct Node(Bounds Box, int First, int Count, int Next);
}
