/*
 * Paints a translucent seam band, a line of thread along it and then one of five emblems above,
 * all in fixed coordinates on a 400-unit-wide tile. Paint sets the scale that PaintEmblem and its
 * local Arc rely on. Shapes that touch the left and right edges must match there, or the repeated
 * strip shows a break.
 */
using SkiaSharp;

namespace Baker.Models;

/// <summary>Paints the embroidery of hems as a strip that repeats horizontally. Its lower edge is the edge of the hem.</summary>
static class Embroidery
{
    public static void Paint(Canvas canvas, CharacterParameters parameters, float size)
    {
        canvas.Skia.Scale(size / 400f);
        var thread = Canvas.Color(parameters.Thread);
        // The hem is folded and sewn, so paint a dark seam above its edge.
        canvas.Fill("M-10,340 H410 V400 H-10Z", new SKColor(0x1c, 0x08, 0x2c, 128));
        // Starting at -10 and ending at 410 keeps the round ends of the line outside the tile, so
        // the thread runs on unbroken when the strip repeats.
        canvas.Line("M-10,360 H410", thread, 6);
        PaintEmblem(canvas, parameters, thread);
    }

    /// <summary>
    /// Emblems are painted over the seam, and several reach down into it. An empty name throws
    /// here, unlike an empty crest.
    /// </summary>
    static void PaintEmblem(Canvas canvas, CharacterParameters parameters, SKColor thread)
    {
        switch (parameters.Emblem)
        {
            case "waves":
                // The arcs at 0 and 400 are each cut in half by the edge and complete each other
                // in the next tile. Radii are 92, 64 and 36, with opacity falling to 85% and 70%.
                // With half the stroke, the largest reaches 98 of the 100 units to the midpoint,
                // so neighbors don't touch.
                for (var x = 0; x <= 400; x += 200)
                    for (var k = 0; k < 3; k++) Arc(x, 350, 92 - k * 28, thread.WithAlpha((byte)(thread.Alpha * (1 - k * 0.15f))));
                canvas.Line("M100,236 C60,236 52,190 88,180 C92,146 140,142 150,172 C184,168 186,214 156,220 C130,226 118,202 134,192", thread, 13);
                canvas.Line("M300,226 C270,226 264,196 292,190 C300,160 340,164 344,188 C366,192 362,222 340,222", thread, 12);
                break;
            case "leaves":
                canvas.Line("M100,340 C100,280 96,240 100,200 M300,340 C300,290 304,270 300,250", thread, 11);
                // The factor can give fractions, such as 300 - 84 × 0.8 = 232.8, so the text needs
                // the invariant culture: a decimal comma would split the number in two.
                foreach (var (x, y, grow) in ((int, int, float)[])[(100, 250, 1), (300, 290, 0.8f)])
                    canvas.Line(FormattableString.Invariant($"M{x},{y} C{x - 20 * grow},{y - 60 * grow} {x - 70 * grow},{y - 70 * grow} {x - 84 * grow},{
                        y - 64 * grow} C{x - 80 * grow},{y - 20 * grow} {x - 40 * grow},{y} {x},{y} C{x + 20 * grow},{y - 60 * grow} {x + 70 * grow},{y - 70 * grow} {x + 84 * grow},{
                        y - 64 * grow} C{x + 80 * grow},{y - 20 * grow} {x + 40 * grow},{y} {x},{y}Z"), thread, 11);
                break;
            case "flames":
                foreach (var (x, y) in ((int, int)[])[(100, 330), (300, 345)])
                    canvas.Line($"M{x},{y} C{x - 70},{y - 10} {x - 60},{y - 80} {x - 14},{y - 140} C{x - 16},{y - 100} {x + 20},{
                        y - 110} {x + 24},{y - 84} C{x + 40},{y - 90} {x + 36},{y - 108} {x + 34},{y - 112} C{x + 74},{y - 60} {x + 60},{y - 10} {x},{y}Z", thread, 12);
                break;
            case "mountains":
                // Paint the mountains, and then the snow on their tops.
                canvas.Fill("M-10,352 L100,150 L190,290 L290,196 L410,352Z", thread);
                // Both caps start at the exact peaks of the mountains, so move them together.
                canvas.Fill("M100,150 L146,222 L122,212 L104,236 L84,208 L62,220Z M290,196 L326,244 L304,238 L288,256 L270,232 L248,236Z", new SKColor(0xfa, 0xf4, 0xea, thread.Alpha));
                break;
            case "diamonds":
                // Both half-diagonals are even, so the integer division for the inner diamond is
                // exact: 37 and 25.
                foreach (var (x, r) in ((int, int)[])[(100, 74), (300, 50)])
                {
                    canvas.Line($"M{x},{270 - r} L{x + r},270 L{x},{270 + r} L{x - r},270Z", thread, 12);
                    canvas.Line($"M{x},{270 - r / 2} L{x + r / 2},270 L{x},{270 + r / 2} L{x - r / 2},270Z", thread, 10);
                }
                break;
            default: throw new InvalidDataException($"\"{parameters.Emblem}\" is not an emblem. Use waves, leaves, flames, mountains or diamonds.");
        }

        void Arc(float x, float y, float radius, SKColor color)
        {
            // Sweeps 180 degrees clockwise from the left end, which gives the upper half of the
            // circle, left open at the bottom.
            using var paint = new SKPaint { Color = color, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 12 };
            canvas.Skia.DrawArc(new SKRect(x - radius, y - radius, x + radius, y + radius), 180, 180, false, paint);
        }
    }
}
