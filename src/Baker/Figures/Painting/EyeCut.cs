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

    /// <summary>Thin at the inner corner, thick where they sweep out.</summary>
    public string Lashes => FormattableString.Invariant(
        $"M{Inner.X - 2},{Inner.Y + 1} C{Inner.X + 6},{Lid.X - 4} {Outer.X - 22},{Lid.Y - 8} {Outer.X + 2},{Outer.Y - 4} L{Outer.X + Wing.X},{Outer.Y + Wing.Y - 2} C{Outer.X + 7},{Outer.Y + 1} {Outer.X + 4},{Outer.Y + 5} {Outer.X - 1},{Outer.Y + 4} C{Outer.X - 20},{Lid.Y + 6} {Inner.X + 11},{Lid.X + 2} {Inner.X - 2},{Inner.Y + 1}Z");

    /// <summary>The fold above the lid.</summary>
    public string Fold => FormattableString.Invariant($"M{Inner.X + 9},{Lid.X - 2} C{Inner.X + 26},{Lid.X - 14} {Outer.X - 20},{Lid.Y - 8} {Outer.X - 2},{Outer.Y - 16}");

    public string LowerLashes => FormattableString.Invariant($"M{Inner.X + 18},{Inner.Y + (Below.X - Inner.Y) * 0.62f} C{Inner.X + 34},{Below.X * 0.88f} {Outer.X - 16},{Below.Y} {Outer.X - 4},{Outer.Y + 10}");
}
