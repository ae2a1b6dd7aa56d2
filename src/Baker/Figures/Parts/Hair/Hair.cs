namespace Baker.Figures;

/// <summary>The hair that lies on the head: a grooved cap, a fringe from the parting, and what falls from the crown or is tied.</summary>
sealed class Hair : Part
{
    const int strands = 7;

    /// <summary>Locks in the fringe.</summary>
    public int Fringe { get; set; } = 5;

    /// <summary>Where the fringe ends, from the middle of the head.</summary>
    public float FringeEnd { get; set; } = 0.06f;

    /// <summary>How far it stands off her brow: over a band, or because it is thick.</summary>
    public float FringeLift { get; set; }

    /// <summary>The parting, from -1 (her left temple) to 1.</summary>
    public float Part { get; set; } = -0.25f;

    /// <summary>How far the locks at the temples hang down; 0 has none.</summary>
    public float SideLocks { get; set; } = 0.17f;

    /// <summary>How far below the middle of the head it ends behind. 0 leaves that to what is worn with it.</summary>
    public float Length { get; set; } = 0.165f;

    /// <summary>How far its ends stand off; below 0 they curl in.</summary>
    public float Flick { get; set; } = 0.010f;

    /// <summary>How much farther than usual it stands off, cut to one line that rises from her cheeks to the nape.</summary>
    public float Volume { get; set; }

    /// <summary>Where it is tied, which draws it up from the neck: the yaw, and the height from the middle of the head. Before 180 there are two, one on each side.</summary>
    public float[]? Tied { get; set; }

    /// <summary>The colour of one lock that runs from her parting past her right temple.</summary>
    public Vector3? Streak { get; set; }

    public override bool IsOwn => true;

    public override void Build(Figure figure)
    {
        var mesh = figure.Use(figure.Sheet.Hair, Matter.Hair, "Head");
        var color = figure.Sheet.Hair;
        mesh.Brush = mesh.Brush with { Spread = 3 };
        var (columns, rows) = figure.Detail < 0.5f ? (40, 8) : figure.Detail < 1 ? (56, 10) : (72, 14);
        mesh.Grid(columns, rows + 2, (u, v) => v < rows ? OnCap(u, v, 0.026f) : OnCap(u, rows - 1, v == rows ? 0.012f : -0.01f), closed: true,
            color: (u, v) => color * (1 - 0.30f * Curve.Step(0.3f, 1, Groove(u, v / (float)rows)) * Curve.Step(0.1f, 0.6f, v / (float)rows)) * (IsParted(u, v) ? 0.72f : 1));
        mesh.Soften(Figure.Head, _ => 0.75f);

        mesh.Brush = mesh.Brush with { Spread = 0.45f };

        // Locks rise out of the cap without a line at the crown.
        mesh.Thin = point => Curve.Step(0.190f, 0.130f, point.Y - Figure.Head.Y);
        if (Tied is not null) BuildTied(mesh, figure.Detail);
        else if (Length > 0) BuildLayers(mesh, figure.Detail);
        BuildFringe(figure);
        if (Streak is { } streak)
        {
            var brush = mesh.Brush;
            mesh.Brush = brush with { Color = streak, Strokes = Strokes.None };
            foreach (var (yaw, width) in ((float, float)[])[(80, 0.012f), (87, 0.006f)])
                Lock(mesh, Part * 60 + (yaw - 80) * 0.5f, 0.190f, yaw, -0.11f, width, 0.011f, 0.041f, 0.032f, taper: 0.7f);
            mesh.Brush = brush;
        }
        foreach (var side in Figure.Sides)
        {
            // Battles show her right side: there it is drawn back from her eye.
            if (SideLocks > 0) Lock(mesh, side * 50, 0.170f, side > 0 ? 94 : -76, 0.02f - SideLocks, side > 0 ? 0.030f : 0.040f, 0.018f, 0.030f, 0.018f, flick: 0.022f);
            // Points over her ears break the round outline of her head, unless all of it is combed up.
            if (SideLocks > 0.1f)
                foreach (var (from, until, end, width) in ((float, float, float, float)[])[(64, 104, 0.012f, 0.034f), (96, 132, -0.030f, 0.038f)])
                    Lock(mesh, side * from, 0.178f, side * until, end, width, 0.014f, 0.038f, 0.040f, flick: 0.034f);
        }
        mesh.Thin = null;

        // From her brow up to the crown.
        bool IsParted(int u, int v) => v > 1 && v < rows * 0.7f && (u - (int)MathF.Round(Part * columns / 6) + columns) % columns == 0;

        // Narrow between broad strands, which are not equally wide, and sweep a little on their way down.
        float Groove(int u, float share)
        {
            var angle = u * MathF.Tau / columns + 0.10f * share * share;
            return MathF.Pow(1 - MathF.Abs(MathF.Sin((angle + 0.075f * MathF.Sin(angle * 3 + 0.7f) + 0.045f * MathF.Sin(angle * 7)) * strands / 2)), 2.2f) * (0.72f + 0.28f * MathF.Sin(angle * 5 + 1));
        }

        Vector3 OnCap(int u, int v, float off)
        {
            var yaw = u * 360f / columns;
            var share = v / (rows - 1f);
            if (v == 0) return Figure.Head + new Vector3(0, Figure.Crown * (1 + (off + Crown(Figure.Crown)) / 0.17f), -0.005f);
            if (IsParted(u, v)) off -= 0.004f;
            // Behind it ends in points.
            var end = Hairline(yaw) + 0.030f * Groove(u, 1) * Curve.Step(-0.2f, -0.6f, MathF.Cos(Curve.Radians(yaw)));
            var height = Figure.Crown * MathF.Cos(share * MathF.Acos(end / Figure.Crown));
            off += Crown(height);
            // Over her brow it grows out of the skin.
            if (v < rows) off *= 1 - 0.7f * Curve.Step(0.6f, 1, share) * Curve.Step(0.4f, 0.8f, MathF.Cos(Curve.Radians(yaw)));
            return Figure.OnHead(yaw, height, off * (Tied is not null ? 1 - 0.65f * Curve.Step(0.02f, -0.10f, height) : height < -0.03f ? 0.75f : 1) - 0.016f * Groove(u, share) * share, -0.19f);
        }
    }

