namespace Baker.Sprites;

/// <summary>A texture atlas for small sprites. They are placed from the tallest to the shortest, each at the highest free position.</summary>
sealed class Sheet
{
    const int Width = 2048, Tallest = 3072;

    // Distance between sprites, in pixels. The edge of each sprite is repeated into this margin, and sprites begin at multiples of it.
    // So no neighbor becomes visible when a sprite is rendered between pixels or at an eighth of its size.
    const int Margin = 8;

    readonly List<(Picture Picture, int X, int Y)> places = [];

    // Height that is already filled, for each column with the width of the margin.
    readonly int[] filled = new int[Width / Margin];

    int Height => filled.Max();

    /// <summary>Returns true if one texture is large enough for all sprites.</summary>
    public static bool HasRoomFor(IEnumerable<Picture> pictures) => Arrange(pictures).Count <= 1;

    public static IEnumerable<Baked> BakeAll(string folder, Picture[] pictures)
    {
        var sheets = Arrange(pictures);
        var pixels = sheets.ConvertAll(static sheet => new byte[Width * sheet.Height * 4]);
        var places = sheets.SelectMany((sheet, i) => sheet.places.Select(place => (place.Picture, place.X, place.Y, Target: pixels[i])));
        // Open each drawing only once, even if its sprites are in several textures.
        places.GroupBy(static place => place.Picture.Source).AsParallel().ForAll(static own =>
        {
            foreach (var (place, drawn) in own.Zip(Drawing.Draw(own.Key, own.Select(static place => place.Picture))))
                Copy(drawn, place.Picture.PixelWidth, place.Picture.PixelHeight, place.Target, place.X, place.Y);
        });
        return sheets.AsParallel().AsOrdered().SelectMany((sheet, i) => sheet.Bake($"{folder}/{i}", pixels[i]));
    }

    static List<Sheet> Arrange(IEnumerable<Picture> pictures)
    {
        var sheets = new List<Sheet>();
        foreach (var picture in pictures.OrderByDescending(picture => picture.PixelHeight).ThenBy(picture => picture.Key, StringComparer.Ordinal))
            if (sheets.Count == 0 || !sheets[^1].Fits(picture))
            {
                sheets.Add(new Sheet());
                sheets[^1].Fits(picture);
            }
        return sheets;
    }

    bool Fits(Picture picture)
    {
        var (strips, height) = (Align(picture.PixelWidth) / Margin + 2, Align(picture.PixelHeight) + 2 * Margin);
        var (top, first) = Enumerable.Range(0, filled.Length - strips + 1).Min(first => (filled.Skip(first).Take(strips).Max(), first));
        if (top + height > Tallest) return false;
        places.Add((picture, first * Margin + Margin, top + Margin));
        filled.AsSpan(first, strips).Fill(top + height);
        return true;
    }

    static int Align(int length) => (length + Margin - 1) / Margin * Margin;

    IEnumerable<Baked> Bake(string key, byte[] pixels)
    {
        var bytes = TextureFile.Write(Width, Height, pixels);
        yield return new Baked("texture", key, bytes);
        foreach (var (picture, left, top) in places) yield return new Baked("sprite", picture.Key, bytes, picture.Place(key, Height, left, top).ToString());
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
