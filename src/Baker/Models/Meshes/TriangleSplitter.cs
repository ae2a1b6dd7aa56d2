using System.Runtime.InteropServices;

namespace Baker.Models;

/// <summary>
/// Splits large triangles. The light of lamps is only calculated at vertices, so a lamp above the middle of a large triangle would not light it.
/// </summary>
static class TriangleSplitter
{
    /// <summary>
    /// Splits edges until none is longer than <paramref name="longest"/>. Neighboring triangles split their common edge at the same point, so the mesh has no
    /// gaps.
    /// </summary>
    public static (MeshVertex[] Vertices, int[] Indices) Split(float longest, (MeshVertex[] Vertices, int[] Indices) mesh)
    {
        var vertices = mesh.Vertices.ToList();
        var indices = new List<int>();
        var middles = new Dictionary<(int, int), int>();
        for (var i = 0; i < mesh.Indices.Length; i += 3) Add(mesh.Indices[i], mesh.Indices[i + 1], mesh.Indices[i + 2]);
        return ([.. vertices], [.. indices]);

        void Add(int a, int b, int c)
        {
            var (ab, bc, ca) = (Length(a, b), Length(b, c), Length(c, a));
            if (bc > ab && bc >= ca) (a, b, c) = (b, c, a);
            else if (ca > ab) (a, b, c) = (c, a, b);
            if (Length(a, b) <= longest)
            {
                indices.AddRange([a, b, c]);
                return;
            }
            var middle = Middle(a, b);
            Add(a, middle, c);
            Add(middle, b, c);
        }

        float Length(int a, int b) => Vector3.Distance(vertices[a].Position, vertices[b].Position);

        int Middle(int a, int b)
        {
            ref var known = ref CollectionsMarshal.GetValueRefOrAddDefault(middles, (Math.Min(a, b), Math.Max(a, b)), out var exists);
            if (exists) return known;
            known = vertices.Count;
            vertices.Add(Average(vertices[a], vertices[b]));
            return known;
        }
    }

    static MeshVertex Average(in MeshVertex a, in MeshVertex b) => a with
    {
        Position = (a.Position + b.Position) / 2,
        Normal = Average(a.Normal, b.Normal),
        Line = Average(a.Line, b.Line),
        Uv = (a.Uv + b.Uv) / 2,
        Color = Average(a.Color, b.Color),
    };

    /// <summary>Returns a number whose four bytes are each the average of the same bytes in <paramref name="a"/> and <paramref name="b"/>.</summary>
    static uint Average(uint a, uint b) => (a & b) + (((a ^ b) & 0xFEFEFEFE) >> 1);
}
