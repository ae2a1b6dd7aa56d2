/*
 * Wraps a closed leather band around the waist and adds two thin rims, then an optional buckle and
 * jewel at the front; all of them share the same torso weights, so they bend together.
 */
namespace Baker.Models;

/// <summary>A leather belt with a round buckle.</summary>
sealed class Belt : Part
{
    public Vector3 Color { get; set; } = new(0.42f, 0.27f, 0.21f);

    /// <summary>Color of a jewel in the buckle; null for none.</summary>
    public Vector3? Jewel { get; set; }

    /// <summary>Radius of the buckle, in model units; 0 for none.</summary>
    public float Buckle { get; set; } = 0.036f;

    public override void Build(CharacterBuilder character)
    {
        var torso = character.TorsoWeights();
        character.SetLeather(Color, torso).Shell(0, 360, 20, 2, [new(0, 0.790f, 0.005f, 0.097f, 0.084f),
            new(0, 0.755f, 0.003f, 0.105f, 0.093f), new(0, 0.722f, 0, 0.114f, 0.102f)], 0.014f);
        var edge = character.SetMaterial(Darker(Color, 1.25f), Matter.Cloth, torso, 0.4f);
        // Each rim is slightly wider than the leather at its height, or it would sink in: at 0.784
        // the belt's half-width is about 0.098, the rim's 0.101.
        foreach (var (height, radius) in ((float, float)[])[(0.784f, 0.101f), (0.730f, 0.114f)])
            edge.Shell(0, 360, 20, 1, [new(0, height, 0.002f, radius, (radius - 0.013f)),
                new(0, height - 0.009f, 0.002f, (radius + 0.001f), (radius - 0.012f))], 0.005f);
        // Without a buckle there is no jewel either, even if Jewel is set.
        if (Buckle <= 0) return;
        var position = character.PointOnTorso(0, 0.755f, 0.018f);
        character.SetMaterial(character.Parameters.Trim, Matter.Metal, torso, 0.8f).Ball(position, new Vector3(Buckle * 1.15f, Buckle, 0.014f), 14);
        // Moved forward by 0.009, the jewel reaches 0.019 from the buckle's center, past the
        // buckle's own 0.014, so it stays visible.
        if (Jewel is { } jewel) character.SetMaterial(jewel, Matter.Lacquer, torso, 0.6f).Ball(position + new Vector3(0, 0, 0.009f), new Vector3(Buckle * 0.45f, Buckle * 0.45f, 0.010f), 10);
    }
}
