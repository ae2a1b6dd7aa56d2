using System.Runtime.InteropServices;
using SkiaSharp;

namespace Baker.Sprites;

/// <summary>
/// Makes a drawing look painted, with several brushes from broad to fine. Strokes follow the shapes and end where the color changes, some a little later.
/// So the border between light and shadow is sharp in some places and soft in others. Fine lines stay as they are.
/// </summary>
sealed class Brushwork
{
    /// <summary>Points around a position, in drawing units.</summary>
    static readonly Vector2[] besides = [new(-1.5f, 0), new(1.5f, 0), new(0, -1.5f), new(0, 1.5f)];

    /// <summary>Size of the areas that share one stroke direction, in drawing units.</summary>
    const float Coarseness = 4;

    /// <summary>Color of pixels without paint. It is different from every color.</summary>
    static readonly Vector3 none = new(float.NaN);

    /// <summary>Strokes on an area of one color become a little more yellow or more blue.</summary>
    static readonly Vector3 yellow = new(0.4f, 1, -1);

    readonly SKBitmap painting;
    readonly int width, height;
    readonly uint[] drawn;

    /// <summary>Colors of the pixels that brushes can paint over; <see cref="none"/> for all others.</summary>
    readonly Vector3[] colors;

    /// <summary>Pixels per drawing unit.</summary>
    readonly float scale;

    /// <summary>Stroke direction in each area, row by row.</summary>
    readonly Vector2[] forms;

    /// <summary>Number of areas in a row of <see cref="forms"/>.</summary>
    readonly int across;

    // Use a fixed seed, so that a drawing gives the same result in every bake.
    readonly Random chance = new(7);

    readonly Manner manner;

    Brushwork(SKBitmap painting, float scale, Manner manner)
    {
        (this.painting, this.scale, this.manner, width, height) = (painting, scale, manner, painting.Width, painting.Height);
        drawn = Pixels(painting).ToArray();
        colors = Array.ConvertAll(drawn, pixel => pixel >> 24 > 100 && Color(pixel) is var color && !IsGlint(color) && !manner.IsSkin(color) ? color : none);
        across = (int)(width / scale / Coarseness) + 1;
        forms = FindForms((int)(height / scale / Coarseness) + 1);

        // Bright spots, as in eyes and on steel.
        static bool IsGlint(Vector3 color) => color.X + color.Y + color.Z > 2.94f;
    }

    /// <summary>Paints over a drawing.</summary>
    /// <param name="scale">Pixels per drawing unit. Below 0.4, strokes would be invisible, and the drawing stays as it is.</param>
    public static void Paint(SKBitmap drawing, float scale, Manner manner)
    {
        if (scale < 0.4f) return;
        var work = new Brushwork(drawing, scale, manner);
        work.Cover();
        work.KeepLines();
    }

