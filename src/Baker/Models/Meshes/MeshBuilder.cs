using System.Runtime.InteropServices;

namespace Baker.Models;

/// <summary>
/// Combines surfaces into one mesh. Each surface is a grid of points: the index <c>u</c> counts around it, <c>v</c> along it. A yaw of 0 is the front, +z, and
/// grows toward +x.
/// </summary>
/// <param name="detail">Level of detail: 1 for portraits, less for fewer triangles.</param>
sealed partial class MeshBuilder(float detail = 1)
{
    /// <summary>The lowest level of detail. It has no small surfaces, no beveled edges and no triangles that face down.</summary>
    public const float LowestDetail = 0.25f;

    /// <summary>
    /// Minimum size of a surface at the lowest level of detail, in model units. If the diagonal of its bounding box is shorter, the surface is left out.
    /// </summary>
    const float MinSurfaceSize = 0.07f;

    readonly List<Vertex> vertices = [];
    readonly List<int> indices = [];

    /// <summary>Start of the surface that was added last: index of its first vertex in <c>vertices</c>, and of its first entry in <c>indices</c>.</summary>
    int firstVertex, firstIndex;

    /// <summary>Texture coordinates for surfaces without a texture. The shader shows only their color.</summary>
    static readonly Vector2 noTexture = new(0, -1);

    public Brush Brush { get; set; } = new(Vector3.One);

    /// <summary>Transform that is applied to all surfaces that are added from now on.</summary>
    public Matrix4x4 Transform { get; set; } = Matrix4x4.Identity;

    /// <summary>Returns the skin weights for a position. Used for all surfaces that are added from now on.</summary>
    public Func<Vector3, SkinWeights> WeightsAt { get; set; } = _ => new SkinWeights(0);

    /// <summary>
    /// Returns the texture coordinates for a position. Used for all surfaces that are added from now on. Null to use the pattern of the brush. The texture is
    /// invisible where v is below 0 or from 1 to 1.9.
    /// </summary>
    public Func<Vector3, Vector2>? TextureCoordinatesAt { get; set; }

    /// <summary>
    /// Returns a factor for the width of the outline at a position. Used for all surfaces that are added from now on. Null for a factor of 1.
    /// </summary>
    public Func<Vector3, float>? OutlineFactorAt { get; set; }

    /// <summary>Vertices of the surface that was added last.</summary>
    Span<Vertex> LastSurface => CollectionsMarshal.AsSpan(vertices)[firstVertex..];

