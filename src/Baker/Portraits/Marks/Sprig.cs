/*
 * Draws the stem, then leaves along it, then flowers, which therefore cover leaves and stem.
 * Positions come from the curve Along, and Size scales stem, leaves and flowers together.
 */
namespace Baker.Portraits;

/// <summary>An embroidered branch with leaves on both sides and flowers toward its end.</summary>
sealed class Sprig : Mark
{
    public required Curve Along { get; set; }
    public string Color { get; set; } = "gold";
    public int Leaves { get; set; } = 9;

    /// <summary>Length of the largest leaf, in drawing units.</summary>
    public double Size { get; set; } = 40;

    /// <summary>Number of flowers; 0 for none.</summary>
    public int Flowers { get; set; }

    /// <summary>Color of the flowers.</summary>
    public string Blossom { get; set; } = "paper";

    public override void Draw(Sheet sheet)
    {
        var (svg, silk) = (sheet.Svg, sheet.Color(Color));
        svg.Brush(Along, Size * 0.14, silk.Base, 0.1, 0.8, 0.2);
        for (var i = 0; i < Leaves; i++)
        {
            // With 9 leaves, t runs from 0.09 to 0.98, so the leaves shrink from about 0.96 to
            // 0.51 of Size.
            var t = (i + 0.8) / Leaves;
            var side = i % 2 == 0 ? 1 : -1;
            var (root, ahead) = (Along.At(t), Along.Normal(t).TurnedLeft * -1);
            var way = (ahead + Along.Normal(t) * (1.1 * side)).Unit * (Size * (1 - 0.5 * t));
            V On(double along, double beside) => root + way * along + way.TurnedLeft * beside;
            svg.Fill(new Area(root.Corner, On(0.4, 0.22), On(0.75, 0.16), On(1, 0).Corner, On(0.7, -0.14), On(0.35, -0.2)), silk.Base);
            // Reuses one edge of the leaf but returns near its axis, so only that half becomes
            // lighter.
            svg.Fill(new Area(root.Corner, On(0.4, 0.22), On(0.75, 0.16), On(1, 0).Corner, On(0.5, 0.02)), silk.Light, 0.6);
        }
        for (var i = 0; i < Flowers; i++)
        {
            // The first flower sits at the tip and later ones go back toward the start: three
            // flowers are at 1, 0.79 and 0.59. Even ones stay on the stem, odd ones alternate
            // sides.
            var t = 1 - 0.62 * i / Flowers;
            new Flower { At = Along.At(t) + Along.Normal(t) * (Size * 0.5 * (i % 2 == 0 ? 0 : i % 4 == 1 ? 1 : -1)),
                Radius = Size * (0.56 - 0.08 * (i % 3)), Turn = 40 * i, Color = Blossom }.Draw(sheet);
        }
    }
}
