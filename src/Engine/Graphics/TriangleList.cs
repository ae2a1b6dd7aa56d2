using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Triangles that are being put together; kept and filled again rather than made anew.</summary>
public sealed class TriangleList
{
    readonly List<Vertex> vertices = [];
    readonly List<int> indices = [];

    public ReadOnlySpan<Vertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    public Span<Vertex> EditableVertices => CollectionsMarshal.AsSpan(vertices);

    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(indices);

    /// <summary>Those between which some triangles lie that were added one after the other.</summary>
    public ReadOnlySpan<Vertex> VerticesOf(int firstIndex, int indexCount)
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

    /// <summary>Adds triangles between vertices that begin at <paramref name="firstVertex"/>.</summary>
    public void AddTriangles(ReadOnlySpan<int> corners, int firstVertex)
    {
        foreach (var corner in corners) indices.Add(corner + firstVertex);
    }

    /// <summary>Fills what lies between four vertices, the first of which is given.</summary>
    public void FillQuad(int first)
    {
        AddTriangle(first, first + 1, first + 2);
        AddTriangle(first, first + 2, first + 3);
    }

    /// <summary>Divides rectangles, of which alone it consists, into columns and rows.</summary>
    public void Divide(int count)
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

    /// <summary>Takes away the vertices from a number on.</summary>
    public void Shorten(int vertexCount) => vertices.RemoveRange(vertexCount, vertices.Count - vertexCount);

    /// <summary>An upright rectangle. The texture's v grows downward, as its rows do.</summary>
    public void AddQuad(Rect rect, Rect uv, uint color)
    {
        var first = AddVertex(new Vector3(rect.Min.X, rect.Max.Y, 0), uv.Min, color);
        AddVertex(new Vector3(rect.Max, 0), new Vector2(uv.Max.X, uv.Min.Y), color);
        AddVertex(new Vector3(rect.Max.X, rect.Min.Y, 0), uv.Max, color);
        AddVertex(new Vector3(rect.Min, 0), new Vector2(uv.Min.X, uv.Max.Y), color);
        FillQuad(first);
    }

    /// <summary>One that is turned as it likes: its middle, and the ways from there to its right and its upper side.</summary>
    public void AddQuad(Vector3 middle, Vector3 right, Vector3 up, Rect uv, uint color)
    {
        var first = AddVertex(middle - right + up, uv.Min, color);
        AddVertex(middle + right + up, new Vector2(uv.Max.X, uv.Min.Y), color);
        AddVertex(middle + right - up, uv.Max, color);
        AddVertex(middle - right - up, new Vector2(uv.Min.X, uv.Max.Y), color);
        FillQuad(first);
    }
}
