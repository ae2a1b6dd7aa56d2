/*
 * Hangs a cord from belt height and builds the chosen ornament at its lower end. The public Build
 * makes the cord in model coordinates, then sets a transform whose origin is the cord's end; the
 * private Build adds the ornament in those local coordinates. SetMaterial changes only the brush
 * of the shared mesh builder, so second materials keep the transform, which is reset at the end.
 */
namespace Baker.Models;

/// <summary>An ornament that hangs from the belt on a cord.</summary>
sealed class Pendant : Part
{
    public Vector3 Color { get; set; } = new(0.31f, 0.65f, 0.55f);

    /// <summary>Type of the ornament: "jade", "gourd", "pouch", "bell" or "tablet".</summary>
    public string Shape { get; set; } = "jade";

    /// <summary>Scale of the ornament.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Height of the ornament above the ground, in model units.</summary>
    public float Height { get; set; } = 0.605f;

    /// <summary>Color of the cord; null to use the character's trim color, which is usually gold.</summary>
    public Vector3? Cord { get; set; }
    /// <summary>
    /// Position around the body in degrees: 0 is the front, negative values are on the character's
    /// left.
    /// </summary>
    public float Yaw { get; set; } = 40;

    public override void Build(CharacterBuilder character)
    {
        var skirt = character.SkirtWeights();
        // A larger ornament hangs farther from the body: 0.048 at a size of 1, 0.060 at 2.
        var stone = character.PointOnTorso(Yaw, Height, 0.036f + 0.012f * Size);
        character.SetMaterial(Cord ?? character.Parameters.Trim, Matter.Cloth, skirt).Stick(character.PointOnTorso(Yaw, 0.73f, 0.018f), stone, 0.004f * Size, 0.004f * Size, 6);
        // An unknown shape passes here as lacquer and is rejected only in the private Build, so a
        // new shape may need a case in both places.
        var mesh = character.SetMaterial(Color, Shape switch { "pouch" => Matter.Cloth, "bell" => Matter.Metal, _ => Matter.Lacquer }, skirt);
        mesh.Transform = Matrix4x4.CreateScale(Size) * Matrix4x4.CreateRotationY(Curve.Radians(Yaw)) * Matrix4x4.CreateTranslation(stone);
        Build(character, mesh, skirt);
        mesh.Transform = Matrix4x4.Identity;
    }

    /// <summary>
    /// Needs the transform to be set already. Y is 0 at the end of the cord, so negative values
    /// hang below it.
    /// </summary>
    void Build(CharacterBuilder character, MeshBuilder mesh, Func<Vector3, SkinWeights> skirt)
    {
        switch (Shape)
        {
            case "jade":
                mesh.Ball(default, new Vector3(0.017f, 0.017f, 0.010f), 10);
                character.SetMaterial(character.Parameters.Trim, Matter.Cloth, skirt).Loft(8, 1, Vector3.UnitX, [new(0, -0.018f, 0, 0.007f, 0.007f), new(0, -0.070f, 0, 0.013f, 0.013f)], 1, 0.3f);
                break;
            case "gourd":
                mesh.Ball(default, new Vector3(0.020f, 0.021f, 0.020f), 10);
                // The balls overlap, which leaves the narrow waist of a gourd between them.
                mesh.Ball(new Vector3(0, -0.036f, 0), new Vector3(0.029f, 0.028f, 0.029f), 12);
                break;
            case "pouch":
                mesh.Loft(12, 3, Vector3.UnitX, [new(0, 0.012f, 0, 0.020f, 0.015f), new(0, 0, 0, 0.009f, 0.009f), new(0, -0.020f, 0, 0.027f, 0.020f), new(0, -0.040f, 0, 0.026f, 0.020f)], 0.2f, 0.6f);
                // A band in the trim color around the neck, the narrowest ring of the pouch.
                character.SetMaterial(character.Parameters.Trim, Matter.Metal, skirt, 0.5f).Ball(new Vector3(0, 0, 0.004f), new Vector3(0.012f, 0.006f, 0.011f), 8);
                break;
            case "bell":
                mesh.Loft(12, 3, Vector3.UnitX, [new(0, 0, 0, 0.012f, 0.012f), new(0, -0.014f, 0, 0.020f, 0.020f), new(0, -0.038f, 0, 0.023f, 0.023f), new(0, -0.056f, 0, 0.033f, 0.033f)], 0.6f, 0.1f);
                // The clapper's center is 0.008 below the rim, so that it shows.
                mesh.Ball(new Vector3(0, -0.064f, 0), 0.010f);
                break;
            case "tablet":
                mesh.Box(new Vector3(0, -0.024f, 0), new Vector3(0.015f, 0.028f, 0.006f), 0.003f);
                break;
            default: throw new InvalidDataException($"\"{Shape}\" is not a pendant. Use jade, gourd, pouch, bell or tablet.");
        }
    }
}
