/*
 * Paints one eye in layers, from the tint of the lid to the fold above it. Shut eyes are fixed ink
 * shapes that end Paint early. An open one takes its outline from EyeOutline, is squashed to its
 * openness, and clips white, iris, shade and glints to that outline before the lashes go on top.
 */
using SkiaSharp;

namespace Baker.Figures;

/// <summary>Paints an eye round 0, 0, with x growing to the outer corner.</summary>
static class EyePainter
{
    /// <summary>Thousandths of a unit for each step of its drawing.</summary>
    public const float Scale = 1.44f;

    static readonly SKColor white = new(0xfc, 0xf6, 0xf0);

    /// <summary>
    /// Since x grows outward in either eye, whatever must point the same way in both, such as gaze
    /// and glints, is multiplied by side.
    /// </summary>
    public static void Paint(Canvas canvas, FigureSheet sheet, Expression face, int side)
    {
        canvas.Oval(12, -24, 26, 11, Canvas.Color(sheet.Lids, face.Eyes == EyeShape.Open ? 0.22f : 0.10f), 5);
        var outline = EyeOutline.Of(sheet.Cut);
        switch (face.Eyes)
        {
            case EyeShape.Closed:
                canvas.Fill("M-30,4 C-15,15 13,16 32,1 L41,-1 C38,5 33,8 29,9 C11,21 -16,19 -30,4Z", FaceSheet.Ink);
                return;
            case EyeShape.Smiling:
                canvas.Fill("M-30,9 C-19,-15 15,-18 33,5 L40,8 C35,11 31,11 28,9 C12,-9 -14,-7 -30,9Z", FaceSheet.Ink);
                return;
            case EyeShape.Squeezed:
                canvas.Sweep(FaceSheet.Ink, 6, new(-25, -11), new(-8, -6), new(12, 0), new(28, 3));
                canvas.Sweep(FaceSheet.Ink, 5, new(28, 2), new(10, 4), new(-8, 9), new(-23, 16));
                return;
        }
        // Must not be zero, as the placing of the iris divides by it.
        var openness = face.Openness * sheet.Eyes;
        canvas.Skia.Save();
        canvas.Skia.Scale(1, openness);
        using (var eye = SKPath.ParseSvgPathData(outline.White))
        {
            canvas.Skia.Save();
            canvas.Skia.ClipPath(eye, antialias: true);
            canvas.Skia.DrawColor(white);
            // Lids close over the iris, which rests on the lower one and reaches a little below the upper one.
            var (top, bottom) = outline.Middle;
            var tall = (bottom - top) / 49;
            // Dividing by openness undoes the squashing, so the iris keeps its shape while the
            // lids close over it. For the Almond cut the lids are at -35.4 and 19.75: tall is
            // 1.125, the width is held to 1.10, and the centre ends at -12.2 whatever the
            // openness.
            var iris = SKMatrix.CreateScaleTranslation(Math.Clamp(tall, 0.98f, 1.10f), tall / openness, side * face.Gaze, (top * 0.58f + bottom * 0.42f) / openness);
            In(iris, () => PaintIris(canvas, sheet.Iris, side));
            canvas.Fill(outline.LidShade, new SKColor(0x4a, 0x30, 0x66, 105), 2);
            // The glints are a second pass with the same placing, as they must lie over the lid's
            // shadow, not under it.
            In(iris, () =>
            {
                canvas.Oval(side * -10, -9, 7, 8.5f, SKColors.White);
                canvas.Oval(side * 10, 14, 3.6f, 4.2f, new SKColor(255, 255, 255, 235));
            });
            canvas.Skia.Restore();
        }
        // Lashes reach beyond the white, so they wait until the clip is gone, but they still move
        // with the openness.
        canvas.Fill(outline.Lashes, FaceSheet.Ink);
        canvas.Fill(outline.LowerLashes, new SKColor(0x5b, 0x30, 0x3a, 190));
        canvas.Skia.Restore();
        // Drawn after the last restore, so the fold stays in place when the eye narrows.
        var (a, b, c, d) = outline.Fold;
        canvas.Sweep(Canvas.Color(sheet.Skin * new Vector3(0.56f, 0.34f, 0.34f), 0.45f), 2.4f, a, b, c, d);

        void In(SKMatrix place, Action paint)
        {
            canvas.Skia.Save();
            canvas.Skia.Concat(place);
            paint();
            canvas.Skia.Restore();
        }
    }

    /// <summary>Dark under the lid and round the rim, clear below, where the light falls in.</summary>
    static void PaintIris(Canvas canvas, Vector3 iris, int side)
    {
        // An iris channel of 0.5 gives a light one of 0.8, lifted toward white to about 0.85.
        var (dark, light) = (iris * new Vector3(0.34f, 0.30f, 0.46f), Vector3.Lerp(iris * 1.6f, Vector3.One, 0.26f));
        canvas.Oval(0, 0, 24, 30, Canvas.Color(dark));
        canvas.Oval(0, 1, 21, 27, [Canvas.Color(dark), Canvas.Color(iris * 0.80f), Canvas.Color(iris * 1.35f), Canvas.Color(light)]);
        canvas.Oval(side * 2, 19, 12, 6, Canvas.Color(Vector3.Lerp(light, Vector3.One, 0.3f), 0.9f), 2.5f);
        canvas.Oval(0, 1, 7.5f, 11.5f, Canvas.Color(dark * 0.45f), 0.8f);
    }
}
