namespace Baker.Models;

/// <summary>
/// A piece of hair, clothing or equipment. Its properties are the attributes of its element in a character's definition file. Lengths are in model units,
/// angles in degrees.
/// </summary>
abstract class Part
{
    /// <summary>True if the character keeps this part in every outfit, such as hair and the ornaments in it. False if another outfit replaces it.</summary>
    public virtual bool IsInEveryOutfit => false;

    public abstract void Build(CharacterBuilder character);

    /// <summary>Adds a braid of three strands along a path.</summary>
    /// <param name="turns">How many times the strands wind around each other.</param>
    /// <param name="path">
    /// Returns the center of the braid and the directions to its side and to its outer surface, for a fraction (0 to 1) of its length.
    /// </param>
    /// <param name="thickness">Returns the radius for a fraction (0 to 1) of the length.</param>
    protected static void AddBraid(CharacterBuilder character, float turns, Func<float, (Vector3 Middle, Vector3 Aside, Vector3 Outward)> path, Func<float, float> thickness)
    {
        var stations = (int)(turns * (character.Detail < 1 ? 6 : 12)) + 1;
        var rings = new Ring[stations];
        for (var strand = 0; strand < 3; strand++)
        {
            for (var i = 0; i < stations; i++)
            {
                var t = i / (stations - 1f);
                var ((middle, sideways, outward), radius) = (path(t), thickness(t));
                var (angle, size) = ((t * turns + strand / 3f) * MathF.Tau, radius * 0.62f);
                rings[i] = new Ring(middle + sideways * (MathF.Sin(angle) * radius * 0.62f) + outward * (MathF.Sin(2 * angle) * radius * 0.42f), size, size);
            }
            character.Body.Loft(10, 1, path(0).Aside, rings, 0.6f, 0.6f);
            // Let the light fall on the braid as on one round shape, not on each turn of the strands.
            character.Body.RoundNormals(((path(0).Middle + path(0.5f).Middle) / 2) with { X = 0, Z = 0 }, _ => 0.35f);
        }
    }

    /// <summary>Adds a ribbon along a path, with creases along it and a slanted end.</summary>
    protected static void AddRibbon(MeshBuilder mesh, Vector3 across, ReadOnlySpan<Ring> path)
    {
        var last = path[^1];
        var tip = last.Center + last.Width * (Vector3.Normalize(last.Center - path[^2].Center) * 0.9f + across * 0.35f);
        mesh.Brush = mesh.Brush with { Strokes = Strokes.Drape, Spread = 1 };
        mesh.Loft(8, 2, across, [.. path, last with { Center = tip, Width = last.Width * 0.5f }], 0.4f, 0.2f);
    }

    /// <summary>Adds a roll of fur along a closed path, with pointed tufts above and below.</summary>
    /// <param name="path">Returns the center of the roll and the directions up and outward, for an angle in radians.</param>
    protected static void AddFur(MeshBuilder mesh, int count, float height, float thickness, Func<float, (Vector3 Middle, Vector3 Up, Vector3 Outward)> path)
    {
        const int rows = 11;
        var color = mesh.Brush.Color;
        var (above, below) = (Tips(3), Tips(8));
        mesh.Brush = mesh.Brush with { Strokes = Strokes.Fur, Spread = MathF.Max(1, count / 9) };
        mesh.Grid(count * 4, rows, (u, v) =>
        {
            var (sin, cos) = MathF.SinCos(float.Lerp(2.3f, -2.3f, v / (rows - 1f)));
            var tip = Curve.Step(0.6f, 1, MathF.Abs(sin)) * (v < rows / 2 ? above : below)[u];
            // Move the tips to one side, so that all tufts lean in the same direction.
            var (middle, up, outward) = path((u + MathF.Max(0, 3 * tip)) * MathF.PI / (2 * count));
            // Vary the thickness, as in real fur.
            var full = 1 + 0.13f * MathF.Sin(u * 0.45f) * MathF.Sin(u * 0.19f + 1);
            return middle + up * (height * sin * (full + tip)) + outward * (cos * thickness * 1.15f * full);
        }, closed: true, (_, _) => color);
        // Let the light fall on the roll of fur as on one round shape, not on each tuft. The center of this shape is below the roll, so that the top of the fur
        // is light on all sides.
        mesh.RoundNormals((path(0).Middle + path(MathF.PI).Middle) / 2 - path(0).Up * 0.20f, _ => 0.85f);

        // Returns the length of the tufts, with one value for each column of vertices. Wide tufts are long, and narrow ones are visible between them.
        float[] Tips(int seed)
        {
            var (tips, random) = (new float[count * 4], new Random(seed));
            for (int from = 0, width; from < tips.Length; from += width)
            {
                width = Math.Min(2 + (int)(6 * MathF.Pow(random.NextSingle(), 2)), tips.Length - from);
                for (var i = 0; i < width; i++) tips[from + i] = 0.11f * width * (1 - MathF.Abs(2f * i / width - 1)) - 0.10f;
            }
            return tips;
        }
    }

