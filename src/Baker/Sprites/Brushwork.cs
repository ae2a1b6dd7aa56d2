using System.Runtime.InteropServices;
using SkiaSharp;

namespace Baker.Sprites;

/// <summary>
/// Makes a drawing look painted, with several brushes from broad to fine. Strokes follow the shapes and end where the color changes, some a little later.
/// So the border between light and shadow is sharp in some places and soft in others. Fine lines stay as they are.
/// </summary>
sealed class Brushwork
{
    /// <summary>Offsets of four points around a position, in drawing units. The color at the position is compared with the colors at these points.</summary>
    static readonly Vector2[] neighborOffsets = [new(-1.5f, 0), new(1.5f, 0), new(0, -1.5f), new(0, 1.5f)];

    /// <summary>Width and height of the areas in which all strokes have the same direction, in drawing units.</summary>
    const float AreaSize = 4;

    /// <summary>Stands for pixels that brushes leave as they are. It is not a number, so it is never similar to a real color.</summary>
    static readonly Vector3 notPainted = new(float.NaN);

    /// <summary>Direction in RGB from blue to yellow. On an area of one color, some strokes are a little more yellow, others a little more blue.</summary>
    static readonly Vector3 yellow = new(0.4f, 1, -1);

    readonly SKBitmap painting;
    readonly int width, height;
    readonly uint[] original;

    /// <summary>Colors of the pixels that brushes can paint over; <see cref="notPainted"/> for all others.</summary>
    readonly Vector3[] colors;

    /// <summary>Pixels per drawing unit.</summary>
    readonly float scale;

    /// <summary>Direction of the strokes in each area of the drawing, as a unit vector. The areas are stored row by row.</summary>
    readonly Vector2[] directions;

    /// <summary>Number of areas in a row of <see cref="directions"/>.</summary>
    readonly int areasPerRow;

    // Use a fixed seed, so that a drawing gives the same result in every bake.
    readonly Random random = new(7);

    readonly PaintingStyle style;

    Brushwork(SKBitmap painting, float scale, PaintingStyle style)
    {
        (this.painting, this.scale, this.style, width, height) = (painting, scale, style, painting.Width, painting.Height);
        original = Pixels(painting).ToArray();
        colors = Array.ConvertAll(original, pixel => pixel >> 24 > 100 && Color(pixel) is var color && !IsGlint(color) && !style.IsSkin(color) ? color : notPainted);
        areasPerRow = (int)(width / scale / AreaSize) + 1;
        directions = FindDirections((int)(height / scale / AreaSize) + 1);

        // Returns true for nearly white spots, such as highlights in eyes and on steel. Brushes do not paint over them.
        static bool IsGlint(Vector3 color) => color.X + color.Y + color.Z > 2.94f;
    }

    /// <summary>Paints over a drawing.</summary>
    /// <param name="scale">Pixels per drawing unit. Below 0.4, strokes would be invisible, and the drawing stays as it is.</param>
    public static void Paint(SKBitmap drawing, float scale, PaintingStyle style)
    {
        if (scale < 0.4f) return;
        var work = new Brushwork(drawing, scale, style);
        work.PaintStrokes();
        work.RestoreLines();
    }

