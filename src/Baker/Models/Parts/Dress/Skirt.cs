namespace Baker.Models;

/// <summary>Everything that hangs from the waist: a skirt, or the lower half of a coat, robe, tunic or apron.</summary>
sealed class Skirt : Part
{
    public Vector3 Color { get; set; } = new(0.73f, 0.23f, 0.17f);

    /// <summary>Color at the hem; null to use a darker shade of <see cref="Color"/>.</summary>
    public Vector3? To { get; set; }

    /// <summary>Color of the edges; null to use the character's trim color, which is usually gold.</summary>
    public Vector3? Edge { get; set; }

    /// <summary>Color of the inner side, which is visible when the character runs or kneels. Null to use a darker shade of <see cref="Color"/>.</summary>
    public Vector3? Lining { get; set; }

    /// <summary>Height of the hem above the ground, in model units.</summary>
    public float Hem { get; set; } = 0.20f;

    /// <summary>Half the width of the hem, in model units.</summary>
    public float Width { get; set; } = 0.235f;

    /// <summary>Direction from the body in which the cloth begins, in degrees; 0 is the front. A coat that is open at the front goes from 26 to 334.</summary>
    public float From { get; set; }

    /// <summary>Direction from the body in which the cloth ends, in degrees; 360 is the front again.</summary>
    public float Until { get; set; } = 360;

    /// <summary>Number of folds around the body.</summary>
    public float Pleats { get; set; } = 8;

    /// <summary>Depth of the folds, as a fraction of the radius. At the hem, they are 2.5 times as deep.</summary>
    public float Depth { get; set; } = 0.065f;

    /// <summary>Extra distance from the hips, in model units. A skirt that is worn over another one needs it.</summary>
    public float Off { get; set; }

    /// <summary>True for embroidery along the hem.</summary>
    public bool Embroidered { get; set; } = true;

    /// <summary>How far the hem trails behind the character, as a factor: 1 is usual, 0 is a hem that does not trail, for example under a cape.</summary>
    public float Trail { get; set; } = 1;

    /// <summary>Position of the large embroidered picture around the skirt, in degrees; 0 is the front. Null for no picture.</summary>
    public float? Crest { get; set; }

    /// <summary>Color of a hem of fur; null for a hem without fur.</summary>
    public Vector3? Fur { get; set; }

    /// <summary>Height of the pointed ends along the hem, in model units; 0 for a straight hem.</summary>
    public float Points { get; set; }

