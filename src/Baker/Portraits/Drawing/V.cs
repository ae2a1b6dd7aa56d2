using System.Globalization;

namespace Baker.Portraits;

/// <summary>A point of the paper, or a way on it. It counts downward.</summary>
readonly record struct V(double X, double Y)
{
    public double Length => Math.Sqrt(X * X + Y * Y);

    public V Unit => Length < 1e-6 ? default : this * (1 / Length);

    /// <summary>Where a smooth line has a corner.</summary>
    public Knot Corner => new(this, true);

    /// <summary>The way that leads off to the left of it.</summary>
    public V Left => new(Y, -X);

    /// <summary>Like the hand of a clock.</summary>
    public V Turned(double degrees)
    {
        var (sin, cos) = Math.SinCos(degrees * Math.PI / 180);
        return new(X * cos - Y * sin, X * sin + Y * cos);
    }

    /// <summary>So far away, like the hand of a clock; 0 points up.</summary>
    public static V Toward(double degrees, double far) => new V(Math.Sin(degrees * Math.PI / 180), -Math.Cos(degrees * Math.PI / 180)) * far;

    public static V operator +(V a, V b) => new(a.X + b.X, a.Y + b.Y);

    public static V operator -(V a, V b) => new(a.X - b.X, a.Y - b.Y);

    public static V operator *(V a, double factor) => new(a.X * factor, a.Y * factor);

    public static V Mix(V a, V b, double share) => a + (b - a) * share;

    /// <summary>"x,y" or "x y".</summary>
    public static V Parse(string text)
        => text.Split(',', ' ') is [var x, var y] ? new V(double.Parse(x, CultureInfo.InvariantCulture), double.Parse(y, CultureInfo.InvariantCulture)) : throw new FormatException();

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{X:0.#} {Y:0.#}");
}
