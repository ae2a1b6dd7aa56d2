/*
 * Winds a tube of hair into a dome at the back of the crown, then adds an optional metal crown and
 * a pin with a jewel. Everything is placed in a frame of three perpendicular axes at the foot of
 * the bun, so it leans back as one piece, and is bound to the "Head" joint.
 */
namespace Baker.Models;

/// <summary>Hair that is wound up on top of the head, with a pin through it.</summary>
sealed class Bun : Part
{
    /// <summary>
    /// Scales the coil, the crown and the pin's length, but not the pin's thickness or the jewel.
    /// </summary>
    public float Radius { get; set; } = 0.072f;

    /// <summary>True for a metal crown around the hair.</summary>
    public bool Crown { get; set; }

    /// <summary>Color of the jewel at the end of the pin.</summary>
    public Vector3 Jewel { get; set; } = new(0.78f, 0.27f, 0.18f);

    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        var foot = CharacterBuilder.PointOnHead(180, 0.190f, 0.030f);
        // The pull toward Y makes the bun more upright and keeps this axis away from Z, where the
        // cross product below would be zero.
        var up = Vector3.Normalize(Vector3.Normalize(foot - CharacterBuilder.HeadCenter) + Vector3.UnitY * 1.6f);
        var across = Vector3.Normalize(Vector3.Cross(Vector3.UnitZ, up));
        var forward = Vector3.Cross(up, across);
        var mesh = character.SetMaterial(character.Parameters.Hair, Matter.Hair, "Head");
        var coil = new Ring[30];
        for (var i = 0; i < coil.Length; i++)
        {
            var t = i / (coil.Length - 1f);
            // The coil makes 2.5 turns. Meanwhile its reach shrinks from 1 to 0.17 radii and its
            // height grows from 0.45 to about 1.48.
            var (sin, cos) = MathF.SinCos(t * 5 * MathF.PI);
            var (rise, reach) = MathF.SinCos(1.4f * t);
            coil[i] = new Ring(foot + ((across * sin + forward * cos) * reach + up * (0.45f + 1.05f * rise)) * Radius, Radius * 0.5f, Radius * 0.5f);
        }
        mesh.Loft(9, 1, up, coil, 0.6f, 1);
        if (Crown)
        {
            character.SetMaterial(character.Parameters.Trim, Matter.Metal, "Head", 0.7f);
            // The cosine gives the crown five points, each up to a quarter higher than the band.
            mesh.Hoop(16, angle => foot + up * (Radius * 0.35f) + (across * MathF.Sin(angle) + forward * MathF.Cos(angle)) * (Radius * 1.45f), Radius * 0.45f, 0.008f, up,
                (angle, fraction) => 1 + 0.25f * MathF.Max(0, MathF.Cos(fraction * MathF.Tau * 5)));
        }
        var (from, to) = (foot + up * Radius - across * (Radius * 2.1f), foot + up * (Radius * 1.35f) + across * (Radius * 2.4f));
        character.SetMaterial(character.Parameters.Trim, Matter.Metal, "Head", 0.7f).Stick(from, to, 0.005f, 0.006f, 6);
        character.SetMaterial(Jewel, Matter.Lacquer, "Head").Ball(to, 0.016f);
    }
}
