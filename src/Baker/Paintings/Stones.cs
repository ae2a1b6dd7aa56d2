using Baker.Models;

namespace Baker.Paintings;

/// <summary>Stones, tiles or boards with joints between them, worn edges, and light from one side.</summary>
sealed class Stones : PaintingLayer
{
    /// <summary>Arrangement: irregular, in rings around the center of the painting, or in rows along x.</summary>
    public Arrangement Laid { get; set; }

    /// <summary>Rotation of the rows from the x axis, in degrees.</summary>
    public float Turn { get; set; }

    /// <summary>Width of a stone, and its length along the ring or row, in meters.</summary>
    public float[] Across { get; set; } = [1, 1];

    /// <summary>
    /// Second color. Each stone has a random color between <see cref="PaintingLayer.Color"/> and this one. Null to give all stones the same color.
    /// </summary>
    public Vector3? To { get; set; }

    /// <summary>Color of the joints, which are the gaps between the stones.</summary>
    public Vector3 Joint { get; set; } = new(0.2f);

    /// <summary>Width of the joints, which are the gaps between the stones, in meters.</summary>
    public float Gap { get; set; } = 0.03f;

    /// <summary>Largest random change of the brightness of a stone, as a fraction.</summary>
    public float Vary { get; set; } = 0.06f;

    /// <summary>Width of the worn edge of each stone, in meters.</summary>
    public float Edge { get; set; } = 0.05f;

    /// <summary>Strength of the light and shadow on the worn edge, from 0 to 1.</summary>
    public float Relief { get; set; } = 0.22f;

    /// <summary>How much of the edges has broken off, from 0 to 1.</summary>
    public float Chipped { get; set; } = 0.5f;

    /// <summary>Fraction of the stones that have a crack.</summary>
    public float Cracked { get; set; } = 0.12f;

    /// <summary>Strength of the wood grain along boards, from 0 to 1.</summary>
    public float Grain { get; set; }

    public enum Arrangement { Loose, Rings, Rows }

    public override void Paint(Painting painting) => painting.ForEachPixel((i, position) =>
    {
        var fraction = OpacityAt(position) * Opacity;
        if (fraction <= 0) return;
        var (sin, cos) = MathF.SinCos(Curve.Radians(Turn));
        position = new Vector2(position.X * cos - position.Y * sin, position.X * sin + position.Y * cos);
        var shiftedPosition = position + new Vector2(Noise.HillsAt(position * 3, Seed + 5, 3) - 0.5f, Noise.HillsAt(position * 3, Seed + 9, 3) - 0.5f) * (0.10f * Chipped);
        var (stone, distance, toEdge) = FindStone(shiftedPosition);
        distance -= Chipped * 0.16f * Curve.Step(0.62f, 0.80f, Noise.HillsAt(position * 2.2f, Seed + 17, 3)) + Gap / 2;
        var (own, other) = (Noise.CellValue(stone, 1, Seed), Noise.CellValue(stone, 2, Seed));

        var color = Vector3.Lerp(Color, To ?? Color, other) * (1 + Vary * (own * 2 - 1));
        color *= 1 + 0.05f * (Curve.Step(0.47f, 0.53f, Noise.HillsAt(position * 1.9f + new Vector2(own * 50), Seed + 23)) - 0.5f);
        if (Grain > 0) color *= 1 - Grain * Curve.Step(0.52f, 0.66f, Noise.HillsAt(new Vector2(position.X * 0.7f + own * 90, position.Y * 17), Seed + 27, 3));
        if (other < Cracked) color *= 1 - 0.35f * CrackAt(position, stone);
        color *= 1 + Relief * Vector2.Dot(new(toEdge.X * cos + toEdge.Y * sin, toEdge.Y * cos - toEdge.X * sin), SunDirection) * Curve.Step(Edge, 0, distance);
        color = Vector3.Lerp(Joint, color, Curve.Step(-0.012f, 0.012f, distance));
        painting.Colors[i] = Vector3.Lerp(painting.Colors[i], color, fraction);
        painting.Joints[i] = MathF.Max(painting.Joints[i] * (1 - fraction), fraction * Curve.Step(0.14f, -0.01f, distance));
    });

    /// <summary>
    /// Returns the number of the stone at a position, the distance from the position to the edge of the stone in meters, and the direction to that edge.
    /// </summary>
    (int Stone, float Far, Vector2 ToEdge) FindStone(Vector2 position) => Laid switch
    {
        Arrangement.Rings => FindInRing(position),
        Arrangement.Rows => FindInRow(position),
        _ => FindIrregular(position),
    };

