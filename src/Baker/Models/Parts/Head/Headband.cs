namespace Baker.Models;

/// <summary>A band on the forehead, with a knot and two loose ends at the back.</summary>
sealed class Headband : Part
{
    /// <summary>Distance between band and head, in model units. If the band was closer to the head, the fringe would cover it.</summary>
    const float offset = 0.053f;

    /// <summary>Color of a jewel on the forehead; null for none.</summary>
    public Vector3? Jewel { get; set; }

    /// <summary>Length of the loose ends, in model units; 0 for none.</summary>
    public float Ends { get; set; } = 0.26f;

    public override void Build(CharacterBuilder character)
    {
        var color = character.Parameters.Trim;
        var mesh = character.SetMaterial(color, Matter.Metal, "Head", 0.7f);
        mesh.Hoop(40, angle => CharacterBuilder.PointOnHead(angle * 180 / MathF.PI, 0.108f - 0.060f * (1 - MathF.Cos(angle)) / 2, offset), 0.012f, 0.005f, Vector3.UnitY);
        if (Jewel is { } jewel) character.SetMaterial(jewel, Matter.Lacquer, "Head").Ball(CharacterBuilder.PointOnHead(0, 0.108f, offset + 0.009f), new Vector3(0.016f, 0.020f, 0.010f), 10);
        var knot = CharacterBuilder.PointOnHead(180, 0.048f, 0.058f);
        character.SetMaterial(color, Matter.Cloth, "Head").Ball(knot, new Vector3(0.026f, 0.020f, 0.016f), 8);
        if (Ends <= 0) return;
        character.SetMaterial(color, Matter.Cloth, "Tail");
        foreach (var side in CharacterBuilder.Sides)
            AddRibbon(mesh, new Vector3(0.7f, 0.3f, 0.65f),
                [
                    new(knot, 0.010f, 0.004f), new(knot + new Vector3(side * 0.045f, 0.006f, -Ends * 0.22f), 0.022f, 0.004f),
                    new(knot + new Vector3(side * 0.060f, -Ends * 0.28f, -Ends * 0.42f), 0.025f, 0.004f),
                        new(knot + new Vector3(side * 0.075f + 0.02f, -Ends * (0.80f + side * 0.08f), -Ends * 0.50f), 0.029f, 0.003f),
                ]);
    }
}
