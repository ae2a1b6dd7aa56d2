namespace Baker.Figures;

/// <summary>
/// A woman being made: the body that every part of hair and dress is fitted to. A side of 1 is her right, -1 her left; a yaw of 0 is her front.
/// </summary>
sealed class Figure
{
    /// <summary>Slender in the middle, it runs up into the nape and out into the shoulders.</summary>
    static readonly Ring[] neck =
    [
        new(0, 1.236f, -0.044f, 0.073f, 0.067f), new(0, 1.205f, -0.036f, 0.069f, 0.065f), new(0, 1.160f, -0.026f, 0.062f, 0.058f), new(0, 1.115f, -0.018f, 0.053f, 0.050f),
        new(0, 1.080f, -0.013f, 0.057f, 0.049f), new(0, 1.052f, -0.011f, 0.075f, 0.052f), new(0, 1.030f, -0.010f, 0.098f, 0.054f),
    ];

    readonly Ring[] torso;
    readonly Ring[] fineTorso;

    public Figure(FigureSheet sheet, Skeleton skeleton, float detail)
    {
        (Sheet, Skeleton) = (sheet, skeleton);
        (Body, Face) = (new MeshBuilder(detail), new MeshBuilder(detail));
        Detail = detail;
        torso =
        [
            // Her back is hollow at the waist, and her shoulders slope.
            new(0, 0.580f, -0.004f, 0.118f, 0.102f), new(0, 0.660f, -0.005f, 0.116f, 0.100f), new(0, 0.765f, 0.007f, 0.084f, 0.069f),
            new(0, 0.860f, 0.006f, 0.098f, 0.080f), new(0, 0.940f, 0.009f, 0.117f, 0.095f), new(0, 1.000f, -0.002f, 0.128f, 0.080f),
            new(0, 1.034f, -0.007f, 0.114f, 0.064f), new(0, 1.060f, -0.007f, 0.080f, 0.055f), new(0, 1.085f, -0.007f, 0.050f, 0.047f),
        ];
        fineTorso = Ring.Smooth(torso, 12);
    }

    public static readonly int[] Sides = [1, -1];

    /// <summary>The middle of the head.</summary>
    public static readonly Vector3 Head = new(0, 1.336f, 0);

    /// <summary>How high the skull rises over that.</summary>
    public const float Crown = 0.1985f;

    public FigureSheet Sheet { get; }

    public Skeleton Skeleton { get; }

    public float Detail { get; }

    public MeshBuilder Body { get; }

    /// <summary>The head with the expressions on it, drawn by a renderer of its own.</summary>
    public MeshBuilder Face { get; }

    public ReadOnlySpan<Ring> Torso => torso;

    public static ReadOnlySpan<Ring> Neck => neck;

    /// <summary>Sets brush and joint for what comes next on the body.</summary>
    public MeshBuilder Use(Vector3 color, Matter matter, string joint, float line = 1)
    {
        var index = Skeleton[joint];
        return Use(color, matter, _ => new Hold(index), line);
    }

    public MeshBuilder Use(Vector3 color, Matter matter, Func<Vector3, Hold> hang, float line = 1)
    {
        // Ink round every lock would make wood of hair.
        Body.Brush = matter == Matter.Hair
            ? new Brush(color, matter) { Line = line * 0.6f, Strokes = Strokes.Strands, Spread = 0.45f }
            : new Brush(color, matter) { Line = line, Soft = matter == Matter.Cloth ? Sheet.Silk : 0, Spread = 0.45f };
        Body.Hang = hang;
        return Body;
    }

    public MeshBuilder UseLeather(Vector3 color, Func<Vector3, Hold> hang, float line = 1)
    {
        Use(color, Matter.Lacquer, hang, line).Brush = Body.Brush with { Strokes = Strokes.Leather };
        return Body;
    }

    /// <summary>Of something that she wears: her own trim is sewn with metal, any other colour is cloth.</summary>
    public MeshBuilder UseEdge(Vector3? color, Func<Vector3, Hold> hang, float line) => Use(color ?? Sheet.Trim, color is null ? Matter.Metal : Matter.Cloth, hang, line);

