namespace Baker.Figures;

/// <summary>Head, neck and hands: what everyone has.</summary>
sealed class Skin : Part
{
    /// <summary>The part of the head's front that the sheet of expressions covers, in units.</summary>
    public const float FaceSize = 0.32f;

    /// <summary>How far above the middle of the head that part begins.</summary>
    public const float FaceTop = 0.15f;

    public override void Build(Figure figure)
    {
        BuildHead(figure);
        figure.Use(UnderChin(figure, 1.18f), Matter.Skin, figure.Blend("Neck", "Head", 1.09f, 1.16f));
        figure.Body.Loft(12, 2, Vector3.UnitX, [new(0, 1.04f, -0.010f, 0.064f, 0.050f), new(0, 1.085f, -0.012f, 0.059f, 0.050f), new(0, 1.18f, -0.018f, 0.058f, 0.050f)], 0, 0);
        foreach (var side in Figure.Sides) BuildHand(figure, side);
    }

    /// <summary>Her chin throws a shadow on neck and chest.</summary>
    public static Vector3 UnderChin(Figure figure, float height) => figure.Sheet.Skin * Vector3.Lerp(Vector3.One, new Vector3(0.68f, 0.52f, 0.55f), Math.Clamp((height - 1.035f) / 0.06f, 0, 1));

    static void BuildHead(Figure figure)
    {
        var head = figure.Face;
        var joint = figure.Skeleton["Head"];
        head.Brush = new Brush(figure.Sheet.Skin, Matter.Skin);
        head.Hang = _ => new Hold(joint);
        head.Picture = point =>
        {
            // Behind the ears and under the chin lies the clear rim of the sheet.
            var across = point.Z > 0.01f ? 0.5f - point.X / FaceSize : point.X > 0 ? 0 : 1;
            var down = (Figure.Head.Y + FaceTop - point.Y) / FaceSize;
            return new Vector2(Math.Clamp(across, 0.01f, 0.99f), Math.Clamp(down, 0.01f, 0.99f));
        };
        var (columns, rows) = figure.Detail < 0.5f ? (18, 14) : figure.Detail < 1 ? (26, 20) : (34, 28);
        // The corners are closer together round the nose; hair hides the back.
        head.Grid(columns, rows, (u, v) =>
        {
            var isPole = v == 0 || v == rows - 1;
            var down = v * MathF.PI / (rows - 1);
            var height = MathF.Cos(down + 0.18f * MathF.Sin(2 * down)) * 0.1915f + 0.0085f;
            var ring = Figure.Skull(Math.Clamp(height, -0.183f, 0.2f));
            var angle = u * MathF.Tau / columns;
            var (sin, cos) = MathF.SinCos(angle - 0.5f * MathF.Sin(angle));
            var point = isPole ? new Vector3(0, height, ring.Center.Z) : new Vector3(sin * ring.Width, height, cos * ring.Depth * (cos > 0 ? 0.95f : 1) + ring.Center.Z);
            if (cos > 0)
            {
                var aside = MathF.Abs(point.X);
                var nose = figure.Sheet.Nose;
                point.Z += Bump(point.X / 0.019f, (height + 0.074f) / 0.020f, 0.023f * nose) + Bump(point.X / 0.016f, (height + 0.046f) / 0.030f, 0.008f * nose)
                    + Bump(point.X / 0.030f, (height + 0.118f) / 0.018f, 0.009f) + Bump(point.X / 0.036f, (height + 0.160f) / 0.022f, 0.014f)
                    + Bump((aside - 0.082f) / 0.040f, (height + 0.076f) / 0.028f, 0.006f) - Bump((aside - 0.068f) / 0.040f, (height + 0.026f) / 0.024f, 0.008f);
            }
            return Figure.Head + point;
        }, closed: true, (u, v) => IsUnderChin(u, v) ? UnderChin(figure, 1.18f) : figure.Sheet.Skin * Round(u, v));
        // The face shades as one smooth form, out of which only the nose stands.
        head.Soften(Figure.Head + new Vector3(0, -0.02f, -0.10f), point => 0.75f - Bump(point.X / 0.024f, (point.Y - Figure.Head.Y + 0.062f) / 0.030f, 0.45f));

        // Without that, chin and neck would run into each other for whoever looks up at her.
        bool IsUnderChin(int u, int v) => v >= rows - 2 || v >= rows * 0.8f && MathF.Cos(u * MathF.Tau / columns) < -0.2f;

        // Warmer and darker toward ears and jaw, which rounds her cheeks in any light.
        Vector3 Round(int u, int v)
        {
            var angle = u * MathF.Tau / columns;
            var away = Curve.Step(0.80f, 0.10f, MathF.Cos(angle - 0.5f * MathF.Sin(angle))) * Curve.Step(0.35f, 0.60f, v / (rows - 1f));
            return Vector3.Lerp(Vector3.One, new Vector3(0.95f, 0.82f, 0.80f), away);
        }

        head.Picture = null;
        foreach (var side in Figure.Sides)
        {
            var ear = Figure.Head + new Vector3(side * 0.160f, -0.034f, -0.006f);
            head.Brush = new Brush(figure.Sheet.Skin * new Vector3(0.95f, 0.82f, 0.80f), Matter.Skin);
            head.Ball(ear, new Vector3(0.018f, 0.032f, 0.021f), 14);
            head.Soften(Figure.Head, _ => 0.7f);
            head.Brush = new Brush(figure.Sheet.Skin * new Vector3(0.86f, 0.66f, 0.63f), Matter.Skin) { Line = 0 };
            head.Ball(ear + new Vector3(side * 0.0145f, 0.003f, 0.004f), new Vector3(0.005f, 0.019f, 0.012f), 10);
            head.Soften(Figure.Head, _ => 0.7f);
        }

        static float Bump(float x, float y, float height) => height * MathF.Exp(-x * x - y * y);
    }

