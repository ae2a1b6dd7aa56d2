/*
 * Smooths knots into a loop ending at the first; fewer than two throw.
 */
namespace Baker.Portraits;

/// <summary>A closed, smooth curve.</summary>
sealed class Area(params Knot[] knots) : Curve(Smooth(knots, isClosed: true))
{
    public static new Area Parse(string text) => new(Knot.ReadAll(text));
}
