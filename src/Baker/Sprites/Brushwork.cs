using System.Runtime.InteropServices;
using SkiaSharp;

namespace Baker.Sprites;

/// <summary>Paints a drawing anew with a brush: broad strokes first, then finer ones wherever the broad ones missed something.</summary>
sealed class Brushwork
{
    /// <summary>How wide each brush is, and how far a colour may be off before that brush paints it over.</summary>
    static readonly (float Width, float Care)[] brushes = [(64, 0), (30, 0.035f), (14, 0.045f), (7, 0.06f), (3, 0.09f)];

    readonly SKBitmap drawing, canvas;
    readonly int width, height;

    // The same drawing always becomes the same painting.
    readonly Random chance = new(7);

    Brushwork(SKBitmap drawing)
    {
        (this.drawing, width, height) = (drawing, drawing.Width, drawing.Height);
        canvas = new SKBitmap(drawing.Info);
    }

    /// <param name="drawing">Its opacity stays.</param>
    public static SKBitmap Paint(SKBitmap drawing)
    {
        var work = new Brushwork(drawing);
        var forms = Soften(drawing, brushes[0].Width / 2);
        foreach (var (brush, care) in brushes)
        {
            var colors = Soften(drawing, brush * 0.22f);
            work.Cover(brush, care, colors, forms);
            forms.Dispose();
            forms = colors;
        }
        forms.Dispose();
        work.Finish();
        return work.canvas;
    }

    /// <param name="forms">What a broader brush sees: its strokes follow that.</param>
    void Cover(float brush, float care, SKBitmap colors, SKBitmap forms)
    {
        ReadOnlySpan<byte> wanted = colors.GetPixelSpan(), shape = forms.GetPixelSpan(), painted = canvas.GetPixelSpan();
        var apart = Math.Max((int)(brush * 0.7f), 2);
        var starts = new List<Vector2>();
        for (var top = 0; top < height; top += apart)
            for (var left = 0; left < width; left += apart)
            {
                var place = new Vector2(left + chance.NextSingle() * apart, top + chance.NextSingle() * apart);
                if (wanted[Index(place) + 3] > 0 && (care == 0 || Vector3.Distance(At(wanted, place), At(painted, place)) > care)) starts.Add(place);
            }
        var order = starts.ToArray();
        chance.Shuffle(order);
        foreach (var start in order) Stroke(brush, At(wanted, start), Follow(start, brush, wanted, shape));
    }

    /// <summary>Each hair of the brush has taken up a little more or less of the colour, and touches down and leaves at another place.</summary>
    void Stroke(float brush, Vector3 color, List<Vector2> way)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(canvas.GetPixelSpan());
        Span<uint> tones = stackalloc uint[(int)brush + 2];
        Span<float> early = stackalloc float[tones.Length], late = stackalloc float[tones.Length];
        color *= 255 * Stray(1, 0.05f);
        for (var hair = 0; hair < tones.Length; hair++)
        {
            var own = Vector3.Clamp(color * Stray(1, 0.07f), Vector3.Zero, new Vector3(255));
            tones[hair] = 0xFF000000 | (uint)own.Z << 16 | (uint)own.Y << 8 | (uint)own.X;
            (early[hair], late[hair]) = (Stray(0, brush * 0.6f), Stray(0, brush * 0.6f));
        }

        var half = brush / 2;
        for (var i = 1; i < way.Count; i++)
        {
            var (from, length) = (way[i - 1], Vector2.Distance(way[i], way[i - 1]));
            var along = (way[i] - from) / length;
            var (low, high) = (Vector2.Min(from, way[i]) - new Vector2(half), Vector2.Max(from, way[i]) + new Vector2(half));
            for (var y = Math.Max((int)low.Y, 0); y <= Math.Min((int)high.Y, height - 1); y++)
                for (var x = Math.Max((int)low.X, 0); x <= Math.Min((int)high.X, width - 1); x++)
                {
                    var place = new Vector2(x, y) - from;
                    var (far, aside) = (Vector2.Dot(place, along), place.Y * along.X - place.X * along.Y);
                    if (MathF.Abs(aside) > half) continue;
                    var hair = (int)(aside + half + 0.5f);
                    // The parts of a bent stroke overlap a little.
                    if (far < (i == 1 ? early[hair] : -0.2f * half) || far > length + (i == way.Count - 1 ? late[hair] : 0.2f * half)) continue;
                    pixels[y * width + x] = tones[hair];
                }
        }
    }

    /// <summary>Along the edges of what is painted, as far as its colour lasts.</summary>
    List<Vector2> Follow(Vector2 start, float brush, ReadOnlySpan<byte> wanted, ReadOnlySpan<byte> shape)
    {
        var color = At(wanted, start);
        List<Vector2> way = [start];
        for (var (i, place, before) = (0, start, Vector2.UnitX); i < 6; i++)
        {
            var along = new Vector2(
                Light(shape, place - 2 * Vector2.UnitY) - Light(shape, place + 2 * Vector2.UnitY),
                Light(shape, place + 2 * Vector2.UnitX) - Light(shape, place - 2 * Vector2.UnitX));
            if (Vector2.Dot(along, before) < 0) along = -along;
            // Where there is no edge, the hand goes on as before.
            before = Vector2.Normalize(along + before * 0.012f);
            place += before * brush * 0.6f;
            if (i > 0 && Vector3.Distance(At(wanted, place), color) > 0.07f) break;
            way.Add(place);
        }
        return way;
    }

    /// <summary>Where two colours meet sharply, and where no stroke went, the drawing shines through, so that things keep their edges.</summary>
    void Finish()
    {
        using var soft = Soften(drawing, 3);
        ReadOnlySpan<byte> drawn = drawing.GetPixelSpan(), around = soft.GetPixelSpan();
        var painted = canvas.GetPixelSpan();
        for (var i = 0; i < painted.Length; i += 4)
        {
            var edge = Math.Abs(drawn[i] - around[i]) + Math.Abs(drawn[i + 1] - around[i + 1]) + Math.Abs(drawn[i + 2] - around[i + 2]);
            var share = painted[i + 3] == 0 ? 1 : Math.Clamp((edge - 12) / 40f, 0, 0.85f);
            for (var part = i; part < i + 3; part++) painted[part] = (byte)float.Lerp(painted[part] * drawn[i + 3] / 255f, drawn[part], share);
            painted[i + 3] = drawn[i + 3];
        }
    }

    public static SKBitmap Soften(SKBitmap drawing, float by)
    {
        var soft = new SKBitmap(drawing.Info);
        using var onto = new SKCanvas(soft);
        using var paint = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(by, by, SKShaderTileMode.Clamp) };
        onto.DrawBitmap(drawing, 0, 0, new SKSamplingOptions(), paint);
        return soft;
    }

    float Stray(float middle, float range) => middle + (chance.NextSingle() - 0.5f) * range;

    float Light(ReadOnlySpan<byte> pixels, Vector2 place) => Vector3.Dot(At(pixels, place), new Vector3(0.3f, 0.59f, 0.11f));

    /// <summary>The colour there, however transparent it is.</summary>
    Vector3 At(ReadOnlySpan<byte> pixels, Vector2 place)
    {
        var i = Index(place);
        return new Vector3(pixels[i], pixels[i + 1], pixels[i + 2]) / Math.Max(pixels[i + 3], (byte)1);
    }

    int Index(Vector2 place) => (Math.Clamp((int)place.Y, 0, height - 1) * width + Math.Clamp((int)place.X, 0, width - 1)) * 4;
}
