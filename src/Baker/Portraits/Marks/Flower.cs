/*
 * Draws five petals and then a golden center over their inner ends, which meet at At. Petals are
 * laid out in fractions of their own axis, so Radius scales the whole flower.
 */
namespace Baker.Portraits;

/// <summary>An open flower with a golden center.</summary>
sealed class Flower : Mark
{
    const int Petals = 5;

    public V At { get; set; }
    public double Radius { get; set; } = 30;
    public double Turn { get; set; }
    public string Color { get; set; } = "paper";

    public override void Draw(Sheet sheet)
    {
        var (svg, material) = (sheet.Svg, sheet.Color(Color));
        for (var i = 0; i < Petals; i++)
        {
            var way = V.FromDirection(Turn + i * 360.0 / Petals, Radius);
            // This is 0.38 of the axis: with Radius 30 it is 11.4 units, so the widest points lie
            // 0.9 * 11.4 = 10.3 units beside it.
            var half = way.TurnedLeft * (1.9 / Petals);
            V On(double along, double beside) => At + way * along + half * beside;
            svg.Shape(new Area(At, On(0.5, 0.8), On(0.86, 0.9), On(0.94, 0), On(0.86, -0.9), On(0.5, -0.8)), material, Radius * 0.1, Radius * 0.1, Radius * 0.05,
                above: () => svg.Brush(Curve.Through(At, On(0.6, 0)), Radius * 0.1, material.Shade, 0.3));
        }
        svg.Shape(new Area(Heart(0), Heart(90), Heart(180), Heart(270)), MaterialColors.Gold.WithoutHighlight, Radius * 0.1, Radius * 0.08);

        V Heart(double degrees) => At + V.FromDirection(degrees, Radius * 0.24);
    }
}
