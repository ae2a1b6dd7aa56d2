namespace Baker.Models;

/// <summary>
/// A mountain with a height and a radius of 1 meter, before it is scaled. It has ridges with gullies between them. One side of each ridge is lighter, and the
/// snow has an uneven edge.
/// </summary>
sealed class Mountain : Shape
{
    /// <summary>Heights of the vertices on each ridge, as fractions of the mountain's height.</summary>
    static readonly float[] shoulders = [0, 0.2f, 0.36f, 0.52f, 0.67f, 0.8f, 0.91f];

    /// <summary>How much lighter one side of a ridge is than the other, as a fraction.</summary>
    const float Relief = 0.14f;

    /// <summary>Number of ridges.</summary>
    public int Spurs { get; set; } = 7;

    /// <summary>Seed for the random shape. Another number gives another mountain.</summary>
    public int Seed { get; set; }

    /// <summary>Shape of the slopes: 1 rises evenly, less is round on top, more is a pointed peak.</summary>
    public float Steep { get; set; } = 1;

    /// <summary>Height at which the snow begins, as a fraction of the mountain's height.</summary>
    public float Snow { get; set; } = 1;

    /// <summary>Color of the snow.</summary>
    public Vector3 White { get; set; } = new(0.95f, 0.96f, 1);

    public override void Build(MeshBuilder mesh)
    {
        var random = new Random(Seed + 3);
        var lines = Spurs * 2;
        var corners = new Vector3[lines, shoulders.Length + 1];
        for (var line = 0; line < lines; line++)
        {
            var isSpur = line % 2 == 0;
            var (yaw, reach, ledge) = ((line + Stray(0.6f)) * MathF.Tau / lines, (isSpur ? 1 : 0.66f) * (1 + Stray(0.3f)), Stray(MathF.Tau));
            for (var i = 0; i < shoulders.Length; i++)
            {
                var height = i == 0 ? 0 : shoulders[i] + Stray(0.09f);
                // The slope alternates between flat ledges and steep cliffs.
                var radius = reach * MathF.Pow(Math.Clamp(1 - height + 0.075f * MathF.Sin(height * 13 + ledge), 0, 1), Steep) * (1 + Stray(0.16f));
                var (sin, cos) = MathF.SinCos(yaw += Stray(0.16f));
                corners[line, i] = new Vector3(sin * radius, height, cos * radius);
            }
            corners[line, shoulders.Length] = new Vector3(0.02f, 1, 0);
        }
        mesh.Faces(Sides());

        IEnumerable<(Vector3[], Vector3)> Sides()
        {
            for (var line = 0; line < lines; line++)
                for (var i = 0; i < shoulders.Length; i++)
                {
                    var next = (line + 1) % lines;
                    Vector3[] side = [corners[line, i], corners[next, i], corners[next, i + 1], corners[line, i + 1]];
                    var middle = (side[0].Y + side[2].Y) / 2;
                    // On the dark side of a ridge, the snow begins lower.
                    var lit = line % 2 == 0 ? 1 : -1;
                    var isWhite = middle > Snow + lit * 0.10f + Stray(0.12f);
                    yield return (side, (isWhite ? White : Vector3.Lerp(Color, To ?? Color, middle)) * (1 + lit * Relief + Stray(0.08f)));
                }
        }

        float Stray(float range) => (random.NextSingle() - 0.5f) * range;
    }
}
