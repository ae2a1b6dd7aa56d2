namespace Engine;

public enum ImageKind
{
    /// <summary>Stretches the center of the sprite to the rectangle. Its borders keep their size.</summary>
    Sliced,

    /// <summary>Stretches the whole sprite to the rectangle.</summary>
    Simple,

    /// <summary>Fills the rectangle without distorting the sprite, and cuts off what exceeds it.</summary>
    Covering,

    /// <summary>Like <see cref="Sliced"/>, but repeats the center instead of stretching it.</summary>
    Tiled,

    /// <summary>Shows only the fraction <see cref="Image.FillAmount"/>. A sprite with borders, such as a bar, becomes shorter; others are cut off.</summary>
    Filled,
}

/// <summary>Direction in which a filled image grows. The circular ones start at the top.</summary>
public enum FillDirection { Right, Left, Up, Down, Clockwise, CounterClockwise }

/// <summary>Shows a sprite. Without a sprite, it shows the texture of its material. Without both, it is invisible but still stops taps.</summary>
public sealed class Image : Graphic
{
    static readonly List<Strip> columns = [];
    static readonly List<Strip> rows = [];

    [Authored] public Sprite? Sprite { get; set => Change(ref field, value); }

    [Authored] public ImageKind Kind { get; set => Change(ref field, value); }

