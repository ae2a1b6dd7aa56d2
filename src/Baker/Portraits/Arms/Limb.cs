namespace Baker.Portraits;

/// <summary>Shapes that read as one: a single outline round all of them, one shadow, one thin light.</summary>
sealed class Limb(params Curve[] parts)
{
    readonly Curve[] rings = [.. parts.Select(Ring)];

    /// <summary>All shapes as one area; each returns to its start, so what joins them has no width.</summary>
    public Curve Area => rings.Aggregate((all, next) => all.Then(next).Then(new([all.At(0)])));

    static Curve Ring(Curve part)
    {
        var one = part.IsClockwise ? part : part.Back();
        return one.Then(new([one.At(0)]));
    }

    /// <param name="root">Over how much of its length the outline of the first shape fades, so that an arm grows out of the shoulder.</param>
    public void Draw(Ink ink, Lacquer lacquer, double deep, double line = 5, string around = Ink.Line, Action? on = null, double root = 0)
    {
        foreach (var ring in rings) ink.Outline(ring, line * 1.5, around, ring == rings[0] ? root : 0);
        var area = Area;
        ink.Fill(area, lacquer.Light == "" ? lacquer.Color : lacquer.Light);
        ink.Inside(area, () =>
        {
            var unlit = lacquer.Light == "" ? area : area.Map(static point => point + new V(3, 2.4));
            ink.Fill(unlit, lacquer.Shade);
            ink.Inside(unlit, () => ink.Fill(area.Map(point => point - new V(deep, deep * 0.45)), lacquer.Color));
            on?.Invoke();
        });
    }
}
