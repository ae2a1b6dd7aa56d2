namespace Baker.Portraits;

/// <summary>An eye with measures of its own: from the inner corner 1 outward, and from the lower lid 1 up to the other one when it is wide open.</summary>
/// <param name="Width">Less than 0 for the one that is farther away.</param>
/// <param name="Gaze">Where between its corners she looks.</param>
sealed record Eye(Ink Ink, Features Her, V Inner, double Width, double Height, double Rise, double Gaze)
{
    bool IsFar => Width < 0;

    /// <summary>How fine its lines are.</summary>
    double Fine => IsFar ? 0.84 : 1;

    /// <summary>Nearly black, and warmer where light comes through.</summary>
    string Lash => Lacquer.Times(Her.Brow, "#8c7088");

    string Warm => Lacquer.Times(Her.Skin.Shade, "#a8585c");

    public void Draw(Mood mood)
    {
        var (open, low) = (mood.Open * (1 - 0.12 * Math.Max(0, Her.Hood)), mood.Cheek * 0.2);
        var upper = Upper(open);
        var white = upper.Then(Line((0.99, 0.4), (0.93, 0.18 + low), (0.78, 0.02 + low), (0.54, -0.03 + low * 1.15), (0.3, low), (0.12, 0.12 + low * 0.4), (0, 0.27)));
        DrawLid(open);
        Ink.Fill(white, "#fffaf5");
        Ink.Inside(white, () =>
        {
            DrawIris(mood);
            // The lid throws its shadow on all of it.
            Ink.Fill(upper.Then(upper.Map(static point => point + new V(2, 14)).Back()), "#3c2458", 0.34);
            DrawLights(mood, open);
        });
        Ink.Brush(Line((1, 0.4), (0.93, 0.16 + low), (0.78, 0 + low), (0.54, -0.05 + low * 1.15), (0.3, -0.02 + low)), 4.6 * Fine, Warm, 0.2, 0.5);
        if (low > 0.1 && Her.Years == 0) Ink.Brush(Line((0.24, -0.16 + low), (0.54, -0.21 + low), (0.82, -0.12 + low)), 2.2, Her.Skin.SoftLine, 0.5, opacity: 0.3);
        DrawLashes(open);
    }

    /// <summary>Lids that rise outward are fullest there, those that droop at the inner corner.</summary>
    Curve Upper(double open)
    {
        var full = 0.03 * Her.EyeTilt;
        return Line((0, 0.24), (0.07 + full * 0.4, 0.26 + 0.3 * open), (0.2 + full, 0.16 + 0.72 * open), (0.43 + full, 0.03 + 0.97 * open), (0.68 + full, 0.98 * open), (0.88 + full * 0.4, 0.16 + 0.68 * open), (0.99, 0.44));
    }

    /// <summary>The fold above it, what lies below that in shadow, and what she paints there.</summary>
    void DrawLid(double open)
    {
        var gap = 0.2 - 0.07 * Her.Hood;
        var fold = Line((0.14, 0.12 + 0.8 * open + gap), (0.42, 0.07 + open + gap), (0.7, 0.04 + open + gap), (0.94, 0.14 + 0.74 * open + gap), (1.06, 0.2 + 0.46 * open + gap));
        Ink.Fill(fold.Then(Upper(open).Back()), Her.Skin.Shade, 0.5);
        if (Her.Liner > 0) Ink.Brush(Line((0.5, 0.14 + open), (0.82, 0.24 + 0.8 * open), (1.06, 0.66), (IsFar ? 1.08 : 1.24, 0.72)), 18 * Fine, Her.LinerColor, 0.6, opacity: 0.8 * Her.Liner);
        Ink.Brush(fold, 3.2 * Fine, Her.Skin.Line, 0.6, opacity: 0.8);
    }

    /// <summary>One clean shape: fine at the inner corner, heavy and drawn out at the other one.</summary>
    void DrawLashes(double open)
    {
        var tip = IsFar ? new V(1.08, 0.5 + 0.06 * Her.Lashes) : new V(1.13 + 0.07 * Her.Lashes, 0.5 + 0.12 * Her.Lashes);
        var outside = Line((-0.04, 0.2), (0.04, 0.3 + 0.31 * open), (0.19, 0.25 + 0.74 * open), (0.42, 0.18 + 0.98 * open), (0.7, 0.21 + 0.98 * open), (0.92, 0.38 + 0.66 * open), (1.03, 0.36 + 0.36 * open), (tip.X, tip.Y));
        Ink.Fill(outside.Then(Line((tip.X, tip.Y), (1.05, 0.4), (0.985, 0.3))).Then(Upper(open).Back()), Lash);
        if (IsFar || Her.Lashes < 0.25) return;
        // A second, smaller point above the first.
        var second = (1.08 + 0.05 * Her.Lashes, 0.48 + 0.46 * open);
        Ink.Fill(Line((0.86, 0.34 + 0.68 * open), (0.98, 0.36 + 0.56 * open), second).Then(Line(second, (1.01, 0.3 + 0.36 * open), (0.94, 0.2 + 0.5 * open))), Lash);
    }

