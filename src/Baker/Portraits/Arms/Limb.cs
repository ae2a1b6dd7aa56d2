namespace Baker.Portraits;

/// <summary>Shapes that read as one: a single outline round all of them, one shadow, one thin light.</summary>
sealed class Limb(params Curve[] parts)
{
    readonly Curve[] rings = [.. parts.Select(Ring)];

    /// <summary>All shapes as one area; each returns to its start, so what joins them has no width.</summary>
    public Curve Area => rings.Aggregate((all, next) => all.Then(next).Then(new([all.At(0)])));

    public static Curve Line(params V[] at) => Text(at);

    public static Curve Round(params V[] at) => Curve.Closed(Text(at));

    public static Curve Sharp(params V[] at) => new([.. at, at[0]]);

    /// <summary>As pages write lines.</summary>
    public static string Text(V[] at) => string.Join(' ', at.Select(static point => FormattableString.Invariant($"{point.X:0.##},{point.Y:0.##}")));

    static Curve Ring(Curve part)
    {
        var turn = 0.0;
        for (var i = 0; i < 48; i++)
        {
            var (a, b) = (part.At(i / 48.0), part.At((i + 1) / 48.0));
            turn += a.X * b.Y - b.X * a.Y;
        }
        var one = turn < 0 ? part.Back() : part;
        return one.Then(new([one.At(0)]));
    }

    /// <summary>The outline fades where the first shape begins, so that an arm grows out of the shoulder.</summary>
    public void Draw(Ink ink, string color, string shade, double deep, double line, string around = Ink.Line,
        string light = "", double edge = 3, Action? on = null, double root = 0)
    {
        foreach (var ring in rings) ink.Outline(ring, line * 1.5, around, ring == rings[0] ? root : 0);
        var area = Area;
        ink.Fill(area, light == "" ? color : light);
        ink.Inside(area, () =>
        {
            var unlit = light == "" ? area : area.Map(p => p + new V(edge, edge * 0.8));
            ink.Fill(unlit, shade);
            ink.Inside(unlit, () => ink.Fill(area.Map(p => p - new V(deep, deep * 0.45)), color));
            on?.Invoke();
        });
    }
}
