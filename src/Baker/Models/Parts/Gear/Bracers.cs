namespace Baker.Models;

/// <summary>Guards of leather or metal on the forearms.</summary>
sealed class Bracers : Part
{
    public Vector3 Color { get; set; } = new(0.47f, 0.31f, 0.24f);

    /// <summary>Color of the edges; null to use a lighter shade of <see cref="Color"/>.</summary>
    public Vector3? Edge { get; set; }

    /// <summary>True for metal, false for leather.</summary>
    public bool Plate { get; set; }

    /// <summary>Upper end of the guards, from 0 (shoulder) to 1 (wrist).</summary>
    public float From { get; set; } = 0.68f;

    /// <summary>Color of gloves under the guards; null for none.</summary>
    public Vector3? Gloves { get; set; }

    public override void Build(CharacterBuilder character)
    {
        foreach (var side in CharacterBuilder.Sides)
        {
            var weightsAt = character.ArmWeights(side);
            var along = Vector3.Normalize(character.PointOnArm(side, 1) - character.PointOnArm(side, 0));
            Ring[] rings = [new(character.PointOnArm(side, From), 0.045f, 0.049f), new(character.PointOnArm(side, (From + 1) / 2), 0.037f, 0.041f),
                new(character.PointOnArm(side, 0.97f), 0.028f, 0.033f)];
            (Plate ? character.SetMaterial(Color, Matter.Metal, weightsAt) : character.SetLeather(Color, weightsAt)).Loft(14, 2, Vector3.UnitX, rings, 0.2f, 0.2f, along: along);
            var edge = character.SetMaterial(Edge ?? Darker(Color, 1.35f), Matter.Cloth, weightsAt, 0.5f);
            edge.Loft(14, 1, Vector3.UnitX, [rings[0].Wider(0.004f), rings[0].Wider(0.003f) with { Center = character.PointOnArm(side, From + 0.05f) }], 0.1f, 0.1f, along: along);
            edge.Loft(14, 1, Vector3.UnitX, [rings[2].Wider(0.004f) with { Center = character.PointOnArm(side, 0.93f) }, rings[2].Wider(0.004f)], 0.1f, 0.1f, along: along);
            if (Gloves is { } gloves) Skin.BuildFist(character, side, gloves, Matter.Cloth, extraThickness: 0.003f);
        }
    }
}