    void PaintStrokes()
    {
        using var canvas = new SKCanvas(painting);
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var (wide, length, apart) in style.Brushes)
        {
            var starts = new List<Vector2>();
            for (var top = 0f; top < height; top += apart * scale)
                for (var left = 0f; left < width; left += apart * scale)
                    starts.Add(new Vector2(left + random.NextSingle() * apart * scale, top + random.NextSingle() * apart * scale));
            var order = starts.ToArray();
            random.Shuffle(order);
            foreach (var start in order) Stroke(canvas, paint, start, wide / 2 * scale * Vary(1, 0.6f), length / 2 * scale);
        }
    }

    void Stroke(SKCanvas canvas, SKPaint paint, Vector2 start, float half, float length)
    {
        var color = ColorAt(start);
        // Do not start a stroke on the border between two colors. The color there is a mixture of both.
        if (!neighborOffsets.All(beside => Vector3.Distance(ColorAt(start + beside * scale), color) < 0.07f)) return;
        // Largest difference between the color of the stroke and the colors of the drawing that it paints over. Light colors allow less, because errors are
        // more visible there. Only a few strokes get a high value.
        var freedom = 1.25f - Vector3.Dot(color, new Vector3(0.3f, 0.59f, 0.11f));
        var farthest = freedom * style.Boldness * (0.045f + 0.28f * MathF.Pow(random.NextSingle(), 3));
        Vector2[] path = [.. Follow(-1).Reverse(), start, .. Follow(1)];
        if (path.Length < 5) return;

        var (left, right) = (new SKPoint[path.Length], new SKPoint[path.Length]);
        for (var i = 0; i < path.Length; i++)
        {
            var along = Vector2.Normalize(path[Math.Min(i + 1, path.Length - 1)] - path[Math.Max(i - 1, 0)]);
            var (sideways, fraction) = (new Vector2(-along.Y, along.X), i / (path.Length - 1f));
            var pressed = half * MathF.Sqrt(MathF.Min(1, fraction * 6 + 0.15f)) * MathF.Pow(MathF.Min(1, (1 - fraction) * 2.2f), 0.7f);
            (left[i], right[i]) = (Edge(path[i], sideways, pressed), Edge(path[i], -sideways, pressed));
        }
        using var outline = new SKPathBuilder();
        outline.AddPoly([.. left, .. right.Reverse()], true);
        using var shape = outline.Detach();
        paint.Color = Mix(color + Vary(0, 0.12f) * freedom * style.Variety * MathF.Min(color.Length(), 1) * yellow, Vary(0, 0.5f) * freedom * style.Variety);
        canvas.DrawPath(shape, paint);

        bool GoesOn(Vector2 position) => Vector3.Distance(ColorAt(position), color) < farthest;

        IEnumerable<Vector2> Follow(int side)
        {
            var first = DirectionAt(start) * side;
            var (position, before, maxLength, pace) = (start, first, length * Vary(1, 1), MathF.Ceiling(MathF.Max(3 * scale, half / 4)));
            for (var distance = 0f; distance < maxLength; distance += pace)
            {
                var form = DirectionAt(position);
                before = Vector2.Normalize((Vector2.Dot(form, before) < 0 ? -form : form) + before * 0.5f);
                // End a stroke that turns too far. Otherwise, it would become a swirl.
                if (Vector2.Dot(before, first) < 0.8f) yield break;
                for (var step = 1f; step <= pace; step++)
                    if (!GoesOn(position + before * step)) yield break;
                yield return position += before * pace;
            }
        }

        SKPoint Edge(Vector2 from, Vector2 direction, float maxDistance)
        {
            var distance = 0f;
            while (distance < maxDistance && GoesOn(from + direction * MathF.Min(distance + 1, maxDistance))) distance++;
            var edge = from + direction * MathF.Min(distance, maxDistance);
            return new SKPoint(edge.X, edge.Y);
        }
    }

    /// <summary>Makes a color lighter and warmer, or darker and cooler.</summary>
    /// <param name="light">From -1 (shadow) to 1 (light).</param>
    static SKColor Mix(Vector3 color, float light)
    {
        var added = light > 0 ? color * 1.35f + new Vector3(0.1f, 0.07f, -0.02f) : color * new Vector3(0.5f, 0.5f, 0.75f) + new Vector3(0.02f, 0, 0.05f);
        var mixed = Vector3.Clamp(Vector3.Lerp(color, added, MathF.Abs(light)), Vector3.Zero, Vector3.One) * 255;
        return new SKColor((byte)mixed.X, (byte)mixed.Y, (byte)mixed.Z, 153);
    }

    /// <summary>
    /// Restores fine lines, threads and patterns: pixels that differ from their neighbors on both sides. Transparency is also restored, so that the outer edge
    /// stays clean.
    /// </summary>
    void RestoreLines()
    {
        var painted = Pixels(painting);
        var thick = style.Brushes[^1].Width * 0.42f * scale;
        var (far, slant) = ((int)MathF.Max(2, thick + 0.5f), (int)MathF.Max(1, thick * 0.7f + 0.5f));
        Span<int> offsets = [far, far * width, slant * width + slant, slant * width - slant];
        for (var i = 0; i < original.Length; i++)
        {
            if (painted[i] == original[i]) continue;
            if (float.IsNaN(colors[i].X))
            {
                painted[i] = original[i];
                continue;
            }
            var (color, thin, opacity) = (Color(original[i]), 0f, original[i] >> 24);
            foreach (var path in offsets)
            {
                if (i < path || i + path >= original.Length) continue;
                var (one, other) = (Color(original[i - path]), Color(original[i + path]));
                thin = MathF.Max(thin, MathF.Min(Vector3.Distance(color, one), Vector3.Distance(color, other)) - Vector3.Distance(one, other));
            }
            var kept = Vector3.Lerp(Color(painted[i]), color, 0.85f * Math.Clamp((thin - 0.012f) / 0.04f, 0, 1)) * opacity + new Vector3(0.5f);
            painted[i] = opacity << 24 | (uint)kept.Z << 16 | (uint)kept.Y << 8 | (uint)kept.X;
        }
    }

    /// <summary>
    /// Returns the direction of the edges in each area. The angles are doubled before the directions are added up. Without this, opposite directions, which
    /// belong to the same edge, would cancel each other.
    /// </summary>
    Vector2[] FindDirections(int down)
    {
        using var small = new SKBitmap(new SKImageInfo(areasPerRow, down, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(small))
        using (var image = SKImage.FromBitmap(painting))
        {
            canvas.DrawImage(image, SKRect.Create(areasPerRow, down), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        var (pixels, edgeDirections) = (Pixels(small).ToArray(), new Vector2[areasPerRow * down]);
        for (var i = areasPerRow + 1; i < pixels.Length - areasPerRow - 1; i++)
        {
            if ((i + 1) % areasPerRow < 2) continue;
            var (x, y) = (Whole(pixels[i + 1]) - Whole(pixels[i - 1]), Whole(pixels[i + areasPerRow]) - Whole(pixels[i - areasPerRow]));
            var steep = x.LengthSquared() + y.LengthSquared();
            if (steep > 0) edgeDirections[i] = new Vector2(x.LengthSquared() - y.LengthSquared(), 2 * Vector4.Dot(x, y)) / MathF.Sqrt(steep);
        }
        foreach (var step in new[] { 1, areasPerRow, 1, areasPerRow }) edgeDirections = SumNeighbors(edgeDirections, step);
        return Array.ConvertAll(edgeDirections, static path => Vector2.Transform(Vector2.UnitY, Matrix3x2.CreateRotation(MathF.Atan2(path.Y, path.X) / 2)));

        static Vector4 Whole(uint pixel) => new(pixel & 255, pixel >> 8 & 255, pixel >> 16 & 255, pixel >> 24);
    }

    /// <summary>
    /// Smooths the directions of the brush strokes along one axis: returns for each cell of the painting the sum of the directions in the cells around it.
    /// </summary>
    /// <param name="step">Distance between neighboring cells in the list: 1 along the x axis, the length of a row along the y axis.</param>
    static Vector2[] SumNeighbors(Vector2[] directions, int step)
    {
        var (reach, spread) = (5 * step, new Vector2[directions.Length]);
        for (var start = 0; start < step; start++)
        {
            var sum = Vector2.Zero;
            for (var i = start - reach; i < directions.Length; i += step)
            {
                if (i + reach < directions.Length) sum += directions[i + reach];
                if (i - reach - step >= 0) sum -= directions[i - reach - step];
                if (i >= 0) spread[i] = sum;
            }
        }
        return spread;
    }

    Vector2 DirectionAt(Vector2 position) => directions[(int)(position.Y / scale / AreaSize) * areasPerRow + (int)(position.X / scale / AreaSize)];

    Vector3 ColorAt(Vector2 position) => position.X >= 0 && position.X < width && position.Y >= 0 && position.Y < height ? colors[(int)position.Y * width + (int)position.X] : notPainted;

    float Vary(float middle, float range) => middle + (random.NextSingle() - 0.5f) * range;

    static Vector3 Color(uint pixel) => new Vector3(pixel & 255, pixel >> 8 & 255, pixel >> 16 & 255) / Math.Max(pixel >> 24, 1);

    static Span<uint> Pixels(SKBitmap bitmap) => MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
}
