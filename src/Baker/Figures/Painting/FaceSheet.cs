using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Baker.Figures;

/// <summary>Paints a face in its sixteen expressions, four by four, on clear ground: the skin itself is the head's.</summary>
static class FaceSheet
{
    const int cell = FrontFace.Cell;

    /// <summary>This far from its edge each stays clear, as the rim also lies on the back of the head.</summary>
    const int rim = 11;

    /// <param name="fringe">Outlines of the hair that throws its shadow on her.</param>
    public static ModelBundle.Picture Paint(FigureSheet sheet, List<Vector3[]> fringe)
    {
        using var canvas = new Canvas(cell * 4, cell * 4);
        for (var i = 0; i < 16; i++)
        {
            canvas.Skia.Save();
            canvas.Skia.Translate(i % 4 * cell, i / 4 * cell);
            canvas.Skia.ClipRect(new SKRect(0, 0, cell, cell));
            // Thousandths of a unit, as seen from the front, with the middle of the head at 200, 200.
            canvas.Skia.Scale(cell / (Skin.FaceSize * 1000));
            canvas.Skia.Translate(Skin.FaceSize * 500 - 200, Skin.FaceTop * 1000 - 200);
            PaintShadows(canvas, sheet, fringe);
            PaintNose(canvas, sheet);
            canvas.Skia.Restore();
        }
        using (var drawing = Canvas.Read(new FrontFace(sheet.Face).Draw())) canvas.Skia.DrawPicture(drawing.Picture);
        using var clear = new SKPaint { BlendMode = SKBlendMode.Clear };
        for (var at = 0; at <= cell * 4; at += cell)
        {
            canvas.Skia.DrawRect(at - rim, 0, 2 * rim, cell * 4, clear);
            canvas.Skia.DrawRect(0, at - rim, cell * 4, 2 * rim, clear);
        }
        return new ModelBundle.Picture(cell * 4, cell * 4, canvas.Finish());
    }

    /// <summary>Of her hair, a little below it.</summary>
    static void PaintShadows(Canvas canvas, FigureSheet sheet, List<Vector3[]> fringe)
    {
        var path = new StringBuilder();
        foreach (var lockOfHair in fringe)
            for (var i = 0; i < lockOfHair.Length; i++)
                path.Append(CultureInfo.InvariantCulture, $"{(i == 0 ? 'M' : 'L')}{200 - lockOfHair[i].X * 940},{224 - (lockOfHair[i].Y - Figure.Head.Y) * 1000}{
                    (i == lockOfHair.Length - 1 ? "Z" : "")}");
        canvas.Fill(path.ToString(), Canvas.Color(sheet.Skin * new Vector3(0.76f, 0.54f, 0.55f), 0.85f), 2);
    }

    /// <summary>A tip in the light, and the shade below it: what stands out of her face does the rest.</summary>
    static void PaintNose(Canvas canvas, FigureSheet sheet)
    {
        canvas.Skia.Translate(200, 284);
        canvas.Skia.Scale(sheet.Nose);
        canvas.Skia.Translate(-200, -280);
        var shade = sheet.Skin * new Vector3(0.74f, 0.50f, 0.44f);
        // Light falls from her right.
        canvas.Sweep(Canvas.Color(shade, 0.32f), 7, new(209, 240), new(207, 252), new(209, 264), new(213, 276), 2.5f);
        canvas.Fill("M191,281 C195,287 206,287 211,281 C207,290 194,290 191,281Z", Canvas.Color(shade, 0.75f), 1.5f);
        canvas.Sweep(Canvas.Color(shade * 0.75f, 0.7f), 2.6f, new(192, 283), new(197, 287), new(203, 287), new(209, 283));
        canvas.Oval(199, 272, 4, 5, Canvas.Color(Vector3.Lerp(sheet.Skin, Vector3.One, 0.7f), 0.7f), 2);
    }
}
