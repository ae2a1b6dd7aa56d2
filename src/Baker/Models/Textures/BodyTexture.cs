using SkiaSharp;

namespace Baker.Models;

/// <summary>
/// Paints the texture of hair and clothes. It consists of horizontal strips with transparent backgrounds: embroidery, strands of hair, folds, a crest, leather,
/// wool and fur. The picture in each strip repeats horizontally.
/// The texture also repeats vertically. The numbers of the strips (see <see cref="Strokes"/>) begin at 2, because the shader shows no texture where the
/// coordinate v is between 1 and 1.9.
/// </summary>
static class BodyTexture
{
    /// <summary>Width and height of a strip, in drawing units.</summary>
    const int strip = 256;
    const int strips = 9;

    /// <summary>Width of the texture and height of each strip, in pixels.</summary>
    const int width = 220;

    /// <summary>Texture scale for the shader. With it, the texture coordinate v counts strips: 2 to 3 is one strip, 3 to 4 the next.</summary>
    public static readonly Vector4 Scale = new(1, 1f / strips, 0, 0);

    public static ModelBundle.TextureImage Paint(CharacterParameters parameters)
    {
        using var canvas = new Canvas(width, width * strips);
        In(Strokes.None, () =>
        {
            Folded(() => PaintDrape(canvas, -strip));
            Embroidery.Paint(canvas, parameters, strip);
        });
        In(Strokes.Strands, () => PaintStrands(canvas, parameters.Hair));
        In(Strokes.Folds, () => Folded(() => PaintFolds(canvas)));
        In(Strokes.Gathers, () => Folded(() => PaintGathers(canvas)));
        In(Strokes.Crest, () =>
        {
            PaintDrapeBehindCrest(canvas);
            Crest.Paint(canvas, parameters, strip);
        });
        In(Strokes.Leather, () => PaintLeather(canvas));
        In(Strokes.Knit, () => PaintKnit(canvas));
        In(Strokes.Fur, () => PaintFur(canvas));
        In(Strokes.Drape, () => Folded(() => PaintDrape(canvas, 0)));
        return new ModelBundle.TextureImage(width, width * strips, canvas.Finish());

        void Folded(Action paint)
        {
            using var depth = new SKPaint { Color = SKColors.White.WithAlpha((byte)(parameters.Folds * 255)) };
            canvas.Skia.SaveLayer(depth);
            paint();
            canvas.Skia.Restore();
        }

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

    /// <summary>
    /// Paints broad locks of hair, each with a dark edge and a highlight beside it, and two single hairs. The upper end of the strip stays empty, because all
    /// locks meet there, at the top of the head.
    /// </summary>
    static void PaintStrands(Canvas canvas, Vector3 hair)
    {
        var (dark, light) = (hair * new Vector3(0.46f, 0.38f, 0.56f), Vector3.Lerp(hair * 1.35f, Vector3.One, 0.16f));
        var random = new Random(5);
        for (var i = 0; i < 4; i++)
        {
            var x = (i + 0.4f * random.NextSingle()) * strip / 4f;
            Strand(light, 0.34f, 34, x + 24, 4);
            Strand(dark, 0.40f, 30, x - 8, 3);
            Strand(dark, 0.72f, 10, x, 0.5f);
        }
        for (var i = 0; i < 2; i++) Strand(dark, 0.30f, 3, (i + random.NextSingle()) * strip / 2f, 0.5f);

        void Strand(Vector3 color, float opacity, float width, float x, float blur)
        {
            var (from, until, bend) = (50 + 90 * random.NextSingle(), 190 + 66 * random.NextSingle(), 12 * random.NextSingle() - 6);
            // Paint each lock of hair three times, side by side. What leaves the texture strip on one side then continues on the other side.
            foreach (var at in (float[])[x - strip, x, x + strip])
                canvas.TaperedStroke(Canvas.Color(color, opacity), width, new(at, from), new(at + bend, float.Lerp(from, until, 0.33f)),
                    new(at - bend, float.Lerp(from, until, 0.66f)), new(at + bend, until), blur);
        }
    }

    /// <summary>
    /// Paints the folds of a sleeve, from the shoulder at the top to the end of the sleeve. The cloth creases at the elbow and hangs down from there.
    /// </summary>
    static void PaintFolds(Canvas canvas)
    {
        Fold(canvas, 16, new(44, 4), new(70, 36), new(92, 66), new(96, 106));
        Fold(canvas, 15, new(196, 2), new(168, 30), new(154, 58), new(164, 100));
        Fold(canvas, 18, new(10, 126), new(58, 114), new(108, 122), new(156, 152));
        Fold(canvas, 16, new(246, 98), new(216, 106), new(196, 122), new(178, 150));
        Fold(canvas, 20, new(72, 150), new(90, 190), new(78, 226), new(92, 268));
        Fold(canvas, 18, new(184, 168), new(200, 200), new(190, 230), new(204, 268));
    }

    /// <summary>Paints the folds on chest and waist, seen from the front: small folds above the belt, and long ones that start under the arms.</summary>
    static void PaintGathers(Canvas canvas)
    {
        foreach (var (x, lean, height) in ((float, float, float)[])[(62, -20, 84), (194, 20, 92)])
            Fold(canvas, 15, new(x, 204), new(x + lean * 0.2f, 204 - height * 0.4f), new(x + lean * 0.6f, 204 - height * 0.7f), new(x + lean * 1.5f, 204 - height));
        Fold(canvas, 17, new(30, 60), new(46, 84), new(52, 106), new(44, 138));
        Fold(canvas, 17, new(228, 56), new(210, 82), new(204, 102), new(214, 132));
        // Paint the seams between the body of the jacket and its sleeves.
        canvas.Line("M64,22 C50,44 46,70 54,104 M192,22 C206,44 210,70 202,104", new SKColor(0x1c, 0x08, 0x2c, 150), 4);
        // Paint a long fold from the shoulder blades to the belt. On the front, a collar hides it.
        Fold(canvas, 18, new(104, 58), new(118, 96), new(112, 140), new(128, 206));
    }

    /// <summary>
    /// Paints the folds of cloth that hangs from waist or shoulders. There are only a few broad folds, because many would look like stripes at a distance. The
    /// folds continue below this strip, through the embroidery.
    /// </summary>
    static void PaintDrape(Canvas canvas, float top)
    {
        foreach (var (x, from, until, lean) in ((float, float, float, float)[])[(66, 10, 500, 12), (188, 190, 500, -10)])
            Fold(canvas, 27, new(x, top + from), new(x - lean, top + float.Lerp(from, until, 0.33f)), new(x + lean, top + float.Lerp(from, until, 0.66f)), new(x + lean * 0.5f, top + until));
    }

    /// <summary>
    /// Paints the background of the large embroidered picture (crest): the same folds as on the skirt around it. They are scaled, because the picture is wider
    /// than one strip of the texture and only about half as high.
    /// </summary>
    static void PaintDrapeBehindCrest(Canvas canvas)
    {
        canvas.Skia.Save();
        canvas.Skia.Scale(1 / 1.48f, 1 / 0.56f);
        canvas.Skia.Translate(-0.26f * strip, -0.44f * strip);
        PaintDrape(canvas, 0);
        canvas.Skia.Translate(strip, 0);
        PaintDrape(canvas, 0);
        canvas.Skia.Restore();
    }

    /// <summary>Paints leather with creases, a highlight above each crease, and sewn seams along both edges.</summary>
    static void PaintLeather(Canvas canvas)
    {
        var (dark, light) = (new SKColor(0x22, 0x0c, 0x1c), new SKColor(0xff, 0xe6, 0xc4));
        foreach (var (x, y, lean) in ((float, float, float)[])[(50, 84, 12), (176, 122, -14), (78, 176, 10)])
            // Paint each crease three times, side by side. What leaves the texture strip on one side then continues on the other side.
            foreach (var at in (float[])[x - strip, x, x + strip])
            {
                Crease(light.WithAlpha(30), 18, at, y - 14, lean, 5);
                Crease(dark.WithAlpha(40), 16, at, y + 5, lean, 4);
                Crease(dark.WithAlpha(80), 4, at, y, lean, 0.5f);
            }
        foreach (var y in (float[])[26, 230])
        {
            canvas.Line(FormattableString.Invariant($"M-4,{y} H260"), dark.WithAlpha(110), 8);
            for (var x = 2; x < strip; x += 16) canvas.Line(FormattableString.Invariant($"M{x + 2},{y - 1} H{x + 9}"), light.WithAlpha(210), 4.5f);
        }

        void Crease(SKColor color, float width, float x, float y, float lean, float blur)
            => canvas.TaperedStroke(color, width, new(x - 46, y - lean), new(x - 16, y + lean * 0.4f), new(x + 16, y + lean * 0.8f), new(x + 46, y + lean), blur);
    }

    /// <summary>Paints wool in rows of stitches that interlock.</summary>
    static void PaintKnit(Canvas canvas)
    {
        const float across = strip / 14f, down = strip / 16f;
        for (var row = -1; row <= 16; row++)
            for (var column = 0; column < 14; column++)
            {
                var (x, y) = ((column + 0.5f) * across, row * down);
                foreach (var side in (int[])[-1, 1])
                {
                    canvas.TaperedStroke(new SKColor(0x2a, 0x10, 0x22, 76), 5, new(x + side, y + down * 1.25f),
                        new(x + side * 4, y + down), new(x + side * 7, y + down * 0.5f), new(x + side * across / 2, y), 0.8f);
                    canvas.TaperedStroke(new SKColor(0xff, 0xf0, 0xdc, 26), 5, new(x + side, y + down * 0.9f), new(x + side * 3, y + down * 0.6f),
                        new(x + side * 6, y + down * 0.2f), new(x + side * across / 2, y - down * 0.3f), 0.8f);
                }
            }
    }

    /// <summary>Paints small and large tufts of fur. Each casts a shadow on the next one.</summary>
    static void PaintFur(Canvas canvas)
    {
        const int tufts = 30;
        var (shade, light) = (new SKColor(0x9c, 0x78, 0x54), new SKColor(0xff, 0xfc, 0xf4));
        var random = new Random(3);
        // Paint the tufts from bottom to top, because each overlaps the one below it.
        for (var i = 0; i < tufts; i++)
        {
            var (x, y) = (i * 0.618f % 1 * strip, strip * (1.06f - i / (float)tufts));
            var (size, lean) = (0.6f + 0.9f * random.NextSingle(), 36 * random.NextSingle() - 8);
            // Paint each tuft three times, side by side. What leaves the texture strip on one side then continues on the other side.
            foreach (var at in (float[])[x - strip, x, x + strip])
            {
                Hair(shade.WithAlpha(96), 44, 0, 12, 7);
                for (var hair = -3; hair <= 3; hair++) Hair(light.WithAlpha(150), 9, hair, -3 * MathF.Abs(hair), 1.6f);

                void Hair(SKColor color, float width, float right, float lower, float blur)
                    => canvas.TaperedStroke(color, width * size, new(at + right * 3 * size, y - 40 * size), new(at + right * 5 * size, y - 22 * size),
                        new(at + (right * 7 + lean * 0.3f) * size, y + (lower - 4) * size), new(at + (right * 8 + lean) * size, y + (lower + 16) * size), blur);
            }
        }
    }

    /// <summary>
    /// Paints one fold along a curve through four points. Its shadow has a sharp edge on one side, with a highlight beside it, and fades out on the other side.
    /// </summary>
    static void Fold(Canvas canvas, float width, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        canvas.TaperedStroke(new SKColor(0x1c, 0x08, 0x2c, 62), width * 3.4f, a, b + new Vector2(width * 1.2f, 0), c + new Vector2(width * 1.7f, 0), d + new Vector2(width * 0.9f, 0), 1.5f);
        canvas.TaperedStroke(new SKColor(0x1c, 0x08, 0x2c, 84), width, a, b + new Vector2(width * 0.3f, 0), c + new Vector2(width * 0.4f, 0), d, 0.4f);
        canvas.TaperedStroke(new SKColor(255, 236, 214, 24), width * 0.7f, a - new Vector2(width * 0.6f, 0), b - new Vector2(width * 0.5f, 0), c - new Vector2(width * 0.4f, 0), d, 1.6f);
    }
}
