namespace Baker.Models;

/// <summary>Head, neck and hands. Every character has them.</summary>
sealed class Skin : Part
{
    /// <summary>Width and height of the area on the head that shows the facial expressions, in model units.</summary>
    public const float FaceSize = 0.32f;

    /// <summary>Distance from the center of the head up to the top of the area with the facial expressions, in model units.</summary>
    public const float FaceTop = 0.15f;

    /// <summary>Center of a sphere. Neck and chest get the normals of this sphere, so that the light falls on them as on one round shape.</summary>
    public static readonly Vector3 ChestShadingCenter = new(0, 1.02f, -0.16f);

    /// <summary>
    /// Heights of the vertices of the face above the center of the head, in model units. They are close together where the profile changes its direction.
    /// </summary>
    static readonly float[] heights =
    [
        0.2f, 0.188f, 0.158f, 0.105f, 0.050f, 0.016f, -0.006f, -0.022f, -0.036f, -0.048f, -0.058f, -0.066f, -0.073f, -0.080f, -0.087f, -0.095f,
        -0.104f, -0.111f, -0.116f, -0.121f, -0.127f, -0.133f, -0.141f, -0.150f, -0.159f, -0.167f, -0.174f, -0.180f, -0.184f,
    ];

    public override void Build(CharacterBuilder character)
    {
        BuildHead(character);
        foreach (var side in CharacterBuilder.Sides)
        {
            BuildEar(character, side);
            BuildHand(character, side);
        }
        BuildNeck(character);
    }

    /// <summary>
    /// Returns the skin color of neck and chest at a height above the ground. Near the chin, the color is darker because of the chin's shadow.
    /// </summary>
    public static Vector3 NeckColorAt(CharacterBuilder character, float height)
        => character.Parameters.Skin * Vector3.Lerp(new Vector3(0.96f, 0.87f, 0.84f), new Vector3(0.76f, 0.60f, 0.61f), Math.Clamp((height - 1.035f) / 0.06f, 0, 1));

    static void BuildNeck(CharacterBuilder character)
    {
        const int columns = 18;
        var rings = CharacterBuilder.Neck.ToArray();
        character.SetMaterial(character.Parameters.Skin, Matter.Skin, character.BlendJoints("Neck", "Head", 1.09f, 1.16f), 0.7f)
            .Grid(columns, rings.Length, (u, v) => CharacterBuilder.PointOnNeck(u * 360f / columns, rings[v].Center.Y, 0), closed: true, (u, v) =>
                Vector3.Lerp(character.Parameters.Skin * new Vector3(0.93f, 0.80f, 0.78f), NeckColorAt(character, rings[v].Center.Y), Curve.Step(-0.5f, 0.5f, MathF.Cos(u * MathF.Tau / columns))));
        character.Body.RoundNormals(ChestShadingCenter, point => 0.7f * Curve.Step(1.14f, 1.08f, point.Y));
    }

