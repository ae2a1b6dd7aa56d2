/*
 * Builds a cone of straw, a ribbon, a rim and a knob on top under one slight tilt, then lets
 * Flower add two flowers that are placed relative to the head instead.
 */
namespace Baker.Models;

/// <summary>A wide hat of woven straw, shaped like a cone, with a ribbon and two flowers.</summary>
sealed class StrawHat : Part
{
    /// <summary>
    /// The rings of cone and ribbon are fractions of this radius, but their heights are fixed, so a
    /// larger value makes the hat flatter.
    /// </summary>
    const float Radius = 0.335f;
    static readonly Vector3 ribbon = new(0.18f, 0.35f, 0.29f);

    public Vector3 Color { get; set; } = new(0.83f, 0.66f, 0.38f);

    public override void Build(CharacterBuilder character)
    {
        var mesh = character.SetMaterial(Color, Matter.Cloth, "Head");
        var foot = CharacterBuilder.HeadCenter.Y + 0.097f;
        // Moving the foot to the origin first makes the hat tilt around its own foot, not around
        // the ground. The front of the brim rises by about 0.335 * 0.10 = 0.03 units.
        mesh.Transform = Matrix4x4.CreateTranslation(0, -foot, 0) * Matrix4x4.CreateRotationX(-0.10f) * Matrix4x4.CreateTranslation(0, foot, -0.012f);
        mesh.Shell(0, 360, 48, 4,
            [new(0, foot + 0.205f, 0, 0.012f, 0.012f), new(0, foot + 0.150f, 0, Radius * 0.34f, Radius * 0.34f), new(0, foot + 0.068f, 0, Radius * 0.70f, Radius * 0.70f),
                new(0, foot - 0.010f, 0, Radius, Radius)],
            0.010f, light: (angle, fraction) => 0.94f + 0.08f * MathF.Cos(angle * 24) - 0.14f * Curve.Step(0.88f, 0.98f, MathF.Cos(fraction * 34)), lining: Color * 0.62f);
        // Add the ribbon, at half the height of the hat.
        character.SetMaterial(ribbon, Matter.Cloth, "Head", 0.5f).Shell(0, 360, 40, 1,
            [new(0, foot + 0.106f, 0, Radius * 0.545f, Radius * 0.545f), new(0, foot + 0.076f, 0, Radius * 0.69f, Radius * 0.69f)], 0.012f);
        // Radius and height repeat those of the cone's last ring, so that the hoop stays on the
        // edge of the brim.
        character.SetMaterial(Darker(Color), Matter.Cloth, "Head", 0.6f).Hoop(40, angle => new Vector3(MathF.Sin(angle) * Radius, foot - 0.010f, MathF.Cos(angle) * Radius), 0.008f,
            0.008f, Vector3.UnitY);
        character.SetMaterial(ribbon, Matter.Lacquer, "Head").Ball(new Vector3(0, foot + 0.208f, 0), new Vector3(0.026f, 0.026f, 0.026f), 10);
        mesh.Transform = Matrix4x4.Identity;
        // Flower sets its own transform, so the hat's tilt does not reach it. Off must bring it
        // out to the straw.
        new Flower { Yaw = 24, Height = 0.126f, Off = 0.074f, Size = 0.019f }.Build(character);
        new Flower { Yaw = 38, Height = 0.118f, Off = 0.088f, Size = 0.014f }.Build(character);
    }
}
