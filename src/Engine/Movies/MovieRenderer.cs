using SkiaSharp;

namespace Engine;

/// <summary>Renders single frames of a movie. It can run on any thread, but renders only one frame at a time.</summary>
/// <param name="size">Size of the frames, in pixels. If their proportions differ from those of the movie, they have black bars.</param>
sealed class MovieRenderer(Movie movie, Vector2 size) : IDisposable
{
    /// <summary>Size of the visible area, in UI units.</summary>
    const float Width = 1920, Height = 1080;

    /// <summary>Time in which a picture fades in or out, in seconds.</summary>
    const double FadeTime = 0.6;

    readonly SKImageInfo format = new((int)size.X, (int)size.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
    int imagesShot = -1;
    List<SKImage> images = [];

    /// <summary>Duration of the movie in seconds.</summary>
    public double Seconds { get; } = movie.Shots.Sum(static shot => shot.Seconds);

    /// <param name="time">Time since the start of the movie, in seconds.</param>
    /// <param name="frame">Receives the pixels: four bytes each, from the top left.</param>
    public unsafe void Render(double time, byte[] frame)
    {
        var index = 0;
        while (index < movie.Shots.Count - 1 && time >= movie.Shots[index].Seconds) time -= movie.Shots[index++].Seconds;
        var shot = movie.Shots[index];
        if (index != imagesShot)
        {
            Dispose();
            (images, imagesShot) = (shot.Layers.ConvertAll(layer => Decode(movie.Pictures[layer.Picture])), index);
        }
        fixed (byte* pixels = frame)
        {
            using var surface = SKSurface.Create(format, (nint)pixels);
            var canvas = surface.Canvas;
            canvas.Clear(SKColors.Black);
            canvas.Translate(format.Width / 2f, format.Height / 2f);
            canvas.Scale(MathF.Min(format.Width / Width, format.Height / Height));
            canvas.ClipRect(SKRect.Create(-Width / 2, -Height / 2, Width, Height));
            foreach (var (layer, image) in shot.Layers.Zip(images))
            {
                var opacity = Math.Min(1, Math.Min(time - layer.Delay, shot.Seconds - time) / FadeTime);
                if (opacity > 0) layer.Draw(canvas, image, Movie.PictureDensity, (float)(time / shot.Seconds), opacity);
            }
        }
    }

    public void Dispose()
    {
        foreach (var image in images) image.Dispose();
        images = [];
    }

    static SKImage Decode(byte[] file)
    {
        using var image = SKImage.FromEncodedData(file) ?? throw new ContentException("A picture in the file of the movie is damaged.");
        return image.ToRasterImage(ensurePixelData: true);
    }
}
