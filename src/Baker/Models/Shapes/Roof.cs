namespace Baker.Models;

/// <summary>A roof with four sides that curve down between raised corners.</summary>
sealed class Roof : Shape
{
    /// <summary>Half the size of the roof along z, in meters.</summary>
    public float Width { get; set; } = 0.3f;
    public float Height { get; set; } = 0.22f;

    /// <summary>How far the corners are raised, in meters.</summary>
    public float Lift { get; set; } = 0.055f;

    /// <summary>Size of the roof along x, as a multiple of its size along z.</summary>
    public float Length { get; set; } = 1;
    public float Thickness { get; set; } = 0.045f;

    public override void Build(MeshBuilder mesh)
    {
        const int columns = 32;
        mesh.Grid(columns, 9, (u, v) => v switch { 0 => At(u, 0.02f, 0), <= 6 => At(u, 0.02f + v / 6f * 0.98f, 0), 7 => At(u, 1, -Thickness), _ => At(u, 0.3f, -Thickness) }, closed: true);

        Vector3 At(int u, float outward, float below)
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau / columns);
            var (x, z) = (sin / MathF.Max(MathF.Abs(sin), MathF.Abs(cos)), cos / MathF.Max(MathF.Abs(sin), MathF.Abs(cos)));
            var corner = MathF.Pow(MathF.Min(MathF.Abs(x), MathF.Abs(z)), 4);
            return new Vector3(x * Width * outward * Length, below + Height * MathF.Pow(1 - outward, 1.5f) + Lift * corner * outward * outward, z * Width * outward);
        }
    }
}
