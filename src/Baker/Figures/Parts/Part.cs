namespace Baker.Figures;

/// <summary>A piece of hair, dress or gear. Its properties are the attributes that a unit's page may give it.</summary>
abstract class Part
{
    /// <summary>Hers whatever she wears: hair and what is in it.</summary>
    public virtual bool IsOwn => false;

    public abstract void Build(Figure figure);

    /// <summary>Three strands, woven along a way of so many turns.</summary>
    /// <param name="way">Its middle, and where left and outside are, by the share of the way.</param>
    protected static void Braid(Figure figure, float turns, Func<float, (Vector3 Middle, Vector3 Aside, Vector3 Outward)> way, Func<float, float> thickness)
    {
        var stations = (int)(turns * (figure.Detail < 1 ? 6 : 12)) + 1;
        var rings = new Ring[stations];
        for (var strand = 0; strand < 3; strand++)
        {
            for (var i = 0; i < stations; i++)
            {
                var t = i / (stations - 1f);
                var ((middle, aside, outward), radius) = (way(t), thickness(t));
                var (turn, size) = ((t * turns + strand / 3f) * MathF.Tau, radius * 0.62f);
                rings[i] = new Ring(middle + aside * (MathF.Sin(turn) * radius * 0.62f) + outward * (MathF.Sin(2 * turn) * radius * 0.42f), size, size);
            }
            figure.Body.Loft(10, 1, way(0).Aside, rings, 0.6f, 0.6f);
            // Light lies on the whole braid, not on every turn of it.
            figure.Body.Soften(((way(0).Middle + way(0.5f).Middle) / 2) with { X = 0, Z = 0 }, _ => 0.35f);
        }
    }

    /// <summary>A ribbon along a way, creased from end to end and cut aslant.</summary>
    protected static void Streamer(MeshBuilder mesh, Vector3 across, ReadOnlySpan<Ring> way)
    {
        var last = way[^1];
        var tip = last.Center + last.Width * (Vector3.Normalize(last.Center - way[^2].Center) * 0.9f + across * 0.35f);
        mesh.Brush = mesh.Brush with { Strokes = Strokes.Drape, Spread = 1 };
        mesh.Loft(8, 2, across, [.. way, last with { Center = tip, Width = last.Width * 0.5f }], 0.4f, 0.2f);
    }

    /// <summary>A soft roll of fur round a closed way, whose tufts end in points above and below.</summary>
    /// <param name="way">Its middle by the angle, and where up and outside are.</param>
    protected static void Tufts(MeshBuilder mesh, int count, float height, float thickness, Func<float, (Vector3 Middle, Vector3 Up, Vector3 Outward)> way)
    {
        const int rows = 11;
        var color = mesh.Brush.Color;
        var (above, below) = (Tips(3), Tips(8));
        mesh.Brush = mesh.Brush with { Strokes = Strokes.Fur, Spread = MathF.Max(1, count / 9) };
        mesh.Grid(count * 4, rows, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(float.Lerp(2.3f, -2.3f, v / (rows - 1f)));
            var tip = Curve.Step(0.6f, 1, MathF.Abs(sin)) * (v < rows / 2 ? above : below)[u];
            // All are brushed one way.
            var (middle, up, outward) = way((u + MathF.Max(0, 3 * tip)) * MathF.PI / (2 * count));
            // Thicker here and thinner there, as no fur is cut with a lathe.
            var full = 1 + 0.13f * MathF.Sin(u * 0.45f) * MathF.Sin(u * 0.19f + 1);
            return middle + up * (height * sin * (full + tip)) + outward * (cos * thickness * 1.15f * full);
        }, closed: true, (_, _) => color);
        // Light goes round the whole band, not round each tuft, and comes from above on all sides, or it would end in one hard line.
        mesh.Soften((way(0).Middle + way(MathF.PI).Middle) / 2 - way(0).Up * 0.20f, _ => 0.85f);

        // Broad tufts are long, and narrow ones look out between them.
        float[] Tips(int seed)
        {
            var (tips, dice) = (new float[count * 4], new Random(seed));
            for (int from = 0, width; from < tips.Length; from += width)
            {
                width = Math.Min(2 + (int)(6 * MathF.Pow(dice.NextSingle(), 2)), tips.Length - from);
                for (var i = 0; i < width; i++) tips[from + i] = 0.11f * width * (1 - MathF.Abs(2f * i / width - 1)) - 0.10f;
            }
            return tips;
        }
    }

    /// <summary>Sews her crest on what was built last: a piece of that cloth once more, a little above it.</summary>
    /// <param name="yaw">The angle of its middle, and how far it reaches to both sides of that.</param>
    /// <param name="from">Between which shares of the way down it lies.</param>
    protected static void SewCrest(Figure figure, ReadOnlySpan<Ring> cloth, float yaw, float half, float from, float until, Func<float, float, Vector3, Vector3> warp, Func<float, float, float> shade)
    {
        const int columns = 17, rows = 10;
        var (mesh, path, off) = (figure.Body, Ring.Smooth(cloth, 3), 0.006f + 0.012f * (1 - figure.Detail));
        var (top, bottom) = (Ring.Along(path, from).Center, Ring.Along(path, until).Center);
        mesh.Picture = point => new Vector2(Math.Clamp(0.5f - Aside(point) / 2, 0.02f, 0.98f),
            (int)Strokes.Crest + Math.Clamp((top.Y - point.Y) / (top.Y - bottom.Y), 0.02f, 0.98f));
        mesh.Grid(columns, rows, (u, v) =>
        {
            var (angle, share) = At(u, v);
            // Its rim goes under the cloth, or one would see a patch.
            var ring = Ring.Along(path, share).Wider(u % (columns - 1) == 0 || v % (rows - 1) == 0 ? -0.004f : off);
            return warp(angle, share, ring.Center + new Vector3(MathF.Sin(angle) * ring.Width, 0, MathF.Cos(angle) * ring.Depth));
        }, closed: false, (u, v) =>
        {
            var (angle, share) = At(u, v);
            return mesh.Brush.At(share, shade(angle, share));
        });
        mesh.Picture = null;
        // Where it goes under the cloth it looks as that does, or the rim would catch light.
        mesh.Soften((top + bottom) / 2, point => Curve.Step(0.8f, 1, MathF.Abs(Aside(point))));

        // From -1 to 1.
        float Aside(Vector3 point) => (MathF.Atan2(point.X - (top.X + bottom.X) / 2, point.Z) - yaw) / half;
        (float Angle, float Share) At(int u, int v) => (yaw + half * (2 * u / (columns - 1f) - 1), float.Lerp(from, until, v / (rows - 1f)));
    }

    protected static Vector3 Darker(Vector3 color, float share = 0.72f) => color * new Vector3(share, share * 0.94f, share * 1.04f);
}
