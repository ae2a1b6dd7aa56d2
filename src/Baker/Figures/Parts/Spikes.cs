/*
 * Sets 22 tapering tufts on the head in four rows, two in front and two behind, each bent from
 * straight out toward up and back. Sines of the indices vary them, so every build gives the same
 * hair.
 */
namespace Baker.Figures;

/// <summary>Short hair that stands up and back.</summary>
sealed class Spikes : Part
{
    public float Length { get; set; } = 0.10f;

    public override void Build(Figure figure)
    {
        var mesh = figure.Use(figure.Sheet.Hair, Matter.Hair, "Head");
        // No ink line within 0.16 of the head's middle, full width from 0.25 on, so roots merge
        // and tips stand out.
        mesh.Thin = point => Curve.Step(0.10f, 0.19f, (point - Figure.Head).Length() - 0.06f);
        for (var row = 0; row < 4; row++)
            for (var i = 0; i < 5 + row % 2; i++)
            {
                // Five tufts lie at -60 to 60, six at -75 to 75, so neighbouring rows are
                // staggered.
                var across = (i - (4 + row % 2) / 2f) * 30;
                var yaw = row < 2 ? across * 1.1f : 180 - across * 1.3f;
                var height = row switch { 0 => 0.150f, 1 => 0.178f, 2 => 0.165f, _ => 0.105f };
                var root = Figure.OnHead(yaw, height, 0.004f);
                var outward = Vector3.Normalize(root - Figure.Head);
                var way = Vector3.Normalize(outward + new Vector3(MathF.Sin(i * 2.1f) * 0.15f, 0.25f, -0.85f));
                var length = Length * (1 + 0.25f * MathF.Sin(i * 3.3f + row));
                var side = Vector3.Normalize(Vector3.Cross(way, outward));
                mesh.Loft(8, 2, side, [new(root, 0.044f, 0.020f), new(root + Vector3.Lerp(outward, way, 0.5f) * length * 0.5f, 0.040f, 0.020f), new(root + way * length * 1.25f, 0.004f, 0.003f)], 0, 0.4f);
            }
        mesh.Thin = null;
    }
}
