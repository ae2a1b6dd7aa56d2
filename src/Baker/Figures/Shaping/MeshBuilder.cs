using System.Collections;

namespace Baker.Figures;

/// <summary>
/// Puts surfaces together to one mesh. A surface is a grid of points over (u, v); a yaw of 0 is its front, +z, and grows toward +x.
/// </summary>
/// <param name="detail">1 for portraits, less for fewer triangles.</param>
sealed class MeshBuilder(float detail = 1)
{
    /// <summary>A detail at which only the large shapes are left, with plain edges, and nothing that looks down.</summary>
    public const float Rough = 0.25f;

    /// <summary>What is shorter than that is no large shape.</summary>
    const float Small = 0.07f;

    readonly List<Vector3> positions = [];
    readonly List<Vector3> normals = [];
    readonly List<Vector3> lines = [];
    readonly List<float> lineWidths = [];
    readonly List<Vector2> uvs = [];
    readonly List<(Vector3 Color, Matter Matter, float Soft)> paints = [];
    readonly List<Hold> holds = [];
    readonly List<int> indices = [];
    int first, firstIndex;

    static readonly Vector2 noPicture = new(0, -1);

    public Brush Brush { get; set; } = new(Vector3.One);

    /// <summary>Moves what is built next.</summary>
    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;

    /// <summary>Which joints carry a point.</summary>
    public Func<Vector3, Hold> Hang { get; set; } = _ => new Hold(0);

    /// <summary>Where a point lies on the figure's picture; v outside of 0 to 1 shows none of it.</summary>
    public Func<Vector3, Vector2>? Picture { get; set; }

    /// <summary>Thins the ink line from place to place.</summary>
    public Func<Vector3, float>? Thin { get; set; }

    public int Triangles => indices.Count / 3;

    /// <summary>The middle of every triangle, and where it looks, as long as it is large.</summary>
    public IEnumerable<(Vector3 Place, Vector3 Facing)> Sides
    {
        get
        {
            for (var i = 0; i < indices.Count; i += 3)
            {
                var (a, b, c) = (indices[i], indices[i + 1], indices[i + 2]);
                var size = Vector3.Cross(positions[b] - positions[a], positions[c] - positions[a]).Length() / 2;
                yield return ((positions[a] + positions[b] + positions[c]) / 3, Curve.Unit(normals[a] + normals[b] + normals[c], Vector3.UnitY) * size);
            }
        }
    }

    public bool HangsOn(int joint) => holds.Exists(hold => hold.A == joint || hold.ShareB > 0 && hold.B == joint || hold.ShareC > 0 && hold.C == joint || hold.ShareD > 0 && hold.D == joint);

    public void Grid(int countU, int countV, Func<int, int, Vector3> point, bool closed, Func<int, int, Vector3>? color = null, bool inward = false)
    {
        Begin();
        AddGrid(countU, countV, point, closed, color, inward);
        End();
    }

    /// <summary>A body of flat sides, each with any number of corners, seen from everywhere within it.</summary>
    public void Facets(IEnumerable<(Vector3[] Corners, Vector3 Color)> sides)
    {
        Begin();
        foreach (var (corners, color) in sides)
        {
            var start = positions.Count;
            var normal = Enumerable.Range(2, corners.Length - 2).Aggregate(Vector3.Zero, (sum, i) => sum + Vector3.Cross(corners[i - 1] - corners[0], corners[i] - corners[0]));
            foreach (var corner in corners) Add(corner, Curve.Unit(normal, Vector3.UnitY), color);
            for (var i = 2; i < corners.Length; i++) AddQuad(start, start + i, start + i - 1, start + i - 1, inward: false);
        }
        End();
    }

