namespace Baker.Portraits;

/// <summary>A smooth line that comes back to where it begins.</summary>
sealed class Area(params Knot[] knots) : Curve(Smooth(knots, isClosed: true))
{
    public static new Area Parse(string text) => new(Knot.ParseAll(text));
}
