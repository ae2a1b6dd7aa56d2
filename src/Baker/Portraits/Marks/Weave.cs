namespace Baker.Portraits;

/// <summary>Straw or bamboo, woven in rows from one edge to another: baskets and hats.</summary>
sealed class Weave : Mark
{
    public required Curve From { get; set; }
    public required Curve To { get; set; }
    public int Rows { get; set; } = 6;
    public int Across { get; set; } = 10;

    public override void Draw(Sheet sheet)
    {
        var (ink, lacquer, high) = (sheet.Ink, sheet.Color("straw"), (To.At(0.5) - From.At(0.5)).Length / Rows);
        for (var row = 0; row < Rows; row++)
        {
            var line = Curve.Between(From, To, (row + 0.5) / Rows);
            ink.Brush(line, high * 0.96, lacquer.Shade, 0.5, 1, 1, 0.45);
            for (var i = row % 2; i <= Across; i += 2)
            {
                var strand = line.Part(Math.Max(0, (i - 0.96) / Across), Math.Min(1, (i + 0.96) / Across));
                ink.Brush(strand, high * 1.02, lacquer.Shade, 0.5, 0.72, 0.72);
                ink.Brush(strand, high * 0.8, lacquer.Color, 0.5, 0.72, 0.72);
                ink.Brush(strand.Beside(_ => high * 0.24).Part(0.08, 0.8), high * 0.12, lacquer.Light);
            }
        }
    }
}
