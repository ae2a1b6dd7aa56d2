namespace Baker.Figures;

/// <summary>Head, neck and hands: what everyone has.</summary>
sealed class Skin : Part
{
    /// <summary>The part of the head's front that the sheet of expressions covers, in units.</summary>
    public const float FaceSize = 0.32f;

    /// <summary>How far above the middle of the head that part begins.</summary>
    public const float FaceTop = 0.15f;

    /// <summary>From where the light on neck and chest goes round.</summary>
    public static readonly Vector3 BehindChest = new(0, 1.02f, -0.16f);

    /// <summary>Where the corners of the face lie, from the crown to the chin: close together wherever its profile turns.</summary>
    static readonly float[] heights =
    [
        0.2f, 0.188f, 0.158f, 0.105f, 0.050f, 0.016f, -0.006f, -0.022f, -0.036f, -0.048f, -0.058f, -0.066f, -0.073f, -0.080f, -0.087f, -0.095f,
        -0.104f, -0.111f, -0.116f, -0.121f, -0.127f, -0.133f, -0.141f, -0.150f, -0.159f, -0.167f, -0.174f, -0.180f, -0.184f,
    ];

    public override void Build(Figure figure)
    {
        BuildHead(figure);
        foreach (var side in Figure.Sides)
        {
            BuildEar(figure, side);
            BuildHand(figure, side);
        }
        BuildNeck(figure);
    }

    /// <summary>Her chin throws a shadow on neck and chest.</summary>
    public static Vector3 UnderChin(Figure figure, float height)
        => figure.Sheet.Skin * Vector3.Lerp(new Vector3(0.96f, 0.87f, 0.84f), new Vector3(0.76f, 0.60f, 0.61f), Math.Clamp((height - 1.035f) / 0.06f, 0, 1));

    static void BuildNeck(Figure figure)
    {
        const int columns = 18;
        var rings = Figure.Neck.ToArray();
        figure.Use(figure.Sheet.Skin, Matter.Skin, figure.Blend("Neck", "Head", 1.09f, 1.16f), 0.7f)
            .Grid(columns, rings.Length, (u, v) => Figure.OnNeck(u * 360f / columns, rings[v].Center.Y, 0), closed: true, (u, v) =>
                Vector3.Lerp(figure.Sheet.Skin * new Vector3(0.93f, 0.80f, 0.78f), UnderChin(figure, rings[v].Center.Y), Curve.Step(-0.5f, 0.5f, MathF.Cos(u * MathF.Tau / columns))));
        figure.Body.Soften(BehindChest, point => 0.7f * Curve.Step(1.14f, 1.08f, point.Y));
    }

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
        var (columns, rows) = figure.Detail < 0.5f ? (18, 14) : figure.Detail < 1 ? (26, 20) : (36, heights.Length);
        head.Grid(columns, rows, (u, v) =>
        {
            var height = HeightAt(v);
            var point = HeadSlice.At(height).Toward(AngleAt(u));
            if (point.Z > 0.05f) point.Z += Relief(figure.Sheet.Nose, point.X, height);
            return Figure.Head + point;
        }, closed: true, (u, v) => figure.Sheet.Skin * Planes(AngleAt(u), HeightAt(v)));
        // The face shades as one smooth form, out of which only the nose stands.
        head.Soften(Figure.Head + new Vector3(0, -0.02f, -0.10f), point => 0.72f - Bump(point.X / 0.022f, (point.Y - Figure.Head.Y + 0.072f) / 0.030f, 0.40f));
        head.Picture = null;

        float HeightAt(int v)
        {
            var place = v * (heights.Length - 1f) / (rows - 1);
            return float.Lerp(heights[(int)place], heights[Math.Min((int)place + 1, heights.Length - 1)], place % 1);
        }

        // The corners are closer together round the nose; hair hides the back.
        float AngleAt(int u) => u * MathF.Tau / columns - 0.68f * MathF.Sin(u * MathF.Tau / columns);