    /// <summary>It is highest there.</summary>
    public static float Crown(float height) => 0.016f * Curve.Step(0.090f, Figure.Crown, height);

    /// <summary>Where the cap ends, by the angle from the front.</summary>
    float Hairline(float yaw)
    {
        var away = MathF.Abs(yaw > 180 ? yaw - 360 : yaw);
        var front = away < 34 ? 0.110f - 0.025f * Curve.Step(14, 32, away) : 0.085f - 0.085f * Curve.Step(32, 55, away);
        // Before the ear it reaches down a little, behind it to the nape.
        if (away < 100) return front - 0.022f * Curve.Step(56, 70, away) * Curve.Step(86, 74, away);
        return -(Tied is not null ? 0.122f : 0.155f) * Curve.Step(100, 160, away);
    }

    /// <summary>Clumps that fall from the crown over ears and nape: broad ones, and longer thin ones that look out between them.</summary>
    void BuildLayers(MeshBuilder mesh, float detail)
    {
        const int locks = 9;
        for (var i = 0; i < locks; i += detail < 0.5f ? 2 : 1)
        {
            var share = i / (locks - 1f);
            var isThin = i % 2 == 1;
            var yaw = float.Lerp(70, 290, share);
            // Toward her face they are shorter, or longer where they are cut to a line.
            var beside = MathF.Abs(share * 2 - 1);
            var end = -Length * (Volume > 0 ? 0.68f + 0.32f * beside : 1 - 0.36f * MathF.Pow(beside, 3)) + 0.022f * MathF.Sin(i * 2.4f + Part * 5) + (isThin ? -0.012f : 0.008f);
            var (width, lift) = isThin ? (0.056f, 0.024f + Volume) : (0.076f, 0.030f + Volume);
            Lock(mesh, yaw + 16 * MathF.Sin(i * 1.3f), 0.192f, yaw + 7 * MathF.Sin(i * 2.9f), end, width, 0.016f, lift,
                0.002f + Volume * 0.3f * beside, taper: Volume > 0 ? 0.82f : 0.60f, flick: Flick * (1 + 0.4f * MathF.Sin(i * 3.1f)));
        }
        if (Flick <= 0 || detail < 1) return;
        // A short layer over them, whose points break the outline.
        for (var i = 0; i < 8; i++)
            Lock(mesh, 88 + 28 * i, 0.192f, 76 + 30 * i, 0.030f + 0.034f * MathF.Sin(i * 2.3f + Part * 7), 0.044f, 0.012f, 0.041f, 0.034f, taper: 0.5f, flick: 0.012f + 0.3f * Flick);
    }

