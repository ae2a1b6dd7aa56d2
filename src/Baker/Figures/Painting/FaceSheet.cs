using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Baker.Figures;

/// <summary>Paints the sixteen expressions of a face, four by four, on clear ground: the skin itself is the head's.</summary>
static class FaceSheet
{
    const int cell = 320;

    // Thousandths of a unit, as seen from the front, with the middle of the head at 200, 200.
    const float left = 200 - Skin.FaceSize * 500;
    const float top = 200 - Skin.FaceTop * 1000;

    public static readonly SKColor Ink = new(0x2a, 0x1a, 0x26);

    public static ModelBundle.Picture Paint(FigureSheet sheet, List<Vector3[]> fringe)
    {
        using var canvas = new Canvas(cell * 4, cell * 4);
        for (var i = 0; i < Expression.All.Length; i++)
        {
            canvas.Skia.Save();
            canvas.Skia.Translate(i % 4 * cell, i / 4 * cell);
            canvas.Skia.ClipRect(new SKRect(0, 0, cell, cell));
            canvas.Skia.Scale(cell / (Skin.FaceSize * 1000));
            canvas.Skia.Translate(-left, -top);
            PaintShadows(canvas, sheet, fringe);
            Paint(canvas, sheet, Expression.All[i]);
            canvas.Skia.Restore();
        }
        return new ModelBundle.Picture(cell * 4, cell * 4, canvas.Finish());
    }

    /// <summary>Of her hair, a little below it. The rim of the sheet stays clear, as it also lies on the back of the head.</summary>
    static void PaintShadows(Canvas canvas, FigureSheet sheet, List<Vector3[]> fringe)
    {
        canvas.Skia.Save();
        canvas.Skia.ClipRect(new SKRect(left + 12, top + 8, left + Skin.FaceSize * 1000 - 12, top + Skin.FaceSize * 1000 - 12));
        var path = new StringBuilder();
        foreach (var lockOfHair in fringe)
            for (var i = 0; i < lockOfHair.Length; i++)
                path.Append(CultureInfo.InvariantCulture, $"{(i == 0 ? 'M' : 'L')}{200 - lockOfHair[i].X * 940},{216 - (lockOfHair[i].Y - Figure.Head.Y) * 1000}{(i == lockOfHair.Length - 1 ? "Z" : "")}");
        canvas.Fill(path.ToString(), Canvas.Color(sheet.Skin * new Vector3(0.80f, 0.58f, 0.58f), 0.8f), 2);
        canvas.Skia.Restore();
    }

    static void Paint(Canvas canvas, FigureSheet sheet, Expression face)
    {
        PaintMarks(canvas, sheet);
        foreach (var side in Figure.Sides)
        {
            canvas.Oval(200 + side * 86, 290, 26, 13, new SKColor(0xf0, 0x68, 0x58, (byte)Math.Min(165, 66 * face.Blush)), 9);
            canvas.Skia.Save();
            canvas.Skia.Translate(200 + side * 70, 238);
            canvas.Skia.Scale(side * EyePainter.Scale * sheet.Large, EyePainter.Scale * sheet.Large);
            canvas.Skia.RotateDegrees(-sheet.Slant);
            EyePainter.Paint(canvas, sheet, face, side);
            PaintBrow(canvas, sheet, face);
            canvas.Skia.Restore();
        }
        canvas.Skia.Save();
        canvas.Skia.Translate(200, 280);
        canvas.Skia.Scale(sheet.Nose);
        canvas.Skia.Translate(-200, -280);
        PaintNose(canvas, sheet);
        canvas.Skia.Restore();
        canvas.Skia.Translate(200, 320);
        new MouthPainter(canvas, sheet).Paint(face.Mouth == MouthShape.Calm ? sheet.Rests : face.Mouth);
    }

