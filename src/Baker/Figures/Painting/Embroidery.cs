/*
 * Draws needlework as vector pictures, each laid out in a square of 400 units and scaled to the
 * wanted size. Paint gives the hem strip and PaintPattern a faint repeat over a whole cloth; both
 * leave the motif to PaintEmblem and differ in the thread colour and the transform they set first.
 * PaintCrest stands apart, with pictures of its own and some fixed colours beside those of the
 * sheet. Shapes are laid from back to front, so the order of the calls matters, and a name without
 * a case throws InvalidDataException.
 */
using SkiaSharp;

namespace Baker.Figures;

/// <summary>What is sewn on hems with gold thread, in one strip that repeats sideways. Its lower edge lies at the hem.</summary>
static class Embroidery
{
    /// <summary>
    /// The scale stays on the canvas after the return, here as in PaintCrest, so a caller that goes
    /// on drawing must save before and restore after.
    /// </summary>
    public static void Paint(Canvas canvas, FigureSheet sheet, float size)
    {
        canvas.Skia.Scale(size / 400f);
        var thread = Canvas.Color(sheet.Thread);
        // Both lines run 10 units past either edge, so that their ends fall outside the strip and
        // leave no gap where it repeats.
        canvas.Line("M-10,384 H410", thread, 9);
        canvas.Line("M-10,360 H410", thread, 6);
        PaintEmblem(canvas, sheet, thread);
    }

