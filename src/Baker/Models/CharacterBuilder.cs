namespace Baker.Models;

/// <summary>
/// Builds one character model at one level of detail. Hair, clothes and equipment add their surfaces to it.
/// All lengths are in model units, which are 1.1 meters long in the game. In parameters, a <c>side</c> of 1 is the character's right, -1 the left. A <c>yaw</c>
/// of 0 is the front, 90 the character's right.
/// </summary>
sealed class CharacterBuilder
{
    /// <summary>Cross-sections of the neck, from the head down to the shoulders.</summary>
    static readonly Ring[] neck =
    [
        new(0, 1.236f, -0.044f, 0.073f, 0.067f), new(0, 1.205f, -0.036f, 0.069f, 0.065f), new(0, 1.160f, -0.026f, 0.062f, 0.058f), new(0, 1.115f, -0.018f, 0.053f, 0.050f),
        new(0, 1.080f, -0.013f, 0.057f, 0.049f), new(0, 1.052f, -0.011f, 0.075f, 0.052f), new(0, 1.030f, -0.010f, 0.098f, 0.054f),
    ];

    readonly Ring[] torso;
    readonly Ring[] fineTorso;

    public CharacterBuilder(CharacterParameters parameters, Skeleton skeleton, float detail)
    {
        (Parameters, Skeleton) = (parameters, skeleton);
        (Body, Face) = (new MeshBuilder(detail), new MeshBuilder(detail));
        Detail = detail;
        torso =
        [
            // Cross-sections of chest and waist. The back curves inward at the waist, and the shoulders slope.
            new(0, 0.580f, -0.004f, 0.118f, 0.102f), new(0, 0.660f, -0.005f, 0.116f, 0.100f), new(0, 0.765f, 0.007f, 0.084f, 0.069f),
            new(0, 0.860f, 0.006f, 0.098f, 0.080f), new(0, 0.940f, 0.009f, 0.117f, 0.095f), new(0, 1.000f, -0.002f, 0.128f, 0.080f),
            new(0, 1.034f, -0.007f, 0.114f, 0.064f), new(0, 1.060f, -0.007f, 0.080f, 0.055f), new(0, 1.085f, -0.007f, 0.050f, 0.047f),
        ];
        fineTorso = Ring.Smooth(torso, 12);
    }

    public static readonly int[] Sides = [1, -1];

    /// <summary>Center of the head, in model units.</summary>
    public static readonly Vector3 HeadCenter = new(0, 1.336f, 0);

    /// <summary>Height of the skull above the center of the head, in model units.</summary>
    public const float SkullHeight = 0.1985f;

    public CharacterParameters Parameters { get; }

    public Skeleton Skeleton { get; }

    /// <summary>Level of detail: 1 for close-ups, less for fewer triangles.</summary>
    public float Detail { get; }

    public MeshBuilder Body { get; }

    /// <summary>Mesh of the head. It is separate from the body, because it has its own texture with the facial expressions.</summary>
    public MeshBuilder Face { get; }

    public ReadOnlySpan<Ring> Torso => torso;

    public static ReadOnlySpan<Ring> Neck => neck;

    /// <summary>Sets the color, material and skin weights of the surfaces that are added to the body next. Returns the mesh of the body.</summary>
    /// <param name="joint">Name of the joint that the surfaces follow.</param>
    /// <param name="line">Width of the outline, as a factor: 1 for large surfaces, 0 for no outline.</param>
    public MeshBuilder SetMaterial(Vector3 color, Matter matter, string joint, float line = 1)
    {
        var index = Skeleton[joint];
        return SetMaterial(color, matter, _ => new SkinWeights(index), line);
    }

    public MeshBuilder SetMaterial(Vector3 color, Matter matter, Func<Vector3, SkinWeights> weightsAt, float line = 1)
    {
        // Use thin outlines for hair. With a full outline around every lock of hair, it would look like wood.
        Body.Brush = matter == Matter.Hair
            ? new Brush(color, matter) { OutlineWidth = line * 0.6f, Strokes = Strokes.Strands, Spread = 0.45f }
            : new Brush(color, matter) { OutlineWidth = line, Softness = matter == Matter.Cloth ? Parameters.Silk : 0, Spread = 0.45f };
        Body.WeightsAt = weightsAt;
        return Body;
    }

    public MeshBuilder SetLeather(Vector3 color, Func<Vector3, SkinWeights> weightsAt, float line = 1)
    {
        SetMaterial(color, Matter.Lacquer, weightsAt, line).Brush = Body.Brush with { Strokes = Strokes.Leather };
        return Body;
    }

    /// <summary>
    /// Prepares the edge of a piece of clothing. With a color, the edge is cloth of this color. Without a color, it is metal in the character's trim color,
    /// which is usually gold.
    /// </summary>
    public MeshBuilder SetEdgeMaterial(Vector3? color, Func<Vector3, SkinWeights> weightsAt, float line)
        => SetMaterial(color ?? Parameters.Trim, color is null ? Matter.Metal : Matter.Cloth, weightsAt, line);

