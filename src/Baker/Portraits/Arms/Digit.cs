namespace Baker.Portraits;

/// <summary>A finger or a thumb along a line from its root to its tip.</summary>
sealed class Digit(Curve line, double width)
{
    /// <summary>How long one seems at most that is bent back at the joint in its middle, beside its width.</summary>
    const double Bent = 3;

    public bool IsThumb { get; init; }

    bool IsBent => line.Length < Bent * width;

    /// <summary>It narrows to a slender tip, and is a little broader at its joints; one that is bent back is as thick at both ends. A thumb is broad where it leaves the hand.</summary>
    public Curve Shape => new(Side(1).Concat(Side(-1).Reverse()));

    // Most of its points are at its ends, which are round.
    IEnumerable<V> Side(int side) => Enumerable.Range(0, 41).Select(i => (1 - Math.Cos(i * Math.PI / 40)) / 2).Select(t => line.At(t) + line.Normal(t) * (side * Half(t)));

    double Half(double t)
    {
        var (narrower, root, tip) = IsBent ? (0.06, 0.34, 0.42) : (0.3, 0.6, 0.8);
        var broad = IsThumb ? 1 + 0.5 * Math.Pow(1 - t, 3) : 1 + 0.05 * Math.Cos((t - 0.5) * 4 * Math.PI);
        return 0.5 * width * broad * (1 - narrower * t) * Round(t, root) * Round(1 - t, tip);
    }

    double Round(double far, double end)
    {
        var past = Math.Max(0, 1 - far * line.Length / (end * width));
        return Math.Sqrt(1 - past * past);
    }

    public void Draw(Ink ink, Lacquer lacquer, bool isGloved, bool isBack)
    {
        var shape = Shape;
        ink.Fill(shape, lacquer.Color);
        var edge = line.Beside(_ => Half(0.5) * (Ink.Darkness(line.Normal(0.5)) > 0 ? 1 : -1));
        ink.Inside(shape, () =>
        {
            // Where the light ends, blood shines through.
            ink.Brush(edge, width * 0.72, lacquer.Ember, 0.7, end: 0.8, opacity: 0.5);
            ink.Brush(edge, width * 0.56, lacquer.Shade, 0.7, end: 0.8, opacity: 0.8);
            // From its knuckles on, a fist turns away from us.
            if (isBack && IsBent && !IsThumb) ink.Fill(shape, ink.Along(line.At(0.1), line.At(1), (0, lacquer.Ember, 0),
                (0.14, lacquer.Ember, 0.6), (0.3, lacquer.Shade, 0.25), (0.55, lacquer.Shade, 0.4), (1, lacquer.Shade, 1)));
            if (isGloved) ink.Rim(shape, new(-0.72, -0.7), 5, lacquer.Light, 0.7);
            // A nail; of a finger that is bent back one sees it from the other side.
            else if (isBack != IsBent || !isBack && IsThumb) ink.Brush(line.Part(0.84, 0.94, 8), width * 0.36, "#fff4ee", 0.5, 0.6, 0.6, 0.5);
        });
        ink.Brush(shape.Part(IsThumb ? 0.24 : 0.16, 0.84), 2.6, lacquer.Line, 0.5);
    }
}
