namespace Baker.Figures;

/// <summary>The outline of an open eye, from its inner corner to the outer one. Lower is larger.</summary>
/// <param name="Lid">How high the upper lid is bent near either corner.</param>
/// <param name="Below">The same of the lower one.</param>
/// <param name="Wing">How far the lashes reach out, and up.</param>
readonly record struct EyeOutline(Vector2 Inner, Vector2 Outer, Vector2 Lid, Vector2 Below, Vector2 Wing)
{
    public static EyeOutline Of(EyeCut cut) => cut switch
    {
        EyeCut.Round => new(new(-29, 8), new(31, 3), new(-58, -54), new(31, 29), new(7, -5)),
        EyeCut.Long => new(new(-34, 9), new(38, -6), new(-34, -45), new(23, 20), new(10, -9)),
        EyeCut.Drooping => new(new(-30, 2), new(33, 10), new(-52, -40), new(23, 29), new(8, 3)),
        EyeCut.Heavy => new(new(-32, 3), new(34, -3), new(-38, -38), new(27, 26), new(11, -4)),
        EyeCut.Sharp => new(new(-32, 12), new(35, -12), new(-30, -50), new(26, 17), new(14, -12)),
        _ => new(new(-31, 7), new(32, -2), new(-46, -50), new(26, 25), new(10, -6)),
    };

    public string White => FormattableString.Invariant(
        $"M{Inner.X},{Inner.Y} C{Inner.X + 8},{Lid.X} {Outer.X - 22},{Lid.Y} {Outer.X},{Outer.Y} C{Outer.X - 6},{Below.Y} {Inner.X + 24},{Below.X} {Inner.X},{Inner.Y}Z");

    /// <summary>How high both lids are in the middle.</summary>
    public (float Upper, float Lower) Middle => (OnLid(0.5f).Y, (Inner.Y + Outer.Y + 3 * (Below.X + Below.Y)) / 8);

    /// <summary>What the lid throws its shadow on.</summary>
    public string LidShade => FormattableString.Invariant(
        $"M{Inner.X - 9},{Inner.Y} V-60 H{Outer.X + 9} V{Outer.Y} C{Outer.X - 22},{Lid.Y + 13} {Inner.X + 10},{Lid.X + 13} {Inner.X - 9},{Inner.Y}Z");

    /// <summary>Thin at the inner corner, thick where they sweep out, with a point of its own before the last.</summary>
    public string Lashes
    {
        get
        {
            var (root, tip) = (OnLid(0.84f), Outer + Wing);
            return FormattableString.Invariant(
                $"M{Inner.X - 2},{Inner.Y + 2} C{Inner.X + 6},{Lid.X - 5} {Outer.X - 25},{Lid.Y - 11} {root.X},{root.Y - 6} L{root.X + Wing.X * 0.6f},{root.Y - 7 + Wing.Y * 0.3f} L{Outer.X + 1},{Outer.Y - 5} Q{Outer.X + 5},{Outer.Y - 3} {tip.X},{tip.Y} Q{Outer.X + 7},{Outer.Y + 3} {Outer.X},{Outer.Y + 3} C{Outer.X - 20},{Lid.Y + 4} {Inner.X + 10},{Lid.X + 1} {Inner.X - 2},{Inner.Y + 2}Z");
        }
    }

    /// <summary>The fold above the lid.</summary>
    public (Vector2, Vector2, Vector2, Vector2) Fold => (new(Inner.X + 8, Inner.Y + (Lid.X - Inner.Y) * 0.66f), new(Inner.X + 22, Lid.X - 9), new(Outer.X - 18, Lid.Y - 9), new(Outer.X + 3, Outer.Y - 15));

    /// <summary>Only the outer half of the lower lid has a line, thicker toward the corner.</summary>
    public string LowerLashes => FormattableString.Invariant(
        $"M{Outer.X - 34},{Below.X * 0.80f} C{Outer.X - 22},{Below.Y * 0.92f} {Outer.X - 8},{Below.Y * 0.78f} {Outer.X},{Outer.Y + 1} L{Outer.X + 1},{Outer.Y + 6} C{Outer.X - 7},{Below.Y * 0.94f} {Outer.X - 20},{Below.Y} {Outer.X - 34},{Below.X * 0.80f}Z");

    /// <summary>A point of the upper lid, from the inner corner (0) to the outer one (1).</summary>
    Vector2 OnLid(float t)
    {
        var rest = 1 - t;
        return rest * rest * rest * Inner + 3 * rest * rest * t * new Vector2(Inner.X + 8, Lid.X) + 3 * rest * t * t * new Vector2(Outer.X - 22, Lid.Y) + t * t * t * Outer;
    }
}
