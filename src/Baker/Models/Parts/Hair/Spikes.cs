namespace Baker.Models;

/// <summary>Short, thick hair that is brushed up and back.</summary>
sealed class Spikes : Part
{
    public float Length { get; set; } = 0.16f;

    /// <summary>
    /// For each row of hair, from the forehead to the neck: how far its tips stand up, as a fraction of <see cref="Length"/>. The tips on top of the head are
    /// the highest.
    /// </summary>
    static readonly float[] rises = [0.50f, 0.85f, 1, 0.60f, 0.15f];

    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        var mesh = character.SetMaterial(character.Parameters.Hair, Matter.Hair, "Head");
        mesh.OutlineFactorAt = point => Curve.Step(0.155f, 0.215f, (point - CharacterBuilder.HeadCenter).Length());
        for (var row = 0; row < 5; row++)
            for (var i = row < 3 ? 0 : 1; i < (row < 3 ? 6 : 5); i++)
            {
                // The rows of hair go from the forehead over the top of the head to the neck. Each row covers the roots of the next one.
                var across = (i - 2.5f + (row % 2 - 0.5f) * 0.5f) * 0.38f;
                var from = Curve.Radians(-50 + row * 34);
                // At the temples and the neck, the hair lies flat.
                var rise = rises[row] * Length * Curve.Step(1.6f, 0.2f, MathF.Abs(across)) * (1 + 0.2f * MathF.Sin(i * 4.1f + row));
                var length = Length * (0.84f - 0.08f * row) * (1 + 0.25f * MathF.Sin(i * 2.9f + row * 1.7f)) / 0.18f;
                mesh.Loft(8, 3, Vector3.UnitX, [Lock(-0.1f, -0.020f, 0.3f), Lock(0.40f, 0.020f, 1), Lock(0.80f, 0.030f + rise * 0.40f, 0.66f), Lock(1.3f, 0.030f + rise, 0.03f)], 0, 0);

                Ring Lock(float fraction, float lift, float shape)
                {
                    var back = from + fraction * length;
                    var angle = across * (1 + 0.22f * fraction);
                    var outward = new Vector3(MathF.Sin(angle), MathF.Cos(angle) * MathF.Cos(back), -MathF.Cos(angle) * MathF.Sin(back));
                    return new Ring(CharacterBuilder.HeadCenter + outward * (new Vector3(0.172f, 0.203f, 0.180f) + new Vector3(lift)), 0.060f * shape, 0.030f * shape);
                }
            }
        mesh.OutlineFactorAt = null;
    }
}
