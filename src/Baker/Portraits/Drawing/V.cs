using System.Globalization;

namespace Baker.Portraits;

/// <summary>A point or a vector, in drawing units. Y increases downward.</summary>
readonly record struct V(double X, double Y)
{
    public double Length => Math.Sqrt(X * X + Y * Y);

    public V Unit => Length < 1e-6 ? default : this * (1 / Length);

    /// <summary>This point as a corner of a curve.</summary>
    public Knot Corner => new(this, true);

    /// <summary>This vector rotated by 90 degrees counterclockwise.</summary>
    public V TurnedLeft => new(Y, -X);

    /// <summary>Returns this vector rotated clockwise.</summary>
    public V Rotated(double degrees)
    {
        var (sin, cos) = Math.SinCos(degrees * Math.PI / 180);
        return new(X * cos - Y * sin, X * sin + Y * cos);
    }

    /// <summary>Returns a vector of a given direction and length.</summary>
    /// <param name="degrees">Direction in degrees clockwise; 0 points up.</param>
    public static V FromDirection(double degrees, double length) => new V(Math.Sin(degrees * Math.PI / 180), -Math.Cos(degrees * Math.PI / 180)) * length;

    public static V operator +(V a, V b) => new(a.X + b.X, a.Y + b.Y);

    public static V operator -(V a, V b) => new(a.X - b.X, a.Y - b.Y);

    public static V operator *(V a, double factor) => new(a.X * factor, a.Y * factor);

    public static V Mix(V a, V b, double fraction) => a + (b - a) * fraction;

    /// <summary>Reads "x,y" or "x y".</summary>
    public static V Parse(string text)
        => text.Split(',', ' ') is [var x, var y] ? new V(double.Parse(x, CultureInfo.InvariantCulture), double.Parse(y, CultureInfo.InvariantCulture)) : throw new FormatException();

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{X:0.#} {Y:0.#}");
}