    /// <summary>A tube through rings. A cap of 0 leaves the end open, 1 closes it with half a ball, more draws it out.</summary>
    /// <param name="side">Where the width points at the start.</param>
    /// <param name="along">A fixed direction lets a tube fold back into itself.</param>
    /// <param name="hard">Hard edges from side to side, as blades and rocks have.</param>
    public void Loft(int segments, int steps, Vector3 side, ReadOnlySpan<Ring> rings, float startCap = 1, float endCap = 1,
        Func<float, float, float>? bump = null, Vector3? along = null, bool hard = false)
    {
        if (!hard) segments = Fewer(segments, 5);
        var capRings = detail <= Rough ? 1 : detail < 1 ? 2 : 3;
        var path = Ring.Smooth(rings, Fewer(steps, 1));
        var stations = new List<(Ring Ring, Vector3 X, Vector3 Z, float Share)>();
        var x = side;
        for (var i = 0; i < path.Length; i++)
        {
            var way = path[Math.Min(i + 1, path.Length - 1)].Center - path[Math.Max(i - 1, 0)].Center;
            var ahead = along ?? Curve.Unit(way, Vector3.UnitY);
            x = Curve.Unit(x - ahead * Vector3.Dot(x, ahead), Vector3.UnitX);
            var z = Vector3.Cross(x, ahead);
            if (i == 0 && startCap > 0)
                for (var k = capRings; k > 0; k--) AddCap(path[0], -ahead, startCap, k, 0);
            stations.Add((path[i], x, z, i / (path.Length - 1f)));
            if (i == path.Length - 1 && endCap > 0)
                for (var k = 1; k <= capRings; k++) AddCap(path[i], ahead, endCap, k, 1);

            void AddCap(Ring end, Vector3 outward, float length, int k, float share)
            {
                var (sin, cos) = k == capRings ? (1, 0) : MathF.SinCos(k * MathF.PI / 2 / capRings);
                var reach = MathF.Min(end.Width, end.Depth) * length;
                stations.Add((end with { Center = end.Center + outward * reach * sin, Width = end.Width * cos, Depth = end.Depth * cos }, x, z, share));
            }
        }

        Begin();
        if (hard) AddFacets(segments, stations.Count, At, closed: true, inward: false);
        else AddGrid(segments, stations.Count, At, closed: true, color: (_, v) => Brush.At(stations[v].Share));
        End();

        Vector3 At(int u, int v)
        {
            var (ring, right, forward, share) = stations[v];
            var angle = u * MathF.Tau / segments;
            var reach = ring.At(angle) * (bump?.Invoke(angle, share) ?? 1);
            return ring.Center + right * (reach.Y * ring.Width) + forward * (reach.X * ring.Depth);
        }
    }

    /// <summary>Cloth round an upright axis from one yaw to another, top to bottom, with an inner side and edges.</summary>
    /// <param name="warp">Moves a point, given its angle, its share of the way down and its place.</param>
    /// <param name="shade">Darkens by angle and share of the way down.</param>
    public void Shell(float fromYaw, float toYaw, int columns, int steps, ReadOnlySpan<Ring> rings, float thickness,
        Func<float, float, Vector3, Vector3>? warp = null, Func<float, float, float>? shade = null, Vector3? lining = null)
    {
        var closed = toYaw - fromYaw >= 359.9f;
        columns = columns < 8 ? columns : Fewer(columns, 8);
        var path = Ring.Smooth(rings, Fewer(steps, 1));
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
                inner[u, v] = outer[u, v] - Curve.Unit(Vector3.Cross(down, around), Vector3.Zero) * thickness;
            }

        Begin();
        Func<int, int, Vector3> outside = (u, v) =>
        {
            // White cloth has blue shades, not brown ones.
            var light = shade?.Invoke(Angle(u), Share(v)) ?? 1;
            return Brush.At(Share(v)) * new Vector3(light, light, MathF.Sqrt(light));
        };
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

