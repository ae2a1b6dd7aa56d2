using Baker.Models;
using SkiaSharp;

namespace Baker.Paintings;

/// <summary>A shape on the ground, such as a worn painted line, a carving, a path, a puddle or a pool of light.</summary>
sealed class Mark : PaintingLayer
{
    /// <summary>SVG path in meters. Unlike in SVG drawings, the second number (z) points up in the painting: "M-1 0 L1 0".</summary>
    public string Path { get; set; } = "";

    /// <summary>Radius of a circle, or both radii of an oval, in meters. Null to use <see cref="Path"/>.</summary>
    public float[]? Round { get; set; }

    /// <summary>Width of the line along the path, in meters; 0 to fill the shape.</summary>
    public float Width { get; set; }

    /// <summary>Position of the shape: x and z, in meters.</summary>
    public float[] At { get; set; } = [0, 0];

    /// <summary>Rotation of the shape, in degrees clockwise.</summary>
    public float Turn { get; set; }
    public float[] Scale { get; set; } = [1, 1];

    /// <summary>True to add a second, mirrored shape on the other side of x = 0.</summary>
    public bool Mirror { get; set; }

    /// <summary>Number of copies, at equal angles around the center of the painting.</summary>
    public int Repeat { get; set; } = 1;

    /// <summary>Width of the blurred edge, in meters; 0 for a sharp edge.</summary>
    public float Blur { get; set; }

    /// <summary>How much of the shape has worn off, from 0 (nothing) to 1.</summary>
    public float Worn { get; set; }

    /// <summary>How uneven the edges are, from 0 (exact) to 1, for natural shapes such as puddles.</summary>
    public float Ragged { get; set; }

    /// <summary>
    /// Strength of the light and shadow at the edges, which makes the shape look carved into the ground. 0 for a flat shape; negative values make it look
    /// raised.
    /// </summary>
    public float Cut { get; set; }

    /// <summary>How wet the shape is, from 0 (dry) to 1 (reflects the sky).</summary>
    public float Wet { get; set; }

    public override void Paint(Painting painting)
    {
        using var bitmap = painting.DrawBitmap(Draw);
        var shape = bitmap.Bytes;
        var step = (int)MathF.Round(SunDirection.X * 2.2f) - (int)MathF.Round(SunDirection.Y * 2.2f) * painting.Width;
        painting.ForEachPixel((i, position) =>
        {
            var slope = Cut == 0 ? 0 : ShapeAt(i + step) - ShapeAt(i - step);
            var coverage = ShapeAt(i);
            if (coverage <= 0 && slope == 0) return;
            if (Ragged > 0) coverage = Curve.Step(0.36f, 0.64f, coverage + (Noise.HillsAt(position * 2.5f, Seed + 31) - 0.5f) * Ragged);
            var left = OpacityAt(position) * (1 - WearAt(position));
            painting.Colors[i] = Vector3.Lerp(painting.Colors[i], Color, coverage * left * Opacity) * (1 - slope * Cut * float.Lerp(0.5f, 1, left));
            if (Wet > 0) painting.Wet[i] = float.Lerp(painting.Wet[i], Wet, coverage * left);
        });

        float ShapeAt(int pixel) => pixel < 0 || pixel * 4 >= shape.Length ? 0 : shape[pixel * 4 + 3] / 255f;
    }

    float WearAt(Vector2 position)
    {
        if (Worn <= 0) return 0;
        var hill = 0.5f + (Noise.HillsAt(position * 1.7f, Seed + 53, 5) - 0.5f) * 1.9f;
        return 0.92f * Curve.Step(1 - Worn - 0.12f, 1 - Worn + 0.12f, hill);
    }

    void Draw(SKCanvas canvas)
    {
        using var outline = ParsePath(Path);
        using var blur = Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Blur) : null;
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, MaskFilter = blur, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        if (Width > 0) (paint.Style, paint.StrokeWidth) = (SKPaintStyle.Stroke, Width);
        for (var i = 0; i < Repeat; i++)
            for (var side = 1; side >= (Mirror ? -1 : 1); side -= 2)
            {
                canvas.Save();
                canvas.RotateDegrees(-360f * i / Repeat);
                canvas.Scale(side, 1);
                canvas.Translate(At[0], At[1]);
                canvas.RotateDegrees(-Turn);
                canvas.Scale(Scale[0], Scale[^1]);
                if (Round is null) canvas.DrawPath(outline, paint);
                else canvas.DrawOval(0, 0, Round[0], Round[^1], paint);
                canvas.Restore();
            }
    }
}