    /// <summary>From her shoulder (0) to her wrist (1).</summary>
    public Vector3 OnArm(int side, float share) => Vector3.Lerp(Skeleton.Place(Arm(side)), Skeleton.Place(Hand(side)), share);

    /// <summary>Where the folds of a sleeve are drawn: round the arm from its inner side to the outer one, in front as behind, and down to its end.</summary>
    public Vector2 OnSleeve(int side, Vector3 point, float reach)
    {
        var (shoulder, way) = (OnArm(side, 0), OnArm(side, 1) - OnArm(side, 0));
        var share = Vector3.Dot(point - shoulder, way) / way.LengthSquared();
        var off = point - shoulder - way * share;
        return new Vector2(MathF.Abs(MathF.Atan2(off.Z, -side * off.X)) / MathF.PI, (int)Strokes.Folds + Math.Clamp(share / reach, 0.02f, 0.98f));
    }

    /// <summary>On the surface of her chest, waist and hips, a little way off the skin.</summary>
    public Vector3 OnTorso(float yaw, float height, float off)
    {
        var ring = fineTorso.MinBy(ring => MathF.Abs(ring.Center.Y - height));
        var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
        return new Vector3(ring.Center.X + sin * (ring.Width + off), height, ring.Center.Z + cos * (ring.Depth + off));
    }

    public static Vector3 OnNeck(float yaw, float height, float off)
    {
        var i = Math.Clamp(Array.FindLastIndex(neck, ring => ring.Center.Y >= height), 0, neck.Length - 2);
        var (above, below) = (neck[i], neck[i + 1]);
        var t = (above.Center.Y - height) / (above.Center.Y - below.Center.Y);
        var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
        return new Vector3(sin * (float.Lerp(above.Width, below.Width, t) + off), height, float.Lerp(above.Center.Z, below.Center.Z, t) + cos * (float.Lerp(above.Depth, below.Depth, t) + off));
    }

    /// <summary>On the head, its height from the middle. Below <paramref name="hang"/> hair falls straight instead of following the jaw.</summary>
    public static Vector3 OnHead(float yaw, float height, float off, float hang = -0.06f)
    {
        // Hair has the most body on top, and falls close to her.
        var swell = 1 + off / 0.17f * float.Lerp(1, 1.3f, Curve.Step(-0.30f, 0.03f, height));
        return Head + HeadSlice.At(Math.Clamp(height, hang, Crown)).Toward(Curve.Radians(yaw), swell) with { Y = height > 0 ? height * swell : height };
    }

    public static string Arm(int side) => side > 0 ? "UpperArm_R" : "UpperArm_L";
    public static string Forearm(int side) => side > 0 ? "LowerArm_R" : "LowerArm_L";
    public static string Hand(int side) => side > 0 ? "Hand_R" : "Hand_L";

    public Func<Vector3, Hold> Blend(string upper, string lower, float upperHeight, float lowerHeight)
    {
        var (a, b) = (Skeleton[upper], Skeleton[lower]);
        return point => Hold.Between(a, b, Curve.Step(upperHeight, lowerHeight, point.Y));
    }

    public Func<Vector3, Hold> HangOnTorso()
    {
        var (hips, spine, chest) = (Skeleton["Hips"], Skeleton["Waist"], Skeleton["Chest"]);
        return point => point.Y < 0.83f
            ? Hold.Between(hips, spine, Curve.Step(0.68f, 0.80f, point.Y))
            : Hold.Between(spine, chest, Curve.Step(0.84f, 0.94f, point.Y));
    }

    /// <summary>What hangs from the waist goes with both thighs, so that a long coat strides by itself, and falls from the knees of those who sit.</summary>
    public Func<Vector3, Hold> HangAsSkirt()
    {
        var (hips, waist, left, right, leftShin, rightShin) = (Skeleton["Hips"], Skeleton["Waist"], Skeleton["Lap_L"], Skeleton["Lap_R"], Skeleton["Hem_L"], Skeleton["Hem_R"]);
        return point =>
        {
            // Below her belt it is as slender as she is.
            if (point.Y > 0.70f) return Hold.Between(hips, waist, Curve.Step(0.68f, 0.80f, point.Y));
            var legs = Curve.Step(0.70f, 0.50f, point.Y) * (0.90f + 0.10f * Curve.Step(0.50f, 0.40f, point.Y));
            var shins = Curve.Step(0.40f, 0.22f, point.Y);
            var share = Curve.Step(-0.14f, 0.14f, point.X);
            if (shins == 0) return new Hold(hips, 1 - legs, left, legs * (1 - share), right, legs * share);
            // Below the knees the hips have no say: a point has four joints.
            return new Hold(left, (1 - shins) * (1 - share), right, (1 - shins) * share, leftShin, shins * (1 - share), rightShin, shins * share);
        };
    }

