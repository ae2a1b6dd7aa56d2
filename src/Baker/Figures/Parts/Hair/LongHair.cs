namespace Baker.Figures;

/// <summary>Loose hair down the back and over the shoulders, straight or in waves.</summary>
sealed class LongHair : Part
{
    /// <summary>How far below the middle of the head it ends.</summary>
    public float Length { get; set; } = 0.55f;

    /// <summary>How far it stands off at its widest.</summary>
    public float Volume { get; set; } = 0.02f;

    /// <summary>How strongly it waves.</summary>
    public float Waves { get; set; }

    public int Locks { get; set; } = 13;

    /// <summary>Where it begins beside her face, in degrees from the front: 82 leaves her ears free.</summary>
    public float From { get; set; } = 82;

    /// <summary>Gathered over her left shoulder.</summary>
    public bool Gathered { get; set; }

    public override bool IsOwn => true;

    public override void Build(Figure figure)
    {
        var (head, tail, end) = (figure.Skeleton["Head"], figure.Skeleton["Tail"], figure.Skeleton["Tail2"]);
        var mesh = figure.Use(figure.Sheet.Hair, Matter.Hair, point => point.Y > 1.2f
            ? Hold.Between(head, tail, Curve.Step(1.42f, 1.25f, point.Y) * 0.5f)
            : new Hold(head, 0.5f - 0.35f * Curve.Step(1.2f, 0.95f, point.Y), tail, 0.5f, end, 0.35f * Curve.Step(1.2f, 0.95f, point.Y)));
        if (Gathered) mesh.Hang = figure.Blend("Head", "Chest", 1.15f, 1.02f);
        mesh.Brush = mesh.Brush with { Color = figure.Sheet.Hair * 0.96f, End = figure.Sheet.Hair * 1.2f };
        mesh.Thin = point => 0.6f * Curve.Step(0.14f, 0.04f, point.Y - Figure.Head.Y);
        const int stations = 11;
        var rings = new Ring[stations];
        for (var i = 0; i < Locks; i++)
        {
            // Two layers, the outer one shorter, so that the ends do not stand in a row.
            var t = i / (Locks - 1f);
            var yaw = From + (360 - 2 * From) * t;
            // What frames her face lies close to it.
            var volume = Volume * (1 - 0.6f * MathF.Pow(MathF.Abs(t * 2 - 1), 4));
            var layer = i % 2;
            var fall = Length * (0.86f + 0.10f * MathF.Cos(i * 2.4f) - 0.10f * layer) * (1 - 0.16f * MathF.Pow(MathF.Abs(t * 2 - 1), 3));
            for (var k = 0; k < stations; k++)
            {
                var s = k / (stations - 1f);
                var height = 0.17f - (fall + 0.17f) * s;
                var wave = Waves * MathF.Sin(s * 11 + i * 1.9f) * Curve.Step(0.1f, 0.4f, s);
                var off = 0.020f + 0.012f * layer + volume * MathF.Sin(MathF.Min(1, s * 1.25f) * MathF.PI) + wave * 0.5f;
                // It grows out of the hair above.
                off = float.Lerp(0.018f, off, Curve.Step(0, 0.36f, s));
                var shape = s < 0.7f ? 0.6f + 0.4f * MathF.Sin(s / 0.7f * MathF.PI / 2) : MathF.Cos((s - 0.7f) / 0.3f * MathF.PI / 2 * 0.95f);
                var place = Figure.OnHead(yaw + wave * 160, height, off, -0.02f);
                place.Z -= 0.02f * Curve.Step(0.35f, 0.8f, s) * (0.5f - 0.5f * MathF.Cos(Curve.Radians(yaw)));
                if (Gathered) place = Vector3.Lerp(place, OverShoulder(t, place.Y), Curve.Step(1.34f, 1.10f, place.Y));
                rings[k] = new Ring(place, (Waves > 0 ? 0.074f : 0.052f) * shape, 0.022f * (0.2f + 0.8f * shape));
            }
            var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
            mesh.Loft(8, Waves > 0 ? 3 : 2, new Vector3(cos, 0, -sin), rings, 0, 0.6f);
            mesh.Soften(Figure.Head, point => 0.7f * Curve.Step(0.06f, 0.15f, point.Y - Figure.Head.Y));
            // Below, too, the locks shade as one.
            mesh.Soften(Figure.Head - new Vector3(0, 0.25f, 0.06f), point => 0.7f * Curve.Step(0.08f, -0.06f, point.Y - Figure.Head.Y));
        }
        mesh.Thin = null;

        // Side by side, in front of her arm.
        static Vector3 OverShoulder(float share, float height) => new(-0.165f + 0.09f * share, height, 0.02f + 0.10f * Curve.Step(1.14f, 0.98f, height) + 0.03f * MathF.Sin(share * MathF.PI));
    }
}
