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

    public static ModelBundle.Picture Paint(FigureSheet sheet)
    {
        using var canvas = new Canvas(cell * 4, cell * 4);
        for (var i = 0; i < Expression.All.Length; i++)
        {
            canvas.Skia.Save();
            canvas.Skia.Translate(i % 4 * cell, i / 4 * cell);
            canvas.Skia.ClipRect(new SKRect(0, 0, cell, cell));
            canvas.Skia.Scale(cell / (Skin.FaceSize * 1000));
            canvas.Skia.Translate(-left, -top);
            Paint(canvas, sheet, Expression.All[i]);
            canvas.Skia.Restore();
        }
        return new ModelBundle.Picture(cell * 4, cell * 4, canvas.Finish());
    }

    static void Paint(Canvas canvas, FigureSheet sheet, Expression face)
    {
        PaintMarks(canvas, sheet);
        foreach (var side in Figure.Sides)
        {
            canvas.Oval(200 + side * 86, 262, 25, 14, new SKColor(0xe2, 0x70, 0x5c, (byte)Math.Min(150, 58 * face.Blush)), 9);
            canvas.Skia.Save();
            canvas.Skia.Translate(200 + side * 64, 218);
            canvas.Skia.Scale(side * 1.34f, 1.40f);
            canvas.Skia.RotateDegrees(-sheet.Slant);
            PaintEye(canvas, sheet, face, side);
            PaintBrow(canvas, sheet, face);
            canvas.Skia.Restore();
        }
        PaintNose(canvas, sheet);
        canvas.Skia.Translate(200, 298);
        canvas.Skia.Scale(1.14f * sheet.Mouth, 1.14f);
        canvas.Skia.Translate(-200, -298);
        PaintMouth(canvas, sheet, face.Mouth);
    }

    static void PaintNose(Canvas canvas, FigureSheet sheet)
    {
        var shade = sheet.Skin * new Vector3(0.72f, 0.50f, 0.44f);
        canvas.Oval(200, 267, 13, 5, Canvas.Color(shade, 0.42f), 3);
        canvas.Line("M194,264 C197,267 203,267 206,264", Canvas.Color(shade, 0.8f), 2.8f);
        canvas.Oval(199, 251, 5, 5.5f, Canvas.Color(Vector3.Lerp(sheet.Skin, Vector3.One, 0.7f), 0.85f), 2);
        canvas.Oval(199, 228, 3, 13, Canvas.Color(Vector3.Lerp(sheet.Skin, Vector3.One, 0.5f), 0.4f), 3);
    }

    /// <summary>Drawn with x growing to the outer corner.</summary>
    static void PaintEye(Canvas canvas, FigureSheet sheet, Expression face, int side)
    {
        canvas.Oval(22, -13, 19, 11, new SKColor(0xd0, 0x50, 0x3c, 88), 7);
        switch (face.Eyes)
        {
            case EyeShape.Closed:
                canvas.Fill("M-35,2 C-18,14 14,14 36,-2 L46,-4 C40,6 36,8 32,9 C12,20 -18,19 -35,2Z", ink);
                return;
            case EyeShape.Smiling:
                canvas.Fill("M-34,8 C-20,-12 14,-14 36,6 L44,6 C38,12 34,12 31,10 C12,-5 -16,-4 -34,8Z", ink);
                return;
            case EyeShape.Squeezed:
                canvas.Line("M-26,-8 C-6,-4 10,0 26,4 C10,6 -6,10 -24,17", ink, 6.5f);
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
            canvas.Skia.Translate(side * face.Gaze, 0);
            var iris = sheet.Iris;
            canvas.Oval(0, -2, 17.5f, 21.5f, Canvas.Color(iris * 0.5f));
            canvas.Oval(0, 3, 14.5f, 16.5f, Canvas.Color(iris));
            canvas.Oval(0, 10, 9, 7, Canvas.Color(Vector3.Lerp(iris, Vector3.One, 0.42f)), 2);
            canvas.Oval(0, -3, 7.5f, 10, ink);
            canvas.Fill("M-50,-30 H50 V-9 C12,-20 -20,-14 -50,4Z", new SKColor(0x3a, 0x24, 0x40, 120), 2);
            canvas.Oval(side * -6, -9, 5.4f, 6.2f, SKColors.White);
            canvas.Oval(side * 6, 7, 2.5f, 2.7f, new SKColor(255, 255, 255, 210));
            canvas.Skia.Restore();
        }
        canvas.Fill(outline.Lashes, ink);
        canvas.Line(outline.LowerLashes, new SKColor(0x6b, 0x3a, 0x40, 150), 2.2f);
        canvas.Skia.Restore();
        canvas.Line(outline.Fold, new SKColor(0x9a, 0x5a, 0x50, 120), 2);
    }

    static void PaintBrow(Canvas canvas, FigureSheet sheet, Expression face)
    {
        var (inner, outer) = (-34 - face.BrowInner + sheet.Stern, -36 - face.BrowOuter);
        var middle = (inner + outer) / 2 - 12 * sheet.Arch;
        var thick = sheet.Brows * 8;
        var color = Canvas.Color(Vector3.Lerp(sheet.Hair * 0.75f, new Vector3(0.18f, 0.12f, 0.16f), 0.25f));
        canvas.Fill(FormattableString.Invariant(
            $"M-30,{inner - thick * 0.45f} C-10,{middle} 16,{middle - 2} 41,{outer} C16,{middle + thick} -8,{middle + thick} -29,{inner + thick * 0.45f}Z"), color);
    }

    static void PaintMouth(Canvas canvas, FigureSheet sheet, MouthShape mouth)
    {
        var lips = Canvas.Color(sheet.Lips);
        var line = Canvas.Color(sheet.Lips * 0.5f);
        var inside = new SKColor(0x5a, 0x20, 0x2a);
        var (corner, full) = (296 - sheet.Smile * 7, 5 * sheet.Full);
        const string closed = "M178,297 C187,291 195,289 200,292 C205,289 213,291 222,297 C213,308 187,308 178,297Z";
        switch (mouth)
        {
            case MouthShape.Calm:
                canvas.Fill(FormattableString.Invariant($"M178,{corner} C187,{296 - full} 195,{294 - full} 200,{297 - full} C205,{294 - full} 213,{296 - full} 222,{corner} C213,{301 + full * 1.4f} 187,{301 + full * 1.4f} 178,{corner}Z"), lips);
                canvas.Line(FormattableString.Invariant($"M174,{corner - 1} C187,299 213,299 226,{corner - 1}"), line, 2.4f);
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
                        canvas.Oval(200 + Figure.Sides[i % 2] * (38 + i * 17 % 52), 254 + i * 11 % 19, 2.1f, 1.9f, Canvas.Color(sheet.Skin * new Vector3(0.66f, 0.48f, 0.40f), 0.7f));
                    break;
                case "years":
                    foreach (var side in Figure.Sides)
                    {
                        canvas.Line($"M{200 + side * 33},276 C{200 + side * 43},284 {200 + side * 46},292 {200 + side * 44},302", Canvas.Color(sheet.Skin * new Vector3(0.74f, 0.54f, 0.48f), 0.55f), 2.2f);
                        canvas.Line($"M{200 + side * 114},226 l{side * 9},4 M{200 + side * 114},232 l{side * 8},8", Canvas.Color(sheet.Skin * new Vector3(0.74f, 0.54f, 0.48f), 0.5f), 1.8f);
                    }
                    break;
                case "scar":
                    canvas.Line("M282,252 L272,290", Canvas.Color(sheet.Skin * new Vector3(0.82f, 0.52f, 0.48f), 0.9f), 3.2f);
                    break;
                case "mole":
                    canvas.Oval(252, 282, 3.2f, 3.2f, ink);
                    break;
                case "paint":
                    canvas.Fill("M200,128 C207,138 207,148 200,156 C193,148 193,138 200,128Z", new SKColor(0xd8, 0x44, 0x2f));
                    break;
                case "stripe":
                    foreach (var side in Figure.Sides)
                        canvas.Line($"M{200 + side * 74},262 L{200 + side * 104},256 M{200 + side * 74},273 L{200 + side * 102},269", new SKColor(0xd8, 0x44, 0x2f, 220), 5);
                    break;
                case "soot":
                    canvas.Line("M262,266 L290,258 M258,275 L282,270", new SKColor(0x4a, 0x38, 0x3c, 120), 7);
                    break;
                default: throw new InvalidDataException($"There is no mark \"{mark}\" for a face.");
            }
    }
}
