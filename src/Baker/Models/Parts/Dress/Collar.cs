namespace Baker.Models;

/// <summary>The collar of the clothes: crossed bands, a standing collar, or fur.</summary>
sealed class Collar : Part
{
    static readonly (float Yaw, float Height)[] path =
        [(182, 1.088f), (130, 1.088f), (88, 1.084f), (58, 1.054f), (36, 1.010f), (16, 0.955f), (-4, 0.895f), (-23, 0.842f), (-28, 0.822f)];

    static readonly (float Yaw, float Height)[] inside = [(182, 1.101f), (130, 1.101f), (84, 1.094f), (50, 1.058f), (27, 1.029f), (8, 1.002f), (-9, 0.972f), (-18, 0.952f)];

    /// <summary>Type of the collar: "crossed", "high" or "fur".</summary>
    public string Style { get; set; } = "crossed";
    public Vector3 Color { get; set; } = new(0.95f, 0.89f, 0.80f);

    /// <summary>Color of the edge; null to use the character's trim color, which is usually gold.</summary>
    public Vector3? Edge { get; set; }

    /// <summary>Color of the robe under the jacket. Its collar is visible between the crossed bands.</summary>
    public Vector3 Inner { get; set; } = new(0.30f, 0.23f, 0.40f);

    /// <summary>Color of a shirt that is visible below a standing collar; null for none.</summary>
    public Vector3? Shirt { get; set; }

    public override void Build(CharacterBuilder character)
    {
        if (Style == "crossed") BuildCrossed(character);
        else if (Style == "high") BuildHigh(character);
        else if (Style == "fur") BuildFur(character);
        else throw new InvalidDataException($"\"{Style}\" is not a collar. Use crossed, high or fur.");
    }

    void BuildCrossed(CharacterBuilder character)
    {
        var weightsAt = character.TorsoWeights();
        character.SetMaterial(Inner, Matter.Cloth, weightsAt, 0).Grid(11, 10, (u, v) => character.PointOnTorso(YawAt(u, v), HeightAt(v), v == 0 ? 0.001f : v == 1 ? 0.007f : 0.0135f), closed: false,
            (u, v) => HeightAt(v) > 0.986f + MathF.Min(45, MathF.Abs(YawAt(u, v))) * 0.0016f ? Skin.NeckColorAt(character, HeightAt(v)) : Inner);
        // Let the light fall on neck and chest as on one round shape.
        character.Body.RoundNormals(Skin.ChestShadingCenter, _ => 0.7f);
        foreach (var side in CharacterBuilder.Sides)
            BuildBand(side < 0 ? inside : [.. inside[..^2], (-2, 0.986f)], side, side < 0 ? 0.0155f : 0.0135f, Inner, 0.015f, 0);
        // The band over the character's left shoulder lies on the other band, which ends under it. Together they form a Y.
        foreach (var side in CharacterBuilder.Sides)
        {
            var offset = side < 0 ? 0.020f : 0.0165f;
            BuildBand(side < 0 ? path : [.. path[..6], (3, 0.930f)], side, offset, Color, 0.025f, 0);
            BuildBand(side < 0 ? path : [.. path[..6], (7, 0.940f)], side, offset + 0.003f, Edge ?? character.Parameters.Trim, 0.004f, 0.012f);
        }

        static float HeightAt(int v) => 1.092f - v * 0.018f;
        static float YawAt(int u, int v) => (u / 5f - 1) * (72 * (1 - v * 0.1f) + 14 * Math.Max(0, 3 - v));

        // Adds one band of the collar, from the neck down the chest. The belt or the other band hides its lower end.
        void BuildBand((float Yaw, float Height)[] path, int side, float offset, Vector3 color, float width, float below)
        {
            var rings = path.Select(p => new Ring(At(p.Yaw * side, p.Height - below * (1 - 0.25f * Curve.Step(60, 90, p.Yaw)), p.Height < 0.85f ? offset * 0.4f : offset),
                width, below > 0 ? 0.006f : 0.0045f, 3.5f)).ToArray();
            character.SetMaterial(color, Matter.Cloth, weightsAt, 0.7f).Loft(12, 3, Vector3.UnitY, rings, 0.5f, 0.5f);
        }

        // Returns a point on the collar. At the front, it lies flat on the chest. At the back, it stands around the neck and ends inside the jacket.
        Vector3 At(float yaw, float height, float offset)
        {
            var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
            var wide = 0.5f * (offset + 1.09f - height);
            return Vector3.Lerp(character.PointOnTorso(yaw, height, offset), new Vector3(sin * (0.058f + wide), height, cos * (0.053f + wide) - 0.013f), Curve.Step(50, 92, MathF.Abs(yaw)));
        }
    }

    void BuildHigh(CharacterBuilder character)
    {
        var weightsAt = character.BlendJoints("Neck", "Chest", 1.13f, 1.06f);
        character.SetMaterial(Color, Matter.Cloth, weightsAt).Shell(12, 348, 20, 2, [new(0, 1.128f, -0.002f, 0.060f, 0.060f), new(0, 1.090f, -0.006f, 0.062f, 0.060f),
            new(0, 1.050f, -0.008f, 0.086f, 0.064f), new(0, 1.022f, -0.009f, 0.116f, 0.066f)], 0.010f);
        if (Shirt is { } shirt)
        {
            var mesh = character.SetMaterial(shirt, Matter.Cloth, character.TorsoWeights(), 0.5f);
            mesh.Loft(10, 4, Vector3.UnitX, [.. ((float[])[1.055f, 1.00f, 0.93f, 0.86f, 0.79f]).Select(height => new Ring(character.PointOnTorso(0, height, 0.004f), 0.034f, 0.006f))], 0.2f, 0.2f);
            character.SetMaterial(character.Parameters.Trim, Matter.Metal, character.TorsoWeights(), 0.5f);
            for (var height = 0.83f; height < 1.04f; height += 0.05f) mesh.Ball(character.PointOnTorso(0, height, 0.011f), 0.008f);
        }
        character.SetMaterial(Edge ?? character.Parameters.Trim, Matter.Metal, weightsAt, 0.6f).Shell(11, 349, 20, 1,
            [new(0, 1.133f, -0.002f, 0.063f, 0.063f), new(0, 1.120f, -0.003f, 0.064f, 0.063f)], 0.014f);
    }

    void BuildFur(CharacterBuilder character)
    {
        // The fur moves a little when the head tilts.
        var mesh = character.SetMaterial(Color, Matter.Cloth, character.BlendJoints("Neck", "Chest", 1.15f, 1.04f), 0.3f);
        // One roll of fur lies on the shoulders. A second one lies on top of it, around the neck, and touches the chin.
        foreach (var (tufts, height, wide, deep) in ((int, float, float, float)[])[(22, 1.030f, 0.139f, 0.103f), (18, 1.086f, 0.094f, 0.080f)])
            AddFur(mesh, character.Detail < 1 ? tufts / 2 : tufts, 0.050f, 0.036f, angle =>
            {
                var (sin, cos) = MathF.SinCos(angle);
                var outward = Vector3.Normalize(new Vector3(sin, 0.45f, cos));
                return (new Vector3(sin * wide, height - 0.016f * cos, cos * deep - 0.006f), Vector3.Normalize(new Vector3(-0.45f * sin, 1, -0.45f * cos)), outward);
            });
    }
}
