namespace Baker.Models;

/// <summary>A braid over one shoulder, a braid over each shoulder, or one down the back.</summary>
sealed class Plait : Part
{
    /// <summary>Position of the braid: "left", "right", "both" or "back".</summary>
    public string Side { get; set; } = "left";
    public float Length { get; set; } = 0.30f;
    public float Thickness { get; set; } = 0.034f;

    /// <summary>Color of the band at the end of the braid.</summary>
    public Vector3 Tie { get; set; } = new(0.82f, 0.65f, 0.31f);

    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        if (Side == "back") Build(character, 0);
        if (Side is "left" or "both") Build(character, -1);
        if (Side is "right" or "both") Build(character, 1);
    }

    void Build(CharacterBuilder character, int side)
    {
        var (upper, lower) = (character.BlendJoints("Head", "Tail", 1.30f, 1.20f), character.BlendJoints("Tail", "Tail2", 1.15f, 0.95f));
        Func<Vector3, SkinWeights> weightsAt = side == 0 ? point => point.Y > 1.18f ? upper(point) : lower(point) : character.BlendJoints("Head", "Chest", 1.15f, 1.02f);
        character.SetMaterial(character.Parameters.Hair, Matter.Hair, weightsAt);
        AddBraid(character, Length / 0.11f, t => (At(t), Vector3.UnitX, Vector3.UnitZ), t => Thickness * (1.1f - 0.35f * t));
        var end = At(1);
        character.SetMaterial(Tie, Matter.Cloth, weightsAt).Loft(8, 1, Vector3.UnitX, [new(end - new Vector3(0, 0.018f, 0), 0.021f, 0.021f),
            new(end - new Vector3(0, 0.036f, 0), 0.021f, 0.021f)], 0.5f, 0.5f);
        character.SetMaterial(character.Parameters.Hair, Matter.Hair, weightsAt).Loft(8, 2, Vector3.UnitX,
            [new(end - new Vector3(0, 0.032f, 0), 0.016f, 0.016f), new(end - new Vector3(0, 0.058f, 0), 0.024f, 0.022f), new(end - new Vector3(0, 0.098f, 0), 0.003f, 0.003f)], 0, 0.3f);

        // Returns the center of the braid at a fraction of its length. A braid over a shoulder goes from behind the ear to the front, and then down.
        // A braid on the back goes down and a little to the left, where it is also visible from the front.
        Vector3 At(float t) => side == 0
            ? new(-0.01f - 0.20f * t * t, 1.305f - Length * t, -0.185f - 0.085f * MathF.Sin(MathF.Min(1, t * 2) * MathF.PI / 2))
            : new(side * (0.145f - 0.022f * Curve.Step(0, 0.5f, t)), 1.235f - (Length + 0.03f) * t, -0.02f + 0.135f * MathF.Sin(MathF.Min(1, t * 2) * MathF.PI / 2));
    }
}
