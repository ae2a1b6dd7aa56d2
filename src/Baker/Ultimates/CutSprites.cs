using Baker.Sprites;
using SkiaSharp;

namespace Baker.Ultimates;

/// <summary>The sprites of one cut-in. Each has only the resolution and the area that the screen shows.</summary>
sealed class CutSprites(string name)
{
    /// <summary>Size of the area that cut-ins must fill, in UI units. It covers very wide and very high screens.</summary>
    static readonly Vector2 view = new(2520, 1440);

    /// <summary>Largest width or height of a sprite with a character, in pixels.</summary>
    const int Most = 2040;

    /// <summary>Largest width or height of any other sprite, in pixels.</summary>
    const int Enough = 1350;

    readonly Dictionary<CutPicture.Layer, Shown> shown = [];

    /// <summary>Bakes a drawing from the kit that several cut-ins use.</summary>
    public static IEnumerable<Baked> BakePage(SourceFile page, string key)
    {
        var drawing = CutPicture.Whole(page, null, key)!;
        var picture = PictureOf(drawing.Layers[0], key, drawing.Area, MathF.Min(MathF.Min(drawing.Size, 2), Enough / MathF.Max(drawing.Area.Width, drawing.Area.Height)));
        return DrawingSources.BakeLarge(picture, Drawing.Draw(page, [picture]).Single());
    }

    /// <summary>Returns the point of the drawing that is placed, and around which it turns, in drawing units.</summary>
    public static Vector2 AboutOf(CutPart part, CutPicture drawing) => part.About ?? drawing.Middle;

    /// <summary>Finds out which resolution a drawing needs, and which area of it becomes visible.</summary>
    public void Add(CutPart part, int copy, CutPicture drawing)
    {
        CutRow[] rows = [.. part.RowsOf(copy)];
        var scale = rows.Max(static row => MathF.Max(MathF.Abs(row.Pose.ScaleX), MathF.Abs(row.Pose.ScaleY))) * drawing.Size;
        foreach (var layer in drawing.Sprite is null ? drawing.Layers : [])
        {
            if (shown.TryGetValue(layer, out var known) && known.Scale >= scale) continue;
            var isPerson = drawing.Layers.Length > 1;
            var area = isPerson && layer.Joint is null ? SKRect.Intersect(layer.Edges, SeenOf(part, drawing, rows)) : layer.Edges;
            if (area.Width <= 0 || area.Height <= 0) continue;
            var most = isPerson ? Most : Enough;
            // Do not exceed the resolution for which a drawing was made: 4 pixels per unit for characters, 2 for others.
            var fineness = MathF.Min(MathF.Min(scale, isPerson ? 4 : 2), MathF.Min(most / area.Width, most / area.Height));
            shown[layer] = new Shown(PictureOf(layer, known?.Picture.Key ?? $"{name}.{shown.Count}", area, fineness), scale, part.IsMask);
        }
    }

    /// <summary>
    /// Returns the key of the sprite for a layer, and the area of the drawing that it contains. The key is empty if the layer is never visible.
    /// </summary>
    public (string Key, SKRect Area) Of(CutPicture drawing, CutPicture.Layer layer)
        => drawing.Sprite is { } shared ? (shared, layer.Edges) : shown.TryGetValue(layer, out var own) ? (own.Picture.Key, own.Picture.Area) : ("", default);

    /// <summary>All masks share a texture, and so do all small sprites.</summary>
    public IEnumerable<Baked> Bake()
    {
        var (together, alone) = (shown.Values.Where(static shown => shown.IsMask || shown.Picture.IsSmall), shown.Values.Where(static shown => !shown.IsMask && !shown.Picture.IsSmall));
        return together.GroupBy(static shown => shown.IsMask, static shown => shown.Picture).SelectMany(sheet => Sheet.BakeAll(sheet.Key ? $"{name}.masks" : $"{name}.parts", [.. sheet]))
            .Concat(alone.SelectMany(static own => DrawingSources.BakeLarge(own.Picture, Drawing.Draw(own.Picture.Source, [own.Picture]).Single())));
    }

    /// <summary>Sprites normally have two pixels per unit. Use one where two would be too many.</summary>
    static Picture PictureOf(CutPicture.Layer layer, string key, SKRect area, float fineness)
    {
        var picture = new Picture(layer.Source, key, area, area.Width * fineness / 2, SKRect.Empty);
        return picture.PixelWidth > area.Width * fineness * 0.75f ? picture : picture with { Width = area.Width * fineness };
    }

    /// <summary>Returns the area of a drawing that is on the screen at any time, in drawing units.</summary>
    static SKRect SeenOf(CutPart part, CutPicture drawing, CutRow[] rows)
    {
        var about = AboutOf(part, drawing);
        var seen = SKRect.Empty;
        foreach (var (_, pose, _) in rows)
        {
            if (pose.ScaleX == 0 || pose.ScaleY == 0) continue;
            var (sin, cos) = MathF.SinCos(-pose.Angle * MathF.PI / 180);
            for (var corner = 0; corner < 4; corner++)
            {
                var way = new Vector2(corner % 2 - 0.5f, corner / 2 - 0.5f) * view - new Vector2(pose.X, pose.Y);
                var own = new Vector2(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos) / new Vector2(pose.ScaleX, pose.ScaleY) / drawing.Size;
                var point = SKRect.Create(about.X + own.X, about.Y - own.Y, 0.01f, 0.01f);
                seen = seen.IsEmpty ? point : SKRect.Union(seen, point);
            }
        }
        return seen;
    }

    /// <param name="Scale">The largest scale at which the sprite is visible.</param>
    sealed record Shown(Picture Picture, float Scale, bool IsMask);
}