    /// <summary>Strands that run to where it is tied.</summary>
    void BuildTied(MeshBuilder mesh, float detail)
    {
        const int locks = 14;
        if (Tied is not [var yaw, var height]) throw new InvalidDataException("Hair is tied at a yaw and a height, \"180 0.15\"");
        var brush = mesh.Brush;
        var rings = new Ring[7];
        for (var i = 0; i < locks; i += detail < 0.5f ? 2 : 1)
        {
            var (start, knot) = yaw < 180 ? FromParting(i) : FromHairline(i);
            var turn = MathF.Acos(Vector3.Dot(Vector3.Normalize(start), knot));
            for (var k = 0; k < rings.Length; k++)
            {
                var t = k / (rings.Length - 1f);
                // In even steps, or the long way over the crown would have corners.
                var way = Curve.Unit(start * MathF.Sin((1 - t) * turn) + knot * MathF.Sin(t * turn), knot);
                var shape = MathF.Sin(MathF.PI * (0.06f + 0.80f * t));
                var off = float.Lerp(yaw < 180 ? 0.024f : 0.010f, 0.030f, Curve.Step(0, 0.3f, t)) + Crown(way.Y * Figure.Crown);
                rings[k] = new Ring(Figure.OnHead(MathF.Atan2(way.X, way.Z) * 180 / MathF.PI, way.Y * Figure.Crown, off, -0.19f), 0.066f * shape, 0.011f * shape, 1.6f);
            }
            mesh.Brush = brush with { Color = brush.Color * (i % 3 == 0 ? 0.90f : 1.02f) };
            mesh.Loft(8, 2, Vector3.Normalize(Vector3.Cross(knot, start)), rings, 0, 0);
            mesh.Soften(Figure.Head, _ => 0.8f);
        }
        mesh.Brush = brush;

        // Two knots share it along a line from brow to nape.
        (Vector3, Vector3) FromParting(int i)
        {
            const int half = locks / 2;
            var side = i < half ? -1 : 1;
            var (sin, cos) = MathF.SinCos(Curve.Radians(-38 + 160 * (i % half) / (half - 1f)));
            return (new Vector3(side * 0.06f, cos, -sin), Toward(side * yaw, height));
        }

        // Over her brow they come from under the fringe.
        (Vector3, Vector3) FromHairline(int i)
        {
            var around = 8 + 344 * i / (locks - 1f);
            return (Toward(around, float.Lerp(Hairline(around) + 0.006f, 0.160f, Curve.Step(100, 150, MathF.Abs(around - 180)))), Toward(yaw, height));
        }

        static Vector3 Toward(float yaw, float height)
        {
            var up = height / Figure.Crown;
            var (sin, cos) = MathF.SinCos(Curve.Radians(yaw));
            return new Vector3(sin, 0, cos) * MathF.Sqrt(1 - up * up) + new Vector3(0, up, 0);
        }
    }

