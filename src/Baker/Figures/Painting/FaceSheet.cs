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

    static readonly SKColor ink = new(0x2a, 0x1a, 0x26);
    static readonly SKColor white = new(0xfb, 0xf4, 0xec);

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
            canvas.Oval(200 + side * 80, 280, 25, 13, new SKColor(0xe2, 0x60, 0x4e, (byte)Math.Min(150, 62 * face.Blush)), 11);
            canvas.Skia.Save();
            canvas.Skia.Translate(200 + side * 65, 234);
            canvas.Skia.Scale(side * 1.46f, 1.46f);
            canvas.Skia.RotateDegrees(-sheet.Slant);
            PaintEye(canvas, sheet, face, side);
            PaintBrow(canvas, sheet, face);
            canvas.Skia.Restore();
        }
        canvas.Skia.Save();
        canvas.Skia.Translate(200, 280);
        canvas.Skia.Scale(sheet.Nose);
        canvas.Skia.Translate(-200, -280);
        PaintNose(canvas, sheet);
        canvas.Skia.Restore();
        canvas.Skia.Translate(200, 321);
        canvas.Skia.Scale(1.28f * sheet.Mouth, 1.28f);
        canvas.Skia.Translate(-200, -298);
        PaintMouth(canvas, sheet, face.Mouth == MouthShape.Calm ? sheet.Rests : face.Mouth);
    }

    /// <summary>A tip in the light, and the shade below it.</summary>
    static void PaintNose(Canvas canvas, FigureSheet sheet)
    {
        var shade = sheet.Skin * new Vector3(0.74f, 0.50f, 0.44f);
        // Light falls from her right.
        canvas.Fill("M203,244 C206,258 211,272 217,283 C210,289 204,287 203,279Z", Canvas.Color(shade, 0.34f), 3);
        canvas.Fill("M186,282 C192,289 208,289 214,282 C210,295 190,295 186,282Z", Canvas.Color(shade, 0.55f), 2.5f);
        canvas.Line("M190,283 C193,287 196,286 198,285 M202,285 C204,286 207,287 210,283", Canvas.Color(shade * 0.8f, 0.75f), 2.4f);
        canvas.Oval(199, 272, 5, 6, Canvas.Color(Vector3.Lerp(sheet.Skin, Vector3.One, 0.7f), 0.75f), 2.2f);
        canvas.Oval(199, 248, 3, 14, Canvas.Color(Vector3.Lerp(sheet.Skin, Vector3.One, 0.5f), 0.4f), 3);
    }

    /// <summary>Drawn with x growing to the outer corner.</summary>
    static void PaintEye(Canvas canvas, FigureSheet sheet, Expression face, int side)
    {
        canvas.Oval(6, -19, 30, 11, Canvas.Color(sheet.Lids, face.Eyes == EyeShape.Open ? 0.40f : 0.14f), 5);
        switch (face.Eyes)
        {
            case EyeShape.Closed:
                canvas.Fill("M-32,3 C-16,14 14,14 33,-1 L42,-3 C37,5 33,7 30,8 C12,18 -16,18 -32,3Z", ink);
                return;
            case EyeShape.Smiling:
                canvas.Fill("M-31,8 C-20,-13 14,-15 33,6 L41,6 C36,11 32,11 29,9 C12,-7 -15,-6 -31,8Z", ink);
                return;
            case EyeShape.Squeezed:
                canvas.Line("M-26,-8 C-6,-4 10,0 26,4 C10,6 -6,10 -24,17", ink, 5.5f);
                return;
        }
        canvas.Skia.Save();
        canvas.Skia.Scale(1, face.Openness * sheet.Eyes);
        var outline = EyeOutline.Of(sheet.Cut);
        using (var eye = SKPath.ParseSvgPathData(outline.White))
        {
            canvas.Skia.Save();
            canvas.Skia.ClipPath(eye, antialias: true);
            canvas.Skia.DrawColor(white);
            var (x, iris) = (side * face.Gaze, sheet.Iris);
            var (dark, light) = (iris * new Vector3(0.34f, 0.32f, 0.46f), Vector3.Lerp(iris, Vector3.One, 0.62f));
            // Dark under the lid, clear below, where the light falls in.
            canvas.Oval(x, -3, 24.5f, 27, Canvas.Color(dark));
            canvas.Oval(x, -2, 21.5f, 24, [Canvas.Color(dark), Canvas.Color(iris * 0.85f), Canvas.Color(iris), Canvas.Color(light)]);
            canvas.Oval(x, 13, 12, 6, Canvas.Color(light, 0.85f), 2.5f);
            canvas.Oval(x, -4, 9.5f, 11.5f, ink);
            canvas.Fill(outline.LidShade, new SKColor(0x3a, 0x24, 0x48, 140), 2.5f);
            canvas.Oval(x - side * 8, -9, 6.8f, 7.6f, SKColors.White);
            canvas.Oval(x + side * 9, 7, 3.2f, 3.5f, new SKColor(255, 255, 255, 230));
            canvas.Skia.Restore();
        }
        canvas.Fill(outline.Lashes, ink);
        canvas.Fill(outline.LongLashes, ink);
        canvas.Line(outline.LowerLashes, new SKColor(0x5b, 0x30, 0x3a, 150), 2);
        canvas.Skia.Restore();
        canvas.Line(outline.Fold, Canvas.Color(sheet.Skin * new Vector3(0.58f, 0.36f, 0.36f), 0.7f), 1.8f);
    }

    static void PaintBrow(Canvas canvas, FigureSheet sheet, Expression face)
    {
        var (inner, outer) = (-37 - face.BrowInner + sheet.Stern * 0.9f, -35 - face.BrowOuter);
        var middle = (inner + outer) / 2 - 11 * sheet.Arch;
        var thick = 2.4f + sheet.Brows * 4.4f;
        var color = Canvas.Color(Vector3.Lerp(sheet.Hair * 0.75f, new Vector3(0.18f, 0.12f, 0.16f), 0.25f), 0.92f);
        canvas.Fill(FormattableString.Invariant(
            $"M-28,{inner + thick * 0.1f} Q-27,{inner - thick * 0.5f} -22,{inner - thick * 0.6f} C-7,{middle} 15,{middle - 2} 38,{outer} C15,{middle + thick} -7,{middle + thick} -23,{inner + thick * 0.5f} Q-28,{inner + thick * 0.6f} -28,{inner + thick * 0.1f}Z"), color);
    }

    static void PaintMouth(Canvas canvas, FigureSheet sheet, MouthShape mouth)
    {
        var lips = Canvas.Color(sheet.Lips);
        var line = Canvas.Color(sheet.Lips * 0.5f);
        var inside = new SKColor(0x5a, 0x20, 0x2a);
        var (corner, full) = (297.5f - sheet.Smile * 4, 5.4f * sheet.Full);
        var upper = Canvas.Color(sheet.Lips * 0.90f);
        canvas.Oval(200, 300 + full * 2.6f, 11, 2.4f, Canvas.Color(sheet.Skin * new Vector3(0.76f, 0.54f, 0.48f), 0.5f), 2);
        const string closed = "M178,297 C187,291 195,289 200,292 C205,289 213,291 222,297 C213,308 187,308 178,297Z";
        switch (mouth)
        {
            case MouthShape.Calm:
                var (bow, dip) = (296 - full, 297.6f - full * 0.75f);
                canvas.Fill(FormattableString.Invariant($"M178,{corner} C184,{297 - full * 0.4f} 189,{bow} 194,{bow} C197,{bow} 198.5,{dip} 200,{dip} C201.5,{dip} 203,{bow} 206,{bow} C211,{bow} 216,{297 - full * 0.4f} 222,{corner} C212,301 188,301 178,{corner}Z"), upper);
                canvas.Fill(FormattableString.Invariant($"M182,{corner + 1.5f} C190,300 210,300 218,{corner + 1.5f} C212,{301 + full * 1.6f} 188,{301 + full * 1.6f} 182,{corner + 1.5f}Z"), lips);
                canvas.Oval(198, 300 + full * 0.6f, 7, 1.6f, new SKColor(255, 236, 226, 120), 1);
                canvas.Line(FormattableString.Invariant($"M173,{corner - 1.5f} C184,301.5 216,301.5 227,{corner - 1.5f}"), line, 2);
                break;
            case MouthShape.Beam:
                canvas.Oval(200, 309, 15, 4, lips, 1.5f);
                canvas.Fill("M171,291 C186,297 214,297 229,291 C223,312 177,312 171,291Z", inside);
                canvas.Fill("M174,293 C188,298 212,298 226,293 C221,306 179,306 174,293Z", white);
                canvas.Line("M167,288 C184,297 216,297 233,288", line, 2.6f);
                canvas.Line("M173,294 C180,312 220,312 227,294", upper, 2.6f);
                break;
            case MouthShape.Smile:
                canvas.Fill("M177,295 C187,291 195,290 200,293 C205,290 213,291 223,295 C213,310 187,310 177,295Z", lips);
                canvas.Line("M170,290 C184,302 216,302 230,290", line, 2.6f);
                break;
            case MouthShape.Firm:
                canvas.Fill(closed, lips);
                canvas.Line("M179,298 C190,295 210,295 221,298", line, 2.6f);
                break;
            case MouthShape.Wry:
                canvas.Fill(closed, lips);
                canvas.Line("M178,299 C192,301 214,298 231,287", line, 2.6f);
                break;
            case MouthShape.Frown:
                canvas.Fill("M181,299 C189,292 195,290 200,292 C205,290 211,292 219,299 C211,307 189,307 181,299Z", lips);
                canvas.Line("M177,302 C188,295 212,295 223,302", line, 2.6f);
                break;
            case MouthShape.Round:
                canvas.Oval(200, 300, 12, 14.5f, lips);
                canvas.Oval(200, 300, 8.5f, 11, inside);
                break;
            case MouthShape.Clenched:
                canvas.Fill("M174,291 C188,286 212,286 226,291 C224,308 176,308 174,291Z", line);
                canvas.Fill("M178,293 C190,289 210,289 222,293 C220,304 180,304 178,293Z", white);
                canvas.Line("M179,298 H221 M189,291 V303 M200,290 V304 M211,291 V303", line, 1.3f);
                break;
            case MouthShape.Shout:
                canvas.Fill("M176,304 C182,284 218,284 224,304 C214,312 186,312 176,304Z", inside);
                canvas.Fill("M183,294 C191,287 209,287 217,294 C209,297 191,297 183,294Z", white);
                canvas.Line("M176,304 C182,284 218,284 224,304 C214,312 186,312 176,304Z", lips, 2.6f);
                break;
            default:
                var deep = mouth == MouthShape.Laugh ? 324 : 317;
                canvas.Fill($"M170,289 C186,293 214,293 230,289 C226,{deep} 174,{deep} 170,289Z", inside);
                canvas.Fill("M174,291 C188,294 212,294 226,291 C224,300 176,300 174,291Z", white);
                canvas.Fill($"M186,{deep - 15} C194,{deep - 21} 206,{deep - 21} 214,{deep - 15} C206,{deep - 7} 194,{deep - 7} 186,{deep - 15}Z", new SKColor(0xd8, 0x6a, 0x60));
                canvas.Line($"M168,288 C186,293 214,293 232,288 M170,289 C174,{deep} 226,{deep} 230,289", lips, 2.6f);
                break;
        }
    }

    static void PaintMarks(Canvas canvas, FigureSheet sheet)
    {
        foreach (var mark in sheet.Marks.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            switch (mark)
            {
                case "freckles":
                    for (var i = 0; i < 14; i++)
                        canvas.Oval(200 + Figure.Sides[i % 2] * (38 + i * 17 % 52), 264 + i * 11 % 19, 2.1f, 1.9f, Canvas.Color(sheet.Skin * new Vector3(0.66f, 0.48f, 0.40f), 0.7f));
                    break;
                case "years":
                    foreach (var side in Figure.Sides)
                    {
                        canvas.Line($"M{200 + side * 33},283 C{200 + side * 41},288 {200 + side * 45},293 {200 + side * 46},299", Canvas.Color(sheet.Skin * new Vector3(0.74f, 0.54f, 0.48f), 0.38f), 2.2f);
                        canvas.Line($"M{200 + side * 114},238 l{side * 9},4 M{200 + side * 114},244 l{side * 8},8", Canvas.Color(sheet.Skin * new Vector3(0.74f, 0.54f, 0.48f), 0.5f), 1.8f);
                    }
                    break;
                case "scar":
                    canvas.Line("M280,258 L270,294", Canvas.Color(sheet.Skin * new Vector3(0.82f, 0.52f, 0.48f), 0.9f), 3.2f);
                    break;
                case "mole":
                    canvas.Oval(250, 292, 3.2f, 3.2f, ink);
                    break;
                case "paint":
                    canvas.Fill("M200,128 C207,138 207,148 200,156 C193,148 193,138 200,128Z", new SKColor(0xd8, 0x44, 0x2f));
                    break;
                case "stripe":
                    foreach (var side in Figure.Sides)
                        canvas.Line($"M{200 + side * 74},270 L{200 + side * 104},264 M{200 + side * 74},281 L{200 + side * 102},277", new SKColor(0xd8, 0x44, 0x2f, 220), 5);
                    break;
                case "soot":
                    canvas.Line("M262,274 L290,266 M258,283 L280,278", new SKColor(0x4a, 0x38, 0x3c, 120), 7);
                    break;
                default: throw new InvalidDataException($"There is no mark \"{mark}\" for a face.");
            }
    }
}
