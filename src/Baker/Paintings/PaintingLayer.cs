using Baker.Models;
using SkiaSharp;

namespace Baker.Paintings;

/// <summary>One layer of a painting. Its properties are the attributes of its element.</summary>
abstract class PaintingLayer
{
    /// <summary>Direction toward the sun (x points right, z up), for the highlights and shadows of edges and carvings.</summary>
    protected static readonly Vector2 SunDirection = Vector2.Normalize(new(-0.5f, 0.85f));

    Vector2[]? path;

    public Vector3 Color { get; set; }

    /// <summary>Opacity of the layer, from 0 to 1.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Seed for everything random in the layer. Another number gives another result.</summary>
    public int Seed { get; set; }

    /// <summary>Ring around the center of the painting that the layer covers: inner radius, outer radius, and width of the soft edges, in meters.</summary>
    public float[] Within { get; set; } = [0, 1000, 1];

    /// <summary>Path that the layer follows: "x z, x z …", in meters. Empty for a layer that covers everything.</summary>
    public string Along { get; set; } = "";

    /// <summary>How far the layer extends on each side of the path, in meters.</summary>
    public float Wide { get; set; } = 1;

    public abstract void Paint(Painting painting);

    protected static SKPath ParsePath(string path) => SKPath.ParseSvgPathData(path) ?? throw new InvalidDataException($"\"{path}\" is not a valid SVG path");

    /// <summary>Returns the opacity of the layer at a position, from 0 to 1, before <see cref="Opacity"/> is applied.</summary>
    protected float OpacityAt(Vector2 position)
    {
        var (radius, fade) = (position.Length(), Within.Length > 2 ? Within[2] : 1);
        var reach = (Within[0] <= 0 ? 1 : Curve.Step(Within[0] - fade / 2, Within[0] + fade / 2, radius)) * Curve.Step(Within[1] + fade / 2, Within[1] - fade / 2, radius);
        if (Along == "" || reach <= 0) return reach;
        path ??= Array.ConvertAll(AttributeReader.ParseRows(Along, 2), point => new Vector2(point[0], point[1]));
        var distance = float.MaxValue;
        for (var i = 1; i < path.Length; i++)
        {
            var step = path[i] - path[i - 1];
            var fraction = Math.Clamp(Vector2.Dot(position - path[i - 1], step) / step.LengthSquared(), 0, 1);
            distance = MathF.Min(distance, Vector2.Distance(position, path[i - 1] + step * fraction));
        }
        return reach * Curve.Step(0.15f, -0.15f, distance - Wide + (Noise.HillsAt(position * 1.3f, Seed + 91, 4) - 0.5f) * MathF.Min(1.6f, Wide * 1.2f));
    }
}
