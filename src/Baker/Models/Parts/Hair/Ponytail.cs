namespace Baker.Models;

/// <summary>Hair that is tied at the back of the head and falls down the back.</summary>
sealed class Ponytail : Part
{
    public float Length { get; set; } = 0.55f;
    public float Thickness { get; set; } = 0.062f;

    /// <summary>How much higher than usual the ponytail is tied, in model units. Negative values are lower.</summary>
    public float Height { get; set; }

    /// <summary>How far the hair falls to the character's left, in model units, where it is also visible from the front.</summary>
    public float Aside { get; set; }

    /// <summary>How far the hair waves to the side, in model units. Each lock waves differently.</summary>
    public float Curls { get; set; }

    /// <summary>Color of the tie.</summary>
    public Vector3 Tie { get; set; } = new(0.78f, 0.27f, 0.18f);

    /// <summary>True for a ribbon with two ends, false for a metal ring.</summary>
    public bool Ribbon { get; set; } = true;

    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        var root = new Vector3(-Aside * 0.45f, 1.515f + Height, -0.165f + (Height > 0 ? Height : Height * 0.12f));
        var mesh = character.SetMaterial(Tie, Ribbon ? Matter.Cloth : Matter.Metal, "Head");
        var wide = Ribbon ? 0.046f : 0.056f;
        mesh.Loft(12, 1, Vector3.UnitX, [new(root + new Vector3(0, -0.016f, 0.028f), wide, wide), new(root + new Vector3(0, 0.012f, -0.022f), wide, wide)], 0.4f, 0.4f);

        var (head, tail, end) = (character.Skeleton["Head"], character.Skeleton["Tail"], character.Skeleton["Tail2"]);
        var turn = root.Y - 0.115f;
        character.SetMaterial(character.Parameters.Hair, Matter.Hair, point => point.Y > turn - 0.08f
            ? SkinWeights.Blend(tail, head, Curve.Step(turn - 0.08f, turn + 0.16f, point.Y))
            : SkinWeights.Blend(end, tail, Curve.Step(turn - 0.35f, turn - 0.08f, point.Y)));
        BuildLocks(character, root);
        if (!Ribbon) return;
        character.SetMaterial(Tie, Matter.Cloth, "Tail");
        foreach (var side in CharacterBuilder.Sides)
            AddRibbon(mesh, new Vector3(0.8f, 0, side * 0.6f),
                [
                    new(root + new Vector3(side * 0.03f, 0, -0.02f), 0.010f, 0.005f), new(root + new Vector3(side * 0.085f, -0.02f, -0.055f), 0.024f, 0.006f),
                    new(root + new Vector3(side * 0.092f, -0.15f, -0.09f), 0.026f, 0.005f), new(root + new Vector3(side * 0.105f, -0.27f, -0.07f), 0.030f, 0.004f),
                ]);
    }

    /// <summary>Adds flat locks of hair around a thicker one in the middle. They have different lengths, so that the hair gets wider toward its end.</summary>
    void BuildLocks(CharacterBuilder character, Vector3 root)
    {
        var mesh = character.Body;
        // A ponytail that is tied high goes up first, and then falls down.
        var rise = MathF.Max(0.04f, 0.075f + Height * 1.2f);
        var around = character.Detail < 0.5f ? 5 : character.Detail < 1 ? 7 : 12;
        for (var i = 0; i <= around; i++)
        {
            var isMiddle = i == around;
            var isLoose = !isMiddle && i % 4 == 3;
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
            var fall = Length * (isMiddle ? 0.80f : (isLoose ? 0.92f : 0.86f) + 0.14f * MathF.Sin(i * 2.4f + 1));
            var curl = 0.05f * MathF.Sin(i * 1.7f);
            ReadOnlySpan<(float Aside, float Y, float Z, float Radius, float Shape)> path =
            [
                (0, 0, 0, 0.38f, 1), (0.2f, rise * 0.70f, -0.034f, 0.62f, 1), (0.5f, rise, -0.100f, 0.84f, 1), (0.7f, rise * 0.72f, -0.160f, 0.96f, 1), (0.8f, rise * 0.05f - 0.02f, -0.196f, 1.02f, 1),
                (0.9f, fall * -0.20f, -0.208f, 1.04f, 1), (1, fall * -0.42f, -0.190f, 1, 1), (1, fall * -0.64f, -0.170f, 0.96f, 0.88f),
                (1, fall * -0.84f, -0.168f, 0.98f, 0.56f), (1, -fall, -0.205f, 1.20f, 0.04f),
            ];
            var rings = new Ring[path.Length];
            for (var k = 0; k < rings.Length; k++)
            {
                var (aside, y, z, radius, shape) = path[k];
                // The direction away from the surface of the hair. Where the hair is tied, it is horizontal, so this direction is up. Farther down, it leads
                // away from the character's back.
                var (before, after) = (path[Math.Max(k - 1, 0)], path[Math.Min(k + 1, rings.Length - 1)]);
                var outward = Vector3.Normalize(new Vector3(0, before.Z - after.Z, after.Y - before.Y));
                var offset = isMiddle ? 0 : (isLoose ? 0.86f : 0.66f) * radius * Thickness;
                var fraction = k / (rings.Length - 1f);
                var sidewaysWave = curl * Length * fraction * fraction + Curls * fraction * MathF.Sin(k * 1.1f + i * 1.9f);
                rings[k] = new Ring(root + new Vector3(cos * offset - Aside * aside + sidewaysWave - 0.05f * Length * fraction, y, z + 0.6f * Curls * fraction * MathF.Cos(k * 1.1f + i * 2.3f))
                    + outward * (sin * offset * 0.85f),
                    Thickness * shape * radius * (isMiddle ? 0.62f : isLoose ? 0.22f : 0.48f), Thickness * shape * radius * (isMiddle ? 0.52f : 0.24f));
            }
            // The tips are lighter, because light shines through them.
            var color = character.Parameters.Hair * (isMiddle ? 0.70f : 0.94f + 0.20f * MathF.Sin(i * 2.9f));
            mesh.Brush = mesh.Brush with { Color = color, EndColor = color * 1.2f, Spread = 1, PatternStart = 0.4f };
            mesh.Loft(8, 2, isMiddle ? Vector3.UnitX : Vector3.Normalize(new Vector3(-sin, 0.6f * cos, 0.8f * cos)), rings, 0, 0.5f);
            // Let the light fall on all locks of hair as on one round shape.
            mesh.RoundNormals(root + new Vector3(-Aside, -Length * 0.4f, -0.32f), _ => 0.75f);
        }
    }
}
