namespace Baker.Models;

/// <summary>
/// The hair on the head. It has three parts: a surface with grooves that covers the skull (the cap); a fringe on both sides of the parting, the line at which
/// the hair is divided; and locks that fall from the top of the head or are tied.
/// </summary>
sealed class Hair : Part
{
    const int strands = 7;

    /// <summary>Number of locks of hair in the fringe.</summary>
    public int Fringe { get; set; } = 5;

    /// <summary>Height of the lower end of the fringe, above the center of the head, in model units.</summary>
    public float FringeEnd { get; set; } = 0.06f;

    /// <summary>Extra distance between the fringe and the forehead, in model units, for thick hair or a headband below it.</summary>
    public float FringeLift { get; set; }

    /// <summary>Position of the parting, the line at which the hair is divided, from -1 (left temple) to 1 (right temple).</summary>
    public float Part { get; set; } = -0.25f;

    /// <summary>How far the locks of hair at the temples hang down, in model units; 0 for none.</summary>
    public float SideLocks { get; set; } = 0.17f;

    /// <summary>
    /// How far below the center of the head the hair ends at the back, in model units. 0 if another element of the definition file, such as a ponytail, adds
    /// that hair.
    /// </summary>
    public float Length { get; set; } = 0.165f;

    /// <summary>How far the ends stand off the head, in model units. Negative values curl inward.</summary>
    public float Flick { get; set; } = 0.010f;

    /// <summary>
    /// Extra distance between hair and head, in model units. Above 0, the hair is cut like a bob: its ends form one line, which rises from the cheeks to the
    /// neck.
    /// </summary>
    public float Volume { get; set; }

    /// <summary>
    /// Position of the knot in tied hair: yaw in degrees, and height above the center of the head in model units. At a yaw of 180, there is one knot at the
    /// back of the head; below 180, there are two, one on each side. Null for loose hair.
    /// </summary>
    public float[]? Tied { get; set; }

    /// <summary>Color of one lock of hair that goes from the parting past the right temple; null for none.</summary>
    public Vector3? Streak { get; set; }

    public override bool IsInEveryOutfit => true;