    /// <summary>An outline in x and y, seen from everywhere within it, pushed out along z with a bevelled rim.</summary>
    public void Plate(ReadOnlySpan<Vector2> outline, float halfDepth, float bevel)
    {
        if (detail <= Rough) bevel = 0;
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

    /// <summary>A box that stands where it is placed, with bevelled edges.</summary>
    public void Box(Vector3 center, Vector3 half, float bevel)
    {
        var place = Place;
        Place = Matrix4x4.CreateRotationX(-MathF.PI / 2) * Matrix4x4.CreateTranslation(center) * place;
        Plate([new(-half.X, -half.Z), new(half.X, -half.Z), new(half.X, half.Z), new(-half.X, half.Z)], half.Y, bevel);
        Place = place;
    }

    public void Ball(Vector3 center, Vector3 radius, int segments = 12, Func<Vector3, Vector3>? warp = null)
    {
        segments = Fewer(segments, 8) / 2 * 2;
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

    /// <summary>A round stick with round ends.</summary>
    public void Stick(Vector3 from, Vector3 to, float fromRadius, float toRadius, int segments = 8)
    {
        var side = MathF.Abs(Vector3.Normalize(to - from).X) > 0.8f ? Vector3.UnitZ : Vector3.UnitX;
        Loft(segments, 1, side, [new Ring(from, fromRadius, fromRadius), new Ring(to, toRadius, toRadius)]);
    }

    /// <summary>A ring of rope, metal or cloth: a tube along a closed way. Its width points along <paramref name="side"/>.</summary>
    public void Hoop(int steps, Func<float, Vector3> way, float width, float depth, Vector3 side, Func<float, float, float>? bump = null)
    {
        steps = Fewer(steps, 8);
        const int segments = 8;
        var points = Enumerable.Range(0, steps).Select(i => way(i * MathF.Tau / steps)).ToArray();
        var middle = points.Aggregate(Vector3.Zero, (sum, point) => sum + point) / steps;
        var isLeftTurn = Vector3.Dot(Vector3.Cross(points[1] - points[0], side), points[0] - middle) < 0;
        Grid(steps, segments + 1, (u, v) =>
        {
            var ahead = Curve.Unit(points[(u + 1) % steps] - points[(u + steps - 1) % steps], Vector3.UnitX);
            var across = Curve.Unit(side - ahead * Vector3.Dot(side, ahead), Vector3.UnitY);
            var outward = Vector3.Cross(ahead, across) * (isLeftTurn ? -1 : 1);
            // The seam lies on the inner side.
            var angle = v * MathF.Tau / segments;
            var (sin, cos) = MathF.SinCos(angle);
            var swell = bump?.Invoke(angle, u / (float)steps) ?? 1;
            return points[u] + (across * (sin * width) - outward * (cos * depth)) * swell;
        }, closed: true, (_, _) => Brush.Color, inward: isLeftTurn);
    }

    /// <summary>Bends the last surface's normals toward those of a ball, so that small bumps throw no shadows. What looks inward stays dark.</summary>
    public void Soften(Vector3 center, Func<Vector3, float> share)
    {
        for (var i = first; i < positions.Count; i++)
        {
            var outward = Vector3.Normalize(positions[i] - center);
            normals[i] = Vector3.Normalize(Vector3.Lerp(normals[i], outward, share(positions[i]) * Curve.Step(-0.7f, -0.1f, Vector3.Dot(normals[i], outward))));
        }
    }

    /// <param name="shade">How much light reaches a point, given its normal: 0 to 1.</param>
    /// <param name="fit">Moves each point last, given the joints that carry it.</param>
    /// <param name="shelter">Takes light from corners, though not from between fingers, which open.</param>
    public (MeshVertex[] Vertices, int[] Indices) Build(Func<Vector3, Vector3, float>? shade = null, Func<Vector3, Hold, Vector3>? fit = null, Shelter? shelter = null)
    {
        var vertices = new MeshVertex[positions.Count];
        for (var i = 0; i < vertices.Length; i++)
        {
            var (color, matter, soft) = paints[i];
            // Where little light comes, colours turn toward plum rather than grey, and skin stays warm.
            var light = matter == Matter.Glow ? 1 : (shade?.Invoke(positions[i], normals[i]) ?? 1) * (matter == Matter.Skin ? 1 : shelter?.LightAt(positions[i], normals[i]) ?? 1);
            // Light comes through hair.
            if (matter == Matter.Hair) light = 0.45f + 0.55f * light;
            color *= Vector3.Lerp(matter == Matter.Skin ? new Vector3(0.82f, 0.62f, 0.60f) : new Vector3(0.64f, 0.56f, 0.66f), Vector3.One, light);
            var hold = holds[i];
            // Rounded down, together they never exceed the whole; the first joint has the rest.
            var (shareB, shareC, shareD) = ((uint)(hold.ShareB * 255), (uint)(hold.ShareC * 255), (uint)(hold.ShareD * 255));
            vertices[i] = new MeshVertex
            {
                Position = fit?.Invoke(positions[i], hold) ?? positions[i],
                Normal = MeshVertex.Pack(Fit(normals[i])),
                Line = MeshVertex.Pack(Fit(lines[i]), lineWidths[i]),
                Uv = uvs[i],
                Color = new Color(color.X, color.Y, color.Z, ((int)matter * 32 + 16 + MathF.Round(15 * soft)) / 255f).ToBytes(),
                Joints = (uint)(hold.A | hold.B << 8 | hold.C << 16 | hold.D << 24),
                Weights = 255 - shareB - shareC - shareD | shareB << 8 | shareC << 16 | shareD << 24,
            };

            // Two steps along the surface show how it has turned.
            Vector3 Fit(Vector3 normal)
            {
                if (fit is null) return normal;
                const float step = 0.002f;
                var across = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX)) * step;
                var along = Vector3.Cross(normal, across);
                var point = positions[i];
                return Curve.Unit(Vector3.Cross(fit(point + across, hold) - fit(point - across, hold), fit(point + along, hold) - fit(point - along, hold)), normal);
            }
        }
        return (vertices, [.. indices]);
    }

