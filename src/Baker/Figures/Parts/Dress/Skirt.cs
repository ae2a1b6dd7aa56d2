namespace Baker.Figures;

/// <summary>Whatever falls from the waist: the skirts of a coat, a robe, a tunic, an apron, the tails of a jacket.</summary>
sealed class Skirt : Part
{
    public Vector3 Color { get; set; } = new(0.73f, 0.23f, 0.17f);

    /// <summary>The colour at the hem.</summary>
    public Vector3? To { get; set; }
    public Vector3? Edge { get; set; }

    /// <summary>The colour inside, which is seen when she runs and kneels.</summary>
    public Vector3? Lining { get; set; }

    /// <summary>Height and half width of the hem.</summary>
    public float Hem { get; set; } = 0.20f;
    public float Width { get; set; } = 0.235f;

    /// <summary>The yaws between which there is cloth. A coat that is open in front goes from 26 to 334.</summary>
    public float From { get; set; }
    public float Until { get; set; } = 360;

    public float Pleats { get; set; } = 8;
    public float Depth { get; set; } = 0.065f;

    /// <summary>How far it stands off the hips; what is worn over another skirt needs more.</summary>
    public float Off { get; set; }
    public bool Embroidered { get; set; } = true;

    /// <summary>How far it trails behind her and to her left: 0 under a cape.</summary>
    public float Trail { get; set; } = 1;

    /// <summary>The yaw at which her crest is embroidered.</summary>
    public float? Crest { get; set; }

    /// <summary>A hem of fur in this colour.</summary>
    public Vector3? Fur { get; set; }

    /// <summary>A hem cut to points: how deep.</summary>
    public float Points { get; set; }

    public override void Build(Figure figure)
    {
        var hang = figure.HangAsSkirt();
        var mesh = figure.Use(Color, Matter.Cloth, hang);
        var closed = Until - From >= 359.9f;
        var middle = 0.64f + (Hem - 0.64f) * 0.55f;
        var waist = 0.140f + Off;
        Ring[] rings =
        [
            new(0, 0.745f, 0.003f, 0.096f + Off, 0.082f + Off), new(0, 0.64f, -0.006f, waist, waist * 0.9f),
            new(0, middle, -0.004f, float.Lerp(waist, Width, 0.42f), float.Lerp(waist, Width, 0.42f) * 0.92f), new(0, Hem, -0.008f, Width, Width * 0.95f),
        ];

        // The folds end in the embroidery, which lies in the next strip. Both halves are alike, so that there is no seam, and begin where the folds will go on behind her crest.
        var start = Curve.Radians((Crest ?? 45) + 135);
        var sewn = Embroidered ? Hem + 0.157f : Hem - 0.06f;
        mesh.Picture = point => new Vector2(MathF.Abs(MathF.IEEERemainder(MathF.Atan2(point.X, point.Z) - start, MathF.Tau)) / MathF.Tau * (Embroidered ? 8 : 5),
            (int)Strokes.Drape + (point.Y > sewn ? 0.99f - 0.97f * MathF.Min(1, (point.Y - sewn) / (0.75f - sewn)) : 1 + MathF.Min(1.05f, (sewn - point.Y) / 0.145f)));
        mesh.Brush = mesh.Brush with { End = To ?? Darker(Color, 0.85f) };
        mesh.Shell(From, Until, 66, 3, rings, 0.011f, Warp, Shade, Lining ?? Darker(Color, 0.55f));
        mesh.Picture = null;
        if (Crest is { } crest) SewCrest(figure, rings, Curve.Radians(crest), half: 0.58f,
            from: MathF.Max(0.36f, ShareAt(float.Lerp(sewn, 0.75f, 0.567f))), until: MathF.Max(0.68f, ShareAt(sewn)), Warp, Shade);

        if (Fur is { } fur) BuildFur(figure, hang, fur, Warp);
        else
        {
            figure.UseEdge(Edge, hang, 0.6f);
            var (above, below) = (Hem + 0.007f, Hem - 0.004f);
            mesh.Shell(From - (closed ? 0 : 0.6f), Until + (closed ? 0 : 0.6f), 66, 1,
                [new(0, above, -0.008f, WidthAt(above) + 0.004f, WidthAt(above) * 0.95f + 0.004f), new(0, below, -0.008f, Width + 0.005f, Width * 0.95f + 0.005f)], 0.011f,
                (angle, share, point) => Warp(angle, 0.95f + 0.05f * share, point));
            if (closed) return;
            Ring[] edge = [.. rings.Select(ring => ring.Wider(0.003f))];
            mesh.Shell(From - 1, From + 1.4f, 3, 4, edge, 0.014f, Warp);
            mesh.Shell(Until - 1.4f, Until + 1, 3, 4, edge, 0.014f, Warp);
        }

        float Shade(float angle, float share) => 1 - 0.38f * Curve.Step(0.25f, 0.95f, 0.5f - Fold(angle) * 0.5f) * Curve.Step(0.05f, 0.5f, share);
        // Down a long skirt her crest lies lower: there the folds drawn behind it meet those round it.
        float ShareAt(float height) => (height > middle ? float.Lerp(2, 1, (height - middle) / (0.64f - middle)) : float.Lerp(3, 2, (height - Hem) / (middle - Hem))) / 3;
        float WidthAt(float height) => float.Lerp(Width, float.Lerp(waist, Width, 0.42f), (height - Hem) / (middle - Hem));
        // No two folds are alike.
        float Fold(float angle) => Spread(angle) * (0.75f + 0.25f * MathF.Sin(angle * 3 + 2)) * Curve.Fold(angle * Pleats + 0.6f + 0.9f * MathF.Sin(angle * 2 + 1) + 0.5f * MathF.Sin(angle * 3));

        // Her crest lies smooth.
        float Spread(float angle) => Crest is { } crest ? 0.2f + 0.8f * Curve.Step(0.46f, 0.72f, MathF.Abs(MathF.IEEERemainder(angle - Curve.Radians(crest), MathF.Tau))) : 1;

        Vector3 Warp(float angle, float share, Vector3 point)
        {
            var trail = Trail * share * share * MathF.Pow(0.5f - 0.5f * MathF.Cos(angle + 0.7f), 2);
            // Folds grow toward the hem, which is lower where it stands off, so that it swings up and down.
            var fold = Fold(angle) * Depth * share * (1 + 1.5f * share * share);
            var swell = 1 + fold + 0.34f * trail;
            var drop = Points * Curve.Step(0.4f, 1, share) * (0.5f - 0.5f * MathF.Cos((angle * 180 / MathF.PI - From) / (Until - From) * MathF.Tau * (closed ? 4 : 1)));
            return new Vector3(point.X * swell, point.Y - drop - 0.10f * fold * share - 0.040f * trail, point.Z * swell);
        }
    }

    void BuildFur(Figure figure, Func<Vector3, Hold> hang, Vector3 fur, Func<float, float, Vector3, Vector3> warp)
    {
        // Where she sits, the skirt stretches and bends, but not its fur, which lies on her knees.
        Tufts(figure.Use(fur, Matter.Cloth, point => hang(point with { Y = Hem + 0.09f }), 0.3f), figure.Detail < 1 ? 18 : 40, 0.050f, 0.030f, angle =>
        {
            var (sin, cos) = MathF.SinCos(angle);
            return (warp(angle, 1, new Vector3(sin * Width, Hem + 0.015f, cos * Width * 0.95f - 0.008f)), Vector3.UnitY, new Vector3(sin, 0, cos));
        });
    }
}