    static void BuildHand(Figure figure, int side)
    {
        figure.Use(figure.Sheet.Skin, Matter.Skin, figure.HangOnArm(side)).Stick(figure.OnArm(side, 0.55f), figure.OnArm(side, 0.95f), 0.031f, 0.024f, 10);
        BuildFist(figure, side, figure.Sheet.Skin, Matter.Skin);
    }

    /// <summary>A fist round a shaft, which opens as its fingers turn.</summary>
    /// <param name="wider">A glove goes over the hand.</param>
    public static void BuildFist(Figure figure, int side, Vector3 color, Matter matter, float wider = 0)
    {
        var fist = figure.Skeleton.Place(side > 0 ? "pos_Weapon_R" : "pos_Weapon_L");
        var hand = figure.Use(color, matter, Figure.Hand(side));
        hand.Loft(10, 2, Vector3.UnitX,
            [
                new Ring(figure.OnArm(side, 0.97f), 0.021f, 0.025f, 2.4f).Wider(wider),
                new Ring(At(0.011f, 0.016f), 0.018f, 0.034f, 2.8f).Wider(wider),
                new Ring(At(0.010f, -0.008f), 0.0155f, 0.033f, 2.6f).Wider(wider),
            ], 0.6f, 0.7f);
        var letter = side > 0 ? "R" : "L";
        var (fingers, tips, ends) = (figure.Skeleton["Fingers_" + letter], figure.Skeleton["Tips_" + letter], figure.Skeleton["Ends_" + letter]);
        // The thumb follows the fingers.
        var palm = figure.Skeleton[Figure.Hand(side)];
        figure.Use(color, matter, point => Hold.Between(palm, fingers, Curve.Step(0.022f, 0.006f, point.Y - fist.Y)), 0.6f)
            .Loft(8, 1, Vector3.UnitZ,
                [
                    new Ring(At(0.006f, 0.043f, 0.013f), 0.014f, 0.013f).Wider(wider * 0.5f), new Ring(At(0.000f, 0.030f, 0.027f), 0.0130f, 0.0120f).Wider(wider * 0.5f),
                    new Ring(At(-0.012f, 0.016f, 0.035f), 0.0102f, 0.0100f).Wider(wider * 0.5f), new Ring(At(-0.031f, 0.000f, 0.035f), 0.0072f, 0.0072f).Wider(wider * 0.5f),
                ], 0, 0.9f);
        figure.Use(color, matter, point =>
        {
            var (across, up) = ((point.X - fist.X) * side, point.Y - fist.Y);
            return across > -0.010f ? Hold.Between(fingers, tips, Curve.Step(0.010f, -0.002f, across)) : Hold.Between(tips, ends, Curve.Step(-0.024f, -0.012f, up));
        }, 0.7f);
        hand.Brush = hand.Brush with { End = color * (matter == Matter.Skin ? new Vector3(0.99f, 0.87f, 0.84f) : Vector3.One) };
        ReadOnlySpan<float> lengths = [0.80f, 0.94f, 1, 0.92f];
        for (var finger = 0; finger < 4; finger++)
        {
            // Slender toward the tips, which stand apart once the hand is open.
            var (z, thick, curl) = ((finger - 1.5f) * 0.0168f, (finger == 0 ? 0.0080f : 0.0090f) + wider * 0.5f, lengths[finger]);
            hand.Loft(7, 1, Vector3.UnitZ,
                [
                    new(At(0.013f, -0.006f, z), thick, thick), new(At(0.004f, -0.032f * curl, z * 1.12f), thick * 0.94f, thick),
                    new(At(-0.022f * curl, -0.025f * curl, z * 1.30f), thick * 0.84f, thick * 0.88f), new(At(-0.027f * curl, -0.002f, z * 1.46f), thick * 0.64f, thick * 0.66f),
                ], 0.5f, 1f);
        }

        Vector3 At(float outward, float up, float ahead = 0) => fist + new Vector3(side * outward, up, ahead);
    }
}