    /// <summary>Scales a count with the detail that is wanted.</summary>
    int Fewer(int count, int least) => detail >= 1 ? count : Math.Max(Math.Min(count, least), (int)MathF.Round(count * detail));

    void Begin() => (first, firstIndex) = (positions.Count, indices.Count);

    /// <summary>Lines move along the mean of all normals that meet in a place, or hard edges would tear them.</summary>
    void End()
    {
        if (detail <= Rough && IsSmall())
        {
            indices.RemoveRange(firstIndex, indices.Count - firstIndex);
            foreach (var list in (IList[])[positions, normals, lines, lineWidths, uvs, paints, holds])
                while (list.Count > first) list.RemoveAt(list.Count - 1);
            return;
        }
        var sums = new Dictionary<(int, int, int), Vector3>();
        for (var i = first; i < positions.Count; i++)
        {
            var key = Key(positions[i]);
            sums[key] = sums.GetValueOrDefault(key) + normals[i];
        }
        for (var i = first; i < positions.Count; i++) lines[i] = Curve.Unit(sums[Key(positions[i])], normals[i]);

        static (int, int, int) Key(Vector3 p) => ((int)MathF.Round(p.X * 5000), (int)MathF.Round(p.Y * 5000), (int)MathF.Round(p.Z * 5000));
    }

