/*
 * Draws one of four pictures, chosen by name, from SVG path strings and ovals in fixed artboard
 * coordinates. Paint scales the canvas, converts the two parameter colors and hands over to one
 * painter; both blossom names share a painter and differ only in petal color. Painters layer
 * opaque shapes, so the order of calls decides what covers what.
 */
using SkiaSharp;

namespace Baker.Models;

/// <summary>Paints the large embroidered picture on a skirt or trouser leg, on an artboard of 400 × 400. The border stays transparent.</summary>
static class Crest
{
    public static void Paint(Canvas canvas, CharacterParameters parameters, float size)
    {
        // Maps 400 drawing units to the given size, so a size of 800 doubles everything. The scale
        // is not undone here: it stays on the canvas after the call, even when no crest is
        // painted.
        canvas.Skia.Scale(size / 400f);
        var (thread, trim) = (Canvas.Color(parameters.Thread), Canvas.Color(parameters.Trim));
        switch (parameters.Crest)
        {
            // An empty name is valid and means no crest, while an unknown name throws.
            case "": break;
            case "crane": PaintCrane(canvas, thread, trim); break;
            case "star": PaintStar(canvas, thread, trim); break;
            case "carp": PaintCarp(canvas); break;
            case "red blossoms": PaintBlossoms(canvas, thread, trim, new SKColor(0xd8, 0x3a, 0x2c)); break;
            case "white blossoms": PaintBlossoms(canvas, thread, trim, new SKColor(0xfa, 0xf4, 0xea)); break;
            default: throw new InvalidDataException($"\"{parameters.Crest}\" is not a crest. Use crane, star, carp, red blossoms or white blossoms.");
        }
    }

    /// <summary>The crane flies upward, and its wings are as wide as the artboard. At a distance, only this outline shows that it is a crane.</summary>
    static void PaintCrane(Canvas canvas, SKColor thread, SKColor trim)
    {
        var feathers = new SKColor(0xfa, 0xf6, 0xee);
        canvas.Line("M192,300 L180,388 M208,300 L212,392", trim, 10);
        canvas.Fill("M200,170 C150,152 84,128 12,70 C22,122 10,152 20,206 C40,196 52,206 60,244 C80,228 92,238 104,270 C122,250 138,252 150,272 C166,252 182,250 200,254Z", feathers);
        canvas.Fill("M200,170 C250,146 316,112 388,44 C380,100 394,130 384,184 C364,176 350,188 344,226 C324,214 312,226 300,260 C282,242 266,246 252,268 C236,252 218,250 200,254Z", feathers);
        // The body comes after the legs and wings to cover the upper ends of the legs and the
        // inner edges of the wings.
        canvas.Fill("M166,186 C178,158 222,158 234,186 C242,236 226,272 222,330 L200,308 L180,330 C174,272 158,236 166,186Z", feathers);
        canvas.Line("M200,190 C240,150 166,116 190,70", feathers, 26);
        canvas.Fill("M176,74 L140,26 L200,52Z", trim);
        canvas.Oval(194, 56, 19, 13, new SKColor(0xe0, 0x3c, 0x2c));
        canvas.Line("M160,194 C122,178 84,158 50,130 M156,216 C122,208 92,198 60,190 M240,192 C278,174 316,146 350,108 M244,214 C278,204 308,190 340,172", thread, 8);
        canvas.Line("M158,234 C138,232 122,230 108,232 M242,232 C262,228 278,224 292,224", trim, 8);
    }

    /// <summary>
    /// The ring goes first so that the star lies over it. Each half is one cubic curve that reaches
    /// three quarters of its control offset, 150 × 0.75 = 112.5 sideways, against 118 up and down.
    /// The diagonal points, about 127 from the center, therefore still cross it.
    /// </summary>
    static void PaintStar(Canvas canvas, SKColor thread, SKColor trim)
    {
        canvas.Line("M200,82 C350,82 350,318 200,318 C50,318 50,82 200,82Z", thread, 8);
        canvas.Fill("M200,20 L222,170 L290,110 L230,178 L380,200 L230,222 L290,290 L222,230 L200,380 L178,230 L110,290 L170,222 L20,200 L170,178 L110,110 L178,170Z", trim);
        canvas.Oval(200, 200, 20, 20, new SKColor(0x1f, 0x4d, 0x63));
    }

    static void PaintCarp(Canvas canvas)
    {
        var (orange, fins) = (new SKColor(0xec, 0x8a, 0x34), new SKColor(0xf8, 0xcc, 0x94));
        canvas.Fill("M140,130 C80,116 40,156 26,212 C80,212 124,196 150,172Z M260,130 C320,116 360,156 374,212 C320,212 276,196 250,172Z "
            + "M200,300 C170,340 130,346 112,394 C160,384 190,376 200,352 C210,376 240,384 288,394 C270,346 230,340 200,300Z", fins);
        // The body hides the roots of the fins, and the pale markings must follow it to stay
        // visible.
        canvas.Fill("M200,22 C276,22 292,110 266,190 C250,250 224,290 210,326 L190,326 C176,290 150,250 134,190 C108,110 124,22 200,22Z", orange);
        canvas.Fill("M122,112 C160,146 240,146 278,112 C282,150 272,176 262,202 C224,176 176,176 138,202 C128,176 118,150 122,112Z "
            + "M158,250 C184,238 216,238 242,250 L222,296 C208,288 192,288 178,296Z", new SKColor(0xfa, 0xf4, 0xea));
        foreach (var x in (int[])[158, 242]) canvas.Oval(x, 72, 11, 11, new SKColor(0x2a, 0x1a, 0x2e));
    }

    static void PaintBlossoms(Canvas canvas, SKColor thread, SKColor trim, SKColor petals)
    {
        canvas.Line("M232,396 C150,330 262,270 196,196 C150,140 214,84 186,16", thread, 11);
        // Each entry is the base of a leaf on the stem and its turn in degrees; positive values
        // lean right, negative ones left.
        foreach (var (x, y, turn) in ((int, int, int)[])[(222, 352, 60), (190, 318, -70), (224, 262, 80), (200, 204, -60), (178, 160, -80), (190, 112, 70), (198, 62, -50), (186, 26, 10)])
        {
            canvas.Skia.Save();
            // Turns around the base of the leaf, so the path below can describe an upright leaf 78
            // units long. Without the restore, turns would add up from leaf to leaf.
            canvas.Skia.RotateDegrees(turn, x, y);
            canvas.Fill($"M{x},{y} C{x - 30},{y - 24} {x - 20},{y - 62} {x},{y - 78} C{x + 20},{y - 62} {x + 30},{y - 24} {x},{y}Z", thread);
            canvas.Skia.Restore();
        }
        foreach (var (x, y, radius) in ((int, int, int)[])[(262, 316, 34), (146, 262, 38), (258, 190, 40), (136, 112, 32)])
        {
            for (var petal = 0; petal < 5; petal++)
            {
                // Petals stand 72 degrees apart. Adding x, taken as radians, gives each flower a
                // different rotation without random numbers.
                var (sin, cos) = MathF.SinCos(petal * MathF.Tau / 5 + x);
                canvas.Oval(x + sin * radius * 0.8f, y + cos * radius * 0.8f, radius * 0.62f, radius * 0.62f, petals);
            }
            // Petals start 0.8 - 0.62 = 0.18 radii from the middle, so this disc of 0.36 radii
            // closes the hole between them.
            canvas.Oval(x, y, radius * 0.36f, radius * 0.36f, trim);
        }
    }
}
