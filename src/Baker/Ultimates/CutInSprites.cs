using Baker.Sprites;
using SkiaSharp;

namespace Baker.Ultimates;

/// <summary>
/// The sprites of one cut-in (a full-screen animation before a strong attack). To save memory, each sprite contains only the area that becomes visible, with
/// the resolution that the screen needs.
/// </summary>
sealed class CutInSprites(string name)
{
    /// <summary>Size of the largest screen that the full-screen animation must fill, in UI units. It covers very wide and very high screens.</summary>
    static readonly Vector2 largestView = new(2520, 1440);

    /// <summary>Largest width or height of a sprite with a character, in pixels.</summary>
    const int MaxCharacterSize = 2040;

    /// <summary>Largest width or height of a sprite without a character, in pixels.</summary>
    const int MaxSize = 1350;

    readonly Dictionary<CutInDrawing.Layer, Shown> sprites = [];

    /// <summary>Bakes a drawing that several full-screen animations use.</summary>
    public static IEnumerable<Baked> BakeFromKit(SourceFile page, string key)
    {
        var drawing = CutInDrawing.LoadFromKit(page, null, key)!;
        var sprite = CreateSprite(drawing.Layers[0], key, drawing.Area, MathF.Min(MathF.Min(drawing.Size, 2), MaxSize / MathF.Max(drawing.Area.Width, drawing.Area.Height)));
        return DrawingSources.BakeLarge(sprite, Drawing.Draw(page, [sprite]).Single());
    }

    /// <summary>
    /// Returns the point of the drawing that is placed at the position from the animation's table, and around which the drawing turns, in drawing units.
    /// </summary>
    public static Vector2 PivotOf(CutInPart part, CutInDrawing drawing) => part.Pivot ?? drawing.Pivot;

    /// <summary>Finds out which resolution a drawing needs, and which area of it becomes visible.</summary>
    public void Add(CutInPart part, int copy, CutInDrawing drawing)
    {
        CutInRow[] rows = [.. part.RowsOf(copy)];
        var scale = rows.Max(static row => MathF.Max(MathF.Abs(row.Pose.ScaleX), MathF.Abs(row.Pose.ScaleY))) * drawing.Size;
        foreach (var layer in drawing.Sprite is null ? drawing.Layers : [])
        {
            if (sprites.TryGetValue(layer, out var existing) && existing.Scale >= scale) continue;
            var isPerson = drawing.Layers.Length > 1;
            var area = isPerson && layer.Joint is null ? SKRect.Intersect(layer.Edges, FindVisibleArea(part, drawing, rows)) : layer.Edges;
            if (area.Width <= 0 || area.Height <= 0) continue;
            var maxSize = isPerson ? MaxCharacterSize : MaxSize;
            // Do not exceed the resolution for which a drawing was made: 4 pixels per drawing unit for characters, 2 for others.
            var fineness = MathF.Min(MathF.Min(scale, isPerson ? 4 : 2), MathF.Min(maxSize / area.Width, maxSize / area.Height));
            sprites[layer] = new Shown(CreateSprite(layer, existing?.Picture.Key ?? $"{name}.{sprites.Count}", area, fineness), scale, part.IsMask);
        }
    }

    /// <summary>
    /// Returns the key of the sprite for a layer of a drawing, and the area of the drawing that the sprite contains. The key is empty if the layer is never
    /// visible.
    /// </summary>
    public (string Key, SKRect Area) FindSprite(CutInDrawing drawing, CutInDrawing.Layer layer)
        => drawing.Sprite is { } shared ? (shared, layer.Edges) : sprites.TryGetValue(layer, out var local) ? (local.Picture.Key, local.Picture.Area) : ("", default);

    /// <summary>All masks share a texture, and so do all small sprites.</summary>
    public IEnumerable<Baked> Bake()
    {
        var (together, alone) = (sprites.Values.Where(static shown => shown.IsMask || shown.Picture.IsSmall), sprites.Values.Where(static shown => !shown.IsMask && !shown.Picture.IsSmall));
        return together.GroupBy(static shown => shown.IsMask, static shown => shown.Picture).SelectMany(sheet => SpriteAtlas.BakeAll(sheet.Key ? $"{name}.masks" : $"{name}.parts", [.. sheet]))
            .Concat(alone.SelectMany(static local => DrawingSources.BakeLarge(local.Picture, Drawing.Draw(local.Picture.Source, [local.Picture]).Single())));
    }

    /// <summary>Sprites normally have two pixels per unit. Use one pixel if the sprite would be too large.</summary>
    static SpriteDefinition CreateSprite(CutInDrawing.Layer layer, string key, SKRect area, float fineness)
    {
        var sprite = new SpriteDefinition(layer.Source, key, area, area.Width * fineness / 2, SKRect.Empty);
        return sprite.PixelWidth > area.Width * fineness * 0.75f ? sprite : sprite with { Width = area.Width * fineness };
    }

    /// <summary>Returns the area of a drawing that is visible on the screen at least once during the full-screen animation, in drawing units.</summary>
    static SKRect FindVisibleArea(CutInPart part, CutInDrawing drawing, CutInRow[] rows)
    {
        var pivot = PivotOf(part, drawing);
        var visible = SKRect.Empty;
        foreach (var (_, pose, _) in rows)
        {
            if (pose.ScaleX == 0 || pose.ScaleY == 0) continue;
            var (sin, cos) = MathF.SinCos(-pose.Angle * MathF.PI / 180);
            for (var corner = 0; corner < 4; corner++)
            {
                var offset = new Vector2(corner % 2 - 0.5f, corner / 2 - 0.5f) * largestView - new Vector2(pose.X, pose.Y);
                var local = new Vector2(offset.X * cos - offset.Y * sin, offset.X * sin + offset.Y * cos) / new Vector2(pose.ScaleX, pose.ScaleY) / drawing.Size;
                var point = SKRect.Create(pivot.X + local.X, pivot.Y - local.Y, 0.01f, 0.01f);
                visible = visible.IsEmpty ? point : SKRect.Union(visible, point);
            }
        }
        return visible;
    }

    /// <summary>A sprite that is visible during the full-screen animation.</summary>
    /// <param name="Scale">The largest scale at which the sprite is visible.</param>
    sealed record Shown(SpriteDefinition Picture, float Scale, bool IsMask);
}
