namespace Baker.Models;

/// <summary>A blade with two edges. It points along z and begins at z = 0.</summary>
sealed class Blade : Shape
{
    public float Length { get; set; } = 0.6f;

    /// <summary>Half the width of the blade at its beginning, in meters.</summary>
    public float Root { get; set; } = 0.018f;

    /// <summary>Half the width of the blade at its widest point, in meters.</summary>
    public float Widest { get; set; } = 0.020f;

    /// <summary>Position of the widest point, as a fraction of the blade's length.</summary>
    public float WidestAt { get; set; } = 0.6f;

    /// <summary>How far the tip of the blade bends up, in meters.</summary>
    public float Bend { get; set; }
    public float Thickness { get; set; } = 0.008f;

    public override void Build(MeshBuilder mesh)
    {
        const int stations = 11;
        var rings = new Ring[stations];
        for (var i = 0; i < stations; i++)
        {
            var t = i / (stations - 1f);
            var halfWidth = t < WidestAt ? Root + (Widest - Root) * MathF.Sin(t / WidestAt * MathF.PI / 2) : Widest * MathF.Pow(MathF.Max(0, 1 - (t - WidestAt) / (1 - WidestAt)), 0.7f);
            rings[i] = new Ring(new Vector3(0, Bend * t * t, t * Length), MathF.Max(halfWidth, 0.0005f), MathF.Max(Thickness * MathF.Min(1, halfWidth / Root), 0.0004f));
        }
        mesh.Loft(4, 1, Vector3.UnitY, rings, 0, 0, hard: true);
    }
}
