using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture that moves from one position and size to another at a constant speed. Positions are in UI units from the center; x points right, y up.
/// </summary>
public sealed record MovieLayer(string Picture)
{
    public (float From, float To) X { get; init; }
    public (float From, float To) Y { get; init; }

    /// <summary>Factor for the size of the picture. A negative factor mirrors it.</summary>
    public (float From, float To) Zoom { get; init; } = (1, 1);

    /// <summary>Time from the start of the shot until the picture appears, in seconds.</summary>
    public float Delay { get; init; }

    /// <summary>Draws the picture on a canvas that uses UI units and has its origin in the center.</summary>
    /// <param name="image">The image of the picture.</param>
    /// <param name="density">Pixels per UI unit in the image.</param>
    /// <param name="progress">Fraction of the movement that is complete, from 0 to 1.</param>
    public void Draw(SKCanvas canvas, SKImage image, float density, float progress, double opacity = 1)
    {
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(255 * opacity)) };
        var zoom = At(Zoom) / density;
        canvas.Save();
        canvas.Translate(At(X), -At(Y));
        canvas.Scale(zoom, MathF.Abs(zoom));
        canvas.DrawImage(image, -image.Width / 2f, -image.Height / 2f, new SKSamplingOptions(SKFilterMode.Linear), paint);
        canvas.Restore();

        float At((float From, float To) move) => move.From + (move.To - move.From) * progress;
    }
}