    (int, float, Vector2) FindIrregular(Vector2 position)
    {
        var scale = new Vector2(Across[0], Across[^1]);
        var gridPosition = position / scale;
        var (column, row) = ((int)MathF.Floor(gridPosition.X), (int)MathF.Floor(gridPosition.Y));
        var (nearest, stone, threshold) = (Vector2.Zero, (0, 0), float.MaxValue);
        for (var x = column - 1; x <= column + 1; x++)
            for (var y = row - 1; y <= row + 1; y++)
                if (Vector2.DistanceSquared(Middle(x, y), position) is var distance && distance < threshold) (nearest, stone, threshold) = (Middle(x, y), (x, y), distance);

        var (edge, direction) = (float.MaxValue, Vector2.UnitX);
        for (var x = stone.Item1 - 2; x <= stone.Item1 + 2; x++)
            for (var y = stone.Item2 - 2; y <= stone.Item2 + 2; y++)
            {
                if ((x, y) == stone) continue;
                var other = Middle(x, y);
                var ahead = Vector2.Normalize(other - nearest);
                if (Vector2.Dot((nearest + other) / 2 - position, ahead) is var distance && distance < edge) (edge, direction) = (distance, ahead);
            }
        return (stone.Item1 * 1013 + stone.Item2, edge, direction);

        Vector2 Middle(int x, int y) => new Vector2(x + 0.5f + (Noise.CellValue(x, y, Seed + 1) - 0.5f) * 0.72f, y + 0.5f + (Noise.CellValue(x, y, Seed + 2) - 0.5f) * 0.72f) * scale;
    }

    (int, float, Vector2) FindInRing(Vector2 position)
    {
        var distance = position.Length();
        var ring = (int)(distance / Across[0]);
        var middle = (ring + 0.5f) * Across[0];
        var count = Math.Max(1, (int)MathF.Round(middle * MathF.Tau / Across[^1]));
        var turn = (MathF.Atan2(position.X, position.Y) / MathF.Tau + 1 + Noise.CellValue(ring, 5, Seed)) * count;
        var outward = position / MathF.Max(distance, 0.001f);
        var along = new Vector2(outward.Y, -outward.X);
        return Nearest(ring * 1013 + (int)turn % count, distance - ring * Across[0], Across[0], outward, turn % 1 * distance * MathF.Tau / count, distance * MathF.Tau / count, along);
    }

    (int, float, Vector2) FindInRow(Vector2 position)
    {
        var row = (int)MathF.Floor(position.Y / Across[0]);
        var along = position.X / Across[^1] + Noise.CellValue(row, 5, Seed) * 7;
        var board = (int)MathF.Floor(along);
        return Nearest(row * 1013 + board, position.Y - row * Across[0], Across[0], Vector2.UnitY, (along - board) * Across[^1], Across[^1], Vector2.UnitX);
    }

    static (int, float, Vector2) Nearest(int stone, float up, float height, Vector2 upward, float right, float width, Vector2 rightward)
    {
        var (rise, side) = (MathF.Min(up, height - up), MathF.Min(right, width - right));
        return rise < side ? (stone, rise, up < height / 2 ? -upward : upward) : (stone, side, right < width / 2 ? -rightward : rightward);
    }

    /// <summary>Returns the strength of a crack at a position, from 0 to 1. It is a thin, uneven line that ends inside of the stone.</summary>
    float CrackAt(Vector2 position, int stone)
    {
        var (sin, cos) = MathF.SinCos(Noise.CellValue(stone, 3, Seed) * MathF.PI);
        var (along, across) = (position.X * cos + position.Y * sin, position.Y * cos - position.X * sin);
        var direction = (Noise.HillsAt(new Vector2(along * 2.2f, stone), Seed + 41, 4) - 0.5f) * 0.7f;
        var apart = MathF.Abs((across / Across[0] + Noise.CellValue(stone, 4, Seed)) % 1 - 0.5f) * Across[0];
        return Curve.Step(0.016f, 0.005f, MathF.Abs(apart - 0.2f - direction)) * Curve.Step(0.42f, 0.50f, Noise.HillsAt(new Vector2(along * 1.1f, stone + 0.5f), Seed + 43, 2));
    }
}
