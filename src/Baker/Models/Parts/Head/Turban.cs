/*
 * Covers the skull with a half dome, lays striped windings of cloth over it, and adds a jewel
 * where they meet and a hanging end. The windings stay on the head, while the end passes from the
 * head's joint to those of the tail, so that it can swing.
 */
namespace Baker.Models;

/// <summary>Cloth that is wound around the head. Its end hangs down the back.</summary>
sealed class Turban : Part
{
    const int windings = 4;

    static readonly Vector3 stripes = new(0.12f, 0.30f, 0.39f), jade = new(0.25f, 0.62f, 0.55f);

    public Vector3 Color { get; set; } = new(0.85f, 0.63f, 0.31f);

    public override void Build(CharacterBuilder character)
    {
        var mesh = character.SetMaterial(Color, Matter.Cloth, "Head");
        // Directions below the equator are flattened to Y = 0 and pulled in by up to 28 %, which
        // closes the dome with a flat underside.
        mesh.Ball(CharacterBuilder.HeadCenter + new Vector3(0, 0.092f, -0.034f),
            new Vector3(0.232f, 0.232f, 0.246f), 24, static direction => direction with { Y = MathF.Max(direction.Y, 0) } * (1 - 0.28f * Curve.Step(0.1f, -0.3f, direction.Y)));
        // All windings meet at the forehead, and each crosses the previous one there.
        for (var i = 0; i < windings; i++)
        {
            // The back rises faster than the front: winding 0 goes from 0.088 down to 0.012, while
            // winding 3 is nearly level, from 0.148 to 0.150. The sign of the tilt alternates, so
            // neighbors lean to opposite sides.
            var (front, back, tilt) = (0.088f + 0.020f * i, 0.012f + 0.046f * i, (i % 2 * 2 - 1) * 0.016f);
            mesh.Brush = mesh.Brush with { Color = Color * (1.04f - 0.10f * (i % 2)), OutlineWidth = 0.8f };
            mesh.Hoop(28, angle => Winding(angle, 0), 0.038f, 0.022f, Vector3.UnitY, static (_, fraction) => 0.7f + 0.3f * MathF.Sin(fraction * MathF.PI));
            mesh.Brush = mesh.Brush with { Color = stripes, OutlineWidth = 0 };
            mesh.Hoop(28, angle => Winding(angle, 0.018f), 0.007f, 0.006f, Vector3.UnitY);

            // The half angle gives 0 at the forehead, 1 at the back and 0 again after a full turn,
            // so the ring closes. Each winding is 0.006 farther out than the one before.
            Vector3 Winding(float angle, float offset)
                => CharacterBuilder.PointOnHead(angle * 180 / MathF.PI, float.Lerp(front, back, MathF.Sin(angle / 2)) + tilt * MathF.Sin(angle), 0.046f + 0.006f * i + offset);
        }
        character.SetMaterial(character.Parameters.Trim, Matter.Metal, "Head", 0.6f).Ball(CharacterBuilder.PointOnHead(0, 0.112f, 0.074f), new Vector3(0.024f, 0.029f, 0.010f), 12);
        // The stone is smaller than its metal setting and 0.007 farther out, so the metal shows as
        // a border.
        character.SetMaterial(jade, Matter.Lacquer, "Head", 0.6f).Ball(CharacterBuilder.PointOnHead(0, 0.112f, 0.081f), new Vector3(0.016f, 0.020f, 0.010f), 10);
        var (head, tail, end) = (character.Skeleton["Head"], character.Skeleton["Tail"], character.Skeleton["Tail2"]);
        // Both branches give the pure tail joint at a height of 1.2, so the cloth does not tear
        // where they meet.
        character.SetMaterial(Color, Matter.Cloth, point => point.Y > 1.2f ? SkinWeights.Blend(tail, head, Curve.Step(1.30f, 1.42f, point.Y))
            : SkinWeights.Blend(end, tail, Curve.Step(1.0f, 1.2f, point.Y)));
        mesh.Loft(10, 4, Vector3.UnitX,
            [
                new(new Vector3(-0.03f, 1.40f, -0.185f), 0.045f, 0.020f), new(new Vector3(-0.045f, 1.30f, -0.235f), 0.055f, 0.018f),
                new(new Vector3(-0.05f, 1.12f, -0.255f), 0.062f, 0.014f), new(new Vector3(-0.06f, 0.93f, -0.250f), 0.070f, 0.008f),
            ], 0.6f, 0.1f, (angle, fraction) => 1 + 0.08f * MathF.Sin(angle * 4) * fraction);
    }
}
