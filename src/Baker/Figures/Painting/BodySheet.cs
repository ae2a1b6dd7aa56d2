using SkiaSharp;

namespace Baker.Figures;

/// <summary>
/// Paints what is drawn on hair and cloth on clear ground, as strips that repeat sideways: embroidery for hems, a crest, strands, three kinds of folds, leather and wool.
/// The sheet also repeats downward, and <see cref="Strokes"/> begin at the third strip, so that a hem may reach a little beyond its embroidery.
/// </summary>
static class BodySheet
{
    const int strip = 256;
    const int strips = 8;

    /// <summary>Of the sheet, in pixels.</summary>
    const int width = 220;

    /// <summary>How much of the sheet a strip takes.</summary>
    public static readonly Vector4 Scale = new(1, 1f / strips, 0, 0);

    public static ModelBundle.Picture Paint(FigureSheet sheet)
    {
        using var canvas = new Canvas(width, width * strips);
        In(Strokes.None, () =>
        {
            PaintDrape(canvas, -strip);
            Embroidery.Paint(canvas, sheet, strip);
        });
        In(Strokes.Strands, () => PaintStrands(canvas, sheet.Hair));
        In(Strokes.Folds, () => PaintFolds(canvas, sheet));
        In(Strokes.Gathers, () => PaintGathers(canvas, sheet));
        In(Strokes.Crest, () =>
        {
            PaintDrapeBehindCrest(canvas);
            Crest.Paint(canvas, sheet, strip);
        });
        In(Strokes.Leather, () => PaintLeather(canvas));
        In(Strokes.Knit, () => PaintKnit(canvas));
        In(Strokes.Drape, () => PaintDrape(canvas, 0));
        return new ModelBundle.Picture(width, width * strips, canvas.Finish());

        void In(Strokes strokes, Action paint)
        {
            canvas.Skia.Save();
            canvas.Skia.Scale(width / (float)strip);
            canvas.Skia.Translate(0, (int)strokes % strips * strip);
            canvas.Skia.ClipRect(new SKRect(0, 0, strip, strip));
            paint();
            canvas.Skia.Restore();
        }
    }

    /// <summary>Soft broad locks, and over them single hairs, dark and light ones in turn. There are none at the crown, where they would meet.</summary>
    static void PaintStrands(Canvas canvas, Vector3 hair)
    {
        var (dark, light) = (hair * new Vector3(0.42f, 0.34f, 0.50f), Vector3.Lerp(hair * 1.3f, Vector3.One, 0.18f));
        var dice = new Random(5);
        for (var i = 0; i < 8; i++) Strand(i % 2 == 0 ? dark : light, 0.34f, 26, i * strip / 8f, 5);
        for (var i = 0; i < 36; i++) Strand(i % 2 == 0 ? dark : light, 0.15f + 0.35f * dice.NextSingle(), 2 + 4 * dice.NextSingle(), (i + dice.NextSingle()) * strip / 36f, 0.5f);

        void Strand(Vector3 color, float opacity, float width, float x, float blur)
        {
            var (from, until, bend) = (50 + 90 * dice.NextSingle(), 190 + 66 * dice.NextSingle(), 12 * dice.NextSingle() - 6);
            // What leaves the strip on one side comes back on the other.
            foreach (var at in (float[])[x - strip, x, x + strip])
                canvas.Sweep(Canvas.Color(color, opacity), width, new(at, from), new(at + bend, float.Lerp(from, until, 0.33f)), new(at - bend, float.Lerp(from, until, 0.66f)), new(at + bend, until), blur);
        }
    }

    /// <summary>Of a sleeve, from the shoulder to the hem: it creases at the elbow and hangs from there.</summary>
    static void PaintFolds(Canvas canvas, FigureSheet sheet)
    {
        Embroidery.PaintPattern(canvas, sheet, strip);
        Fold(canvas, 14, new(40, 8), new(66, 36), new(88, 62), new(94, 100));
        Fold(canvas, 12, new(18, 112), new(58, 110), new(100, 122), new(144, 148));
        Fold(canvas, 12, new(28, 144), new(62, 138), new(94, 144), new(116, 160));
        Fold(canvas, 12, new(238, 100), new(214, 106), new(196, 118), new(182, 138));
        Fold(canvas, 16, new(68, 164), new(82, 198), new(74, 226), new(86, 262));
        Fold(canvas, 14, new(136, 156), new(152, 192), new(142, 226), new(156, 262));
        Fold(canvas, 12, new(206, 166), new(216, 200), new(208, 226), new(218, 262));
    }

    /// <summary>Of what covers chest and waist, as seen from the front: cloth gathers above the belt and pulls from under the arms.</summary>
    static void PaintGathers(Canvas canvas, FigureSheet sheet)
    {
        Embroidery.PaintPattern(canvas, sheet, strip);
        foreach (var (x, lean, height) in ((float, float, float)[])[(56, -18, 78), (80, -22, 54), (178, 20, 62), (206, 16, 84)])
            Fold(canvas, 11, new(x, 200), new(x + lean * 0.2f, 200 - height * 0.4f), new(x + lean * 0.6f, 200 - height * 0.7f), new(x + lean * 1.5f, 200 - height));
        Fold(canvas, 14, new(34, 62), new(46, 84), new(50, 104), new(46, 132));
        Fold(canvas, 14, new(226, 58), new(212, 82), new(206, 100), new(212, 126));
        Fold(canvas, 12, new(208, 52), new(192, 66), new(178, 74), new(158, 78));
        // Long ones, from the shoulder blades to the belt. In front a collar lies over them.
        Fold(canvas, 15, new(96, 58), new(108, 96), new(104, 140), new(118, 204));
        Fold(canvas, 15, new(166, 84), new(152, 118), new(156, 156), new(142, 204));
    }

