/*
 * Draws a random start point and direction for one particle, in a shape of size 1 that
 * ParticleSystem.GetStart then scales, rotates and shifts.
 */
namespace Engine;

static class EmitterShapes
{
    /// <summary>Returns a random start position in a shape of size 1, and the direction of the particle.</summary>
    /// <param name="opening">Half the opening angle of a cone, in degrees.</param>
    public static (Vector3 Position, Vector3 Direction) Sample(this EmitterShape shape, Random random, float opening)
    {
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        // The root spreads points evenly over the disc: a draw of 0.25 gives radius 0.5, which
        // encloses a quarter of the area.
        var radius = MathF.Sqrt(random.NextSingle());
        return shape switch
        {
            EmitterShape.Ball => Ball(),
            EmitterShape.Ring => (new Vector3(sin, cos, 0), new Vector3(sin, cos, 0)),
            EmitterShape.Cone => (new Vector3(sin, cos, 0) * radius, Cone()),
            EmitterShape.Box => (new Vector3(Side(), Side(), Side()), Vector3.UnitZ),
            EmitterShape.Line => (new Vector3(Side(), 0, 0), Vector3.UnitY),
            _ => (Vector3.Zero, Vector3.UnitZ),
        };

        float Side() => random.NextSingle() * 2 - 1;

        (Vector3, Vector3) Ball()
        {
            var height = Side();
            var outward = new Vector3(sin * MathF.Sqrt(1 - height * height), height, cos * MathF.Sqrt(1 - height * height));
            // The cube root does the same for the volume: 0.125 gives half the radius.
            return (outward * MathF.Cbrt(random.NextSingle()), outward);
        }

        Vector3 Cone()
        {
            // The tilt grows from 0 at the center to the full opening at the rim.
            var slope = MathF.Tan(opening * MathF.PI / 180) * radius;
            return new Vector3(sin * slope, cos * slope, 1).Normalized();
        }
    }
}
