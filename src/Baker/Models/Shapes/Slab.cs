namespace Baker.Models;

/// <summary>A flat stone in the form of a ring segment, for round floors. Its top is at a height of 0.</summary>
sealed class Slab : Shape
{
    /// <summary>Inner radius of the ring, in meters.</summary>
    public float Inner { get; set; } = 1;

    /// <summary>Outer radius of the ring, in meters.</summary>
    public float Outer { get; set; } = 2;

    /// <summary>Angle around the center of the ring at which the stone begins, in degrees.</summary>
    public float From { get; set; }

    /// <summary>Angle around the center of the ring at which the stone ends, in degrees.</summary>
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
            outline[^(i + 1)] = new Vector2(sin, -cos) * Inner;
        }
        var transform = mesh.Transform;
        mesh.Transform = Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateTranslation(0, -Height / 2, 0) * transform;
        mesh.Plate(outline, Height / 2, Bevel);
        mesh.Transform = transform;
    }
}