    bool IsSmall()
    {
        var (least, most) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var i = first; i < positions.Count; i++) (least, most) = (Vector3.Min(least, positions[i]), Vector3.Max(most, positions[i]));
        return Vector3.Distance(least, most) < Small;
    }

    void AddGrid(int countU, int countV, Func<int, int, Vector3> point, bool closed, Func<int, int, Vector3>? color = null, bool inward = false)
    {
        var points = Sample(countU, countV, point);
        var sums = new Vector3[countU, countV];
        var cells = closed ? countU : countU - 1;
        for (var u = 0; u < cells; u++)
            for (var v = 0; v < countV - 1; v++)
            {
                var next = (u + 1) % countU;
                var normal = Outward(points, u, next, v, inward);
                sums[u, v] += normal;
                sums[next, v] += normal;
                sums[u, v + 1] += normal;
                sums[next, v + 1] += normal;
            }
        if (closed)
        {
            MergePole(0);
            MergePole(countV - 1);
        }

        var start = positions.Count;
        for (var u = 0; u < countU; u++)
            for (var v = 0; v < countV; v++)
                Add(points[u, v], Curve.Unit(sums[u, v], Vector3.UnitY), color?.Invoke(u, v) ?? Brush.At(v / (countV - 1f)), OnSheet(u, v));
        for (var u = 0; u < cells; u++)
            for (var v = 0; v < countV - 1; v++)
            {
                var next = (u + 1) % countU;
                AddQuad(start + u * countV + v, start + next * countV + v, start + next * countV + v + 1, start + u * countV + v + 1, inward);
            }

        // There and back again round what is closed, so that there is no seam. No two surfaces begin at the same stroke.
        Vector2 OnSheet(int u, int v)
        {
            if (Brush.Strokes == Strokes.None) return noPicture;
            var around = closed ? (1 - MathF.Abs(2 * (u * MathF.Ceiling(Brush.Spread) / countU % 1) - 1)) * MathF.Min(1, Brush.Spread) : u * Brush.Spread / (countU - 1f);
            return new Vector2(around + first * 0.37f % 1, (int)Brush.Strokes + float.Lerp(0.02f, 0.98f, v / (countV - 1f)));
        }

        void MergePole(int v)
        {
            if ((points[0, v] - points[countU / 2, v]).Length() > 1e-5f) return;
            var sum = Vector3.Zero;
            for (var u = 0; u < countU; u++) sum += sums[u, v];
            for (var u = 0; u < countU; u++) sums[u, v] = sum;
        }
    }

    /// <summary>A grid with an edge between any two columns, smooth only along them.</summary>
    void AddFacets(int countU, int countV, Func<int, int, Vector3> point, bool closed, bool inward)
    {
        var points = Sample(countU, countV, point);
        for (var u = 0; u < (closed ? countU : countU - 1); u++)
            for (var v = 0; v < countV - 1; v++)
            {
                var next = (u + 1) % countU;
                var normal = Outward(points, u, next, v, inward);
                if (normal.Length() < 1e-10f) continue;
                normal = Vector3.Normalize(normal);
                var start = positions.Count;
                Add(points[u, v], normal, Brush.At(v / (countV - 1f)));
                Add(points[next, v], normal, Brush.At(v / (countV - 1f)));
                Add(points[next, v + 1], normal, Brush.At((v + 1) / (countV - 1f)));
                Add(points[u, v + 1], normal, Brush.At((v + 1) / (countV - 1f)));
                AddQuad(start, start + 1, start + 2, start + 3, inward);
            }
    }

    static Vector3[,] Sample(int countU, int countV, Func<int, int, Vector3> point)
    {
        var points = new Vector3[countU, countV];
        for (var u = 0; u < countU; u++)
            for (var v = 0; v < countV; v++) points[u, v] = point(u, v);
        return points;
    }

    static Vector3 Outward(Vector3[,] points, int u, int next, int v, bool inward)
    {
        var normal = Vector3.Cross(points[next, v + 1] - points[u, v], points[next, v] - points[u, v + 1]);
        return inward ? -normal : normal;
    }

    void Add(Vector3 position, Vector3 normal, Vector3 color, Vector2? onSheet = null)
    {
        position = Vector3.Transform(position, Place);
        normal = Curve.Unit(Vector3.TransformNormal(normal, Place), Vector3.UnitY);
        positions.Add(position);
        normals.Add(normal);
        lines.Add(normal);
        lineWidths.Add(Brush.Line * (Thin?.Invoke(position) ?? 1));
        uvs.Add(Picture?.Invoke(position) ?? onSheet ?? noPicture);
        paints.Add((color, Brush.Matter, Brush.Soft));
        holds.Add(Hang(position));
    }

    void AddQuad(int a, int b, int c, int d, bool inward)
    {
        // What is mirrored is turned inside out.
        if (inward == Place.GetDeterminant() < 0) (b, d) = (d, b);
        AddTriangle(a, b, c);
        AddTriangle(a, c, d);
    }

    void AddTriangle(int a, int b, int c)
    {
        if (positions[a] == positions[b] || positions[b] == positions[c] || positions[a] == positions[c]) return;
        if (detail <= Rough && normals[a].Y + normals[b].Y + normals[c].Y < -2.7f) return;
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }
}