    public override void Build(CharacterBuilder character)
    {
        var weightsAt = character.SkirtWeights();
        var mesh = character.SetMaterial(Color, Matter.Cloth, weightsAt);
        var closed = Until - From >= 359.9f;
        var middle = 0.64f + (Hem - 0.64f) * 0.55f;
        var waist = 0.140f + Off;
        Ring[] rings =
        [
            new(0, 0.745f, 0.003f, 0.096f + Off, 0.082f + Off), new(0, 0.64f, -0.006f, waist, waist * 0.9f),
            new(0, middle, -0.004f, float.Lerp(waist, Width, 0.42f), float.Lerp(waist, Width, 0.42f) * 0.92f), new(0, Hem, -0.008f, Width, Width * 0.95f),
        ];

        // Direction at which the texture begins, in radians. The texture covers one half of the skirt, and its mirror image covers the other half, so that
        // there is no seam. With this direction, the painted folds continue in the large embroidered picture (crest).
        var start = Curve.Radians((Crest ?? 45) + 135);
        var sewn = Embroidered ? Hem + 0.157f : Hem - 0.06f;
        mesh.TextureCoordinatesAt = point => new Vector2(MathF.Abs(MathF.IEEERemainder(MathF.Atan2(point.X, point.Z) - start, MathF.Tau)) / MathF.Tau * (Embroidered ? 8 : 5),
            (int)Strokes.Drape + (point.Y > sewn ? 0.99f - 0.97f * MathF.Min(1, (point.Y - sewn) / (0.75f - sewn)) : 1 + MathF.Min(1.05f, (sewn - point.Y) / 0.145f)));
        mesh.Brush = mesh.Brush with { EndColor = To ?? Darker(Color, 0.85f) };
        mesh.Shell(From, Until, 66, 3, rings, 0.011f, Warp, Shade, Lining ?? Darker(Color, 0.55f));
        mesh.TextureCoordinatesAt = null;
        // The large embroidered picture (crest) also shows folds. Place it at the height at which these continue the painted folds of the skirt. On a long
        // skirt, this height is lower.
        if (Crest is { } crest) AddCrest(character, rings, Curve.Radians(crest), half: 0.58f,
            from: MathF.Max(0.36f, ShareAt(float.Lerp(sewn, 0.75f, 0.567f))), until: MathF.Max(0.68f, ShareAt(sewn)), Warp, Shade);

        if (Fur is { } fur) BuildFur(character, weightsAt, fur, Warp);
        else
        {
            character.SetEdgeMaterial(Edge, weightsAt, 0.6f);
            var (above, below) = (Hem + 0.007f, Hem - 0.004f);
            mesh.Shell(From - (closed ? 0 : 0.6f), Until + (closed ? 0 : 0.6f), 66, 1,
                [new(0, above, -0.008f, WidthAt(above) + 0.004f, WidthAt(above) * 0.95f + 0.004f), new(0, below, -0.008f, Width + 0.005f, Width * 0.95f + 0.005f)], 0.011f,
                (angle, fraction, point) => Warp(angle, 0.95f + 0.05f * fraction, point));
            if (closed) return;
            Ring[] edge = [.. rings.Select(ring => ring.Wider(0.003f))];
            mesh.Shell(From - 1, From + 1.4f, 3, 4, edge, 0.014f, Warp);
            mesh.Shell(Until - 1.4f, Until + 1, 3, 4, edge, 0.014f, Warp);
        }

        float Shade(float angle, float fraction) => 1 - 0.38f * Curve.Step(0.25f, 0.95f, 0.5f - Fold(angle) * 0.5f) * Curve.Step(0.05f, 0.5f, fraction);
        // Returns how far down the skirt a height is, from 0 (waist) to 1 (hem).
        float ShareAt(float height) => (height > middle ? float.Lerp(2, 1, (height - middle) / (0.64f - middle)) : float.Lerp(3, 2, (height - Hem) / (middle - Hem))) / 3;
        float WidthAt(float height) => float.Lerp(Width, float.Lerp(waist, Width, 0.42f), (height - Hem) / (middle - Hem));
        // Returns the height of the folds at an angle (radians). Each fold is different.
        float Fold(float angle) => Spread(angle) * (0.75f + 0.25f * MathF.Sin(angle * 3 + 2)) * Curve.FoldHeight(angle * Pleats + 0.6f + 0.9f * MathF.Sin(angle * 2 + 1) + 0.5f * MathF.Sin(angle * 3));

        // Returns a factor for the depth of the folds. Under the large embroidered picture (crest), the cloth is almost smooth.
        float Spread(float angle) => Crest is { } crest ? 0.2f + 0.8f * Curve.Step(0.46f, 0.72f, MathF.Abs(MathF.IEEERemainder(angle - Curve.Radians(crest), MathF.Tau))) : 1;

        Vector3 Warp(float angle, float fraction, Vector3 point)
        {
            var trail = Trail * fraction * fraction * MathF.Pow(0.5f - 0.5f * MathF.Cos(angle + 0.7f), 2);
            // Folds get deeper toward the hem. The hem is lower where a fold stands out, so its edge looks wavy from the front.
            var fold = Fold(angle) * Depth * fraction * (1 + 1.5f * fraction * fraction);
            var swell = 1 + fold + 0.34f * trail;
            var drop = Points * Curve.Step(0.4f, 1, fraction) * (0.5f - 0.5f * MathF.Cos((angle * 180 / MathF.PI - From) / (Until - From) * MathF.Tau * (closed ? 4 : 1)));
            return new Vector3(point.X * swell, point.Y - drop - 0.10f * fold * fraction - 0.040f * trail, point.Z * swell);
        }
    }

    void BuildFur(CharacterBuilder character, Func<Vector3, SkinWeights> weightsAt, Vector3 fur, Func<float, float, Vector3, Vector3> warp)
    {
        // Use the skin weights of a single height for the whole fur hem, so that the fur does not stretch like the skirt. While the character sits, the fur
        // lies on the knees.
        AddFur(character.SetMaterial(fur, Matter.Cloth, point => weightsAt(point with { Y = Hem + 0.09f }), 0.3f), character.Detail < 1 ? 18 : 40, 0.050f, 0.030f, angle =>
        {
            var (sin, cos) = MathF.SinCos(angle);
            return (warp(angle, 1, new Vector3(sin * Width, Hem + 0.015f, cos * Width * 0.95f - 0.008f)), Vector3.UnitY, new Vector3(sin, 0, cos));
        });
    }
}
