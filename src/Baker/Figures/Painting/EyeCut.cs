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
        EyeCut.Round => new(new(-30, 7), new(31, -2), new(-30, -32), new(26, 24), new(10, -9)),
        EyeCut.Long => new(new(-35, 8), new(37, -6), new(-23, -26), new(20, 15), new(15, -8)),
        EyeCut.Drooping => new(new(-32, 3), new(35, 5), new(-27, -25), new(20, 21), new(11, 2)),
        EyeCut.Heavy => new(new(-35, 6), new(36, -3), new(-12, -14), new(20, 17), new(14, -5)),
        EyeCut.Sharp => new(new(-36, 12), new(35, -15), new(-12, -27), new(20, 8), new(17, -13)),
        _ => new(new(-33, 7), new(33, -8), new(-19, -27), new(21, 13), new(13, -8)),
    };

    public string White => FormattableString.Invariant(
        $"M{Inner.X},{Inner.Y} C{Inner.X + 8},{Lid.X} {Outer.X - 22},{Lid.Y} {Outer.X},{Outer.Y} C{Outer.X - 6},{Below.Y} {Inner.X + 24},{Below.X} {Inner.X},{Inner.Y}Z");

    public string Lashes => FormattableString.Invariant(
        $"M{Inner.X - 4},{Inner.Y + 3} C{Inner.X + 3},{Lid.X - 4} {Outer.X - 22},{Lid.Y - 8} {Outer.X + 2},{Outer.Y - 5} L{Outer.X + Wing.X + 2},{Outer.Y + Wing.Y - 4} C{Outer.X + 9},{Outer.Y + 2} {Outer.X + 5},{Outer.Y + 6} {Outer.X - 1},{Outer.Y + 5} C{Outer.X - 21},{Lid.Y + 10} {Inner.X + 14},{Lid.X + 5} {Inner.X - 4},{Inner.Y + 3}Z");

    /// <summary>The fold above the lid.</summary>
    public string Fold => FormattableString.Invariant($"M{Inner.X + 9},{Lid.X - 2} C{Inner.X + 26},{Lid.X - 14} {Outer.X - 20},{Lid.Y - 8} {Outer.X - 2},{Outer.Y - 16}");

    public string LowerLashes => FormattableString.Invariant($"M{Inner.X + 18},{Inner.Y + (Below.X - Inner.Y) * 0.62f} C{Inner.X + 34},{Below.X * 0.88f} {Outer.X - 16},{Below.Y} {Outer.X - 4},{Outer.Y + 10}");
}
