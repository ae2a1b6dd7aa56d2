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
    public static bool FitInOne(IEnumerable<SpriteDefinition> pictures) => Arrange(pictures).Count <= 1;

    public static IEnumerable<Baked> BakeAll(string folder, SpriteDefinition[] pictures)
    {
        var sheets = Arrange(pictures);
        var pixels = sheets.ConvertAll(static sheet => new byte[Width * sheet.Height * 4]);
        var places = sheets.SelectMany((sheet, i) => sheet.positions.Select(place => (place.Picture, place.X, place.Y, Target: pixels[i])));
        // Open each drawing only once, even if its sprites are in several textures.
        places.GroupBy(static place => place.Picture.Source).AsParallel().ForAll(static own =>
        {
            foreach (var (place, drawn) in own.Zip(Drawing.Draw(own.Key, own.Select(static place => place.Picture))))
                Copy(drawn, place.Picture.PixelWidth, place.Picture.PixelHeight, place.Target, place.X, place.Y);
        });
        return sheets.AsParallel().AsOrdered().SelectMany((sheet, i) => sheet.Bake($"{folder}/{i}", pixels[i]));
    }

    static List<SpriteAtlas> Arrange(IEnumerable<SpriteDefinition> pictures)
    {
        var sheets = new List<SpriteAtlas>();
        foreach (var picture in pictures.OrderByDescending(picture => picture.PixelHeight).ThenBy(picture => picture.Key, StringComparer.Ordinal))
            if (sheets.Count == 0 || !sheets[^1].TryAdd(picture))
            {
                sheets.Add(new SpriteAtlas());
                sheets[^1].TryAdd(picture);
            }
        return sheets;
    }

    bool TryAdd(SpriteDefinition picture)
    {
        var (strips, height) = (Align(picture.PixelWidth) / Margin + 2, Align(picture.PixelHeight) + 2 * Margin);
        var (top, first) = Enumerable.Range(0, filledHeights.Length - strips + 1).Min(first => (filledHeights.Skip(first).Take(strips).Max(), first));
        if (top + height > MaxHeight) return false;
        positions.Add((picture, first * Margin + Margin, top + Margin));
        filledHeights.AsSpan(first, strips).Fill(top + height);
        return true;
    }

    static int Align(int length) => (length + Margin - 1) / Margin * Margin;

    IEnumerable<Baked> Bake(string key, byte[] pixels)
    {
        var bytes = TextureFile.Write(Width, Height, pixels);
        yield return new Baked("texture", key, bytes);
        foreach (var (picture, left, top) in positions) yield return new Baked("sprite", picture.Key, bytes, picture.CreateEntry(key, Height, left, top).ToString());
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
