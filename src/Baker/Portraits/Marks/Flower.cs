namespace Baker.Portraits;

/// <summary>An open flower with a heart of gold.</summary>
sealed class Flower : Mark
{
    public string At { get; set; } = "0 0";
    public double Radius { get; set; } = 30;
    public int Petals { get; set; } = 5;
    public double Turn { get; set; }
    public string Color { get; set; } = "paper";

    public override void Draw(Sheet sheet)
    {
        var (ink, at, lacquer) = (sheet.Ink, V.Parse(At), sheet.Color(Color));
        for (var i = 0; i < Petals; i++)
        {
            var angle = (Turn + i * 360.0 / Petals) * Math.PI / 180;
            var way = new V(Math.Sin(angle), -Math.Cos(angle)) * Radius;
            var half = way.Left * (1.9 / Petals);
            V On(double along, double beside) => at + way * along + half * beside;
            ink.Piece(Limb.Round(at, On(0.5, 0.8), On(0.86, 0.9), On(0.94, 0), On(0.86, -0.9), On(0.5, -0.8)), lacquer.Color, lacquer.Shade, Radius * 0.1, null, Radius * 0.1, lacquer.Light, Radius * 0.05,
                () => ink.Brush(Limb.Line(at, On(0.6, 0)), Radius * 0.1, lacquer.Shade, 0.3));
        }
        ink.Piece(Limb.Round(at + Heart(0), at + Heart(1), at + Heart(2), at + Heart(3)), Ink.Gold, Lacquer.Gold.Shade, Radius * 0.1, null, Radius * 0.08);

        V Heart(int quarter) => new V(Math.Sin(quarter * Math.PI / 2), -Math.Cos(quarter * Math.PI / 2)) * (Radius * 0.24);
    }
}