    /// <summary>Visible fraction from 0 to 1, for <see cref="ImageKind.Filled"/>.</summary>
    [Authored] public float FillAmount { get; set => Change(ref field, float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1)); } = 1;

    [Authored] public FillDirection FillDirection { get; set => Change(ref field, value); }

    /// <summary>True to fit the sprite into the rectangle without distortion.</summary>
    [Authored] public bool KeepsProportions { get; set => Change(ref field, value); }

    public override Texture? Texture => Sprite.OrNull()?.Texture.OrNull() ?? MaterialTexture;

    public override float PreferredWidth => Sprite.OrNull()?.Size.X ?? 0;

    public override float GetPreferredHeight(float width) => Sprite.OrNull()?.Size.Y ?? 0;

    public override void Build(TriangleList triangles)
    {
        if (Texture is null || Rect.Width <= 0 || Rect.Height <= 0) return;
        if (!Sprite.Exists())
        {
            triangles.AddQuad(Rect.Rect, new Rect(0, 0, 1, 1), Color.ToBytes());
            return;
        }
        var area = Area();
        if (Kind == ImageKind.Filled && FillDirection >= FillDirection.Clockwise)
        {
            BuildCircularFill(triangles, area);
            return;
        }

        var shown = Kind == ImageKind.Filled ? GetFilledArea(area) : Rect.Rect;
        if (Kind == ImageKind.Filled && Sprite!.Border != Vector4.Zero) area = shown;
        var border = Kind is ImageKind.Simple or ImageKind.Covering ? Vector4.Zero : Sprite!.Border;
        var isTiled = Kind == ImageKind.Tiled;
        Divide(columns, area.Min.X, area.Width, border.X, border.Z, Sprite!.Area.Width, isTiled);
        Divide(rows, area.Min.Y, area.Height, border.Y, border.W, Sprite.Area.Height, isTiled);
        var color = Color.ToBytes();
        foreach (var row in rows)
            foreach (var column in columns)
                AddQuad(triangles, column.Within(shown.Min.X, shown.Max.X), row.Within(shown.Min.Y, shown.Max.Y), color);
    }

    Rect Area()
    {
        var rect = Rect.Rect;
        if (!KeepsProportions && Kind != ImageKind.Covering) return rect;
        var scale = rect.Size / Sprite!.Size;
        var size = Sprite.Size * (Kind == ImageKind.Covering ? MathF.Max(scale.X, scale.Y) : MathF.Min(scale.X, scale.Y));
        return new Rect(rect.Min + (rect.Size - size) * Rect.Pivot, size);
    }

    /// <summary>Divides one axis of the rectangle into border, center and border, with the matching pixels of the sprite.</summary>
    void Divide(List<Strip> strips, float start, float length, float first, float last, float pixels, bool isTiled)
    {
        strips.Clear();
        var unit = 1 / Sprite!.Density;
        var borders = (first + last) * unit;
        if (borders > length) unit *= length / borders;

        var (from, to) = (start + first * unit, start + length - last * unit);
        if (first > 0) strips.Add(new Strip(start, from, 0, first));
        var middle = pixels - first - last;
        var tileLength = isTiled && middle > 0 ? middle * unit : to - from;
        // A remainder this small is a rounding error and needs no tile.
        for (var position = from; to - position > 0.001f * tileLength; position += tileLength)
        {
            var end = MathF.Min(position + tileLength, to);
            strips.Add(new Strip(position, end, first, first + middle * (end - position) / tileLength));
        }
        if (last > 0) strips.Add(new Strip(to, start + length, pixels - last, pixels));
    }

    Rect GetFilledArea(Rect area)
    {
        var hidden = area.Size * (1 - FillAmount);
        return FillDirection switch
        {
            FillDirection.Right => area with { Size = area.Size - hidden with { Y = 0 } },
            FillDirection.Left => new Rect(area.Min + hidden with { Y = 0 }, area.Size - hidden with { Y = 0 }),
            FillDirection.Up => area with { Size = area.Size - hidden with { X = 0 } },
            _ => new Rect(area.Min + hidden with { X = 0 }, area.Size - hidden with { X = 0 }),
        };
    }

    void AddQuad(TriangleList triangles, Strip column, Strip row, uint color)
    {
        if (column.To <= column.From || row.To <= row.From) return;
        var (min, max) = (ToUv(column.PixelFrom, row.PixelTo), ToUv(column.PixelTo, row.PixelFrom));
        triangles.AddQuad(new Rect(column.From, row.From, column.To - column.From, row.To - row.From), new Rect(min, max - min), color);
    }

    /// <summary>Builds a fan of triangles around the center, from the top to the end of the visible part.</summary>
    void BuildCircularFill(TriangleList triangles, Rect area)
    {
        if (FillAmount <= 0) return;
        var color = Color.ToBytes();
        var side = FillDirection == FillDirection.Clockwise ? 1 : -1;
        var middle = Add(Vector2.Zero);
        var last = Add(new Vector2(0, 1));
        for (var corner = 0.125f; corner < FillAmount; corner += 0.25f) AddEdge(corner);
        AddEdge(FillAmount);

        void AddEdge(float fraction)
        {
            var (sin, cos) = MathF.SinCos(fraction * 2 * MathF.PI);
            var next = Add(new Vector2(sin * side, cos) / MathF.Max(MathF.Abs(sin), MathF.Abs(cos)));
            triangles.AddTriangle(middle, last, next);
            last = next;
        }

        int Add(Vector2 point)
        {
            var fraction = (point + Vector2.One) / 2;
            var pixel = fraction * Sprite!.Area.Size;
            return triangles.AddVertex(new Vector3(area.Min + fraction * area.Size, 0), ToUv(pixel.X, pixel.Y), color);
        }
    }

    Vector2 ToUv(float x, float y)
    {
        var texture = Sprite!.Texture;
        return new Vector2((Sprite.Area.Min.X + x) / texture.Width, 1 - (Sprite.Area.Min.Y + y) / texture.Height);
    }

    readonly record struct Strip(float From, float To, float PixelFrom, float PixelTo)
    {
        public Strip Within(float min, float max)
        {
            var (from, to) = (MathF.Max(From, min), MathF.Min(To, max));
            var pixels = (PixelTo - PixelFrom) / (To - From);
            return new Strip(from, to, PixelFrom + (from - From) * pixels, PixelFrom + (to - From) * pixels);
        }
    }
}