    /// <summary>A tip in the light, and the shade below it: what stands out of her face does the rest.</summary>
    static void PaintNose(Canvas canvas, FigureSheet sheet)
    {
        var shade = sheet.Skin * new Vector3(0.74f, 0.50f, 0.44f);
        // Light falls from her right.
        canvas.Sweep(Canvas.Color(shade, 0.32f), 7, new(209, 240), new(207, 252), new(209, 264), new(213, 276), 2.5f);
        canvas.Fill("M191,281 C195,287 206,287 211,281 C207,290 194,290 191,281Z", Canvas.Color(shade, 0.75f), 1.5f);
        canvas.Sweep(Canvas.Color(shade * 0.75f, 0.7f), 2.6f, new(192, 283), new(197, 287), new(203, 287), new(209, 283));
        canvas.Oval(199, 272, 4, 5, Canvas.Color(Vector3.Lerp(sheet.Skin, Vector3.One, 0.7f), 0.7f), 2);
    }

    static void PaintBrow(Canvas canvas, FigureSheet sheet, Expression face)
    {
        var (inner, outer) = (-52 - face.BrowInner + sheet.Stern * 1.4f, -50 - face.BrowOuter - sheet.Stern * 0.4f);
        var middle = (inner + outer) / 2 - 11 * sheet.Arch;
        var thick = 1.8f + sheet.Brows * 5.6f;
        var color = Canvas.Color(Vector3.Lerp(sheet.Hair * 0.72f, new Vector3(0.20f, 0.12f, 0.15f), 0.2f), 0.9f);
        // Broadest near the nose, where single hairs stand up.
        canvas.Fill(FormattableString.Invariant(
            $"M-28,{inner + thick * 0.3f} Q-26,{inner - thick * 0.5f} -20,{inner - thick * 0.7f} C-6,{middle} 15,{middle - 1} 37,{outer} C15,{middle + thick} -6,{middle + thick * 1.1f} -22,{inner + thick * 0.6f} Q-27,{inner + thick * 0.7f} -28,{inner + thick * 0.3f}Z"), color, 0.5f);
    }

    static void PaintMarks(Canvas canvas, FigureSheet sheet)
    {
        foreach (var mark in sheet.Marks.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            switch (mark)
            {
                case "freckles":
                    for (var i = 0; i < 14; i++)
                        canvas.Oval(200 + Figure.Sides[i % 2] * (38 + i * 17 % 52), 272 + i * 11 % 19, 2.7f, 2.4f, Canvas.Color(sheet.Skin * new Vector3(0.66f, 0.48f, 0.40f), 0.7f));
                    break;
                case "years":
                    // She has laughed a lot.
                    var crease = Canvas.Color(sheet.Skin * new Vector3(0.70f, 0.47f, 0.43f), 0.5f);
                    foreach (var side in Figure.Sides)
                        foreach (var (height, drop) in ((float, float)[])[(248, 2), (256, 8)])
                            canvas.Sweep(crease, 2.6f, new(200 + side * 124, height), new(200 + side * 128, height + drop * 0.2f), new(200 + side * 132, height + drop * 0.5f), new(200 + side * 137, height + drop), 0.6f);
                    break;
                case "scar":
                    canvas.Line("M278,268 L263,310 M264,279 L279,284 M259,293 L273,298", Canvas.Color(sheet.Skin * new Vector3(0.74f, 0.40f, 0.38f), 0.95f), 3.4f);
                    break;
                case "mole":
                    canvas.Oval(243, 305, 3.6f, 3.6f, Ink);
                    break;
                case "paint":
                    canvas.Fill("M200,132 C209,146 209,160 200,170 C191,160 191,146 200,132Z M184,146 C190,154 191,162 188,168 C181,163 180,154 184,146Z M216,146 C220,154 219,163 212,168 C209,162 210,154 216,146Z", new SKColor(0xd8, 0x44, 0x2f));
                    break;
                case "stripe":
                    foreach (var side in Figure.Sides)
                        canvas.Line($"M{200 + side * 70},282 L{200 + side * 108},272 M{200 + side * 72},296 L{200 + side * 104},289", new SKColor(0xd8, 0x44, 0x2f, 235), 7);
                    break;
                case "soot":
                    canvas.Line("M262,286 L296,274 M260,297 L284,290", new SKColor(0x4a, 0x30, 0x34, 150), 9);
                    break;
                default: throw new InvalidDataException($"There is no mark \"{mark}\" for a face.");
            }
    }
}
