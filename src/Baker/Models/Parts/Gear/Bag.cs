namespace Baker.Models;

/// <summary>A leather bag at the hip, with a flap and a golden button.</summary>
sealed class Bag : Part
{
    public Vector3 Color { get; set; } = new(0.49f, 0.30f, 0.20f);

    /// <summary>Position around the hip, in degrees. Negative values are on the character's left.</summary>
    public float Yaw { get; set; } = -70;
    /// <summary>Half the width of the bag, in model units.</summary>
    public float Size { get; set; } = 0.10f;
    /// <summary>True to show letters (mail) that stick out of the bag.</summary>
    public bool Letters { get; set; }

    public override void Build(CharacterBuilder character)
    {
        var middle = character.PointOnTorso(Yaw, 0.60f, 0.045f + Size * 0.4f);
        var weights = character.SkirtWeights()(middle);
        var transform = Matrix4x4.CreateScale(Size) * Matrix4x4.CreateRotationY(Curve.Radians(Yaw)) * Matrix4x4.CreateTranslation(middle);

        var mesh = character.SetLeather(Color, _ => weights);
        mesh.Transform = transform;
        mesh.Loft(18, 2, Vector3.UnitX, [new(0, 0.75f, 0, 0.86f, 0.30f, 3), new(0, 0, 0, 1, 0.42f, 3), new(0, -0.75f, 0, 0.86f, 0.34f, 3)], 0.1f, 0.3f);
        character.SetLeather(Darker(Color), _ => weights, 0.8f).Loft(18, 1, Vector3.UnitX, [new(0, 0.80f, 0, 0.90f, 0.36f, 3), new(0, 0.10f, 0, 1.04f, 0.47f, 3)], 0.1f, 0);
        character.SetMaterial(character.Parameters.Trim, Matter.Metal, _ => weights, 0.5f).Loft(18, 1, Vector3.UnitX, [new(0, 0.14f, 0, 1.06f, 0.49f, 3), new(0, 0.02f, 0, 1.07f, 0.50f, 3)], 0, 0);
        mesh.Ball(new Vector3(0, 0.02f, 0.50f), new Vector3(0.17f, 0.17f, 0.08f), 10);
        if (Letters)
            foreach (var (x, tilt) in ((float, float)[])[(-0.35f, 0.25f), (0.30f, -0.20f)])
            {
                character.SetMaterial(new Vector3(0.97f, 0.94f, 0.87f), Matter.Cloth, _ => weights, 0.8f);
                mesh.Transform = Matrix4x4.CreateRotationZ(tilt) * Matrix4x4.CreateTranslation(x, 1.10f, x * 0.3f) * transform;
                mesh.Box(default, new Vector3(0.50f, 0.45f, 0.04f), 0.02f);
            }
        mesh.Transform = Matrix4x4.Identity;
    }
}
