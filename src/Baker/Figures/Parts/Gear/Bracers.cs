namespace Baker.Figures;

/// <summary>Guards of leather or metal on the forearms.</summary>
sealed class Bracers : Part
{
    public Vector3 Color { get; set; } = new(0.47f, 0.31f, 0.24f);

    /// <summary>Color of the edges; null for a lighter shade of <see cref="Color"/>.</summary>
    public Vector3? Edge { get; set; }

    /// <summary>True for metal, false for leather.</summary>
    public bool Plate { get; set; }

    /// <summary>Upper end of the guards, from 0 (shoulder) to 1 (wrist).</summary>
    public float From { get; set; } = 0.68f;

    /// <summary>Color of gloves under the guards; null for none.</summary>
    public Vector3? Gloves { get; set; }

    public override void Build(CharacterBuilder figure)
    {
        foreach (var side in CharacterBuilder.Sides)
        {
            var hang = figure.ArmWeights(side);
            var along = Vector3.Normalize(figure.PointOnArm(side, 1) - figure.PointOnArm(side, 0));
            Ring[] rings = [new(figure.PointOnArm(side, From), 0.045f, 0.049f), new(figure.PointOnArm(side, (From + 1) / 2), 0.037f, 0.041f), new(figure.PointOnArm(side, 0.97f), 0.028f, 0.033f)];
            (Plate ? figure.Use(Color, Matter.Metal, hang) : figure.SetLeather(Color, hang)).Loft(14, 2, Vector3.UnitX, rings, 0.2f, 0.2f, along: along);
            var edge = figure.Use(Edge ?? Darker(Color, 1.35f), Matter.Cloth, hang, 0.5f);
            edge.Loft(14, 1, Vector3.UnitX, [rings[0].Wider(0.004f), rings[0].Wider(0.003f) with { Center = figure.PointOnArm(side, From + 0.05f) }], 0.1f, 0.1f, along: along);
            edge.Loft(14, 1, Vector3.UnitX, [rings[2].Wider(0.004f) with { Center = figure.PointOnArm(side, 0.93f) }, rings[2].Wider(0.004f)], 0.1f, 0.1f, along: along);
            if (Gloves is { } gloves) Skin.BuildFist(figure, side, gloves, Matter.Cloth, extraThickness: 0.003f);
        }
    }
}