    public override void Build(CharacterBuilder character)
    {
        var mesh = character.SetMaterial(character.Parameters.Hair, Matter.Hair, "Head");
        var color = character.Parameters.Hair;
        mesh.Brush = mesh.Brush with { Spread = 3 };
        var (columns, rows) = character.Detail < 0.5f ? (40, 8) : character.Detail < 1 ? (56, 10) : (72, 14);
        mesh.Grid(columns, rows + 2, (u, v) => v < rows ? OnCap(u, v, 0.026f) : OnCap(u, rows - 1, v == rows ? 0.012f : -0.01f), closed: true,
            color: (u, v) => color * (1 - 0.30f * Curve.Step(0.3f, 1, Groove(u, v / (float)rows)) * Curve.Step(0.1f, 0.6f, v / (float)rows)) * (IsParted(u, v) ? 0.72f : 1));
        mesh.RoundNormals(CharacterBuilder.HeadCenter, _ => 0.75f);

        mesh.Brush = mesh.Brush with { Spread = 0.45f };

        // Fade out the outline of each lock of hair toward the top of the head, where the lock grows out of the hair below it.
        mesh.OutlineFactorAt = point => Curve.Step(0.190f, 0.130f, point.Y - CharacterBuilder.HeadCenter.Y);
        if (Tied is not null) BuildTied(mesh, character.Detail);
        else if (Length > 0) BuildLayers(mesh, character.Detail);
        BuildFringe(character);
        if (Streak is { } streak)
        {
            var brush = mesh.Brush;
            mesh.Brush = brush with { Color = streak, Strokes = Strokes.None };
            foreach (var (yaw, width) in ((float, float)[])[(80, 0.012f), (87, 0.006f)])
                AddLock(mesh, Part * 60 + (yaw - 80) * 0.5f, 0.190f, yaw, -0.11f, width, 0.011f, 0.041f, 0.032f, taper: 0.7f);
            mesh.Brush = brush;
        }
        foreach (var side in CharacterBuilder.Sides)
        {
            // Battles show characters from their right. On that side, the lock of hair at the temple is narrower and farther back, so that the eye is visible.
            if (SideLocks > 0) AddLock(mesh, side * 50, 0.170f, side > 0 ? 94 : -76, 0.02f - SideLocks, side > 0 ? 0.030f : 0.040f, 0.018f, 0.030f, 0.018f, flick: 0.022f);
            // Add pointed locks over the ears, which make the outline of the head less round. Leave them out if there are no long locks at the temples, because
            // all hair is then combed up.
            if (SideLocks > 0.1f)
                foreach (var (from, until, end, width) in ((float, float, float, float)[])[(64, 104, 0.012f, 0.034f), (96, 132, -0.030f, 0.038f)])
                    AddLock(mesh, side * from, 0.178f, side * until, end, width, 0.014f, 0.038f, 0.040f, flick: 0.034f);
        }
        mesh.OutlineFactorAt = null;

        // Returns true if a vertex is on the parting: the line from the forehead to the top of the head at which the hair is divided.
        bool IsParted(int u, int v) => v > 1 && v < rows * 0.7f && (u - (int)MathF.Round(Part * columns / 6) + columns) % columns == 0;

        // Returns the depth of the groove between two strands of hair at a point, from 0 to 1. Grooves are narrow and bend a little on their way down; strands
        // have different widths.
        float Groove(int u, float fraction)
        {
            var angle = u * MathF.Tau / columns + 0.10f * fraction * fraction;
            return MathF.Pow(1 - MathF.Abs(MathF.Sin((angle + 0.075f * MathF.Sin(angle * 3 + 0.7f) + 0.045f * MathF.Sin(angle * 7)) * strands / 2)), 2.2f) * (0.72f + 0.28f * MathF.Sin(angle * 5 + 1));
        }

        Vector3 OnCap(int u, int v, float offset)
        {
            var yaw = u * 360f / columns;
            var fraction = v / (rows - 1f);
            if (v == 0) return CharacterBuilder.HeadCenter + new Vector3(0, CharacterBuilder.SkullHeight * (1 + (offset + ExtraThickness(CharacterBuilder.SkullHeight)) / 0.17f), -0.005f);
            if (IsParted(u, v)) offset -= 0.004f;
            // At the back of the head, the lower edge of the hair is not straight, but has points.
            var end = Hairline(yaw) + 0.030f * Groove(u, 1) * Curve.Step(-0.2f, -0.6f, MathF.Cos(Curve.Radians(yaw)));
            var height = CharacterBuilder.SkullHeight * MathF.Cos(fraction * MathF.Acos(end / CharacterBuilder.SkullHeight));
            offset += ExtraThickness(height);
            // At the forehead, the hair lies close to the skin.
            if (v < rows) offset *= 1 - 0.7f * Curve.Step(0.6f, 1, fraction) * Curve.Step(0.4f, 0.8f, MathF.Cos(Curve.Radians(yaw)));
            return CharacterBuilder.PointOnHead(yaw, height,
                offset * (Tied is not null ? 1 - 0.65f * Curve.Step(0.02f, -0.10f, height) : height < -0.03f ? 0.75f : 1) - 0.016f * Groove(u, fraction) * fraction, -0.19f);
        }
    }

    /// <summary>Returns the additional thickness of the hair toward the top of the head, in model units.</summary>
    /// <param name="height">Height above the center of the head.</param>
    public static float ExtraThickness(float height) => 0.016f * Curve.Step(0.090f, CharacterBuilder.SkullHeight, height);

    /// <summary>Returns the height of the hairline (the border between hair and skin), relative to the center of the head.</summary>
    /// <param name="yaw">Direction in degrees; 0 is the front.</param>
    float Hairline(float yaw)
    {
        var away = MathF.Abs(yaw > 180 ? yaw - 360 : yaw);
        var front = away < 34 ? 0.110f - 0.025f * Curve.Step(14, 32, away) : 0.085f - 0.085f * Curve.Step(32, 55, away);
        // In front of the ears, the hairline is a little lower than at the forehead. Behind the ears, it goes down to the neck.
        if (away < 100) return front - 0.022f * Curve.Step(56, 70, away) * Curve.Step(86, 74, away);
        return -(Tied is not null ? 0.122f : 0.155f) * Curve.Step(100, 160, away);
    }

