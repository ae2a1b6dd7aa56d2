namespace Baker.Models;

// Methods that add basic shapes, such as tubes, plates and balls.
sealed partial class MeshBuilder
{
    /// <summary>Adds flat faces with hard edges. Each face is a convex polygon with its own color.</summary>
    public void Faces(IEnumerable<(Vector3[] Corners, Vector3 Color)> faces)
    {
        Begin();
        foreach (var (corners, color) in faces)
        {
            var start = vertices.Count;
            var normal = Enumerable.Range(2, corners.Length - 2).Aggregate(Vector3.Zero, (sum, i) => sum + Vector3.Cross(corners[i - 1] - corners[0], corners[i] - corners[0]));
            foreach (var corner in corners) Add(corner, Curve.NormalizeOr(normal, Vector3.UnitY), color);
            for (var i = 2; i < corners.Length; i++) AddQuad(start, start + i, start + i - 1, start + i - 1, inward: false);
        }
        End();
    }

    /// <summary>Adds a tube. Each ring is a cross-section of it, and the surface between the rings is smooth.</summary>
    /// <param name="segments">Number of vertices around the tube.</param>
    /// <param name="steps">Number of rows of triangles from each ring to the next.</param>
    /// <param name="side">Direction in which the width of the first ring is measured.</param>
    /// <param name="startCap">Shape of the end at the first ring: 0 is open, 1 is half a ball, more is longer.</param>
    /// <param name="endCap">Shape of the end at the last ring, with the same values.</param>
    /// <param name="bump">Returns a factor for the radius, for an angle (radians) and a fraction of the tube's length.</param>
    /// <param name="along">
    /// Direction that all rings face, for a tube that folds back into itself, such as a sleeve with a hem. Null if each ring faces the next one.
    /// </param>
    /// <param name="hard">True for flat sides with hard edges, as on blades and rocks.</param>
    /// <param name="light">Returns how much light reaches an angle (radians), from 0 to 1.</param>
    public void Loft(int segments, int steps, Vector3 side, ReadOnlySpan<Ring> rings, float startCap = 1, float endCap = 1,
        Func<float, float, float>? bump = null, Vector3? along = null, bool hard = false, Func<float, float>? light = null)
    {
        if (!hard) segments = ReduceCount(segments, 5);
        var capRings = detail <= LowestDetail ? 1 : detail < 1 ? 2 : 3;
        var path = Ring.Smooth(rings, ReduceCount(steps, 1));
        var stations = new List<(Ring Ring, Vector3 X, Vector3 Z, float Share)>();
        var x = side;
        for (var i = 0; i < path.Length; i++)
        {
            var direction = path[Math.Min(i + 1, path.Length - 1)].Center - path[Math.Max(i - 1, 0)].Center;
            var ahead = along ?? Curve.NormalizeOr(direction, Vector3.UnitY);
            x = Curve.NormalizeOr(x - ahead * Vector3.Dot(x, ahead), Vector3.UnitX);
            var z = Vector3.Cross(x, ahead);
            if (i == 0 && startCap > 0)
                for (var k = capRings; k > 0; k--) AddCap(path[0], -ahead, startCap, k, 0);
            stations.Add((path[i], x, z, i / (path.Length - 1f)));
            if (i == path.Length - 1 && endCap > 0)
                for (var k = 1; k <= capRings; k++) AddCap(path[i], ahead, endCap, k, 1);

            void AddCap(Ring end, Vector3 outward, float length, int k, float fraction)
            {
                var (sin, cos) = k == capRings ? (1, 0) : MathF.SinCos(k * MathF.PI / 2 / capRings);
                var reach = MathF.Min(end.Width, end.Depth) * length;
                stations.Add((end with { Center = end.Center + outward * reach * sin, Width = end.Width * cos, Depth = end.Depth * cos }, x, z, fraction));
            }
        }

        Begin();
        if (hard) AddFacets(segments, stations.Count, At, closed: true, inward: false);
        else AddGrid(segments, stations.Count, At, closed: true, color: (u, v) => Brush.ColorAt(stations[v].Share, light?.Invoke(u * MathF.Tau / segments) ?? 1));
        End();

        Vector3 At(int u, int v)
        {
            var (ring, right, forward, fraction) = stations[v];
            var angle = u * MathF.Tau / segments;
            var reach = ring.At(angle) * (bump?.Invoke(angle, fraction) ?? 1);
            return ring.Center + right * (reach.Y * ring.Width) + forward * (reach.X * ring.Depth);
        }
    }