        // As a painter lays them in: warm where her face turns to the side, most of all below the cheekbones, and darkest under lip and jaw.
        static Vector3 Planes(float angle, float height)
        {
            var (ahead, x) = (MathF.Cos(angle), HeadSlice.At(height).Toward(angle).X);
            var side = Curve.Step(0.84f, 0.50f, ahead - 1.8f * MathF.Min(0, height + 0.075f)) * Curve.Step(0.02f, -0.05f, height);
            var lip = Bump(x / 0.026f, (height + 0.151f) / 0.007f, ahead > 0 ? 0.8f : 0);
            var below = MathF.Max(Curve.Step(0.15f, -0.35f, ahead) * Curve.Step(-0.098f, -0.130f, height), Curve.Step(-0.178f, -0.184f, height));
            return Vector3.Lerp(Vector3.Lerp(Vector3.One, new Vector3(0.95f, 0.84f, 0.82f), MathF.Max(side, lip)), new Vector3(0.72f, 0.55f, 0.57f), below);
        }
    }

    /// <summary>How far brow, nose, lips and chin stand out of the face.</summary>
    static float Relief(float nose, float x, float height)
    {
        var aside = MathF.Abs(x);
        // The ridge rises from between the eyes to the tip, and turns in to the lip.
        var down = Math.Clamp((-0.014f - height) / 0.064f, 0, 1);
        var ridge = MathF.Pow(down, 1.25f) * Curve.Step(-0.097f, -0.081f, height);
        return nose * (0.024f * ridge * MathF.Exp(-MathF.Pow(x / (0.009f + 0.007f * down), 2)) + Bump((aside - 0.013f) / 0.007f, (height + 0.085f) / 0.008f, 0.004f))
            - Bump(x / 0.034f, (height + 0.014f) / 0.016f, 0.005f) - Bump((aside - 0.066f) / 0.038f, (height + 0.030f) / 0.024f, 0.008f)
            + Bump(x / 0.026f, (height + 0.1215f) / 0.0075f, 0.005f) + Bump(x / 0.022f, (height + 0.1375f) / 0.0070f, 0.005f)
            - Bump(x / 0.030f, (height + 0.1500f) / 0.0080f, 0.004f) + Bump(x / 0.030f, (height + 0.1670f) / 0.0140f, 0.010f)
            + Bump((aside - 0.082f) / 0.040f, (height + 0.076f) / 0.028f, 0.006f);
    }

    static float Bump(float x, float y, float height) => height * MathF.Exp(-x * x - y * y);

    /// <summary>A rolled rim round a hollow, wider above than at the lobe, and farther off the head behind.</summary>
    static void BuildEar(Figure figure, int side)
    {
        (float Share, float Lift, float Light)[] steps = [(0.90f, -0.016f, 0.8f), (1, 0.006f, 0.9f), (0.95f, 0.013f, 1),
            (0.80f, 0.012f, 0.95f), (0.64f, 0.003f, 0.45f), (0.40f, 0.006f, 0.7f), (0, 0, 0.2f)];
        var columns = figure.Detail < 0.5f ? 6 : figure.Detail < 1 ? 9 : 16;
        if (figure.Detail < 1) steps = [steps[0], steps[2], steps[4], steps[6]];
        var ear = figure.Face;
        var middle = Figure.Head + new Vector3(side * 0.151f, -0.036f, -0.010f);
        var (up, back) = (Vector3.Normalize(new Vector3(side * 0.16f, 1, -0.16f)), Vector3.Normalize(new Vector3(side * 0.30f, -0.16f, -1)));
        var outward = Vector3.Normalize(Vector3.Cross(back, up)) * side;
        ear.Brush = new Brush(figure.Sheet.Skin, Matter.Skin) { Line = 0.6f };
        ear.Grid(columns, steps.Length, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau / columns);
            var (share, lift, _) = steps[v];
            var wide = (sin > 0 ? 0.027f : 0.014f) * (1 - 0.30f * MathF.Max(0, -cos));
            return middle + (up * (cos * 0.041f) + back * (sin * wide)) * share + outward * lift;
        }, closed: true, (_, v) => figure.Sheet.Skin * Vector3.Lerp(new Vector3(0.80f, 0.58f, 0.55f), new Vector3(0.97f, 0.86f, 0.84f), steps[v].Light), inward: side < 0);
        ear.Soften(Figure.Head, _ => 0.5f);
    }

    static void BuildHand(Figure figure, int side)
    {
        figure.Use(figure.Sheet.Skin, Matter.Skin, figure.HangOnArm(side)).Loft(10, 2, Vector3.UnitX,
            [new Ring(figure.OnArm(side, 0.55f), 0.031f, 0.031f), new Ring(figure.OnArm(side, 0.80f), 0.025f, 0.027f), new Ring(figure.OnArm(side, 0.92f), 0.0205f, 0.0240f)], 1, 0.2f);
        BuildFist(figure, side, figure.Sheet.Skin, Matter.Skin);
    }

    /// <summary>A fist round a shaft, which opens as its fingers turn.</summary>
    /// <param name="wider">A glove goes over the hand.</param>
    public static void BuildFist(Figure figure, int side, Vector3 color, Matter matter, float wider = 0)
    {
        var fist = figure.Skeleton.Place(side > 0 ? "pos_Weapon_R" : "pos_Weapon_L");
        var letter = side > 0 ? "R" : "L";
        var (forearm, palm) = (figure.Skeleton[Figure.Forearm(side)], figure.Skeleton[Figure.Hand(side)]);
        var (fingers, tips, ends) = (figure.Skeleton["Fingers_" + letter], figure.Skeleton["Tips_" + letter], figure.Skeleton["Ends_" + letter]);
        var (aboveWrist, belowWrist) = (figure.OnArm(side, 0.90f).Y, figure.OnArm(side, 1.02f).Y);
        var hand = figure.Use(color, matter, point => Hold.Between(forearm, palm, Curve.Step(aboveWrist, belowWrist, point.Y)), 0.7f);
        hand.Loft(12, 2, Vector3.UnitX,
            [
                new Ring(figure.OnArm(side, 0.87f), 0.0200f, 0.0236f).Wider(wider),
                new Ring(figure.OnArm(side, 0.99f), 0.0165f, 0.0225f, 2.2f).Wider(wider),
                new Ring(At(0.011f, 0.020f), 0.0155f, 0.0310f, 2.4f).Wider(wider),
                new Ring(At(0.010f, -0.008f), 0.0130f, 0.0322f, 2.4f).Wider(wider),
            ], 0, 0.8f);
        // Beside the palm, out of a full ball, and never quite straight. It follows the fingers a little.
        figure.Use(color, matter, point => Hold.Between(palm, fingers, 0.6f * Curve.Step(0.018f, -0.004f, point.Y - fist.Y)), 0.6f)
            .Loft(9, 2, Vector3.UnitZ,
                [
                    new Ring(At(0.006f, 0.046f, 0.010f), 0.0135f, 0.0130f).Wider(wider * 0.5f), new Ring(At(-0.001f, 0.030f, 0.029f), 0.0130f, 0.0122f).Wider(wider * 0.5f),
                    new Ring(At(-0.009f, 0.013f, 0.042f), 0.0098f, 0.0096f).Wider(wider * 0.5f), new Ring(At(-0.018f, -0.004f, 0.046f), 0.0092f, 0.0090f).Wider(wider * 0.5f),
                    new Ring(At(-0.029f, -0.018f, 0.044f), 0.0066f, 0.0064f).Wider(wider * 0.5f),
                ], 0.8f, 0.9f);
        figure.Use(color, matter, point =>
        {
            var (across, up) = ((point.X - fist.X) * side, point.Y - fist.Y);
            if (across > -0.010f) return Hold.Between(fingers, tips, Curve.Step(0.010f, -0.002f, across));
            // The nearer to the little finger, the more an open hand still bends them.
            return Hold.Between(tips, ends, Curve.Step(-0.024f, -0.012f, up) * (1 - 0.45f * Curve.Step(0.026f, -0.026f, point.Z - fist.Z)));
        }, 0.6f);
        hand.Brush = hand.Brush with { End = color * (matter == Matter.Skin ? new Vector3(0.99f, 0.87f, 0.84f) : Vector3.One) };
        // From the little finger on: how long each is, and how much more than the others it bends.
        ReadOnlySpan<(float Length, float Bend)> four = [(0.80f, 0.007f), (0.95f, 0.004f), (1, 0.001f), (0.92f, -0.002f)];
        for (var finger = 0; finger < 4; finger++)
        {
            // They lie side by side, but for the first one, which points a little ahead.
            var (length, bend) = four[finger];
            var (z, ahead, thick) = ((finger - 1.5f) * 0.0170f, finger == 3 ? 0.0022f : 0, (finger == 0 ? 0.0074f : 0.0082f) + wider * 0.5f);
            hand.Loft(8, 2, Vector3.UnitZ,
                [
                    new(At(0.013f, -0.006f, z), thick, thick), new(At(0.004f, -0.032f * length, z + ahead), thick * 0.98f, thick * 0.96f),
                    new(At(-0.022f * length + bend * 0.4f, -0.025f * length, z * 0.98f + ahead * 2), thick * 0.90f, thick * 0.90f),
                    new(At(-0.027f * length + bend, -0.002f, z * 0.95f + ahead * 3), thick * 0.68f, thick * 0.70f),
                ], 0.5f, 1f, shade: BesideAnother);
        }

        // Between two fingers it is dark, or from afar they are one.
        static float BesideAnother(float angle) => 1 - 0.28f * MathF.Pow(MathF.Abs(MathF.Sin(angle)), 3);

        Vector3 At(float outward, float up, float ahead = 0) => fist + new Vector3(side * outward, up, ahead);
    }
}
