using Baker.Figures;
using SkiaSharp;

namespace Baker.Paintings;

/// <summary>One layer of a painting. Its properties are the attributes of its element.</summary>
abstract class Coat
{
    /// <summary>Where the light comes from that edges and cuts are painted in.</summary>
    protected static readonly Vector2 ToSun = Vector2.Normalize(new(-0.5f, 0.85f));

    Vector2[]? way;

    public Vector3 Color { get; set; }

    /// <summary>How much of what lies below it covers.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Another number, another throw of the dice.</summary>
    public int Seed { get; set; }

    /// <summary>From where to where it lies, away from the middle; it fades at both ends over the third number.</summary>
    public float[] Within { get; set; } = [0, 1000, 1];

    /// <summary>"x z, x z …": lies only beside that way, up to so many units to each side, with edges that stray.</summary>
    public string Along { get; set; } = "";
    public float Wide { get; set; } = 1;

    public abstract void Paint(Sheet sheet);

    protected static SKPath Outline(string path) => SKPath.ParseSvgPathData(path) ?? throw new InvalidDataException($"\"{path}\" is no outline");

    /// <summary>How much of it lies there, from 0 to 1.</summary>
    protected float Reach(Vector2 place)
    {
        var (far, fade) = (place.Length(), Within.Length > 2 ? Within[2] : 1);
        var reach = (Within[0] <= 0 ? 1 : Curve.Step(Within[0] - fade / 2, Within[0] + fade / 2, far)) * Curve.Step(Within[1] + fade / 2, Within[1] - fade / 2, far);
        if (Along == "" || reach <= 0) return reach;
        way ??= Array.ConvertAll(AttributeReader.ParseRows(Along), point => new Vector2(point[0], point[1]));
        var apart = float.MaxValue;
        for (var i = 1; i < way.Length; i++)
        {
            var step = way[i] - way[i - 1];
            var share = Math.Clamp(Vector2.Dot(place - way[i - 1], step) / step.LengthSquared(), 0, 1);
            apart = MathF.Min(apart, Vector2.Distance(place, way[i - 1] + step * share));
        }
        return reach * Curve.Step(0.15f, -0.15f, apart - Wide + (Noise.Hills(place * 1.3f, Seed + 91, 4) - 0.5f) * MathF.Min(1.6f, Wide * 1.2f));
    }
}
