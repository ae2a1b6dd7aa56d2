/*
 * Draws the string first and then the bag, whose upper edge covers the string's lower end. The
 * cord and two creases go on the bag.
 */
namespace Baker.Portraits;

/// <summary>A round bag that hangs from a string and is drawn together at its neck.</summary>
sealed class Pouch : Mark
{
    /// <summary>Where it hangs.</summary>
    public string At { get; set; } = "0 0";
    public double Size { get; set; } = 60;
    public string Color { get; set; } = "leather";

    public override void Draw(Sheet sheet)
    {
        var (ink, at, lacquer) = (sheet.Ink, V.Parse(At), sheet.Color(Color));
        // Converts multiples of Size to drawing units, with y downward: at Size 60, the bottom
        // point (0, 1.24) is 74.4 units below At.
        V On(double x, double y) => at + new V(x, y) * Size;
        ink.Brush(Limb.Line(at, On(0, 0.35)), 5, Ink.Gold, 0.5, 1, 1);
        ink.Piece(Limb.Round(On(-0.24, 0.2), On(0, 0.26), On(0.24, 0.2), On(0.16, 0.44), On(0.42, 0.72), On(0.4, 1.08), On(0, 1.24), On(-0.4, 1.08), On(-0.42, 0.72), On(-0.16, 0.44)),
            lacquer.Color, lacquer.Shade, Size * 0.16, null, 4, lacquer.Light, 3, () =>
            {
                // The cord crosses the narrowest part of the outline, at (±0.16, 0.44), so move
                // both together.
                ink.Brush(Limb.Line(On(-0.2, 0.42), On(0, 0.47), On(0.2, 0.42)), Size * 0.09, Ink.Gold, 0.5, 1, 1);
                ink.Brush(Limb.Line(On(-0.1, 0.5), On(-0.22, 0.7), On(-0.2, 0.9)), 3.4, full: 0.2);
                ink.Brush(Limb.Line(On(0.08, 0.5), On(0.16, 0.66), On(0.16, 0.8)), 3.4, full: 0.2);
            });
    }
}
