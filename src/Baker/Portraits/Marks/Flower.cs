namespace Baker.Portraits;

/// <summary>An open flower with a heart of gold.</summary>
sealed class Flower : Mark
{
    const int Petals = 5;

    public V At { get; set; }
    public double Radius { get; set; } = 30;
    public double Turn { get; set; }
    public string Color { get; set; } = "paper";

    public override void Draw(Sheet sheet)
    {
        var (ink, lacquer) = (sheet.Ink, sheet.Color(Color));
        for (var i = 0; i < Petals; i++)
        {
            var way = V.Toward(Turn + i * 360.0 / Petals, Radius);
            var half = way.Left * (1.9 / Petals);
            V On(double along, double beside) => At + way * along + half * beside;
            ink.Piece(new Area(At, On(0.5, 0.8), On(0.86, 0.9), On(0.94, 0), On(0.86, -0.9), On(0.5, -0.8)), lacquer, Radius * 0.1, Radius * 0.1, Radius * 0.05,
                over: () => ink.Brush(Curve.Through(At, On(0.6, 0)), Radius * 0.1, lacquer.Shade, 0.3));
        }
        ink.Piece(new Area(Heart(0), Heart(90), Heart(180), Heart(270)), Lacquer.Gold.Dull, Radius * 0.1, Radius * 0.08);

        V Heart(double degrees) => At + V.Toward(degrees, Radius * 0.24);
    }
}
