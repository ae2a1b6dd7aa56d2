namespace Baker.Models;

/// <summary>A stone block with worn, lighter edges. Some corners are broken off.</summary>
sealed class Block : Shape
{
    /// <summary>How much lighter the edges are than the faces, as a fraction of the brightness.</summary>
    const float Pale = 0.16f;

    /// <summary>Half the size along each axis, in meters.</summary>
    public Vector3 Size { get; set; } = new(0.5f);
    public float Bevel { get; set; } = 0.03f;

    /// <summary>Largest depth of a broken corner, in meters; 0 for none.</summary>
    public float Broken { get; set; } = 0.12f;

    /// <summary>Seed for the random shape of the corners. Another number breaks off other corners.</summary>
    public int Seed { get; set; }

    public override void Build(MeshBuilder mesh)
    {
        var random = new Random(Seed + 5);
        List<(Vector3[] Corners, float Bright)> sides = [.. new[] { Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ }.SelectMany(axis => new[] { Side(axis), Side(-axis) })];
        int[] signs = [-1, 1];
        foreach (var a in signs)
            foreach (var b in signs)
            {
                Cut(sides, new Vector3(a, b, 0), Bevel, Pale);
                Cut(sides, new Vector3(0, a, b), Bevel, Pale);
                Cut(sides, new Vector3(a, 0, b), Bevel, Pale);
            }
        foreach (var x in signs)
            foreach (var y in signs)
                foreach (var z in signs)
                    if (random.NextSingle() is > 0.4f and var much && Broken > 0)
                        Cut(sides, new Vector3(x * (0.6f + random.NextSingle()), y * (0.6f + random.NextSingle()), z * (0.6f + random.NextSingle())), Bevel + Broken * much, Pale / 2);
        mesh.Faces(sides.Select(side => (side.Corners, Color * side.Bright)));

        (Vector3[], float) Side(Vector3 outward)
        {
            var right = outward.Y == 0 ? Vector3.UnitY : Vector3.UnitX;
            var up = Vector3.Cross(outward, right);
            return ([.. new[] { right + up, up - right, -right - up, right - up }.Select(corner => (corner + outward) * Size)], 1);
        }
    }

    /// <summary>Cuts off everything beyond a plane, and closes the gap with a new face.</summary>
    /// <param name="toward">Vector from the center to the edge or corner that is cut off.</param>
    /// <param name="depth">Distance from that edge or corner to the plane, in meters.</param>
    /// <param name="paler">How much lighter the new face is, as a fraction of the brightness.</param>
    void Cut(List<(Vector3[] Corners, float Bright)> sides, Vector3 toward, float depth, float paler)
    {
        var outward = Vector3.Normalize(toward);
        var planeDistance = Vector3.Dot(outward, new Vector3(MathF.Sign(toward.X), MathF.Sign(toward.Y), MathF.Sign(toward.Z)) * Size) - depth;
        var rim = new List<Vector3>();
        for (var i = sides.Count - 1; i >= 0; i--)
        {
            var kept = new List<Vector3>();
            var corners = sides[i].Corners;
            for (var k = 0; k < corners.Length; k++)
            {
                var (from, to) = (corners[k], corners[(k + 1) % corners.Length]);
                var (fromOver, toOver) = (Vector3.Dot(from, outward) - planeDistance, Vector3.Dot(to, outward) - planeDistance);
                if (fromOver <= 0) kept.Add(from);
                if (fromOver > 0 == toOver > 0) continue;
                var crossing = Vector3.Lerp(from, to, fromOver / (fromOver - toOver));
                kept.Add(crossing);
                rim.Add(crossing);
            }
            if (kept.Count < 3) sides.RemoveAt(i);
            else sides[i] = ([.. kept], sides[i].Bright);
        }
        if (rim.Count < 3) return;
        var middle = rim.Aggregate(Vector3.Zero, static (sum, corner) => sum + corner) / rim.Count;
        var right = Vector3.Normalize(rim[0] - middle);
        var up = Vector3.Cross(outward, right);
        sides.Add(([.. rim.OrderBy(corner => MathF.Atan2(Vector3.Dot(corner - middle, up), Vector3.Dot(corner - middle, right)))], 1 + paler));
    }
}