    /// <summary>Center and normal of every triangle. The length of the normal is the triangle's area.</summary>
    public IEnumerable<(Vector3 Place, Vector3 Facing)> Triangles
    {
        get
        {
            for (var i = 0; i < indices.Count; i += 3)
            {
                var (a, b, c) = (vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]);
                var size = Vector3.Cross(b.Position - a.Position, c.Position - a.Position).Length() / 2;
                yield return ((a.Position + b.Position + c.Position) / 3, Curve.NormalizeOr(a.Normal + b.Normal + c.Normal, Vector3.UnitY) * size);
            }
        }
    }

    public bool UsesJoint(int joint) => vertices.Exists(vertex => vertex.Weights.Includes(joint));

    public void Grid(int countU, int countV, Func<int, int, Vector3> point, bool closed, Func<int, int, Vector3>? color = null, bool inward = false)
    {
        Begin();
        AddGrid(countU, countV, point, closed, color, inward);
        End();
    }

    /// <summary>
    /// Turns the normals of the surface that was added last toward those of a sphere. The light then falls on the surface as on a round shape, and small bumps
    /// cast no shadows. Normals that point toward the center of the sphere stay as they are.
    /// </summary>
    /// <param name="amount">Returns how far to turn the normal at a position, from 0 (not at all) to 1 (like the sphere).</param>
    public void RoundNormals(Vector3 center, Func<Vector3, float> amount)
    {
        foreach (ref var point in LastSurface)
        {
            var outward = Vector3.Normalize(point.Position - center);
            point.Normal = Vector3.Normalize(Vector3.Lerp(point.Normal, outward, amount(point.Position) * Curve.Step(-0.7f, -0.1f, Vector3.Dot(point.Normal, outward))));
        }
    }

    /// <summary>Returns the finished mesh.</summary>
    /// <param name="light">Returns how much light (0 to 1) reaches a position with a normal. Null for full light.</param>
    /// <param name="fit">Moves each point to its final position on a character, using its skin weights. Null to leave all points where they are.</param>
    /// <param name="occlusion">Darkens inner corners. Skin is left out: in a hand that opens later, the shadows between the fingers would remain.</param>
    public (MeshVertex[] Vertices, int[] Indices) Build(Func<Vector3, Vector3, float>? light = null, Func<Vector3, SkinWeights, Vector3>? fit = null, AmbientOcclusion? occlusion = null)
    {
        return ([.. vertices.Select(Pack)], [.. indices]);

        MeshVertex Pack(Vertex point)
        {
            var (position, normal, matter, weights) = (point.Position, point.Normal, point.Matter, point.Weights);
            var brightness = matter == Matter.Glow ? 1 : (light?.Invoke(position, normal) ?? 1) * (matter == Matter.Skin ? 1 : occlusion?.LightAt(position, normal) ?? 1);
            // Some light passes through hair, so it is never quite dark.
            if (matter == Matter.Hair) brightness = 0.45f + 0.55f * brightness;
            // Keep the colors of characters clean: darken only deep corners, and leave the rest to the sunlight.
            if (fit is not null) brightness = 0.4f + 0.6f * Curve.Step(0.05f, 0.55f, brightness);
            // In the shadow, colors turn toward plum instead of gray, and skin stays warm.
            var color = point.Color * Vector3.Lerp(matter == Matter.Skin ? new Vector3(0.82f, 0.62f, 0.60f) : new Vector3(0.64f, 0.56f, 0.66f), Vector3.One, brightness);
            // Round the weights of the last three joints down, so that all four weights never add up to more than 255. The first joint gets the rest.
            var (weightB, weightC, weightD) = ((uint)(weights.WeightB * 255), (uint)(weights.WeightC * 255), (uint)(weights.WeightD * 255));
            return new MeshVertex
            {
                Position = fit?.Invoke(position, weights) ?? position,
                Normal = MeshVertex.Pack(Fit(normal)),
                Line = MeshVertex.Pack(Fit(point.OutlineDirection), point.OutlineWidth),
                Uv = point.Uv,
                Color = new Color(color.X, color.Y, color.Z, ((int)matter * 32 + 16 + MathF.Round(15 * point.Softness)) / 255f).ToBytes(),
                Joints = (uint)(weights.JointA | weights.JointB << 8 | weights.JointC << 16 | weights.JointD << 24),
                Weights = 255 - weightB - weightC - weightD | weightB << 8 | weightC << 16 | weightD << 24,
            };

            // Returns the new direction of a normal after the function "fit" has moved the surface to its position on the character. The direction is
            // calculated from the new positions of points beside the vertex.
            Vector3 Fit(Vector3 direction)
            {
                if (fit is null) return direction;
                const float step = 0.002f;
                var across = Vector3.Normalize(Vector3.Cross(direction, MathF.Abs(direction.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX)) * step;
                var along = Vector3.Cross(direction, across);
                return Curve.NormalizeOr(Vector3.Cross(fit(position + across, weights) - fit(position - across, weights), fit(position + along, weights) - fit(position - along, weights)), direction);
            }
        }
    }

    /// <summary>Returns a smaller number of segments or rows for lower levels of detail, but never less than <paramref name="minimum"/>.</summary>
    int ReduceCount(int count, int minimum) => detail >= 1 ? count : Math.Max(Math.Min(count, minimum), (int)MathF.Round(count * detail));

    void Begin() => (firstVertex, firstIndex) = (vertices.Count, indices.Count);

    /// <summary>
    /// Completes the surface that was added last. At the lowest level of detail, removes it if it is small.
    /// Also calculates the direction in which each vertex is moved to draw the outline: the mean of all normals at its position. With a different direction for
    /// each vertex, the outline would have gaps at hard edges.
    /// </summary>
    void End()
    {
        if (detail <= LowestDetail && IsSmall())
        {
            indices.RemoveRange(firstIndex, indices.Count - firstIndex);
            vertices.RemoveRange(firstVertex, vertices.Count - firstVertex);
            return;
        }
        var sums = new Dictionary<(int, int, int), Vector3>();
        foreach (var point in LastSurface)
        {
            var key = Key(point.Position);
            sums[key] = sums.GetValueOrDefault(key) + point.Normal;
        }
        foreach (ref var point in LastSurface) point.OutlineDirection = Curve.NormalizeOr(sums[Key(point.Position)], point.Normal);

        static (int, int, int) Key(Vector3 p) => ((int)MathF.Round(p.X * 5000), (int)MathF.Round(p.Y * 5000), (int)MathF.Round(p.Z * 5000));
    }

    bool IsSmall()
    {
        var (lowest, highest) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var point in LastSurface) (lowest, highest) = (Vector3.Min(lowest, point.Position), Vector3.Max(highest, point.Position));
        return Vector3.Distance(lowest, highest) < MinSurfaceSize;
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

        var start = vertices.Count;
        for (var u = 0; u < countU; u++)
            for (var v = 0; v < countV; v++)
                Add(points[u, v], Curve.NormalizeOr(sums[u, v], Vector3.UnitY), color?.Invoke(u, v) ?? Brush.ColorAt(v / (countV - 1f)), PatternCoordinates(u, v));
        for (var u = 0; u < cells; u++)
            for (var v = 0; v < countV - 1; v++)
            {
                var next = (u + 1) % countU;
                AddQuad(start + u * countV + v, start + next * countV + v, start + next * countV + v + 1, start + u * countV + v + 1, inward);
            }

        // Returns the texture coordinates for a pattern. On a closed surface, such as a tube, the pattern is followed by its mirror image, so that there is no
        // seam. Each surface begins at a different point of the pattern.
        Vector2 PatternCoordinates(int u, int v)
        {
            if (Brush.Strokes == Strokes.None) return noTexture;
            if (Brush.RepeatsAlong > 0) return new Vector2(Brush.RepeatsAlong * v / (countV - 1f), (int)Brush.Strokes + 0.45f - 0.4f * MathF.Abs(2f * u / countU - 1));
            var around = closed ? (1 - MathF.Abs(2 * (u * MathF.Ceiling(Brush.Spread) / countU % 1) - 1)) * MathF.Min(1, Brush.Spread) : u * Brush.Spread / (countU - 1f);
            return new Vector2(around + firstVertex * 0.37f % 1, (int)Brush.Strokes + float.Lerp(Brush.PatternStart, 0.98f, v / (countV - 1f)));
        }

        void MergePole(int v)
        {
            if ((points[0, v] - points[countU / 2, v]).Length() > 1e-5f) return;
            var sum = Vector3.Zero;
            for (var u = 0; u < countU; u++) sum += sums[u, v];
            for (var u = 0; u < countU; u++) sums[u, v] = sum;
        }
    }

    /// <summary>Adds a grid of flat faces with hard edges.</summary>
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
                var start = vertices.Count;
                Add(points[u, v], normal, Brush.ColorAt(v / (countV - 1f)));
                Add(points[next, v], normal, Brush.ColorAt(v / (countV - 1f)));
                Add(points[next, v + 1], normal, Brush.ColorAt((v + 1) / (countV - 1f)));
                Add(points[u, v + 1], normal, Brush.ColorAt((v + 1) / (countV - 1f)));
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

    void Add(Vector3 position, Vector3 normal, Vector3 color, Vector2? patternCoordinates = null)
    {
        position = Vector3.Transform(position, Transform);
        normal = Curve.NormalizeOr(Vector3.TransformNormal(normal, Transform), Vector3.UnitY);
        vertices.Add(new Vertex
        {
            Position = position, Normal = normal, OutlineDirection = normal, OutlineWidth = Brush.OutlineWidth * (OutlineFactorAt?.Invoke(position) ?? 1),
            Uv = TextureCoordinatesAt?.Invoke(position) ?? patternCoordinates ?? noTexture, Color = color, Matter = Brush.Matter, Softness = Brush.Softness, Weights = WeightsAt(position),
        });
    }

    void AddQuad(int a, int b, int c, int d, bool inward)
    {
        // A transform that mirrors would turn the triangles inside out, so reverse their order.
        if (inward == Transform.GetDeterminant() < 0) (b, d) = (d, b);
        AddTriangle(a, b, c);
        AddTriangle(a, c, d);
    }

    void AddTriangle(int a, int b, int c)
    {
        var (one, two, three) = (vertices[a], vertices[b], vertices[c]);
        if (one.Position == two.Position || two.Position == three.Position || one.Position == three.Position) return;
        if (detail <= LowestDetail && one.Normal.Y + two.Normal.Y + three.Normal.Y < -2.7f) return;
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    struct Vertex
    {
        public Vector3 Position, Normal, Color;

        /// <summary>Direction in which the shader moves the vertex to draw the outline.</summary>
        public Vector3 OutlineDirection;
        public float OutlineWidth;

        public Vector2 Uv;
        public Matter Matter;
        public float Softness;
        public SkinWeights Weights;
    }
}
