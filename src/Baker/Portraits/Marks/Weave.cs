/*
 * Lays a dark band for each row between the two edges and puts short strands on it. Row height is
 * measured only at the middle of the edges.
 */
namespace Baker.Portraits;

/// <summary>Woven straw or bamboo between two edges, for baskets and hats.</summary>
sealed class Weave : Mark
{
    public required Curve From { get; set; }
    public required Curve To { get; set; }
    public int Rows { get; set; } = 6;
    public int Across { get; set; } = 10;

    public override void Draw(Sheet sheet)
    {
        var (svg, material, high) = (sheet.Svg, sheet.Color("straw"), (To.At(0.5) - From.At(0.5)).Length / Rows);
        for (var row = 0; row < Rows; row++)
        {
            var line = Curve.Between(From, To, (row + 0.5) / Rows);
            svg.Brush(line, high * 0.96, material.Shade, 0.5, 1, 1, 0.45);
            // Odd rows start one step later, which staggers the strands like a weave.
            for (var i = row % 2; i <= Across; i += 2)
            {
                // A strand spans almost two steps, cut off at the edges: with Across 10, i = 2
                // covers 0.104 to 0.296 and the next starts at 0.304.
                var strand = line.Part(Math.Max(0, (i - 0.96) / Across), Math.Min(1, (i + 0.96) / Across));
                svg.Brush(strand, high * 1.02, material.Shade, 0.5, 0.72, 0.72);
                svg.Brush(strand, high * 0.8, material.Base, 0.5, 0.72, 0.72);
                svg.Brush(strand.Beside(_ => high * 0.24).Part(0.08, 0.8), high * 0.12, material.Light);
            }
        }
    }
}
