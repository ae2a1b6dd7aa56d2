using SkiaSharp;

namespace Baker.Movies;

/// <summary>Renders the frames of a movie.</summary>
/// <param name="pictures">The rendered pictures and texts by name, at the size at which the movie shows them.</param>
sealed class MovieRenderer(MovieScript script, IReadOnlyDictionary<string, SKImage> pictures)
{
    public const int Width = 1280, Height = 720, FrameRate = 30;

    /// <summary>Pixels per UI unit.</summary>
    public const float Scale = Width / 1920f;

    /// <summary>Time in which a picture or a text fades in or out, in seconds.</summary>
    const double FadeTime = 0.6;

    public int FrameCount => (int)(script.Seconds * FrameRate);

    public byte[] Draw(int frame)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Black);
        canvas.Translate(Width / 2f, Height / 2f);

        var time = (double)frame / FrameRate;
        var shot = script.Shots.First(shot => time < shot.Seconds || (time -= shot.Seconds) < 0);
        foreach (var layer in shot.Layers) Draw(canvas, layer, time, shot.Seconds);
        canvas.Flush();
        return bitmap.Bytes;
    }

    void Draw(SKCanvas canvas, Layer layer, double time, double seconds)
    {
        var opacity = Math.Min(time - layer.Delay, seconds - time) / FadeTime;
        if (opacity > 0) Draw(canvas, layer, pictures[layer.Content], (float)(time / seconds), Scale, SKColors.White.WithAlpha((byte)(255 * Math.Min(1, opacity))));
    }

    /// <summary>Renders one layer of a frame.</summary>
    /// <param name="progress">Fraction of the layer's movement that is complete, from 0 to 1.</param>
    /// <param name="scale">Pixels per UI unit.</param>
    public static void Draw(SKCanvas canvas, Layer layer, SKImage picture, float progress, float scale, SKColor tint)
    {
        using var paint = new SKPaint { Color = tint };
        canvas.Save();
        canvas.Translate(At(layer.X) * scale, -At(layer.Y) * scale);
        var zoom = At(layer.Zoom);
        canvas.Scale(zoom, MathF.Abs(zoom));
        canvas.DrawImage(picture, -picture.Width / 2f, -picture.Height / 2f, new SKSamplingOptions(SKFilterMode.Linear), paint);
        canvas.Restore();

        float At((float From, float To) move) => move.From + (move.To - move.From) * progress;
    }
}