    void BuildFringe(Figure figure)
    {
        var mesh = figure.Body;
        var (parting, brush) = (Part * 60, mesh.Brush);
        for (var i = 0f; i <= Fringe - 1; i += figure.Detail < 1 ? 1 : 0.5f)
        {
            var share = Fringe == 1 ? 0 : i / (Fringe - 1f) * 2 - 1;
            var yaw = share * 60 + parting * 0.3f;
            var away = yaw - parting;
            var (far, side) = (MathF.Abs(away) / 62, away < 0 ? -1 : 1);
            // Every other one lies below its neighbours, in their shade, and none end at one height. Beside her left eye they reach down to her cheek.
            // Seen near, fine ones part from them.
            var (width, lift, light, longer) = i % 1 > 0 ? (0.017f, 0.045f, 1.10f, 0.008f) : i % 2 == 1 ? (0.046f, 0.028f, 0.78f, -0.010f) : (0.056f, 0.042f, 1.02f, 0.010f);
            var end = FringeEnd - longer - 0.030f * far - 0.070f * Curve.Step(-44, -60, yaw) + 0.024f * MathF.Sin(i * 2.6f + Part * 9);
            mesh.Brush = brush with { Color = brush.Color * light, Line = brush.Line };
            figure.Fringe.Add(Lock(mesh, parting + away * 0.22f + side * 4, 0.182f, yaw + side * 12, end, width + 0.006f * far, 0.014f, lift + FringeLift, lift - 0.015f + FringeLift, taper: 0.46f));
        }
        mesh.Brush = brush;
        figure.Fringe.Add([Figure.OnHead(-60, 0.16f, 0), .. Enumerable.Range(-6, 13).Select(i => Figure.OnHead(i * 10, Hairline(i * 10), 0)), Figure.OnHead(60, 0.16f, 0)]);
    }

    /// <summary>A flat tapering lock that lies on the head from one yaw and height to another, its tip swept aside.</summary>
    /// <param name="taper">The share of its length from which on it narrows.</param>
    /// <returns>Its outline.</returns>
    static Vector3[] Lock(MeshBuilder mesh, float fromYaw, float from, float toYaw, float to, float width,
        float thickness, float lift = 0.030f, float endLift = 0.014f, float taper = 0.42f, float flick = 0)
    {
        const int stations = 8;
        Span<Ring> rings = stackalloc Ring[stations];
        for (var i = 0; i < stations; i++)
        {
            var t = i / (stations - 1f);
            var shape = t < taper ? 0.16f + 0.84f * MathF.Sin(t / taper * MathF.PI / 2) : MathF.Cos((t - taper) / (1 - taper) * MathF.PI / 2) + 0.02f;
            // It begins in a point below the cap, lies over it, and only its end leaves the head.
            var off = t < 0.5f ? float.Lerp(0.014f, lift, Curve.Step(0, 0.4f, t)) : float.Lerp(lift, endLift, (t - 0.5f) / 0.5f) + flick * MathF.Pow((t - 0.5f) / 0.5f, 3);
            // Level at the crown, then steeper and steeper.
            var height = float.Lerp(from, to, float.Lerp(t, 1 - MathF.Cos(t * MathF.PI / 2), Curve.Step(0.14f, 0.19f, from)));
            var place = Figure.OnHead(float.Lerp(fromYaw, toYaw, 0.75f * MathF.Pow(t, 1.2f) + 0.25f * MathF.Pow(t, 4)), height, off);
            rings[i] = new Ring(place, width * shape, thickness * (0.1f + 0.9f * shape), 1.6f);
        }
        var (sin, cos) = MathF.SinCos(Curve.Radians((fromYaw + toYaw) / 2));
        var across = Vector3.Normalize(Vector3.Cross(rings[0].Center - rings[^1].Center, new Vector3(sin, 0, cos)));
        // Lighter toward the tips, where light comes through.
        var brush = mesh.Brush;
        mesh.Brush = brush with { Color = brush.Color * 0.88f, End = brush.Color * 1.26f };
        mesh.Loft(8, 2, across, rings, 0, 0);
        mesh.Brush = brush;
        mesh.Soften(Figure.Head, _ => 0.78f);
        var outline = new Vector3[stations * 2];
        for (var i = 0; i < stations; i++) (outline[i], outline[^(i + 1)]) = (rings[i].Center - across * rings[i].Width, rings[i].Center + across * rings[i].Width);
        return outline;
    }
}
