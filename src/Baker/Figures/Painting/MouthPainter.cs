/*
 * Paints a mouth from a table of shapes, in which Paint sends shut ones to Close and parted ones
 * to Open. Close builds two lips round a sinking line, while Open clips tongue and teeth to an
 * outline and then strokes it. Both work under the scale that Paint sets and leaves on the canvas,
 * so the caller must save and restore around it.
 */
using SkiaSharp;

namespace Baker.Figures;

/// <summary>Paints a mouth round 0, 0: lips of her own colour, the upper one in their shade, and the line between them.</summary>
sealed class MouthPainter(Canvas canvas, FigureSheet sheet)
{
    static readonly SKColor inside = new(0x7a, 0x2a, 0x34);
    static readonly SKColor tongue = new(0xdc, 0x78, 0x70);
    static readonly SKColor teeth = new(0xfd, 0xf6, 0xee);

    /// <summary>
    /// Roughly a third of reddened skin stays in the lip colour, so it suits the face it is painted
    /// on.
    /// </summary>
    readonly Vector3 lips = Vector3.Lerp(sheet.Skin * new Vector3(0.90f, 0.62f, 0.58f), sheet.Lips, 0.65f);
    readonly SKColor line = Canvas.Color(sheet.Skin * new Vector3(0.44f, 0.20f, 0.20f));

    public void Paint(MouthShape mouth)
    {
        canvas.Skia.Scale(1.26f * sheet.Mouth, 1.26f);
        // Height grows downward, so a negative corner is a raised one. A Smile of 1 gives -6, and
        // Calm then sinks its middle to 3.9.
        var corner = -2 - 4 * sheet.Smile;
        switch (mouth)
        {
            case MouthShape.Calm: Close(corner, corner, 1.5f - corner * 0.4f); break;
            case MouthShape.Smile: Close(-9, -9, 7, 1.25f); break;
            case MouthShape.Firm: Close(1.5f, 1.5f, -2.5f); break;
            case MouthShape.Frown: Close(4, 4, -4.5f, 0.9f); break;
            case MouthShape.Wry: Close(1, -7, 3, 1.1f); break;
            case MouthShape.Beam: Open("M-27,-7 C-14,0 14,0 27,-7 C21,15 -21,15 -27,-7Z", upper: 7); break;
            case MouthShape.Grin: Open("M-25,-8 C-12,-3 12,-3 25,-8 C22,19 -22,19 -25,-8Z", upper: 0, lower: 9); break;
            case MouthShape.Laugh: Open("M-28,-10 C-13,-4 13,-4 28,-10 C26,27 -26,27 -28,-10Z", upper: -1, lower: 13); break;
            case MouthShape.Shout: Open("M-16,-8 C-8,-15 8,-15 16,-8 C24,14 16,17 0,16 C-16,17 -24,14 -16,-8Z", upper: -7, lower: 13); break;
            // The default bounds put teeth and tongue far outside the outline, where the clip
            // removes them.
            case MouthShape.Round: Open("M0,-9 C11,-9 11,12 0,12 C-11,12 -11,-9 0,-9Z"); break;
            case MouthShape.Clenched:
                // An upper bound of 20 lies below the whole outline, so teeth fill it.
                Open("M-22,-5 C-10,-9 10,-9 22,-5 C24,9 12,9 0,8 C-12,9 -24,9 -22,-5Z", upper: 20);
                // Open leaves its own scale of 1.14 on the canvas, which makes these gaps fit the
                // outline just drawn.
                canvas.Line("M-21,1 C-8,0 8,0 21,1 M-11,-6 V7 M0,-7 V7 M11,-6 V7", Canvas.Color(sheet.Skin * new Vector3(0.6f, 0.4f, 0.4f), 0.7f), 1.1f);
                break;
        }
    }

    /// <param name="middle">How far the line sinks between its corners.</param>
    void Close(float left, float right, float middle, float wide = 1)
    {
        var (corner, full) = (26 * wide, 3.4f + 1.6f * sheet.Full);
        // With Full at 1 the fullness is 5, so a middle of 2.3 puts the upper lip's edge at -1.95
        // and the lower one's at 11.8.
        var (upper, lower) = (middle - full * 0.85f, middle + full * 1.9f);
        canvas.Oval(0, lower + 5, 12, 2.6f, Canvas.Color(sheet.Skin * new Vector3(0.72f, 0.48f, 0.44f), 0.5f), 2);
        // Both lips share the lower curve of this path, so no skin shows between them. Its control
        // points lie at 1.33 times the middle because a cubic takes three quarters of its midpoint
        // from them: with corners at 0 it passes through the middle.
        canvas.Fill(FormattableString.Invariant($"M{-corner * 0.9f},{left} Q-11,{middle + (upper - middle) * 1.5f} -5,{upper} Q0,{upper + full * 0.5f} 5,{upper} Q11,{middle + (upper - middle) * 1.5f} {corner * 0.9f},{right} C10,{middle * 1.33f} -10,{middle * 1.33f} {-corner * 0.9f},{left}Z"),
            Canvas.Color(lips * 0.84f), 0.8f);
        canvas.Fill(FormattableString.Invariant($"M{-corner * 0.8f},{left * 0.7f + middle * 0.3f} C-11,{lower + full * 0.4f} 11,{lower + full * 0.4f} {corner * 0.8f},{right * 0.7f + middle * 0.3f} C10,{middle * 1.33f} -10,{middle * 1.33f} {-corner * 0.8f},{left * 0.7f + middle * 0.3f}Z"),
            Canvas.Color(lips), 0.8f);
        canvas.Oval(-2, middle + full, 6, 1.5f, new SKColor(255, 240, 230, 130), 0.8f);
        // Comes last to cover the seam, and runs past the lips, which end at 0.9 and 0.8 of the
        // corner.
        canvas.Sweep(line, 3.2f, new(-corner, left), new(-10, middle * 1.33f), new(10, middle * 1.33f), new(corner, right));
    }

    /// <param name="upper">Where her upper teeth end; far up they are hidden.</param>
    /// <param name="lower">Where her tongue lies.</param>
    void Open(string outline, float upper = -99, float lower = 99)
    {
        // Seen from across an arena, too.
        canvas.Skia.Scale(1.14f);
        canvas.Oval(0, 20, 10, 2.4f, Canvas.Color(sheet.Skin * new Vector3(0.76f, 0.54f, 0.48f), 0.4f), 2);
        using (var shape = SKPath.ParseSvgPathData(outline))
        {
            canvas.Skia.Save();
            canvas.Skia.ClipPath(shape, antialias: true);
            canvas.Skia.DrawColor(inside);
            canvas.Oval(0, lower + 6, 14, 9, tongue);
            // The edge of the teeth bows: for an upper of -1 it is at -5 at the sides and about
            // -1.25 in the middle.
            canvas.Fill(FormattableString.Invariant($"M-30,-30 H30 V{upper - 4} C14,{upper + 1} -14,{upper + 1} -30,{upper - 4}Z"), teeth);
            canvas.Skia.Restore();
        }
        // Stroked outside the clip, which would have cut off the outer half of the line.
        canvas.Line(outline, Canvas.Color(lips * 0.72f), 2);
    }
}
