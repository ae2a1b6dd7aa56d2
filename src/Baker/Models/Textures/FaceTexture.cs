using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Baker.Models;

/// <summary>
/// Paints the face texture of a character: 4 × 4 expressions on a transparent background. The skin color comes from the vertices of the head.
/// </summary>
static class FaceTexture
{
    const int cell = FrontFace.Cell;

    /// <summary>Width of the transparent border around each expression, in pixels. The back of the head shows this border, so it has no face.</summary>
    const int rim = 11;

    /// <summary>Paints all 16 expressions into one texture.</summary>
    /// <param name="fringe">Outlines of the locks of hair that cast a shadow on the face, in model units.</param>
    public static ModelBundle.TextureImage Paint(CharacterParameters parameters, List<Vector3[]> fringe)
    {
        using var canvas = new Canvas(cell * 4, cell * 4);
        for (var i = 0; i < 16; i++)
        {
            canvas.Skia.Save();
            canvas.Skia.Translate(i % 4 * cell, i / 4 * cell);
            canvas.Skia.ClipRect(new SKRect(0, 0, cell, cell));
            // Set the drawing unit to 0.001 model units, with the center of the head at (200, 200).
            canvas.Skia.Scale(cell / (Skin.FaceSize * 1000));
            canvas.Skia.Translate(Skin.FaceSize * 500 - 200, Skin.FaceTop * 1000 - 200);
            PaintShadows(canvas, parameters, fringe);
            PaintNose(canvas, parameters);
            canvas.Skia.Restore();
        }
        using (var drawing = Canvas.Read(new FrontFace(parameters.Face).Draw())) canvas.Skia.DrawPicture(drawing.Picture);
        using var clear = new SKPaint { BlendMode = SKBlendMode.Clear };
        for (var at = 0; at <= cell * 4; at += cell)
        {
            canvas.Skia.DrawRect(at - rim, 0, 2 * rim, cell * 4, clear);
            canvas.Skia.DrawRect(0, at - rim, cell * 4, 2 * rim, clear);
        }
        return new ModelBundle.TextureImage(cell * 4, cell * 4, canvas.Finish());
    }

    /// <summary>Paints the shadow of the hair, a little below the hair itself.</summary>
    static void PaintShadows(Canvas canvas, CharacterParameters parameters, List<Vector3[]> fringe)
    {
        var path = new StringBuilder();
        foreach (var lockOfHair in fringe)
            for (var i = 0; i < lockOfHair.Length; i++)
                path.Append(CultureInfo.InvariantCulture, $"{(i == 0 ? 'M' : 'L')}{200 - lockOfHair[i].X * 940},{224 - (lockOfHair[i].Y - CharacterBuilder.HeadCenter.Y) * 1000}{
                    (i == lockOfHair.Length - 1 ? "Z" : "")}");
        canvas.Fill(path.ToString(), Canvas.Color(parameters.Skin * new Vector3(0.76f, 0.54f, 0.55f), 0.85f), 2);
    }

    /// <summary>
    /// Paints a highlight on the tip of the nose and a shadow below it. All other light and shadow on the nose comes from the mesh of the head.
    /// </summary>
    static void PaintNose(Canvas canvas, CharacterParameters parameters)
    {
        canvas.Skia.Translate(200, 284);
        canvas.Skia.Scale(parameters.Nose);
        canvas.Skia.Translate(-200, -280);
        var shade = parameters.Skin * new Vector3(0.74f, 0.50f, 0.44f);
        // The light comes from the character's right, so paint the shadow on the left side of the nose.
        canvas.TaperedStroke(Canvas.Color(shade, 0.32f), 7, new(209, 240), new(207, 252), new(209, 264), new(213, 276), 2.5f);
        canvas.Fill("M191,281 C195,287 206,287 211,281 C207,290 194,290 191,281Z", Canvas.Color(shade, 0.75f), 1.5f);
        canvas.TaperedStroke(Canvas.Color(shade * 0.75f, 0.7f), 2.6f, new(192, 283), new(197, 287), new(203, 287), new(209, 283));
        canvas.Oval(199, 272, 4, 5, Canvas.Color(Vector3.Lerp(parameters.Skin, Vector3.One, 0.7f), 0.7f), 2);
    }
}