    public Func<Vector3, Hold> HangOnArm(int side)
    {
        var (arm, forearm) = (Skeleton[Arm(side)], Skeleton[Forearm(side)]);
        var (shoulder, wrist) = (OnArm(side, 0), OnArm(side, 1));
        var along = Vector3.Normalize(wrist - shoulder);
        return point => Hold.Between(arm, forearm, Curve.Step(0.150f, 0.262f, Vector3.Dot(point - shoulder, along)));
    }

    /// <summary>A wide sleeve falls from the forearm, the more the farther it is from it.</summary>
    public Func<Vector3, Hold> HangAsSleeve(int side)
    {
        var (onArm, forearm, corner) = (HangOnArm(side), Skeleton[Forearm(side)], Skeleton[side > 0 ? "Sleeve_R" : "Sleeve_L"]);
        var (elbow, wrist) = (OnArm(side, 0.55f).Y, OnArm(side, 0.90f).Y);
        return point => Curve.Step(-0.025f, -0.130f, point.Z) * Curve.Step(elbow, wrist, point.Y) is > 0 and var share ? Hold.Between(forearm, corner, share) : onArm(point);
    }

    public Func<Vector3, Hold> HangOnLeg(int side)
    {
        var (leg, shin, foot) = side > 0 ? (Skeleton["Thigh_R"], Skeleton["Leg_R"], Skeleton["Foot_R"]) : (Skeleton["Thigh_L"], Skeleton["Leg_L"], Skeleton["Foot_L"]);
        return point => point.Y > 0.2f
            ? Hold.Between(shin, leg, Curve.Step(0.31f, 0.39f, point.Y))
            : Hold.Between(foot, shin, Curve.Step(0.07f, 0.12f, point.Y));
    }

    /// <summary>A wide trouser leg swings from the thigh and follows the shin only a little.</summary>
    public Func<Vector3, Hold> HangAsTrousers(int side)
    {
        var (hips, leg, shin) = (Skeleton["Hips"], Skeleton[side > 0 ? "Thigh_R" : "Thigh_L"], Skeleton[side > 0 ? "Leg_R" : "Leg_L"]);
        return point =>
        {
            var below = Curve.Step(0.40f, 0.30f, point.Y) * 0.8f;
            var above = Curve.Step(0.58f, 0.68f, point.Y);
            return new Hold(leg, 1 - below - above, shin, below, hips, above);
        };
    }

    /// <summary>Outlines of the hair that throws its shadow on her face.</summary>
    public List<Vector3[]> Fringe { get; } = [];

    /// <summary>How much light comes to a point of the body: a few balls stand for the parts that are in its way.</summary>
    public static float Light(Vector3 point, Vector3 normal)
    {
        var light = 1f;
        foreach (var (center, radius) in shades)
        {
            var way = center - point;
            var distance = way.Length();
            if (distance > radius * 1.04f) light *= 1 - Math.Clamp(Vector3.Dot(normal, way / distance) * radius * radius / (distance * distance), 0, 0.8f);
        }
        return light;
    }

    static readonly (Vector3 Center, float Radius)[] shades =
    [
        (Head, 0.20f), (new(0, 0.95f, 0), 0.11f), (new(0, 0.78f, 0), 0.09f), (new(0, 0.62f, 0), 0.13f), (new(0, 0.42f, 0), 0.15f),
        (new(0.07f, 0.04f, 0.02f), 0.05f), (new(-0.07f, 0.04f, 0.02f), 0.05f), (new(0, -0.45f, 0), 0.45f),
    ];
}
