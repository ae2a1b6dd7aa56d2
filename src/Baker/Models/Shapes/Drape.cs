namespace Baker.Models;

/// <summary>
/// A quilt over a character who lies in bed. It is flat on the bed, and rises in soft slopes over the body. It ends at the neck, toward +x, with a rolled edge.
/// </summary>
sealed class Drape : Shape
{
    /// <summary>Distance between two vertices of the cloth, in meters.</summary>
    const float VertexDistance = 0.036f;

    /// <summary>
    /// Points along the limbs of the character below the quilt, in meters: "x height z radius, x height z radius …". At each point, the quilt lies
    /// <c>height</c> above the bed. At the distance <c>radius</c> from the limb, it lies half as high.
    /// </summary>
    public string Over { get; set; } = "";

    /// <summary>Corner of the quilt with the smallest x and z, in meters.</summary>
    public Vector3 From { get; set; }

    /// <summary>Corner of the quilt with the largest x and z, in meters.</summary>
    public Vector3 Until { get; set; }

    /// <summary>Length of the part that is folded back at the neck, in meters. It shows the other side of the quilt, in the color <see cref="Shape.To"/>.</summary>
    public float Turned { get; set; }

    /// <summary>Distance between two seams, which are lighter than the cloth, in meters; 0 for none.</summary>
    public float Seams { get; set; }

    public override void Build(MeshBuilder mesh)
    {
        var hills = Over == "" ? [] : AttributeReader.ParseRows(Over, 4);
        Lay(From, Until with { X = Until.X - Turned }, 0, Color, isEnd: Turned == 0);
        if (Turned > 0) Lay(From with { X = Until.X - Turned }, Until, 0.008f, To ?? Color, isEnd: true);
        if (Seams == 0) return;
        var pale = Vector3.Lerp(Color, Vector3.One, 0.3f);
        for (var x = From.X + Seams; x < Until.X - Turned - 0.05f; x += Seams) Lay(new Vector3(x - 0.007f, 0, From.Z), new Vector3(x + 0.007f, 0, Until.Z), 0.003f, pale);
        for (var z = From.Z + Seams / 2; z < Until.Z; z += Seams) Lay(new Vector3(From.X, 0, z - 0.007f), new Vector3(Until.X - Turned, 0, z + 0.007f), 0.003f, pale);

        void Lay(Vector3 from, Vector3 until, float above, Vector3 color, bool isEnd = false)
        {
            var isSeam = MathF.Min(until.X - from.X, until.Z - from.Z) < VertexDistance;
            var (columns, rows) = (Count(until.X - from.X), Count(until.Z - from.Z));
            // The rolled edge of the quilt: first it goes down, and then back under the cloth.
            (float Ahead, float Down)[] edge = isEnd ? [(0.012f, 0.014f), (0.008f, 0.034f), (-0.02f, 1)] : [];
            mesh.Brush = mesh.Brush with { OutlineWidth = isSeam ? 0 : Line };
            mesh.Grid(columns + edge.Length, rows, (u, v) =>
            {
                var (x, z) = At(u, v);
                var height = HeightAt(hills, x, z).Height + above;
                if (u < columns) return new Vector3(x, height, z);
                var (outward, down) = edge[u - columns];
                return new Vector3(x + outward, MathF.Max(height - down, 0), z);
            }, closed: false, (u, v) => color * (1 - 0.11f * HeightAt(hills, At(u, v).X, At(u, v).Z).Hollow));

            (float X, float Z) At(int u, int v) => (float.Lerp(from.X, until.X, MathF.Min(u / (columns - 1f), 1)), float.Lerp(from.Z, until.Z, v / (rows - 1f)));
        }

        static int Count(float length) => Math.Max(2, (int)MathF.Ceiling(length / VertexDistance) + 1);
    }

    /// <summary>Returns the height of the cloth at a position in meters, and how deep this position is in a fold (0 to 1). Only slopes have folds.</summary>
    (float Height, float Hollow) HeightAt(float[][] hills, float x, float z)
    {
        var sum = 0f;
        for (var i = 0; i + 1 < hills.Length; i++)
        {
            var (a, b) = (new Vector2(hills[i][0], hills[i][2]), new Vector2(hills[i + 1][0], hills[i + 1][2]));
            var fraction = Math.Clamp(Vector2.Dot(new Vector2(x, z) - a, b - a) / MathF.Max((b - a).LengthSquared(), 1e-6f), 0, 1);
            var distance = Vector2.Distance(new Vector2(x, z), Vector2.Lerp(a, b, fraction)) / float.Lerp(hills[i][3], hills[i + 1][3], fraction);
            sum += MathF.Pow(float.Lerp(hills[i][1], hills[i + 1][1], fraction) / (1 + MathF.Pow(distance, 3.6f)), 8);
        }
        var height = MathF.Pow(sum, 1 / 8f);
        var slope = Curve.Step(0.02f, 0.10f, height) * Curve.Step(0.32f, 0.18f, height);
        var fold = MathF.Sin(x * 24 + z * 15 + 1.6f * MathF.Sin(z * 9 - x * 4));
        // At its edges, the quilt slopes down to the bed.
        var rim = MathF.Min(MathF.Min(z - From.Z, Until.Z - z), x - From.X);
        return ((height + 0.014f * slope * fold) * Curve.Step(0, 0.12f, rim) + 0.014f * Curve.Step(0, 0.04f, rim) - 0.004f, slope * (0.5f - fold / 2));
    }
}
