using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The vertices of a text's characters, which text effects can change. Each character of the string has six, also those of tags and line breaks: top left, top
/// right, bottom right, bottom right, bottom left, top left.
/// </summary>
public sealed class TextMesh
{
    public const int VerticesPerCharacter = 6;

    static readonly int[] firstVertices = [0, 1, 2, 4];
    static readonly int[] secondVertices = [5, 1, 3, 4];

    readonly List<Vertex> corners = [];

    // The glyph of each character, without and with its outline. Both are the same if there is no outline.
    readonly List<(Glyph Letter, Glyph Outlined)> glyphs = [];

    public Span<Vertex> Corners => CollectionsMarshal.AsSpan(corners);

    /// <summary>Number of characters of the string and of all copies that effects have added, such as shadows.</summary>
    public int CharacterCount => corners.Count / VerticesPerCharacter;

    /// <summary>Number of characters of the string. They come after all copies, so they are drawn in front.</summary>
    public int OriginalCount => glyphs.Count;

    /// <summary>Returns a corner of a character.</summary>
    /// <param name="corner">0 for top left, then clockwise: top right, bottom right, bottom left.</param>
    public Vertex GetCorner(int character, int corner) => corners[character * VerticesPerCharacter + firstVertices[corner]];

    public void SetCorner(int character, int corner, Vertex vertex)
    {
        corners[character * VerticesPerCharacter + firstVertices[corner]] = vertex;
        corners[character * VerticesPerCharacter + secondVertices[corner]] = vertex;
    }

    /// <summary>Adds a copy of the string's characters directly behind them.</summary>
    public void AddCopy(Vector2 offset, Color color, bool usesTextAlpha)
    {
        var start = corners.Count - OriginalCount * VerticesPerCharacter;
        corners.InsertRange(start, Corners[start..].ToArray());
        foreach (ref var corner in Corners.Slice(start, OriginalCount * VerticesPerCharacter))
        {
            corner.Position += new Vector3(offset, 0);
            corner.Color = (usesTextAlpha ? Faded(color, corner) : color).ToBytes();
        }
    }

    /// <summary>Returns a color with its opacity multiplied by that of a vertex.</summary>
    public static Color Faded(Color color, Vertex corner) => color with { A = color.A * (corner.Color >> 24) / 255 };

    internal void Clear()
    {
        corners.Clear();
        glyphs.Clear();
    }

    /// <summary>Adds a character that starts at a point on the baseline.</summary>
    internal void Add(Vector2 start, Glyph letter, Glyph outlined, float pixelsPerUnit, uint color)
    {
        var (min, max) = (start + letter.Box.Min / pixelsPerUnit, start + letter.Box.Max / pixelsPerUnit);
        var (uvMin, uvMax) = (letter.Uv.Min, letter.Uv.Max);
        var topLeft = new Vertex(new Vector3(min.X, max.Y, 0), uvMin, color);
        var topRight = new Vertex(new Vector3(max, 0), uvMin with { X = uvMax.X }, color);
        var bottomRight = new Vertex(new Vector3(max.X, min.Y, 0), uvMax, color);
        var bottomLeft = new Vertex(new Vector3(min, 0), uvMin with { Y = uvMax.Y }, color);
        ReadOnlySpan<Vertex> six = [topLeft, topRight, bottomRight, bottomRight, bottomLeft, topLeft];
        corners.AddRange(six);
        glyphs.Add((letter, outlined));
    }

    /// <summary>Moves each character to a whole pixel, so that it is sharp.</summary>
    internal void Align(float pixelsPerUnit)
    {
        for (var i = 0; i < corners.Count; i += VerticesPerCharacter)
        {
            var pixelPosition = corners[i].Position * pixelsPerUnit;
            var shift = (pixelPosition.RoundXY() - pixelPosition) / pixelsPerUnit;
            foreach (ref var corner in Corners.Slice(i, VerticesPerCharacter)) corner.Position += shift;
        }
    }

    /// <summary>Draws all outlines behind all characters, so that no outline covers the next character.</summary>
    internal void AddTo(TriangleList triangles, Color outline)
    {
        var firstOwn = CharacterCount - OriginalCount;
        var isOutlined = outline.A > 0;
        if (isOutlined)
            for (var i = 0; i < CharacterCount; i++) AddOutlined(triangles, i, i < firstOwn ? null : outline);
        for (var i = isOutlined ? firstOwn : 0; i < CharacterCount; i++)
        {
            if (glyphs[i % OriginalCount].Letter.IsEmpty) continue;
            AddQuad(triangles, GetCorner(i, 0), GetCorner(i, 1), GetCorner(i, 2), GetCorner(i, 3));
        }
    }

    /// <summary>
    /// Adds the character with its outline. Text effects may have moved or colored the vertices of the character; the outline is changed in the same way.
    /// </summary>
    void AddOutlined(TriangleList triangles, int character, Color? outline)
    {
        var (letter, outlined) = glyphs[character % OriginalCount];
        if (letter.IsEmpty) return;
        var (topLeft, topRight, bottomRight, bottomLeft) = (GetCorner(character, 0), GetCorner(character, 1), GetCorner(character, 2), GetCorner(character, 3));
        var right = (topRight.Position - topLeft.Position) / letter.Box.Width;
        var up = (topLeft.Position - bottomLeft.Position) / letter.Box.Height;
        var (below, above) = (outlined.Box.Min - letter.Box.Min, outlined.Box.Max - letter.Box.Max);
        var (uvMin, uvMax) = (outlined.Uv.Min, outlined.Uv.Max);
        AddQuad(triangles,
            Moved(topLeft, below.X, above.Y, uvMin),
            Moved(topRight, above.X, above.Y, uvMin with { X = uvMax.X }),
            Moved(bottomRight, above.X, below.Y, uvMax),
            Moved(bottomLeft, below.X, below.Y, uvMin with { Y = uvMax.Y }));

        Vertex Moved(Vertex corner, float x, float y, Vector2 uv)
            => new(corner.Position + right * x + up * y, uv, outline is { } color ? Faded(color, corner).ToBytes() : corner.Color);
    }

    static void AddQuad(TriangleList triangles, Vertex a, Vertex b, Vertex c, Vertex d)
    {
        var first = triangles.AddVertex(a.Position, a.Uv, a.Color);
        triangles.AddVertex(b.Position, b.Uv, b.Color);
        triangles.AddVertex(c.Position, c.Uv, c.Color);
        triangles.AddVertex(d.Position, d.Uv, d.Color);
        triangles.AddQuadIndices(first);
    }
}