    static void BuildHead(CharacterBuilder character)
    {
        var head = character.Face;
        var joint = character.Skeleton["Head"];
        head.Brush = new Brush(character.Parameters.Skin, Matter.Skin);
        head.WeightsAt = _ => new SkinWeights(joint);
        head.TextureCoordinatesAt = point =>
        {
            // The back of the head and the area below the chin must not show a face. Use the transparent border of the texture there.
            var across = point.Z > 0.01f ? 0.5f - point.X / FaceSize : point.X > 0 ? 0 : 1;
            var down = (CharacterBuilder.HeadCenter.Y + FaceTop - point.Y) / FaceSize;
            return new Vector2(Math.Clamp(across, 0.01f, 0.99f), Math.Clamp(down, 0.01f, 0.99f));
        };
        var (columns, rows) = character.Detail < 0.5f ? (18, 14) : character.Detail < 1 ? (26, 20) : (36, heights.Length);
        head.Grid(columns, rows, (u, v) =>
        {
            var height = HeightAt(v);
            var point = HeadSlice.AtHeight(height).PointAt(AngleAt(u));
            if (point.Z > 0.05f) point.Z += ReliefAt(character.Parameters.Nose, point.X, height);
            return CharacterBuilder.HeadCenter + point;
        }, closed: true, (u, v) => character.Parameters.Skin * Planes(AngleAt(u), HeightAt(v)));
        // Let the light fall on the face as on one smooth shape. Only the nose keeps its own normals.
        head.RoundNormals(CharacterBuilder.HeadCenter + new Vector3(0, -0.02f, -0.10f), point => 0.72f - Bump(point.X / 0.022f, (point.Y - CharacterBuilder.HeadCenter.Y + 0.072f) / 0.030f, 0.40f));
        head.TextureCoordinatesAt = null;

        float HeightAt(int v)
        {
            var position = v * (heights.Length - 1f) / (rows - 1);
            return float.Lerp(heights[(int)position], heights[Math.Min((int)position + 1, heights.Length - 1)], position % 1);
        }

        // Returns the angle of a column of vertices, in radians. The columns are closer together near the nose, and farther apart at the back, which hair
        // covers.
        float AngleAt(int u) => u * MathF.Tau / columns - 0.68f * MathF.Sin(u * MathF.Tau / columns);

        // Returns a factor for the skin color at a point of the head. It darkens the sides of the face, most of all below the cheekbones, and the skin below
        // lips and jaw.
        static Vector3 Planes(float angle, float height)
        {
            var (front, x) = (MathF.Cos(angle), HeadSlice.AtHeight(height).PointAt(angle).X);
            var side = Curve.Step(0.84f, 0.50f, front - 1.8f * MathF.Min(0, height + 0.075f)) * Curve.Step(0.02f, -0.05f, height);
            var lip = Bump(x / 0.026f, (height + 0.151f) / 0.007f, front > 0 ? 0.8f : 0);
            var below = MathF.Max(Curve.Step(0.15f, -0.35f, front) * Curve.Step(-0.098f, -0.130f, height), Curve.Step(-0.178f, -0.184f, height));
            return Vector3.Lerp(Vector3.Lerp(Vector3.One, new Vector3(0.95f, 0.84f, 0.82f), MathF.Max(side, lip)), new Vector3(0.72f, 0.55f, 0.57f), below);
        }
    }

    /// <summary>Returns how far brows, nose, lips and chin stand out at a point of the face, in model units.</summary>
    static float ReliefAt(float nose, float x, float height)
    {
        var distanceFromMiddle = MathF.Abs(x);
        // The nose starts between the eyes, is highest at its tip, and goes back in to the upper lip.
        var down = Math.Clamp((-0.014f - height) / 0.064f, 0, 1);
        var ridge = MathF.Pow(down, 1.25f) * Curve.Step(-0.097f, -0.081f, height);
        return nose * (0.024f * ridge * MathF.Exp(-MathF.Pow(x / (0.009f + 0.007f * down), 2)) + Bump((distanceFromMiddle - 0.013f) / 0.007f, (height + 0.085f) / 0.008f, 0.004f))
            - Bump(x / 0.034f, (height + 0.014f) / 0.016f, 0.005f) - Bump((distanceFromMiddle - 0.066f) / 0.038f, (height + 0.030f) / 0.024f, 0.008f)
            + Bump(x / 0.026f, (height + 0.1215f) / 0.0075f, 0.005f) + Bump(x / 0.022f, (height + 0.1375f) / 0.0070f, 0.005f)
            - Bump(x / 0.030f, (height + 0.1500f) / 0.0080f, 0.004f) + Bump(x / 0.030f, (height + 0.1670f) / 0.0140f, 0.010f)
            + Bump((distanceFromMiddle - 0.082f) / 0.040f, (height + 0.076f) / 0.028f, 0.006f);
    }

    static float Bump(float x, float y, float height) => height * MathF.Exp(-x * x - y * y);