    /// <param name="up">Laughing, not blinking.</param>
    public void Shut(bool up)
    {
        var lash = up ? Line((-0.04, 0.12), (0.14, 0.44), (0.46, 0.62), (0.8, 0.46), (1.06, 0.1)) : Line((-0.04, 0.26), (0.18, 0.08), (0.5, 0), (0.82, 0.08), (1.04, 0.26), (1.16, 0.42));
        Ink.Brush(lash, 13 * Fine, Lash, 0.62, 0.3);
        if (Her.Lashes > 0.25) Ink.Brush(up ? Line((0.86, 0.38), (1, 0.36), (1.14, 0.44)) : Line((0.84, 0.08), (0.96, 0.06), (1.1, 0.13)), 7 * Fine, Lash, 0.1, 0.9);
        Ink.Brush(up ? Line((0.18, 0.74), (0.5, 0.88), (0.84, 0.72)) : Line((0.14, 0.48), (0.46, 0.42), (0.86, 0.52)), 3 * Fine, Her.Skin.Line, 0.5, opacity: 0.6);
    }

    /// <summary>What years leave under it and at its outer corner.</summary>
    public void Age()
    {
        Ink.Brush(Line((0.16, -0.16), (0.42, -0.27), (0.74, -0.2)), 2.8, Her.Skin.SoftLine, 0.4, opacity: 0.2 + 0.3 * Her.Years);
        if (IsFar) return;
        Ink.Brush(Line((1.18, 0.24), (1.27, 0.17), (1.33, 0.06)), 2.8, Her.Skin.SoftLine, 0.3, opacity: 0.5 * Her.Years);
        Ink.Brush(Line((1.21, 0.4), (1.3, 0.38), (1.38, 0.33)), 2.8, Her.Skin.SoftLine, 0.3, opacity: 0.5 * Her.Years);
    }

    void DrawIris(Mood mood)
    {
        var (at, rx, ry) = Iris(mood);
        Ink.Fill(Curve.Disc(at, rx, ry), Lacquer.Times(Her.Iris.Shade, "#a090b0"));
        Ink.Fill(Curve.Disc(at + new V(0, 1), rx - 3, ry - 3), "url(#iris)");
        Ink.Fill(Curve.Disc(at - new V(0, ry * 0.04), rx * 0.36, ry * 0.38), Lacquer.Times(Her.Iris.Shade, "#705880"));
        // Light that has gone through it gathers at its lower edge.
        Ink.Glow(at + new V(0, ry * 0.62), rx * 0.85, ry * 0.4, Her.Iris.Light, 1);
    }

    void DrawLights(Mood mood, double open)
    {
        var (at, rx, ry) = Iris(mood);
        // The large one lies below the lid, however low that is.
        var top = Math.Max(at.Y - ry * 0.42, At(0.44, open).Y + 15);
        Ink.Fill(Curve.Disc(new(at.X - rx * 0.34, top), rx * 0.29, ry * 0.25), "#fff");
        Ink.Fill(Curve.Disc(at + new V(rx * 0.44, ry * (0.4 - 0.2 * mood.Cheek)), rx * 0.15, ry * 0.13), "#fff", 0.95);
    }

    (V At, double Across, double Down) Iris(Mood mood)
    {
        var large = (0.35 + 0.65 * mood.Iris) * Math.Sqrt(Height / 74);
        return (At(Gaze, 0.46 + 0.06 * mood.Cheek) + new V(mood.Look * (IsFar ? 0.7 : 1), 0), (IsFar ? 29 : 38) * large, 42 * large);
    }

    V At(double outward, double up) => new(Inner.X + outward * Width, Inner.Y - Rise * outward - up * Height);

    Curve Line(params (double Out, double Up)[] at)
        => Curve.Through(Array.ConvertAll(at, point => (Knot)At(point.Out, point.Up)));
}
