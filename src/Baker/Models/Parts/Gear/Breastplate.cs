/*
 * Builds a shell around the torso, two raised ridges over it, and last an optional emblem: a pale
 * disc with a diamond on it. All of them use the torso's weights, so they bend together.
 */
namespace Baker.Models;

/// <summary>Armor of metal or hard leather over chest and waist, with golden ridges.</summary>
sealed class Breastplate : Part
{
    public Vector3 Color { get; set; } = new(0.85f, 0.70f, 0.29f);

    /// <summary>Color of the emblem on the chest; null for none.</summary>
    public Vector3? Emblem { get; set; }
    /// <summary>
    /// True for leather, false for metal. The ridges are metal in both cases.
    /// </summary>
    public bool Leather { get; set; }

    public override void Build(CharacterBuilder character)
    {
        var torso = character.TorsoWeights();
        Ring[] rings =
        [
            new(0, 1.048f, -0.006f, 0.088f, 0.060f), new(0, 1.015f, 0.002f, 0.118f, 0.086f), new(0, 0.945f, 0.010f, 0.129f, 0.106f),
            new(0, 0.870f, 0.008f, 0.114f, 0.098f), new(0, 0.800f, 0.004f, 0.101f, 0.089f),
        ];
        (Leather ? character.SetLeather(Color, torso) : character.SetMaterial(Color, Matter.Metal, torso)).Shell(0, 360, 24, 4, rings, 0.010f);
        var trim = character.SetMaterial(character.Parameters.Trim, Matter.Metal, torso, 0.5f);
        // The angle is in radians, but PointOnTorso takes degrees. Each ridge dips by 0.020 at the
        // front, for example from 0.935 to 0.915, and is level around the back, where the cosine
        // is negative.
        foreach (var height in (float[])[0.935f, 0.865f])
            trim.Hoop(24, angle => character.PointOnTorso(angle * 180 / MathF.PI, height - 0.020f * MathF.Max(0, MathF.Cos(angle)), 0.014f), 0.006f, 0.005f, Vector3.UnitY);
        if (Emblem is not { } emblem) return;
        var position = character.PointOnTorso(0, 0.965f, 0.020f);
        character.SetMaterial(new Vector3(0.98f, 0.93f, 0.84f), Matter.Lacquer, torso, 0.6f).Ball(position, new Vector3(0.029f, 0.029f, 0.009f), 14);
        trim = character.SetMaterial(emblem, Matter.Lacquer, torso, 0.3f);
        // Rotate first, then move: the square turns about its own center into a diamond, at the
        // front surface of the disc.
        trim.Transform = Matrix4x4.CreateRotationZ(MathF.PI / 4) * Matrix4x4.CreateTranslation(position + new Vector3(0, 0, 0.009f));
        trim.Box(default, new Vector3(0.011f, 0.011f, 0.004f), 0.003f);
        trim.Transform = Matrix4x4.Identity;
    }
}