    /// <summary>
    /// Adds the character's crest, a large embroidered picture, to the cloth that was added last. The crest is a copy of an area of the cloth, a little in
    /// front of it.
    /// </summary>
    /// <param name="yaw">Angle of the crest's center, in radians.</param>
    /// <param name="half">Half the angle that the crest covers, in radians.</param>
    /// <param name="from">Upper end of the crest, as a fraction of the way down the cloth.</param>
    /// <param name="until">Lower end of the crest, as a fraction of the way down the cloth.</param>
    protected static void AddCrest(CharacterBuilder character, ReadOnlySpan<Ring> cloth, float yaw, float half, float from, float until, Func<float, float, Vector3, Vector3> warp,
        Func<float, float, float> light)
    {
        const int columns = 17, rows = 10;
        var (mesh, path, offset) = (character.Body, Ring.Smooth(cloth, 3), 0.006f + 0.012f * (1 - character.Detail));
        var (top, bottom) = (Ring.Interpolate(path, from).Center, Ring.Interpolate(path, until).Center);
        mesh.TextureCoordinatesAt = point => new Vector2(Math.Clamp(0.5f - Aside(point) / 2, 0.02f, 0.98f),
            (int)Strokes.Crest + Math.Clamp((top.Y - point.Y) / (top.Y - bottom.Y), 0.02f, 0.98f));
        mesh.Grid(columns, rows, (u, v) =>
        {
            var (angle, fraction) = At(u, v);
            // Put the border of the large embroidered picture (crest) behind the surface of the cloth. If the border was visible, the picture would look like a
            // patch.
            var ring = Ring.Interpolate(path, fraction).Wider(u % (columns - 1) == 0 || v % (rows - 1) == 0 ? -0.004f : offset);
            return warp(angle, fraction, ring.Center + new Vector3(MathF.Sin(angle) * ring.Width, 0, MathF.Cos(angle) * ring.Depth));
        }, closed: false, (u, v) =>
        {
            var (angle, fraction) = At(u, v);
            return mesh.Brush.ColorAt(fraction, light(angle, fraction));
        });
        mesh.TextureCoordinatesAt = null;
        // Near the border of the large embroidered picture (crest), use the same normals as on the cloth around it, so that the border is not lighter than the
        // cloth.
        mesh.RoundNormals((top + bottom) / 2, point => Curve.Step(0.8f, 1, MathF.Abs(Aside(point))));

        // Returns the horizontal position on the large embroidered picture (crest), from -1 (one edge) to 1 (the other).
        float Aside(Vector3 point) => (MathF.Atan2(point.X - (top.X + bottom.X) / 2, point.Z) - yaw) / half;
        (float Angle, float Share) At(int u, int v) => (yaw + half * (2 * u / (columns - 1f) - 1), float.Lerp(from, until, v / (rows - 1f)));
    }

    protected static Vector3 Darker(Vector3 color, float factor = 0.72f) => color * new Vector3(factor, factor * 0.94f, factor * 1.04f);
}
