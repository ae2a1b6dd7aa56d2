namespace Baker.Models;

/// <summary>A flower in the hair, or two hairpins.</summary>
sealed class Flower : Part
{
    public Vector3 Color { get; set; } = new(0.97f, 0.93f, 0.88f);
    public float Yaw { get; set; } = -50;

    /// <summary>Height of the flower above the center of the head, in model units.</summary>
    public float Height { get; set; } = 0.115f;
    public float Size { get; set; } = 0.022f;

    /// <summary>Distance between the flower and the head, in model units. Thick hair needs a larger distance.</summary>
    public float Off { get; set; } = 0.046f;

    /// <summary>True for two hairpins, false for a flower.</summary>
    public bool Pins { get; set; }

    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        var transform = Matrix4x4.CreateRotationY(Curve.Radians(Yaw)) * Matrix4x4.CreateTranslation(CharacterBuilder.PointOnHead(Yaw, Height, Off));
        var mesh = character.SetMaterial(Color, Matter.Lacquer, "Head", 0.7f);
        mesh.Transform = transform;
        if (Pins)
        {
            foreach (var lean in (float[])[0.2f, 0.7f])
            {
                var direction = new Vector3(MathF.Sin(lean), MathF.Cos(lean), 0.3f) * 0.058f;
                character.SetMaterial(Color, Matter.Lacquer, "Head", 0.5f).Stick(-direction, direction, 0.0045f, 0.0045f, 6);
                character.SetMaterial(character.Parameters.Trim, Matter.Metal, "Head", 0.4f).Ball(direction, 0.009f, 6);
            }
        }
        else
        {
            for (var i = 0; i < 5; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
                mesh.Ball(new Vector3(sin * Size, cos * Size, 0), new Vector3(Size * 0.75f, Size * 0.75f, Size * 0.45f), 8);
            }
            character.SetMaterial(character.Parameters.Trim, Matter.Metal, "Head", 0.4f).Ball(new Vector3(0, 0, Size * 0.35f), Size * 0.45f, 6);
        }
        mesh.Transform = Matrix4x4.Identity;
    }
}
