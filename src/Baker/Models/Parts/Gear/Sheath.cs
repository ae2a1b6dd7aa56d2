namespace Baker.Models;

/// <summary>A sheath for a sword, or another long object such as an oar. It hangs at the left side of the belt, or on the back.</summary>
sealed class Sheath : Part
{
    public Vector3 Color { get; set; } = new(0.14f, 0.16f, 0.36f);
    /// <summary>Color of the lower end; null to use metal in the character's trim color, which is usually gold.</summary>
    public Vector3? End { get; set; }
    public float Length { get; set; } = 0.48f;
    /// <summary>Half the width of an oar's blade, in model units; 0 for a sheath.</summary>
    public float Blade { get; set; }

    /// <summary>True to carry the object on the back, where it does not get in the way when the character sits.</summary>
    public bool Slung { get; set; }

    public override void Build(CharacterBuilder character)
    {
        var start = Slung ? new Vector3(0.15f, 0.72f, -0.150f) : character.PointOnTorso(-68, 0.775f, 0.030f);
        var direction = Vector3.Normalize(Slung ? new Vector3(-0.66f, 0.75f, -0.08f) : new Vector3(-0.56f, -0.62f, -0.50f));
        // Turn the flat side of an oar to the back, where it is visible.
        var across = Slung ? new Vector3(0.75f, 0.66f, 0) : new Vector3(-0.74f, 0.67f, 0);
        var weightsAt = character.Skeleton[Slung ? "Chest" : "Hips"];
        var mesh = character.SetMaterial(Color, Matter.Lacquer, _ => new SkinWeights(weightsAt));
        mesh.Loft(10, 2, across, Blade > 0
            ? [At(-0.1f, 0.013f), At(0.38f, 0.013f), At(0.52f, Blade * 0.75f), At(0.74f, Blade), At(0.86f, Blade * 0.95f)]
            : [At(-0.06f, 0.019f), At(0.90f, 0.017f)], 0.3f, 0.1f, along: direction);
        character.SetMaterial(End ?? character.Parameters.Trim, End is null ? Matter.Metal : Matter.Lacquer, _ => new SkinWeights(weightsAt), 0.7f);
        mesh.Loft(10, 1, across, [At(0.86f, MathF.Max(Blade * 0.96f, 0.020f)), At(1, MathF.Max(Blade * 0.70f, 0.019f))], 0.1f, 0.4f, along: direction);

        Ring At(float fraction, float width) => new(start + direction * Length * fraction, width, 0.012f);
    }
}
