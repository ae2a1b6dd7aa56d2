using System.Globalization;

namespace Baker.Portraits;

/// <summary>An eye with measures of its own: from the inner corner 1 outward, and 1 up to the lid.</summary>
/// <param name="Width">Less than 0 for the one that is farther away.</param>
/// <param name="Gaze">Where between its corners she looks.</param>
sealed record Eye(V Inner, double Width, double Height, double Rise, double Gaze)
{
    public bool IsFar => Width < 0;

    public V At(double outward, double up) => new(Inner.X + outward * Width, Inner.Y - Rise * outward - up * Height);

    public Curve Line(params (double Out, double Up)[] at)
        => string.Join(' ', at.Select(point => At(point.Out, point.Up)).Select(static place => string.Create(CultureInfo.InvariantCulture, $"{place.X:0.##},{place.Y:0.##}")));
}
