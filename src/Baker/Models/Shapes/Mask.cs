namespace Baker.Models;

/// <summary>A carved wooden face that looks toward +z, with the back of a head behind it. An SVG drawing is its texture.</summary>
sealed class Mask : Shape
{
    /// <summary>Half the width of the mask, in meters.</summary>
    public float Width { get; set; } = 0.25f;

    /// <summary>Half the height of the mask, in meters.</summary>
    public float Height { get; set; } = 0.32f;
    public float Depth { get; set; } = 0.12f;

    /// <summary>How much narrower the mask is at the chin, as a fraction of its width.</summary>
    public float Chin { get; set; } = 0.25f;

    /// <summary>How far brows, nose and mouth stand out, as a fraction of <see cref="Depth"/>.</summary>
    public float Nose { get; set; } = 0.4f;

    /// <summary>Name of the SVG drawing in <c>sprites/foes</c>.</summary>
    public string Drawing { get; set; } = "";

    /// <summary>IDs of the groups in the drawing that form the face, separated by spaces.</summary>
    public string Groups { get; set; } = "head";

    /// <summary>Area of the drawing that the mask shows: x, y, width and height, in drawing units.</summary>
    public float[] Area { get; set; } = [0, 0, 1000, 1000];

    public override void Build(MeshBuilder mesh)
    {
        Matrix4x4.Invert(mesh.Transform, out var back);
        mesh.TextureCoordinatesAt = point =>
        {
            var local = Vector3.Transform(point, back);
            return new Vector2(Math.Clamp(0.5f - local.X / Width / 2, 0.004f, 0.996f), Math.Clamp(0.5f - local.Y / Height / 2, 0.004f, 0.996f));
        };
        mesh.Grid(36, 10, (u, v) => At(u * MathF.Tau / 36, v / 9f), closed: true, inward: true);
        mesh.TextureCoordinatesAt = null;
        mesh.Brush = mesh.Brush with { Color = Color * 0.72f, EndColor = null };
        mesh.Hoop(36, angle => At(angle, 1) with { Z = -0.008f }, Width * 0.05f, Width * 0.04f, Vector3.UnitZ);
        mesh.Grid(36, 5, (u, v) => Back(At(u * MathF.Tau / 36, 1 - v * 0.25f)), closed: true, inward: true);

        static Vector3 Back(Vector3 front) => front with { Z = -0.02f - front.Z * 0.8f };

        Vector3 At(float angle, float outward)
        {
            var (sin, cos) = MathF.SinCos(angle);
            var narrow = cos < 0 ? 1 + Chin * cos * MathF.Abs(sin) : 1;
            var (x, y) = (sin * outward * narrow, cos * outward);
            return new Vector3(x * Width, y * Height, Depth * (MathF.Sqrt(MathF.Max(0, 1 - outward * outward * 0.97f)) + Nose * Relief(x, y)));
        }

        // Returns how far the wood stands out at a position, from 0 to 1. The nose gets higher toward its tip. Brows, lips and chin are lower and softer.
        static float Relief(float x, float y) => Hill(x, 0.13f) * (y > -0.2f ? Hill(y + 0.2f, 0.26f) : Hill(y + 0.2f, 0.08f))
            + 0.35f * Hill(y - 0.28f, 0.09f) * Hill(x, 0.5f) + 0.4f * Hill(y + 0.52f, 0.1f) * Hill(x, 0.25f) + 0.3f * Hill(y + 0.82f, 0.1f) * Hill(x, 0.2f);

        static float Hill(float distance, float width) => MathF.Exp(-distance * distance / (width * width));
    }
}
