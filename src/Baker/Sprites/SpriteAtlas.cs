namespace Baker.Sprites;

/// <summary>A texture atlas for small sprites. They are placed from the tallest to the shortest, each at the highest free position.</summary>
sealed class SpriteAtlas
{
    const int Width = 2048, MaxHeight = 3072;

    // Distance between sprites, in pixels. The edge of each sprite is repeated into this margin, and sprites begin at multiples of it.
    // So no neighbor becomes visible when a sprite is rendered between pixels or at an eighth of its size.
    const int Margin = 8;

    readonly List<(SpriteDefinition Picture, int X, int Y)> positions = [];

    // Height that is already filled, in pixels, for each column of the texture. A column is as wide as the margin.
    readonly int[] filledHeights = new int[Width / Margin];

    int Height => filledHeights.Max();

    /// <summary>Returns true if one texture is large enough for all sprites.</summary>
    public static bool FitInOne(IEnumerable<SpriteDefinition> sprites) => Arrange(sprites).Count <= 1;

    public static IEnumerable<Baked> BakeAll(string folder, SpriteDefinition[] sprites)
    {
        var sheets = Arrange(sprites);
        var pixels = sheets.ConvertAll(static sheet => new byte[Width * sheet.Height * 4]);
        var placements = sheets.SelectMany((sheet, i) => sheet.positions.Select(placement => (placement.Picture, placement.X, placement.Y, Target: pixels[i])));
        // Open each drawing only once, even if its sprites are in several textures.
        placements.GroupBy(static placement => placement.Picture.Source).AsParallel().ForAll(static spritesOfDrawing =>
        {
            foreach (var (placement, drawn) in spritesOfDrawing.Zip(Drawing.Draw(spritesOfDrawing.Key, spritesOfDrawing.Select(static placement => placement.Picture))))
                Copy(drawn, placement.Picture.PixelWidth, placement.Picture.PixelHeight, placement.Target, placement.X, placement.Y);
        });
        return sheets.AsParallel().AsOrdered().SelectMany((sheet, i) => sheet.Bake($"{folder}/{i}", pixels[i]));
    }

    static List<SpriteAtlas> Arrange(IEnumerable<SpriteDefinition> sprites)
    {
        var sheets = new List<SpriteAtlas>();
        foreach (var sprite in sprites.OrderByDescending(sprite => sprite.PixelHeight).ThenBy(sprite => sprite.Key, StringComparer.Ordinal))
            if (sheets.Count == 0 || !sheets[^1].TryAdd(sprite))
            {
                sheets.Add(new SpriteAtlas());
                sheets[^1].TryAdd(sprite);
            }
        return sheets;
    }

    bool TryAdd(SpriteDefinition sprite)
    {
        var (strips, height) = (Align(sprite.PixelWidth) / Margin + 2, Align(sprite.PixelHeight) + 2 * Margin);
        var (top, first) = Enumerable.Range(0, filledHeights.Length - strips + 1).Min(first => (filledHeights.Skip(first).Take(strips).Max(), first));
        if (top + height > MaxHeight) return false;
        positions.Add((sprite, first * Margin + Margin, top + Margin));
        filledHeights.AsSpan(first, strips).Fill(top + height);
        return true;
    }

    static int Align(int length) => (length + Margin - 1) / Margin * Margin;

    IEnumerable<Baked> Bake(string key, byte[] pixels)
    {
        var bytes = TextureFile.Write(Width, Height, pixels);
        yield return new Baked("texture", key, bytes);
        foreach (var (sprite, left, top) in positions) yield return new Baked("sprite", sprite.Key, bytes, sprite.CreateEntry(key, Height, left, top).ToString());
    }

    static void Copy(byte[] source, int width, int height, byte[] target, int left, int top)
    {
        for (var row = -Margin; row < height + Margin; row++)
        {
            var from = source.AsSpan(Math.Clamp(row, 0, height - 1) * width * 4, width * 4);
            var to = target.AsSpan(((top + row) * Width + left) * 4);
            from.CopyTo(to);
            for (var i = 0; i < Margin; i++)
            {
                from[..4].CopyTo(target.AsSpan(((top + row) * Width + left - 1 - i) * 4));
                from[^4..].CopyTo(to[((width + i) * 4)..]);
            }
        }
    }
}
