/*
 * Outlines a piece of a flat ring with eight points and lays the plate made of it on the ground.
 */
namespace Baker.Figures;

/// <summary>A stone between two circles and two yaws, its top at 0.</summary>
sealed class Slab : Shape
{
    public float Inner { get; set; } = 1;
    public float Outer { get; set; } = 2;
    public float From { get; set; }
    public float Until { get; set; } = 10;
    public float Height { get; set; } = 0.06f;
    public float Bevel { get; set; } = 0.014f;

    public override void Build(MeshBuilder mesh)
    {
        const int steps = 3;
        var outline = new Vector2[2 * steps + 2];
        for (var i = 0; i <= steps; i++)
        {
            var (sin, cos) = MathF.SinCos(Curve.Radians(float.Lerp(From, Until, i / (float)steps)));
            outline[i] = new Vector2(sin, -cos) * Outer;
            // Filled from the back, so that the outline returns along the inner arc: the last yaw
            // is at 3 outside and at 4 inside.
            outline[^(i + 1)] = new Vector2(sin, -cos) * Inner;
        }
        var place = mesh.Place;
        // The plate's z becomes up and its -y becomes z, so yaw 0 looks along z. The caller's
        // place comes last and is put back below.
        mesh.Place = Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateTranslation(0, -Height / 2, 0) * place;
        mesh.Plate(outline, Height / 2, Bevel);
        mesh.Place = place;
    }
}