    /// <summary>
    /// Adds cloth around a vertical axis, such as a skirt. The rings define its width from top to bottom, and it reaches from one yaw (degrees) to another.
    /// </summary>
    /// <param name="warp">Moves a point. It gets the angle (radians), the fraction of the way down, and the position.</param>
    /// <param name="light">Returns how much light (0 to 1) reaches an angle (radians) and a fraction of the way down.</param>
    /// <param name="lining">Color of the inner side; null to use that of the outer side.</param>
    public void Shell(float fromYaw, float toYaw, int columns, int steps, ReadOnlySpan<Ring> rings, float thickness,
        Func<float, float, Vector3, Vector3>? warp = null, Func<float, float, float>? light = null, Vector3? lining = null)
    {
        var closed = toYaw - fromYaw >= 359.9f;
        columns = columns < 8 ? columns : ReduceCount(columns, 8);
        var path = Ring.Smooth(rings, ReduceCount(steps, 1));
        var rows = path.Length;
        var outer = new Vector3[columns, rows];
        for (var u = 0; u < columns; u++)
            for (var v = 0; v < rows; v++)
            {
                var reach = path[v].At(Angle(u));
                var point = path[v].Center + new Vector3(reach.X * path[v].Width, 0, reach.Y * path[v].Depth);
                outer[u, v] = warp?.Invoke(Angle(u), Share(v), point) ?? point;
            }
        var inner = new Vector3[columns, rows];
        for (var u = 0; u < columns; u++)
            for (var v = 0; v < rows; v++)
            {
                var down = outer[u, Math.Min(v + 1, rows - 1)] - outer[u, Math.Max(v - 1, 0)];
                var around = outer[Next(u, 1), v] - outer[Next(u, -1), v];
                inner[u, v] = outer[u, v] - Curve.NormalizeOr(Vector3.Cross(down, around), Vector3.Zero) * thickness;
            }

        Begin();
        Func<int, int, Vector3> outside = (u, v) => Brush.ColorAt(Share(v), light?.Invoke(Angle(u), Share(v)) ?? 1);
        Func<int, int, Vector3> inside = lining is { } color ? (_, _) => color : outside;
        AddGrid(columns, rows, (u, v) => outer[u, v], closed, outside);
        AddGrid(columns, rows, (u, v) => inner[u, v], closed, inside, inward: true);
        AddGrid(columns, 2, (u, v) => v == 0 ? outer[u, rows - 1] : inner[u, rows - 1], closed, (u, _) => outside(u, rows - 1));
        AddGrid(columns, 2, (u, v) => v == 1 ? outer[u, 0] : inner[u, 0], closed, (u, _) => outside(u, 0));
        if (!closed)
        {
            AddGrid(2, rows, (u, v) => u == 1 ? outer[0, v] : inner[0, v], false, (_, v) => outside(0, v));
            AddGrid(2, rows, (u, v) => u == 0 ? outer[columns - 1, v] : inner[columns - 1, v], false, (_, v) => outside(columns - 1, v));
        }
        End();

        float Angle(int u) => Curve.Radians(fromYaw + (toYaw - fromYaw) * u / (closed ? columns : columns - 1f));
        float Share(int v) => v / (rows - 1f);
        int Next(int u, int by) => closed ? (u + by + columns) % columns : Math.Clamp(u + by, 0, columns - 1);
    }

