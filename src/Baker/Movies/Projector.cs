/*
 * Turns a frame number into RGBA pixels: it finds the shot running at that time, then paints its
 * layers in list order, so later ones cover earlier ones. The static overload only places one
 * picture, with movement and tint given by its caller.
 */
using SkiaSharp;

namespace Baker.Movies;

/// <summary>Draws the frames of a film.</summary>
/// <param name="pictures">What the layers show, as large as it is shown.</param>
sealed class Projector(Film film, IReadOnlyDictionary<string, SKImage> pictures)
{
    public const int Width = 1280, Height = 720, FrameRate = 30;

    /// <summary>Pixels for each unit of the interface.</summary>
    public const float Scale = Width / 1920f;

    const double Fade = 0.6;

    public int FrameCount => (int)(film.Seconds * FrameRate);

    public byte[] Draw(int frame)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Black);
        canvas.Translate(Width / 2f, Height / 2f);

        var time = (double)frame / FrameRate;
        // The second condition is never true; it only subtracts each finished shot, leaving the
        // time within the found one. With shots of 2 and 3 seconds, frame 75 (2.5 s) gives 0.5 s
        // into the second. Past the last shot, First throws.
        var shot = film.Shots.First(shot => time < shot.Seconds || (time -= shot.Seconds) < 0);
        foreach (var layer in shot.Layers) Draw(canvas, layer, time, shot.Seconds);
        canvas.Flush();
        return bitmap.Bytes;
    }

    void Draw(SKCanvas canvas, Layer layer, double time, double seconds)
    {
        // The nearer end decides: 0.3 s after the layer's start or before the shot's end gives
        // half opacity.
        var shown = Math.Min(time - layer.After, seconds - time) / Fade;
        if (shown > 0) Draw(canvas, layer, pictures[layer.What], (float)(time / seconds), Scale, SKColors.White.WithAlpha((byte)(255 * Math.Min(1, shown))));
    }

    /// <param name="way">How far it has moved, up to 1.</param>
    public static void Draw(SKCanvas canvas, Layer layer, SKImage picture, float way, float scale, SKColor tint)
    {
        using var paint = new SKPaint { Color = tint };
        canvas.Save();
        canvas.Translate(At(layer.X) * scale, -At(layer.Y) * scale);
        var zoom = At(layer.Zoom);
        // A negative zoom mirrors the picture left to right but keeps it upright.
        canvas.Scale(zoom, MathF.Abs(zoom));
        canvas.DrawImage(picture, -picture.Width / 2f, -picture.Height / 2f, new SKSamplingOptions(SKFilterMode.Linear), paint);
        canvas.Restore();

        float At((float From, float To) move) => move.From + (move.To - move.From) * way;
    }
}