    /// <summary>Returns a point on the arm: a fraction of 0 is the shoulder, 1 the wrist.</summary>
    public Vector3 PointOnArm(int side, float fraction) => Vector3.Lerp(Skeleton.PositionOf(UpperArmJoint(side)), Skeleton.PositionOf(HandJoint(side)), fraction);

    /// <summary>
    /// Returns the texture coordinates for the folds at a point on a sleeve. Points on the front and the back of the arm have the same coordinates.
    /// </summary>
    /// <param name="end">End of the sleeve, as a fraction of the arm's length.</param>
    public Vector2 FoldCoordinates(int side, Vector3 point, float end)
    {
        var (shoulder, direction) = (PointOnArm(side, 0), PointOnArm(side, 1) - PointOnArm(side, 0));
        var fraction = Vector3.Dot(point - shoulder, direction) / direction.LengthSquared();
        var offset = point - shoulder - direction * fraction;
        return new Vector2(MathF.Abs(MathF.Atan2(offset.Z, -side * offset.X)) / MathF.PI, (int)Strokes.Folds + Math.Clamp(fraction / end, 0.02f, 0.98f));
    }

    /// <summary>Returns a point on or above the skin of chest, waist or hips.</summary>
    /// <param name="yaw">Direction in degrees; 0 is the front.</param>
    /// <param name="height">Height above the ground, in model units.</param>
    /// <param name="distance">Distance from the skin, in model units.</param>
    public Vector3 PointOnTorso(float yaw, float height, float distance)
    {
        var ring = fineTorso.MinBy(ring => MathF.Abs(ring.Center.Y - height));
        var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
        return new Vector3(ring.Center.X + sin * (ring.Width + distance), height, ring.Center.Z + cos * (ring.Depth + distance));
    }

    /// <summary>Returns a point on or above the skin of the neck.</summary>
    /// <param name="yaw">Direction in degrees; 0 is the front.</param>
    /// <param name="height">Height above the ground, in model units.</param>
    /// <param name="distance">Distance from the skin, in model units.</param>
    public static Vector3 PointOnNeck(float yaw, float height, float distance)
    {
        var i = Math.Clamp(Array.FindLastIndex(neck, ring => ring.Center.Y >= height), 0, neck.Length - 2);
        var (above, below) = (neck[i], neck[i + 1]);
        var t = (above.Center.Y - height) / (above.Center.Y - below.Center.Y);
        var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
        return new Vector3(sin * (float.Lerp(above.Width, below.Width, t) + distance), height, float.Lerp(above.Center.Z, below.Center.Z, t)
            + cos * (float.Lerp(above.Depth, below.Depth, t) + distance));
    }

    /// <summary>Returns a point on or above the skin of the head.</summary>
    /// <param name="height">Height above the center of the head, in model units.</param>
    /// <param name="straightBelow">Below this height, hair falls straight down instead of following the jaw.</param>
    public static Vector3 PointOnHead(float yaw, float height, float distance, float straightBelow = -0.06f)
    {
        // Make the hair thicker at the top of the head than at the neck.
        var swell = 1 + distance / 0.17f * float.Lerp(1, 1.3f, Curve.Step(-0.30f, 0.03f, height));
        return HeadCenter + HeadSlice.AtHeight(Math.Clamp(height, straightBelow, SkullHeight)).PointAt(Curve.Radians(yaw), swell) with { Y = height > 0 ? height * swell : height };
    }

    public static string UpperArmJoint(int side) => side > 0 ? "UpperArm_R" : "UpperArm_L";
    public static string ForearmJoint(int side) => side > 0 ? "LowerArm_R" : "LowerArm_L";
    public static string HandJoint(int side) => side > 0 ? "Hand_R" : "Hand_L";

    public Func<Vector3, SkinWeights> BlendJoints(string upper, string lower, float upperHeight, float lowerHeight)
    {
        var (a, b) = (Skeleton[upper], Skeleton[lower]);
        return point => SkinWeights.Blend(a, b, Curve.Step(upperHeight, lowerHeight, point.Y));
    }

    public Func<Vector3, SkinWeights> TorsoWeights()
    {
        var (hips, spine, chest) = (Skeleton["Hips"], Skeleton["Waist"], Skeleton["Chest"]);
        return point => point.Y < 0.83f
            ? SkinWeights.Blend(hips, spine, Curve.Step(0.68f, 0.80f, point.Y))
            : SkinWeights.Blend(spine, chest, Curve.Step(0.84f, 0.94f, point.Y));
    }