    /// <summary>Adds locks of hair that fall from the top of the head over ears and neck: broad ones, and longer thin ones between them.</summary>
    void BuildLayers(MeshBuilder mesh, float detail)
    {
        const int locks = 9;
        for (var i = 0; i < locks; i += detail < 0.5f ? 2 : 1)
        {
            var fraction = i / (locks - 1f);
            var isThin = i % 2 == 1;
            var yaw = float.Lerp(70, 290, fraction);
            // Toward the face, the locks of hair get shorter. In a bob (see <see cref="Volume"/>), they get longer instead, so that all ends form one line.
            var nearnessToFace = MathF.Abs(fraction * 2 - 1);
            var end = -Length * (Volume > 0 ? 0.68f + 0.32f * nearnessToFace : 1 - 0.36f * MathF.Pow(nearnessToFace, 3)) + 0.022f * MathF.Sin(i * 2.4f + Part * 5) + (isThin ? -0.012f : 0.008f);
            var (width, lift) = isThin ? (0.056f, 0.024f + Volume) : (0.076f, 0.030f + Volume);
            AddLock(mesh, yaw + 16 * MathF.Sin(i * 1.3f), 0.192f, yaw + 7 * MathF.Sin(i * 2.9f), end, width, 0.016f, lift,
                0.002f + Volume * 0.3f * nearnessToFace, taper: Volume > 0 ? 0.82f : 0.60f, flick: Flick * (1 + 0.4f * MathF.Sin(i * 3.1f)));
        }
        if (Flick <= 0 || detail < 1) return;
        // Add a short upper layer of locks. Its pointed ends make the outline of the hair less smooth.
        for (var i = 0; i < 8; i++)
            AddLock(mesh, 88 + 28 * i, 0.192f, 76 + 30 * i, 0.030f + 0.034f * MathF.Sin(i * 2.3f + Part * 7), 0.044f, 0.012f, 0.041f, 0.034f, taper: 0.5f, flick: 0.012f + 0.3f * Flick);
    }

    /// <summary>Adds the strands of tied hair, which run to one knot or to two.</summary>
    void BuildTied(MeshBuilder mesh, float detail)
    {
        const int locks = 14;
        if (Tied is not [var yaw, var height]) throw new InvalidDataException("\"tied\" needs a yaw and a height, such as \"180 0.15\"");
        var brush = mesh.Brush;
        var rings = new Ring[7];
        for (var i = 0; i < locks; i += detail < 0.5f ? 2 : 1)
        {
            var (start, knot) = yaw < 180 ? FromParting(i) : FromHairline(i);
            var turn = MathF.Acos(Vector3.Dot(Vector3.Normalize(start), knot));
            for (var k = 0; k < rings.Length; k++)
            {
                var t = k / (rings.Length - 1f);
                // Interpolate in steps of equal angles. Otherwise, long strands over the top of the head would have corners.
                var direction = Curve.NormalizeOr(start * MathF.Sin((1 - t) * turn) + knot * MathF.Sin(t * turn), knot);
                var shape = MathF.Sin(MathF.PI * (0.06f + 0.80f * t));
                var offset = float.Lerp(yaw < 180 ? 0.024f : 0.010f, 0.030f, Curve.Step(0, 0.3f, t)) + ExtraThickness(direction.Y * CharacterBuilder.SkullHeight);
                rings[k] = new Ring(CharacterBuilder.PointOnHead(MathF.Atan2(direction.X, direction.Z) * 180 / MathF.PI, direction.Y * CharacterBuilder.SkullHeight, offset,
                    -0.19f), 0.066f * shape, 0.011f * shape, 1.6f);
            }
            mesh.Brush = brush with { Color = brush.Color * (i % 3 == 0 ? 0.90f : 1.02f) };
            mesh.Loft(8, 2, Vector3.Normalize(Vector3.Cross(knot, start)), rings, 0, 0);
            mesh.RoundNormals(CharacterBuilder.HeadCenter, _ => 0.8f);
        }
        mesh.Brush = brush;

        // Returns the directions from the center of the head to the start of a strand and to its knot, for hair with two knots. The strands start at the parting,
        // a line from the forehead to the neck.
        (Vector3, Vector3) FromParting(int i)
        {
            const int locksPerSide = locks / 2;
            var side = i < locksPerSide ? -1 : 1;
            var (sin, cos) = MathF.SinCos(Curve.Radians(-38 + 160 * (i % locksPerSide) / (locksPerSide - 1f)));
            return (new Vector3(side * 0.06f, cos, -sin), Toward(side * yaw, height));
        }

        // Returns the same directions for hair with one knot. The strands start at the hairline. At the forehead, the fringe hides their roots.
        (Vector3, Vector3) FromHairline(int i)
        {
            var around = 8 + 344 * i / (locks - 1f);
            return (Toward(around, float.Lerp(Hairline(around) + 0.006f, 0.160f, Curve.Step(100, 150, MathF.Abs(around - 180)))), Toward(yaw, height));
        }

        static Vector3 Toward(float yaw, float height)
        {
            var up = height / CharacterBuilder.SkullHeight;
            var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
            return new Vector3(sin, 0, cos) * MathF.Sqrt(1 - up * up) + new Vector3(0, up, 0);
        }
    }

