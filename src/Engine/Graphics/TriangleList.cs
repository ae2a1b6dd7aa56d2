using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A list of triangles for rendering. Clear and refill it instead of creating a new one.</summary>
public sealed class TriangleList
{
    readonly List<Vertex> vertices = [];
    readonly List<int> indices = [];

    public ReadOnlySpan<Vertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    public Span<Vertex> EditableVertices => CollectionsMarshal.AsSpan(vertices);

    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(indices);

    /// <summary>Returns the vertices that a range of indices uses. The triangles must have been added one after the other.</summary>
    public ReadOnlySpan<Vertex> GetVertices(int firstIndex, int indexCount)
    {
        var (min, max) = (int.MaxValue, -1);
        foreach (var index in Indices.Slice(firstIndex, indexCount)) (min, max) = (Math.Min(min, index), Math.Max(max, index));
        return max < 0 ? [] : Vertices[min..(max + 1)];
    }

    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
    }

    public int AddVertex(Vector3 position, Vector2 uv, uint color)
    {
        vertices.Add(new Vertex(position, uv, color));
        return vertices.Count - 1;
    }

    public void AddTriangle(int a, int b, int c)
    {
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    /// <param name="corners">Indices of the corners, counted from <paramref name="firstVertex"/>.</param>
    public void AddTriangles(ReadOnlySpan<int> corners, int firstVertex)
    {
        foreach (var corner in corners) indices.Add(corner + firstVertex);
    }

    /// <summary>Adds two triangles between the vertex <paramref name="first"/> and the three after it.</summary>
    public void AddQuadIndices(int first)
    {
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first, first + 2, first + 3);
    }

    /// <summary>Divides each rectangle into <paramref name="count"/> columns and as many rows. The list must contain only rectangles.</summary>
    public void Subdivide(int count)
    {
        var rectangles = vertices.ToArray();
        Clear();
        foreach (var corners in rectangles.Chunk(4))
            for (var row = 0; row <= count; row++)
            {
                var (left, right) = (Vertex.Mix(corners[0], corners[3], (float)row / count), Vertex.Mix(corners[1], corners[2], (float)row / count));
                for (var column = 0; column <= count; column++)
                {
                    vertices.Add(Vertex.Mix(left, right, (float)column / count));
                    if (row == 0 || column == 0) continue;
                    var (here, above) = (vertices.Count - 1, vertices.Count - 2 - count);
                    AddTriangle(above - 1, above, here);
                    AddTriangle(above - 1, here, here - 1);
                }
            }
    }

    /// <summary>Removes all vertices after the first <paramref name="vertexCount"/>.</summary>
    public void RemoveVerticesAfter(int vertexCount) => vertices.RemoveRange(vertexCount, vertices.Count - vertexCount);

    /// <summary>Adds an upright rectangle. The vertical texture coordinate v grows downward, like the rows of a texture.</summary>
    public void AddQuad(Rect rect, Rect uv, uint color)
    {
        var first = AddVertex(new Vector3(rect.Min.X, rect.Max.Y, 0), uv.Min, color);
        AddVertex(new Vector3(rect.Max, 0), new Vector2(uv.Max.X, uv.Min.Y), color);
        AddVertex(new Vector3(rect.Max.X, rect.Min.Y, 0), uv.Max, color);
        AddVertex(new Vector3(rect.Min, 0), new Vector2(uv.Min.X, uv.Max.Y), color);
        AddQuadIndices(first);
    }

    /// <summary>Adds a rotated rectangle.</summary>
    /// <param name="right">Vector from the middle to the right edge.</param>
    /// <param name="up">Vector from the middle to the upper edge.</param>
    public void AddQuad(Vector3 middle, Vector3 right, Vector3 up, Rect uv, uint color)
    {
        var first = AddVertex(middle - right + up, uv.Min, color);
        AddVertex(middle + right + up, new Vector2(uv.Max.X, uv.Min.Y), color);
        AddVertex(middle + right - up, uv.Max, color);
        AddVertex(middle - right - up, new Vector2(uv.Min.X, uv.Max.Y), color);
        AddQuadIndices(first);
    }
}
