using System.Globalization;
using System.Text;

namespace Baker.Figures;

enum EyeCut { Almond, Round, Long, Drooping, Heavy, Sharp }

/// <summary>The outline of an open eye, from its inner corner to the outer one. Lower is larger.</summary>
/// <param name="Lid">How high the upper lid is bent near either corner.</param>
/// <param name="Below">The same of the lower one.</param>
/// <param name="Wing">How far the lashes reach out, and up.</param>
readonly record struct EyeOutline(Vector2 Inner, Vector2 Outer, Vector2 Lid, Vector2 Below, Vector2 Wing)
{
    public static EyeOutline Of(EyeCut cut) => cut switch
    {
        EyeCut.Round => new(new(-28, 8), new(29, -1), new(-37, -39), new(29, 26), new(8, -7)),
        EyeCut.Long => new(new(-33, 8), new(35, -5), new(-29, -33), new(23, 17), new(12, -6)),
        EyeCut.Drooping => new(new(-30, 4), new(33, 6), new(-34, -32), new(23, 23), new(8, 2)),
        EyeCut.Heavy => new(new(-33, 7), new(34, -2), new(-20, -22), new(22, 18), new(11, -4)),
        EyeCut.Sharp => new(new(-33, 12), new(33, -12), new(-20, -34), new(23, 11), new(13, -9)),
        _ => new(new(-30, 8), new(31, -6), new(-27, -36), new(24, 16), new(10, -7)),
    };

    public string White => FormattableString.Invariant(
        $"M{Inner.X},{Inner.Y} C{Inner.X + 8},{Lid.X} {Outer.X - 22},{Lid.Y} {Outer.X},{Outer.Y} C{Outer.X - 6},{Below.Y} {Inner.X + 24},{Below.X} {Inner.X},{Inner.Y}Z");

    /// <summary>What the lid throws its shadow on.</summary>
    public string LidShade => FormattableString.Invariant(
        $"M{Inner.X - 9},{Inner.Y} V-60 H{Outer.X + 9} V{Outer.Y} C{Outer.X - 22},{Lid.Y + 13} {Inner.X + 10},{Lid.X + 13} {Inner.X - 9},{Inner.Y}Z");

    /// <summary>Thin at the inner corner, thick where they sweep out.</summary>
    public string Lashes => FormattableString.Invariant(
        $"M{Inner.X - 2},{Inner.Y + 1} C{Inner.X + 6},{Lid.X - 4} {Outer.X - 22},{Lid.Y - 8} {Outer.X + 2},{Outer.Y - 4} L{Outer.X + Wing.X},{Outer.Y + Wing.Y - 2} C{Outer.X + 7},{Outer.Y + 1} {Outer.X + 4},{Outer.Y + 5} {Outer.X - 1},{Outer.Y + 4} C{Outer.X - 20},{Lid.Y + 6} {Inner.X + 11},{Lid.X + 2} {Inner.X - 2},{Inner.Y + 1}Z");

    /// <summary>A few longer ones at the outer corner.</summary>
    public string LongLashes
    {
        get
        {
            var path = new StringBuilder();
            foreach (var (t, length) in ((float, float)[])[(0.70f, 10), (0.84f, 13)])
            {
                var (root, next) = (OnLid(t), OnLid(t + 0.06f));
                var tip = next + new Vector2(0.62f, -0.78f) * length;
                path.Append(CultureInfo.InvariantCulture, $"M{root.X},{root.Y} Q{next.X + 1},{next.Y - 3} {tip.X},{tip.Y} Q{next.X + 4},{next.Y - 1} {next.X + 1},{next.Y + 1}Z");
            }
            return path.ToString();
        }
    }

    /// <summary>The fold above the lid.</summary>
    public string Fold => FormattableString.Invariant($"M{Inner.X + 9},{Lid.X - 2} C{Inner.X + 26},{Lid.X - 14} {Outer.X - 20},{Lid.Y - 8} {Outer.X - 2},{Outer.Y - 16}");

    public string LowerLashes => FormattableString.Invariant($"M{Inner.X + 18},{Inner.Y + (Below.X - Inner.Y) * 0.62f} C{Inner.X + 34},{Below.X * 0.88f} {Outer.X - 16},{Below.Y} {Outer.X - 4},{Outer.Y + 10}");

    /// <summary>A point of the upper lid, from the inner corner (0) to the outer one (1).</summary>
    Vector2 OnLid(float t)
    {
        var rest = 1 - t;
        return rest * rest * rest * Inner + 3 * rest * rest * t * new Vector2(Inner.X + 8, Lid.X) + 3 * rest * t * t * new Vector2(Outer.X - 22, Lid.Y) + t * t * t * Outer;
    }
}
