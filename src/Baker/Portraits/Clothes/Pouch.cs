/*
 * Draws the string first, then the bag over it, with a golden band at the neck and two brushed
 * folds, all placed relative to At.
 */
namespace Baker.Portraits;

/// <summary>A round bag that hangs from a string.</summary>
sealed class Pouch : Mark
{
    /// <summary>Upper end of the string, in drawing units.</summary>
    public V At { get; set; }
    public double Size { get; set; } = 60;
    public string Color { get; set; } = "leather";

    public override void Draw(Sheet sheet)
    {
        var (svg, material) = (sheet.Svg, sheet.Color(Color));
        // Offsets are multiples of Size: at 60, the lowest knot, 1.24, lies 74.4 units below At.
        V On(double x, double y) => At + new V(x, y) * Size;
        // Ends at 0.35, below the bag's top knot at 0.26, so the bag covers the string's end.
        svg.Band(Curve.Through(At, On(0, 0.35)), 5, SvgPainter.Gold);
        svg.Shape(new Area(On(-0.24, 0.2), On(0, 0.26), On(0.24, 0.2), On(0.16, 0.44), On(0.42, 0.72), On(0.4, 1.08), On(0, 1.24), On(-0.4, 1.08), On(-0.42, 0.72), On(-0.16, 0.44)),
            material, Size * 0.16, outlineWidth: 4, above: () =>
            {
                svg.Band(Curve.Through(On(-0.2, 0.42), On(0, 0.47), On(0.2, 0.42)), Size * 0.09, SvgPainter.Gold);
                svg.Brush(Curve.Through(On(-0.1, 0.5), On(-0.22, 0.7), On(-0.2, 0.9)), 3.4, widest: 0.2);
                svg.Brush(Curve.Through(On(0.08, 0.5), On(0.16, 0.66), On(0.16, 0.8)), 3.4, widest: 0.2);
            });
    }
}