    /// <summary>The one large picture on her skirt, with a clear rim.</summary>
    public static void PaintCrest(Canvas canvas, FigureSheet sheet, float size)
    {
        canvas.Skia.Scale(size / 400f);
        var (thread, trim) = (Canvas.Color(sheet.Thread), Canvas.Color(sheet.Trim));
        switch (sheet.Crest)
        {
            case "": break;
            case "crane":
                var feathers = new SKColor(0xfa, 0xf6, 0xee);
                // The legs come first, as the body drawn later has to cover their upper ends and
                // the roots of both wings.
                canvas.Line("M130,262 L62,306 M146,268 L84,322", trim, 7);
                canvas.Fill("M190,240 C170,184 120,118 40,92 C78,114 82,124 52,128 C88,142 92,152 66,160 C104,170 110,182 88,192 C130,206 150,246 204,252Z", feathers);
                canvas.Fill("M232,228 C236,164 254,96 222,26 C208,70 198,72 190,48 C184,94 172,96 160,78 C164,136 190,206 210,244Z", feathers);
                canvas.Fill("M110,258 C160,212 226,216 262,188 C292,164 300,124 330,106 L366,104 L338,122 C318,148 310,190 284,222 C252,262 184,276 110,258Z", feathers);
                canvas.Line("M96,150 C130,164 160,196 186,232 M206,92 C212,140 216,180 222,216", thread, 5);
                canvas.Oval(330, 106, 9, 7, new SKColor(0xd8, 0x44, 0x2f));
                break;
            case "star":
                canvas.Line("M200,82 C350,82 350,318 200,318 C50,318 50,82 200,82Z", thread, 8);
                // Eight rays round 200, 200: the straight ones reach 180 units out, the slanting
                // ones about 127. The ring below is about 118 high from the centre, so even the
                // short rays cross it.
                canvas.Fill("M200,20 L222,170 L290,110 L230,178 L380,200 L230,222 L290,290 L222,230 L200,380 L178,230 L110,290 L170,222 L20,200 L170,178 L110,110 L178,170Z", trim);
                canvas.Oval(200, 200, 20, 20, new SKColor(0x1f, 0x4d, 0x63));
                break;
            case "carp":
                var (orange, fins) = (new SKColor(0xec, 0x8a, 0x34), new SKColor(0xf8, 0xcc, 0x94));
                canvas.Fill("M140,130 C80,116 40,156 26,212 C80,212 124,196 150,172Z M260,130 C320,116 360,156 374,212 C320,212 276,196 250,172Z M200,300 C170,340 130,346 112,394 C160,384 190,376 200,352 C210,376 240,384 288,394 C270,346 230,340 200,300Z", fins);
                // The body goes over the inner ends of the fins, and the pale patches and the eyes
                // go over the body.
                canvas.Fill("M200,22 C276,22 292,110 266,190 C250,250 224,290 210,326 L190,326 C176,290 150,250 134,190 C108,110 124,22 200,22Z", orange);
                canvas.Fill("M122,112 C160,146 240,146 278,112 C282,150 272,176 262,202 C224,176 176,176 138,202 C128,176 118,150 122,112Z M158,250 C184,238 216,238 242,250 L222,296 C208,288 192,288 178,296Z", new SKColor(0xfa, 0xf4, 0xea));
                foreach (var x in (int[])[158, 242]) canvas.Oval(x, 72, 11, 11, new SKColor(0x2a, 0x1a, 0x2e));
                break;
            case "red blossoms" or "white blossoms":
                // Both names share one drawing and differ only in the colour of the petals.
                var petals = sheet.Crest == "red blossoms" ? new SKColor(0xd8, 0x3a, 0x2c) : new SKColor(0xfa, 0xf4, 0xea);
                canvas.Line("M232,396 C150,330 262,270 196,196 C150,140 214,84 186,16", thread, 11);
                foreach (var (x, y, turn) in ((int, int, int)[])[(222, 352, 60), (190, 318, -70), (224, 262, 80), (200, 204, -60), (178, 160, -80), (190, 112, 70), (198, 62, -50), (186, 26, 10)])
                {
                    canvas.Skia.Save();
                    // Each leaf is drawn upright, 78 units tall, then turned about its own foot on
                    // the twig. With a turn of 60 the tip of the first goes from 222, 274 to about
                    // 290, 313. Without the save and restore the turns would add up.
                    canvas.Skia.RotateDegrees(turn, x, y);
                    canvas.Fill($"M{x},{y} C{x - 30},{y - 24} {x - 20},{y - 62} {x},{y - 78} C{x + 20},{y - 62} {x + 30},{y - 24} {x},{y}Z", thread);
                    canvas.Skia.Restore();
                }
                foreach (var (x, y, radius) in ((int, int, int)[])[(262, 316, 34), (146, 262, 38), (258, 190, 40), (136, 112, 32)])
                {
                    for (var petal = 0; petal < 5; petal++)
                    {
                        // Five petals stand a fifth of a turn apart. Adding x, taken as radians,
                        // turns each blossom differently without another number in the table. For
                        // a radius of 40 the petals' centres lie 32 units out.
                        var (sin, cos) = MathF.SinCos(petal * MathF.Tau / 5 + x);
                        canvas.Oval(x + sin * radius * 0.8f, y + cos * radius * 0.8f, radius * 0.62f, radius * 0.62f, petals);
                    }
                    canvas.Oval(x, y, radius * 0.36f, radius * 0.36f, trim);
                }
                break;
            default: throw new InvalidDataException($"There is no crest \"{sheet.Crest}\".");
        }
    }

    /// <summary>All over a cloth, woven into it and hardly seen.</summary>
    public static void PaintPattern(Canvas canvas, FigureSheet sheet, float size)
    {
        // How many emblems fit side by side: at a size of 500 each is 100 wide, a scale of 0.25.
        const int across = 5;
        var thread = Canvas.Color(Vector3.Lerp(sheet.Thread, Vector3.One, 0.4f), 0.17f);
        // Columns start at -1 because odd rows are shifted by half an emblem. Their first one then
        // begins at -200 and fills the gap on the left, while the last is cut in half by the right
        // edge, so the two halves meet when the cloth repeats sideways.
        for (var row = 0; row < 9; row++)
            for (var column = -1; column < across; column++)
            {
                canvas.Skia.Save();
                canvas.Skia.Scale(size / across / 400);
                // Counted in emblem units, as the scale is already set. Row 3, column 2 lands at
                // 2.5 * 400 = 1000 and 3 * 220 - 150 = 510. Rows are 220 apart, less than the 400
                // of an emblem's square, so they interlock.
                canvas.Skia.Translate((column + row % 2 * 0.5f) * 400, row * 220 - 150);
                PaintEmblem(canvas, sheet, thread);
                canvas.Skia.Restore();
            }
    }

