using Baker.Models;
using SkiaSharp;

namespace Baker.Paintings;

/// <summary>Many small objects on the ground, such as leaves, petals, grass, pebbles or straw. Each casts a small shadow.</summary>
sealed class Litter : PaintingLayer
{
    /// <summary>SVG path of one object. It is about 1 unit high; <see cref="Size"/> scales it.</summary>
    public string Path { get; set; } = "M0 -0.5 Q0.45 0 0 0.5 Q-0.45 0 0 -0.5Z";

    /// <summary>Number of objects.</summary>
    public int Count { get; set; } = 100;

    /// <summary>Smallest and largest size of an object, in meters.</summary>
    public float[] Size { get; set; } = [0.08f, 0.14f];

    /// <summary>
    /// Second color. Each object has a random color between <see cref="PaintingLayer.Color"/> and this one. Null to give all objects the same color.
    /// </summary>
    public Vector3? To { get; set; }

    /// <summary>Center of the area with the objects: x and z, in meters.</summary>
    public float[] At { get; set; } = [0, 0];

    /// <summary>How uneven the distribution is, from 0 (even) to 1 (in heaps).</summary>
    public float Heaped { get; set; } = 0.5f;

    /// <summary>Largest random rotation from the direction +z, in degrees.</summary>
    public float Turn { get; set; } = 180;

    /// <summary>Opacity of the shadows, from 0 to 1.</summary>
    public float Shadow { get; set; } = 0.35f;

    public override void Paint(Painting painting)
    {
        using var bitmap = painting.DrawBitmap(canvas => Draw(canvas, painting));
        var pixels = bitmap.Bytes;
        painting.ForEachPixel((i, _) =>
        {
            if (pixels[i * 4 + 3] is not (> 0 and var cover)) return;
            painting.Colors[i] = painting.Colors[i] * (1 - cover / 255f * Opacity) + new Vector3(pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2]) / 255 * Opacity;
            painting.Wet[i] *= 1 - cover / 255f;
        });
    }

    void Draw(SKCanvas canvas, Painting painting)
    {
        var random = new Random(Seed + 11);
        using var one = ParsePath(Path);
        using var paint = new SKPaint { IsAntialias = true };
        var halfSize = new Vector2(painting.Size[0], painting.Size[^1]) / 2;
        for (var (i, tries) = (0, 0); i < Count && tries < Count * 40; tries++)
        {
            var position = new Vector2(random.NextSingle() * 2 - 1, random.NextSingle() * 2 - 1) * Vector2.Min(halfSize, new Vector2(Within[1] + 1));
            if (random.NextSingle() > OpacityAt(position)) continue;
            position += new Vector2(At[0], At[1]);
            if (random.NextSingle() < Heaped * Curve.Step(0.62f, 0.42f, Noise.HillsAt(position * 0.7f, Seed + 71, 2))) continue;
            i++;
            var (size, turn) = (float.Lerp(Size[0], Size[^1], random.NextSingle()), (random.NextSingle() * 2 - 1) * Turn);
            var color = Vector3.Lerp(Color, To ?? Color, random.NextSingle());
            Put(position + new Vector2(0.16f, -0.22f) * size, size, turn, new SKColor(30, 18, 40, (byte)(255 * Shadow)));
            Put(position, size, turn, Models.Canvas.Color(color));
        }

        void Put(Vector2 position, float size, float turn, SKColor color)
        {
            canvas.Save();
            canvas.Translate(position.X, position.Y);
            canvas.RotateDegrees(turn);
            canvas.Scale(size, size);
            paint.Color = color;
            canvas.DrawPath(one, paint);
            canvas.Restore();
        }
    }
}