    void BuildFringe(CharacterBuilder character)
    {
        var mesh = character.Body;
        var (parting, brush) = (Part * 60, mesh.Brush);
        for (var i = 0f; i <= Fringe - 1; i += character.Detail < 1 ? 1 : 0.5f)
        {
            var fraction = Fringe == 1 ? 0 : i / (Fringe - 1f) * 2 - 1;
            var yaw = fraction * 60 + parting * 0.3f;
            var away = yaw - parting;
            var (distance, side) = (MathF.Abs(away) / 62, away < 0 ? -1 : 1);
            // Every second lock of hair in the fringe is darker and behind its neighbors. The locks end at different heights; those beside the left eye reach
            // down to the cheek.
            // At the highest level of detail, there are also thin locks between them.
            var (width, lift, light, longer) = i % 1 > 0 ? (0.017f, 0.045f, 1.10f, 0.008f) : i % 2 == 1 ? (0.046f, 0.028f, 0.78f, -0.010f) : (0.056f, 0.042f, 1.02f, 0.010f);
            var end = FringeEnd - longer - 0.030f * distance - 0.070f * Curve.Step(-44, -60, yaw) + 0.024f * MathF.Sin(i * 2.6f + Part * 9);
            mesh.Brush = brush with { Color = brush.Color * light, OutlineWidth = brush.OutlineWidth };
            character.FringeOutlines.Add(AddLock(mesh, parting + away * 0.22f + side * 4, 0.182f, yaw + side * 12, end, width + 0.006f * distance, 0.014f, lift + FringeLift,
                lift - 0.015f + FringeLift, taper: 0.46f));
        }
        mesh.Brush = brush;
        character.FringeOutlines.Add([CharacterBuilder.PointOnHead(-60, 0.16f, 0),
            .. Enumerable.Range(-6, 13).Select(i => CharacterBuilder.PointOnHead(i * 10, Hairline(i * 10), 0)), CharacterBuilder.PointOnHead(60, 0.16f, 0)]);
    }

    /// <summary>
    /// Adds a flat lock of hair that lies on the head and gets narrower toward its tip. It goes from one yaw (degrees) and height (above the center of the
    /// head) to another.
    /// </summary>
    /// <param name="lift">Distance from the head at the middle of the lock.</param>
    /// <param name="endLift">Distance from the head at its tip.</param>
    /// <param name="taper">Fraction of the length (0 to 1) at which the lock begins to get narrower.</param>
    /// <param name="flick">How far the tip bends away from the head.</param>
    /// <returns>The outline of the lock.</returns>
    static Vector3[] AddLock(MeshBuilder mesh, float fromYaw, float from, float toYaw, float to, float width,
        float thickness, float lift = 0.030f, float endLift = 0.014f, float taper = 0.42f, float flick = 0)
    {
        const int stations = 8;
        Span<Ring> rings = stackalloc Ring[stations];
        for (var i = 0; i < stations; i++)
        {
            var t = i / (stations - 1f);
            var shape = t < taper ? 0.16f + 0.84f * MathF.Sin(t / taper * MathF.PI / 2) : MathF.Cos((t - taper) / (1 - taper) * MathF.PI / 2) + 0.02f;
            // The root of the lock is hidden in the hair on the skull. The middle of the lock lies on that hair, and only the tip stands off the head.
            var offset = t < 0.5f ? float.Lerp(0.014f, lift, Curve.Step(0, 0.4f, t)) : float.Lerp(lift, endLift, (t - 0.5f) / 0.5f) + flick * MathF.Pow((t - 0.5f) / 0.5f, 3);
            // A lock of hair that starts at the top of the head is horizontal there and gets steeper and steeper.
            var height = float.Lerp(from, to, float.Lerp(t, 1 - MathF.Cos(t * MathF.PI / 2), Curve.Step(0.14f, 0.19f, from)));
            var position = CharacterBuilder.PointOnHead(float.Lerp(fromYaw, toYaw, 0.75f * MathF.Pow(t, 1.2f) + 0.25f * MathF.Pow(t, 4)), height, offset);
            rings[i] = new Ring(position, width * shape, thickness * (0.1f + 0.9f * shape), 1.6f);
        }
        var (sin, cos) = MathF.SinCos(Curve.Radians((fromYaw + toYaw) / 2));
        var across = Vector3.Normalize(Vector3.Cross(rings[0].Center - rings[^1].Center, new Vector3(sin, 0, cos)));
        // The tips are lighter, because light shines through them.
        var brush = mesh.Brush;
        mesh.Brush = brush with { Color = brush.Color * 0.88f, EndColor = brush.Color * 1.26f };
        mesh.Loft(8, 2, across, rings, 0, 0);
        mesh.Brush = brush;
        mesh.RoundNormals(CharacterBuilder.HeadCenter, _ => 0.78f);
        var outline = new Vector3[stations * 2];
        for (var i = 0; i < stations; i++) (outline[i], outline[^(i + 1)]) = (rings[i].Center - across * rings[i].Width, rings[i].Center + across * rings[i].Width);
        return outline;
    }
}
