/*
 * Lays lobes along a curve, alternating between its two sides. Each is filled, shaded inside its
 * own clip and outlined before the next one covers part of it, so the drawing order makes the
 * weave.
 */
namespace Baker.Portraits;

/// <summary>A braid, drawn as overlapping parts from both sides.</summary>
sealed class Plait : Hair
{
    public required Curve Along { get; set; }
    public double Width { get; set; } = 74;

    public override void Draw(Sheet sheet)
    {
        var (svg, hair) = (sheet.Svg, sheet.Color(Color));
        // Lobes sit about 0.42 widths apart but their knots span 1.04, so they overlap. Length 400
        // at width 74 gives 12; below 0.42 widths nothing is drawn.
        var lobes = (int)(Along.Length / Width / 0.42);
        for (var i = 0; i < lobes; i++)
        {
            var (t, side) = ((i + 0.5) / lobes, i % 2 == 0 ? 1 : -1);
            var (at, across) = (Along.At(t), Along.Normal(t) * side);
            // The two side factors cancel, so this direction is the same for both sides and only
            // the outward one is mirrored.
            var ahead = across.TurnedLeft * -side;
            var lobe = new Area(Knots((-0.2, 0.52), (0.2, 0.42), (0.5, 0.08), (0.5, -0.3), (0.22, -0.52), (-0.08, -0.2)));
            var strand = Curve.Through(Knots((-0.12, 0.4), (0.22, 0.18), (0.32, -0.34)));
            svg.Fill(lobe, hair.Base);
            svg.Clipped(lobe, () =>
            {
                svg.Blurred(5, () =>
                {
                    svg.Brush(strand, Width * 0.46, hair.Shade, 0.5);
                    svg.Brush(strand.Part(0.2, 0.75), Width * 0.17, hair.Light, 0.5, opacity: 0.9);
                });
                // Offsets shrink from 1.2 to 0.2 times their value, so the hairs converge along
                // the strand.
                foreach (var beside in new[] { -0.2, -0.08, 0.05, 0.17 })
                    svg.Brush(strand.Beside(t => beside * Width * (1.2 - t)), Width * 0.03, beside < 0 ? hair.Light : ShadowTone(hair), 0.5, opacity: 0.6);
            });
            svg.Outline(lobe, Width * 0.04, ShadowTone(hair));

            Knot[] Knots(params (double Outward, double On)[] places) => Array.ConvertAll(places, place => (Knot)(at + across * (place.Outward * Width) + ahead * (place.On * Width)));
        }
    }
}
