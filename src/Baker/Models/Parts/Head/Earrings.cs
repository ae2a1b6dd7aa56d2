namespace Baker.Models;

/// <summary>A metal drop or a large ring at each ear.</summary>
sealed class Earrings : Part
{
    /// <summary>Radius of a ring, in model units.</summary>
    const float ring = 0.032f;

    /// <summary>True for rings, false for drops.</summary>
    public bool Rings { get; set; }

    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        var mesh = character.SetMaterial(character.Parameters.Trim, Matter.Metal, "Head", Rings ? 0.5f : 1);
        foreach (var side in CharacterBuilder.Sides)
        {
            var lobe = CharacterBuilder.HeadCenter + new Vector3(side * 0.158f, -0.080f, -0.004f);
            if (Rings) mesh.Hoop(16, angle => lobe + new Vector3(side * 0.5f * (1 + MathF.Sin(angle)), -1 - MathF.Cos(angle), 0.5f * MathF.Sin(angle)) * ring, 0.004f, 0.004f, Vector3.UnitZ);
            else mesh.Ball(lobe - new Vector3(0, 0.008f, 0), new Vector3(0.011f, 0.017f, 0.011f), 8);
        }
    }
}