    void Cover()
    {
        using var canvas = new SKCanvas(painting);
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var (wide, far, apart) in manner.Brushes)
        {
            var starts = new List<Vector2>();
            for (var top = 0f; top < height; top += apart * scale)
                for (var left = 0f; left < width; left += apart * scale)
                    starts.Add(new Vector2(left + chance.NextSingle() * apart * scale, top + chance.NextSingle() * apart * scale));
            var order = starts.ToArray();
            chance.Shuffle(order);
            foreach (var start in order) Stroke(canvas, paint, start, wide / 2 * scale * Stray(1, 0.6f), far / 2 * scale);
        }
    }

    void Stroke(SKCanvas canvas, SKPaint paint, Vector2 start, float half, float length)
    {
        var color = At(start);
        // Do not start on the border between two areas, where the color belongs to neither of them.
        if (!besides.All(beside => Vector3.Distance(At(start + beside * scale), color) < 0.07f)) return;
        // Errors are more visible on light colors, so strokes are more exact there. Only a few strokes go over a border.
        var freedom = 1.25f - Vector3.Dot(color, new Vector3(0.3f, 0.59f, 0.11f));
        var farthest = freedom * manner.Boldness * (0.045f + 0.28f * MathF.Pow(chance.NextSingle(), 3));
        Vector2[] way = [.. Follow(-1).Reverse(), start, .. Follow(1)];
        if (way.Length < 5) return;

        var (left, right) = (new SKPoint[way.Length], new SKPoint[way.Length]);
        for (var i = 0; i < way.Length; i++)
        {
            var along = Vector2.Normalize(way[Math.Min(i + 1, way.Length - 1)] - way[Math.Max(i - 1, 0)]);
            var (aside, share) = (new Vector2(-along.Y, along.X), i / (way.Length - 1f));
            var pressed = half * MathF.Sqrt(MathF.Min(1, share * 6 + 0.15f)) * MathF.Pow(MathF.Min(1, (1 - share) * 2.2f), 0.7f);
            (left[i], right[i]) = (Edge(way[i], aside, pressed), Edge(way[i], -aside, pressed));
        }
        using var outline = new SKPathBuilder();
        outline.AddPoly([.. left, .. right.Reverse()], true);
        using var path = outline.Detach();
        paint.Color = Mix(color + Stray(0, 0.12f) * freedom * manner.Variety * MathF.Min(color.Length(), 1) * yellow, Stray(0, 0.5f) * freedom * manner.Variety);
        canvas.DrawPath(path, paint);

        bool GoesOn(Vector2 place) => Vector3.Distance(At(place), color) < farthest;

        IEnumerable<Vector2> Follow(int side)
        {
            var first = FormAt(start) * side;
            var (place, before, most, pace) = (start, first, length * Stray(1, 1), MathF.Ceiling(MathF.Max(3 * scale, half / 4)));
            for (var far = 0f; far < most; far += pace)
            {
                var form = FormAt(place);
                before = Vector2.Normalize((Vector2.Dot(form, before) < 0 ? -form : form) + before * 0.5f);
                // End a stroke that turns too far. Otherwise, it would become a swirl.
                if (Vector2.Dot(before, first) < 0.8f) yield break;
                for (var step = 1f; step <= pace; step++)
                    if (!GoesOn(place + before * step)) yield break;
                yield return place += before * pace;
            }
        }

        SKPoint Edge(Vector2 from, Vector2 aside, float most)
        {
            var far = 0f;
            while (far < most && GoesOn(from + aside * MathF.Min(far + 1, most))) far++;
            var edge = from + aside * MathF.Min(far, most);
            return new SKPoint(edge.X, edge.Y);
        }
    }

    /// <summary>Makes a color lighter and warmer, or darker and cooler.</summary>
    /// <param name="more">From -1 (shadow) to 1 (light).</param>
    static SKColor Mix(Vector3 color, float more)
    {
        var added = more > 0 ? color * 1.35f + new Vector3(0.1f, 0.07f, -0.02f) : color * new Vector3(0.5f, 0.5f, 0.75f) + new Vector3(0.02f, 0, 0.05f);
        var mixed = Vector3.Clamp(Vector3.Lerp(color, added, MathF.Abs(more)), Vector3.Zero, Vector3.One) * 255;
        return new SKColor((byte)mixed.X, (byte)mixed.Y, (byte)mixed.Z, 153);
    }

    /// <summary>
    /// Restores fine lines, threads and patterns: pixels that differ from their neighbors on both sides. Transparency is also restored, so that the outer edge
    /// stays clean.
    /// </summary>
    void KeepLines()
    {
        var painted = Pixels(painting);
        var thick = manner.Brushes[^1].Width * 0.42f * scale;
        var (far, slant) = ((int)MathF.Max(2, thick + 0.5f), (int)MathF.Max(1, thick * 0.7f + 0.5f));
        Span<int> ways = [far, far * width, slant * width + slant, slant * width - slant];
        for (var i = 0; i < drawn.Length; i++)
        {
            if (painted[i] == drawn[i]) continue;
            if (float.IsNaN(colors[i].X))
            {
                painted[i] = drawn[i];
                continue;
            }
            var (color, thin, opacity) = (Color(drawn[i]), 0f, drawn[i] >> 24);
            foreach (var way in ways)
            {
                if (i < way || i + way >= drawn.Length) continue;
                var (one, other) = (Color(drawn[i - way]), Color(drawn[i + way]));
                thin = MathF.Max(thin, MathF.Min(Vector3.Distance(color, one), Vector3.Distance(color, other)) - Vector3.Distance(one, other));
            }
            var kept = Vector3.Lerp(Color(painted[i]), color, 0.85f * Math.Clamp((thin - 0.012f) / 0.04f, 0, 1)) * opacity + new Vector3(0.5f);
            painted[i] = opacity << 24 | (uint)kept.Z << 16 | (uint)kept.Y << 8 | (uint)kept.X;
        }
    }

    /// <summary>
    /// Returns the direction of the edges in each area. Directions are added up with doubled angles, because an edge has the same direction from both of its
    /// sides.
    /// </summary>
    Vector2[] FindForms(int down)
    {
        using var small = new SKBitmap(new SKImageInfo(across, down, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(small))
        using (var image = SKImage.FromBitmap(painting))
        {
            canvas.DrawImage(image, SKRect.Create(across, down), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        var (pixels, ways) = (Pixels(small).ToArray(), new Vector2[across * down]);
        for (var i = across + 1; i < pixels.Length - across - 1; i++)
        {
            if ((i + 1) % across < 2) continue;
            var (x, y) = (Whole(pixels[i + 1]) - Whole(pixels[i - 1]), Whole(pixels[i + across]) - Whole(pixels[i - across]));
            var steep = x.LengthSquared() + y.LengthSquared();
            if (steep > 0) ways[i] = new Vector2(x.LengthSquared() - y.LengthSquared(), 2 * Vector4.Dot(x, y)) / MathF.Sqrt(steep);
        }
        foreach (var step in new[] { 1, across, 1, across }) ways = Spread(ways, step);
        return Array.ConvertAll(ways, static way => Vector2.Transform(Vector2.UnitY, Matrix3x2.CreateRotation(MathF.Atan2(way.Y, way.X) / 2)));

        static Vector4 Whole(uint pixel) => new(pixel & 255, pixel >> 8 & 255, pixel >> 16 & 255, pixel >> 24);
    }

    /// <summary>Returns, for each area, the sum of the directions around it in one axis.</summary>
    /// <param name="step">1 for the x axis, the length of a row for the y axis.</param>
    static Vector2[] Spread(Vector2[] ways, int step)
    {
        var (reach, spread) = (5 * step, new Vector2[ways.Length]);
        for (var start = 0; start < step; start++)
        {
            var sum = Vector2.Zero;
            for (var i = start - reach; i < ways.Length; i += step)
            {
                if (i + reach < ways.Length) sum += ways[i + reach];
                if (i - reach - step >= 0) sum -= ways[i - reach - step];
                if (i >= 0) spread[i] = sum;
            }
        }
        return spread;
    }

    Vector2 FormAt(Vector2 place) => forms[(int)(place.Y / scale / Coarseness) * across + (int)(place.X / scale / Coarseness)];

    Vector3 At(Vector2 place) => place.X >= 0 && place.X < width && place.Y >= 0 && place.Y < height ? colors[(int)place.Y * width + (int)place.X] : none;

    float Stray(float middle, float range) => middle + (chance.NextSingle() - 0.5f) * range;

    static Vector3 Color(uint pixel) => new Vector3(pixel & 255, pixel >> 8 & 255, pixel >> 16 & 255) / Math.Max(pixel >> 24, 1);

    static Span<uint> Pixels(SKBitmap picture) => MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
}