    /// <summary>
    /// Adds a plate with a beveled edge. Its outline is in x and y, its thickness along z. The faces are triangles around the center, so straight lines from
    /// there to all corners must stay inside of the outline.
    /// </summary>
    public void Plate(ReadOnlySpan<Vector2> outline, float halfDepth, float bevel)
    {
        if (detail <= LowestDetail) bevel = 0;
        var points = outline.ToArray();
        var center = points.Aggregate(Vector2.Zero, (sum, p) => sum + p) / points.Length;
        var area = 0f;
        for (var i = 0; i < points.Length; i++)
        {
            var (a, b) = (points[i], points[(i + 1) % points.Length]);
            area += a.X * b.Y - b.X * a.Y;
        }
        Begin();
        AddFacets(points.Length, 6, At, closed: true, inward: area < 0);
        End();

        Vector3 At(int u, int v)
        {
            var outward = points[u] - center;
            var inner = center + outward * (1 - bevel / MathF.Max(1e-4f, outward.Length()));
            return v switch
            {
                0 => new Vector3(center, halfDepth),
                1 => new Vector3(inner, halfDepth),
                2 => new Vector3(points[u], halfDepth - bevel),
                3 => new Vector3(points[u], bevel - halfDepth),
                4 => new Vector3(inner, -halfDepth),
                _ => new Vector3(center, -halfDepth),
            };
        }
    }

    /// <summary>Adds a box with beveled edges.</summary>
    /// <param name="halfSize">Half the size along each axis.</param>
    public void Box(Vector3 center, Vector3 halfSize, float bevel)
    {
        var transform = Transform;
        Transform = Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateTranslation(center) * transform;
        Plate([new(-halfSize.X, -halfSize.Z), new(halfSize.X, -halfSize.Z), new(halfSize.X, halfSize.Z), new(-halfSize.X, halfSize.Z)], halfSize.Y, bevel);
        Transform = transform;
    }

    public void Ball(Vector3 center, Vector3 radius, int segments = 12, Func<Vector3, Vector3>? warp = null)
    {
        segments = ReduceCount(segments, 8) / 2 * 2;
        var rows = segments / 2 + 1;
        Grid(segments, rows, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(u * MathF.Tau / segments);
            var (width, height) = v == 0 ? (0, 1) : v == rows - 1 ? (0, -1) : MathF.SinCos(v * MathF.PI / (rows - 1));
            var direction = new Vector3(sin * width, height, cos * width);
            return center + (warp?.Invoke(direction) ?? direction) * radius;
        }, closed: true);
    }

    public void Ball(Vector3 center, float radius, int segments = 8) => Ball(center, new Vector3(radius), segments);

    /// <summary>Adds a round stick with round ends.</summary>
    public void Stick(Vector3 from, Vector3 to, float fromRadius, float toRadius, int segments = 8)
    {
        var side = MathF.Abs(Vector3.Normalize(to - from).X) > 0.8f ? Vector3.UnitZ : Vector3.UnitX;
        Loft(segments, 1, side, [new Ring(from, fromRadius, fromRadius), new Ring(to, toRadius, toRadius)]);
    }

    /// <summary>Adds a ring of rope, metal or cloth: a tube along a closed path.</summary>
    /// <param name="path">Returns a point of the path for an angle in radians.</param>
    /// <param name="side">Direction in which the width of the tube is measured.</param>
    /// <param name="bump">Returns a factor for the radius, for an angle around the tube (radians) and a fraction of the path.</param>
    public void Hoop(int steps, Func<float, Vector3> path, float width, float depth, Vector3 side, Func<float, float, float>? bump = null)
    {
        steps = ReduceCount(steps, 8);
        const int segments = 8;
        var points = Enumerable.Range(0, steps).Select(i => path(i * MathF.Tau / steps)).ToArray();
        var middle = points.Aggregate(Vector3.Zero, (sum, point) => sum + point) / steps;
        var isLeftTurn = Vector3.Dot(Vector3.Cross(points[1] - points[0], side), points[0] - middle) < 0;
        Grid(steps, segments + 1, (u, v) =>
        {
            var forward = Curve.NormalizeOr(points[(u + 1) % steps] - points[(u + steps - 1) % steps], Vector3.UnitX);
            var across = Curve.NormalizeOr(side - forward * Vector3.Dot(side, forward), Vector3.UnitY);
            var outward = Vector3.Cross(forward, across) * (isLeftTurn ? -1 : 1);
            // Start at the inner side of the ring, so that the seam of the pattern is hidden there.
            var angle = v * MathF.Tau / segments;
            var (sin, cos) = MathF.SinCos(angle);
            var swell = bump?.Invoke(angle, u / (float)steps) ?? 1;
            return points[u] + (across * (sin * width) - outward * (cos * depth)) * swell;
        }, closed: true, (_, _) => Brush.Color, inward: isLeftTurn);
    }
}