    /// <summary>Adds an ear: a round border around a hollow. It is wider at the top than at the lobe, and its back stands off the head.</summary>
    static void BuildEar(CharacterBuilder character, int side)
    {
        (float Share, float Lift, float Light)[] steps = [(0.90f, -0.016f, 0.8f), (1, 0.006f, 0.9f), (0.95f, 0.013f, 1),
            (0.80f, 0.012f, 0.95f), (0.64f, 0.003f, 0.45f), (0.40f, 0.006f, 0.7f), (0, 0, 0.2f)];
        var columns = character.Detail < 0.5f ? 6 : character.Detail < 1 ? 9 : 16;
        if (character.Detail < 1) steps = [steps[0], steps[2], steps[4], steps[6]];
        var ear = character.Face;
        var middle = CharacterBuilder.HeadCenter + new Vector3(side * 0.151f, -0.036f, -0.010f);
        var (up, back) = (Vector3.Normalize(new Vector3(side * 0.16f, 1, -0.16f)), Vector3.Normalize(new Vector3(side * 0.30f, -0.16f, -1)));
        var outward = Vector3.Normalize(Vector3.Cross(back, up)) * side;
        ear.Brush = new Brush(character.Parameters.Skin, Matter.Skin) { OutlineWidth = 0.6f };
        ear.Grid(columns, steps.Length, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau / columns);
            var (fraction, lift, _) = steps[v];
            var wide = (sin > 0 ? 0.027f : 0.014f) * (1 - 0.30f * MathF.Max(0, -cos));
            return middle + (up * (cos * 0.041f) + back * (sin * wide)) * fraction + outward * lift;
        }, closed: true, (_, v) => character.Parameters.Skin * Vector3.Lerp(new Vector3(0.80f, 0.58f, 0.55f), new Vector3(0.97f, 0.86f, 0.84f), steps[v].Light), inward: side < 0);
        ear.RoundNormals(CharacterBuilder.HeadCenter, _ => 0.5f);
    }

    static void BuildHand(CharacterBuilder character, int side)
    {
        character.SetMaterial(character.Parameters.Skin, Matter.Skin, character.ArmWeights(side)).Loft(10, 2, Vector3.UnitX,
            [new Ring(character.PointOnArm(side, 0.55f), 0.031f, 0.031f), new Ring(character.PointOnArm(side, 0.80f), 0.025f, 0.027f),
                new Ring(character.PointOnArm(side, 0.92f), 0.0205f, 0.0240f)], 1, 0.2f);
        BuildFist(character, side, character.Parameters.Skin, Matter.Skin);
    }

    /// <summary>Adds a fist that can hold a weapon. It opens when the joints of the fingers turn.</summary>
    /// <param name="extraThickness">Extra thickness for a glove, in model units.</param>
    public static void BuildFist(CharacterBuilder character, int side, Vector3 color, Matter matter, float extraThickness = 0)
    {
        var fist = character.Skeleton.PositionOf(side > 0 ? "pos_Weapon_R" : "pos_Weapon_L");
        var letter = side > 0 ? "R" : "L";
        var (forearm, palm) = (character.Skeleton[CharacterBuilder.ForearmJoint(side)], character.Skeleton[CharacterBuilder.HandJoint(side)]);
        var (fingers, tips, ends) = (character.Skeleton["Fingers_" + letter], character.Skeleton["Tips_" + letter], character.Skeleton["Ends_" + letter]);
        var (aboveWrist, belowWrist) = (character.PointOnArm(side, 0.90f).Y, character.PointOnArm(side, 1.02f).Y);
        var hand = character.SetMaterial(color, matter, point => SkinWeights.Blend(forearm, palm, Curve.Step(aboveWrist, belowWrist, point.Y)), 0.7f);
        hand.Loft(12, 2, Vector3.UnitX,
            [
                new Ring(character.PointOnArm(side, 0.87f), 0.0200f, 0.0236f).Wider(extraThickness),
                new Ring(character.PointOnArm(side, 0.99f), 0.0165f, 0.0225f, 2.2f).Wider(extraThickness),
                new Ring(At(0.011f, 0.020f), 0.0155f, 0.0310f, 2.4f).Wider(extraThickness),
                new Ring(At(0.010f, -0.008f), 0.0130f, 0.0322f, 2.4f).Wider(extraThickness),
            ], 0, 0.8f);
        // Add the thumb beside the palm. It is thick at its root and always a little bent. When the fingers open, it moves a little with them.
        character.SetMaterial(color, matter, point => SkinWeights.Blend(palm, fingers, 0.6f * Curve.Step(0.018f, -0.004f, point.Y - fist.Y)), 0.6f)
            .Loft(9, 2, Vector3.UnitZ,
                [
                    new Ring(At(0.006f, 0.046f, 0.010f), 0.0135f, 0.0130f).Wider(extraThickness * 0.5f), new Ring(At(-0.001f, 0.030f, 0.029f), 0.0130f, 0.0122f).Wider(extraThickness * 0.5f),
                    new Ring(At(-0.009f, 0.013f, 0.042f), 0.0098f, 0.0096f).Wider(extraThickness * 0.5f), new Ring(At(-0.018f, -0.004f, 0.046f), 0.0092f, 0.0090f).Wider(extraThickness * 0.5f),
                    new Ring(At(-0.029f, -0.018f, 0.044f), 0.0066f, 0.0064f).Wider(extraThickness * 0.5f),
                ], 0.8f, 0.9f);
        character.SetMaterial(color, matter, point =>
        {
            var (across, up) = ((point.X - fist.X) * side, point.Y - fist.Y);
            if (across > -0.010f) return SkinWeights.Blend(fingers, tips, Curve.Step(0.010f, -0.002f, across));
            // The closer a finger is to the little finger, the more it stays bent when the hand opens.
            return SkinWeights.Blend(tips, ends, Curve.Step(-0.024f, -0.012f, up) * (1 - 0.45f * Curve.Step(0.026f, -0.026f, point.Z - fist.Z)));
        }, 0.6f);
        hand.Brush = hand.Brush with { EndColor = color * (matter == Matter.Skin ? new Vector3(0.99f, 0.87f, 0.84f) : Vector3.One) };
        // For each finger, from the little finger to the index finger: its length as a fraction of the longest one, and how much farther it bends than the
        // others, in model units.
        ReadOnlySpan<(float Length, float Bend)> four = [(0.80f, 0.007f), (0.95f, 0.004f), (1, 0.001f), (0.92f, -0.002f)];
        for (var finger = 0; finger < 4; finger++)
        {
            // The fingers are parallel. Only the index finger points a little forward.
            var (length, bend) = four[finger];
            var (z, forward, thick) = ((finger - 1.5f) * 0.0170f, finger == 3 ? 0.0022f : 0, (finger == 0 ? 0.0074f : 0.0082f) + extraThickness * 0.5f);
            hand.Loft(8, 2, Vector3.UnitZ,
                [
                    new(At(0.013f, -0.006f, z), thick, thick), new(At(0.004f, -0.032f * length, z + forward), thick * 0.98f, thick * 0.96f),
                    new(At(-0.022f * length + bend * 0.4f, -0.025f * length, z * 0.98f + forward * 2), thick * 0.90f, thick * 0.90f),
                    new(At(-0.027f * length + bend, -0.002f, z * 0.95f + forward * 3), thick * 0.68f, thick * 0.70f),
                ], 0.5f, 1f, light: BesideAnother);
        }

        // Darken the gaps between the fingers. Otherwise, they would look like one shape at a distance.
        static float BesideAnother(float angle) => 1 - 0.28f * MathF.Pow(MathF.Abs(MathF.Sin(angle)), 3);

        Vector3 At(float outward, float up, float forward = 0) => fist + new Vector3(side * outward, up, forward);
    }
}