    /// <summary>
    /// Draws under whatever transform the caller has set. Any further colour in here must keep the
    /// alpha of the thread, or it would stand out in the faint pattern.
    /// </summary>
    static void PaintEmblem(Canvas canvas, FigureSheet sheet, SKColor thread)
    {
        switch (sheet.Emblem)
        {
            case "waves":
                // Rings at 0 and 400 are halves that join across the seam. Their radii are 92, 64
                // and 36, each fainter than the one outside it: an alpha of 255 gives 255, 216 and
                // 178.
                for (var x = 0; x <= 400; x += 200)
                    for (var k = 0; k < 3; k++) Arc(x, 350, 92 - k * 28, thread.WithAlpha((byte)(thread.Alpha * (1 - k * 0.15f))));
                canvas.Line("M100,236 C60,236 52,190 88,180 C92,146 140,142 150,172 C184,168 186,214 156,220 C130,226 118,202 134,192", thread, 13);
                canvas.Line("M300,226 C270,226 264,196 292,190 C300,160 340,164 344,188 C366,192 362,222 340,222", thread, 12);
                break;
            case "leaves":
                canvas.Line("M100,340 C100,280 96,240 100,200 M300,340 C300,290 304,270 300,250", thread, 11);
                // The second pair of leaves is the first at 0.8 of its size. These coordinates are
                // fractions, so they are written with the invariant culture: a decimal comma would
                // break the path.
                foreach (var (x, y, grow) in ((int, int, float)[])[(100, 250, 1), (300, 290, 0.8f)])
                    canvas.Line(FormattableString.Invariant($"M{x},{y} C{x - 20 * grow},{y - 60 * grow} {x - 70 * grow},{y - 70 * grow} {x - 84 * grow},{y - 64 * grow} C{x - 80 * grow},{y - 20 * grow} {x - 40 * grow},{y} {x},{y} C{x + 20 * grow},{y - 60 * grow} {x + 70 * grow},{y - 70 * grow} {x + 84 * grow},{y - 64 * grow} C{x + 80 * grow},{y - 20 * grow} {x + 40 * grow},{y} {x},{y}Z"), thread, 11);
                break;
            case "flames":
                foreach (var (x, y) in ((int, int)[])[(100, 330), (300, 345)])
                    canvas.Line($"M{x},{y} C{x - 70},{y - 10} {x - 60},{y - 80} {x - 14},{y - 140} C{x - 16},{y - 100} {x + 20},{y - 110} {x + 24},{y - 84} C{x + 40},{y - 90} {x + 36},{y - 108} {x + 34},{y - 112} C{x + 74},{y - 60} {x + 60},{y - 10} {x},{y}Z", thread, 12);
                break;
            case "mountains":
                // Snow lies on them.
                canvas.Fill("M-10,352 L100,150 L190,290 L290,196 L410,352Z", thread);
                // The snow borrows the alpha of the thread, so it fades along with the mountains
                // in PaintPattern.
                canvas.Fill("M100,150 L146,222 L122,212 L104,236 L84,208 L62,220Z M290,196 L326,244 L304,238 L288,256 L270,232 L248,236Z", new SKColor(0xfa, 0xf4, 0xea, thread.Alpha));
                break;
            case "diamonds":
                // Halving r is integer division, exact for 74 and 50; an odd r would lose half a
                // unit in the inner diamond.
                foreach (var (x, r) in ((int, int)[])[(100, 74), (300, 50)])
                {
                    canvas.Line($"M{x},{270 - r} L{x + r},270 L{x},{270 + r} L{x - r},270Z", thread, 12);
                    canvas.Line($"M{x},{270 - r / 2} L{x + r / 2},270 L{x},{270 + r / 2} L{x - r / 2},270Z", thread, 10);
                }
                break;
            default: throw new InvalidDataException($"There is no emblem \"{sheet.Emblem}\".");
        }

        // Angles run clockwise from the right, so starting at 180 and sweeping 180 gives the upper
        // half of the circle.
        void Arc(float x, float y, float radius, SKColor color)
        {
            using var paint = new SKPaint { Color = color, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 12 };
            canvas.Skia.DrawArc(new SKRect(x - radius, y - radius, x + radius, y + radius), 180, 180, false, paint);
        }
    }
}