    /// <summary>Of what hangs from waist or shoulders. They go on below the strip, through the embroidery.</summary>
    static void PaintDrape(Canvas canvas, float top)
    {
        foreach (var (x, from, until, lean) in ((float, float, float, float)[])[(52, 10, 500, 10), (138, 120, 430, -8), (196, 40, 490, -10)])
            Fold(canvas, 15, new(x, top + from), new(x - lean, top + float.Lerp(from, until, 0.33f)), new(x + lean, top + float.Lerp(from, until, 0.66f)), new(x + lean * 0.5f, top + until));
    }

    /// <summary>The folds of the skirt go on where the crest lies: more than one strip of them, and only their lower half.</summary>
    static void PaintDrapeBehindCrest(Canvas canvas)
    {
        canvas.Skia.Save();
        canvas.Skia.Scale(1 / 1.22f, 1 / 0.56f);
        canvas.Skia.Translate(-0.39f * strip, -0.44f * strip);
        PaintDrape(canvas, 0);
        canvas.Skia.Translate(strip, 0);
        PaintDrape(canvas, 0);
        canvas.Skia.Restore();
    }

    /// <summary>Scuffed and creased by use, and sewn along both edges.</summary>
    static void PaintLeather(Canvas canvas)
    {
        var (dark, light) = (new SKColor(0x22, 0x10, 0x18), new SKColor(0xff, 0xe6, 0xc4));
        var dice = new Random(3);
        for (var i = 0; i < 34; i++) Around(10, (i % 2 == 0 ? dark : light).WithAlpha(30), 9 + 12 * dice.NextSingle(), 30 * dice.NextSingle() - 15, 5);
        for (var i = 0; i < 40; i++) Around(6, (i % 4 == 0 ? light : dark).WithAlpha(70), 1.5f + 1.5f * dice.NextSingle(), 24 * dice.NextSingle() - 12, 0.4f);
        foreach (var y in (float[])[26, 230])
        {
            canvas.Line(FormattableString.Invariant($"M-4,{y} H260"), dark.WithAlpha(110), 8);
            for (var x = 2; x < strip; x += 16) canvas.Line(FormattableString.Invariant($"M{x + 2},{y - 1} H{x + 9}"), light.WithAlpha(210), 4.5f);
        }

        // What leaves the strip on one side comes back on the other.
        void Around(float least, SKColor color, float width, float lean, float blur)
        {
            var (x, y, half) = (strip * dice.NextSingle(), 36 + 184 * dice.NextSingle(), least + 14 * dice.NextSingle());
            foreach (var at in (float[])[x - strip, x, x + strip])
                canvas.Sweep(color, width, new(at - half, y - lean), new(at - half / 3, y + lean), new(at + half / 3, y - lean), new(at + half, y + lean), blur);
        }
    }

    /// <summary>Wool: one row of stitches hangs in the other.</summary>
    static void PaintKnit(Canvas canvas)
    {
        const float across = strip / 14f, down = strip / 16f;
        for (var row = -1; row <= 16; row++)
            for (var column = 0; column < 14; column++)
            {
                var (x, y) = ((column + 0.5f) * across, row * down);
                foreach (var side in (int[])[-1, 1])
                {
                    canvas.Sweep(new SKColor(0x2a, 0x10, 0x22, 76), 5, new(x + side, y + down * 1.25f), new(x + side * 4, y + down), new(x + side * 7, y + down * 0.5f), new(x + side * across / 2, y), 0.8f);
                    canvas.Sweep(new SKColor(0xff, 0xf0, 0xdc, 26), 5, new(x + side, y + down * 0.9f), new(x + side * 3, y + down * 0.6f), new(x + side * 6, y + down * 0.2f), new(x + side * across / 2, y - down * 0.3f), 0.8f);
                }
            }
    }

    /// <summary>Shade that is crisp along the fold and melts away beside it, and the light on the ridge before it.</summary>
    static void Fold(Canvas canvas, float width, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        canvas.Sweep(new SKColor(0x26, 0x16, 0x2a, 62), width * 2.4f, a, b + new Vector2(width * 0.8f, 0), c + new Vector2(width * 1.2f, 0), d + new Vector2(width * 0.6f, 0), 5);
        canvas.Sweep(new SKColor(0x26, 0x14, 0x2a, 78), width * 0.9f, a, b + new Vector2(width * 0.3f, 0), c + new Vector2(width * 0.4f, 0), d, 0.8f);
        canvas.Sweep(new SKColor(255, 244, 226, 52), width, a - new Vector2(width * 0.6f, 0), b - new Vector2(width * 0.6f, 0), c - new Vector2(width * 0.5f, 0), d, 3);
    }
}