    /// <summary>
    /// Returns the skin weights for clothes that hang from the waist. They move with both thighs, so that a long coat swings with each step. While the
    /// character sits, the cloth hangs down from the knees.
    /// </summary>
    public Func<Vector3, SkinWeights> SkirtWeights()
    {
        var (hips, waist, left, right, leftShin, rightShin) = (Skeleton["Hips"], Skeleton["Waist"], Skeleton["Lap_L"], Skeleton["Lap_R"], Skeleton["Hem_L"], Skeleton["Hem_R"]);
        return point =>
        {
            // Above 0.7 model units, near the belt, a skirt lies against the body and moves with it.
            if (point.Y > 0.70f) return SkinWeights.Blend(hips, waist, Curve.Step(0.68f, 0.80f, point.Y));
            var legs = Curve.Step(0.70f, 0.50f, point.Y) * (0.90f + 0.10f * Curve.Step(0.50f, 0.40f, point.Y));
            var shins = Curve.Step(0.40f, 0.22f, point.Y);
            var fraction = Curve.Step(-0.14f, 0.14f, point.X);
            if (shins == 0) return new SkinWeights(hips, 1 - legs, left, legs * (1 - fraction), right, legs * fraction);
            // Below the knees, a vertex follows both thighs and both shins. That is already the maximum of four joints, so the hips have no weight.
            return new SkinWeights(left, (1 - shins) * (1 - fraction), right, (1 - shins) * fraction, leftShin, shins * (1 - fraction), rightShin, shins * fraction);
        };
    }

    public Func<Vector3, SkinWeights> ArmWeights(int side)
    {
        var (arm, forearm) = (Skeleton[UpperArmJoint(side)], Skeleton[ForearmJoint(side)]);
        var (shoulder, wrist) = (PointOnArm(side, 0), PointOnArm(side, 1));
        var along = Vector3.Normalize(wrist - shoulder);
        return point => SkinWeights.Blend(arm, forearm, Curve.Step(0.150f, 0.262f, Vector3.Dot(point - shoulder, along)));
    }

    /// <summary>
    /// Returns the skin weights of a wide sleeve. The farther a point is from the forearm, the more it follows the joint in the sleeve's hanging corner.
    /// </summary>
    public Func<Vector3, SkinWeights> SleeveWeights(int side)
    {
        var (onArm, forearm, corner) = (ArmWeights(side), Skeleton[ForearmJoint(side)], Skeleton[side > 0 ? "Sleeve_R" : "Sleeve_L"]);
        var (elbow, wrist) = (PointOnArm(side, 0.55f).Y, PointOnArm(side, 0.90f).Y);
        return point => Curve.Step(-0.025f, -0.130f, point.Z) * Curve.Step(elbow, wrist, point.Y) is > 0 and var fraction ? SkinWeights.Blend(forearm, corner, fraction) : onArm(point);
    }

    public Func<Vector3, SkinWeights> LegWeights(int side)
    {
        var (leg, shin, foot) = side > 0 ? (Skeleton["Thigh_R"], Skeleton["Leg_R"], Skeleton["Foot_R"]) : (Skeleton["Thigh_L"], Skeleton["Leg_L"], Skeleton["Foot_L"]);
        return point => point.Y > 0.2f
            ? SkinWeights.Blend(shin, leg, Curve.Step(0.31f, 0.39f, point.Y))
            : SkinWeights.Blend(foot, shin, Curve.Step(0.07f, 0.12f, point.Y));
    }

    /// <summary>Returns the skin weights of a wide trouser leg. Below the knee, it follows the thigh a little as well.</summary>
    public Func<Vector3, SkinWeights> TrouserWeights(int side)
    {
        var (hips, leg, shin) = (Skeleton["Hips"], Skeleton[side > 0 ? "Thigh_R" : "Thigh_L"], Skeleton[side > 0 ? "Leg_R" : "Leg_L"]);
        return point =>
        {
            var below = Curve.Step(0.40f, 0.30f, point.Y) * 0.8f;
            var above = Curve.Step(0.58f, 0.68f, point.Y);
            return new SkinWeights(leg, 1 - below - above, shin, below, hips, above);
        };
    }

    /// <summary>Outlines of the locks of hair that cast a shadow on the face, in model units.</summary>
    public List<Vector3[]> FringeOutlines { get; } = [];

    /// <summary>Returns how much light reaches a point of the body, from 0 to 1. A few spheres stand for the body parts that block the light.</summary>
    public static float LightAt(Vector3 point, Vector3 normal)
    {
        var light = 1f;
        foreach (var (center, radius) in lightBlockers)
        {
            var direction = center - point;
            var distance = direction.Length();
            if (distance > radius * 1.04f) light *= 1 - Math.Clamp(Vector3.Dot(normal, direction / distance) * radius * radius / (distance * distance), 0, 0.8f);
        }
        return light;
    }

    static readonly (Vector3 Center, float Radius)[] lightBlockers =
    [
        (HeadCenter, 0.20f), (new(0, 0.95f, 0), 0.11f), (new(0, 0.78f, 0), 0.09f), (new(0, 0.62f, 0), 0.13f), (new(0, 0.42f, 0), 0.15f),
        (new(0.07f, 0.04f, 0.02f), 0.05f), (new(-0.07f, 0.04f, 0.02f), 0.05f), (new(0, -0.45f, 0), 0.45f),
    ];
}
