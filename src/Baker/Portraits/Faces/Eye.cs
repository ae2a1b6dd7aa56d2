namespace Baker.Portraits;

/// <summary>An eye like an almond, with measures of its own: from the inner corner 1 outward, and 1 up to the lid.</summary>
/// <param name="Width">Less than 0 for the one that is farther away.</param>
/// <param name="Gaze">Where between its corners she looks.</param>
sealed record Eye(Ink Ink, Features Her, V Inner, double Width, double Height, double Rise, double Gaze)
{
    bool IsFar => Width < 0;

    /// <summary>How fine its lines are.</summary>
    double Fine => IsFar ? 0.82 : 1;

    /// <summary>Nearly black, and warmer where light comes through.</summary>
    string Lash => Lacquer.Times(Her.Skin.Shade, "#482838");

    public void Draw(Mood mood)
    {
        var (open, low) = (mood.Open * (1 - 0.06 * Math.Max(0, Her.Hood)), mood.Cheek * 0.2);
        var upper = Line((0, -0.04), (0.1, 0.4 * open), (0.3, 0.84 * open), (0.54, open), (0.8, 0.82 * open), (1, 0.3));
        var white = upper.Then(Line((1, 0.3), (0.88, 0 + low), (0.66, -0.2 + low), (0.38, -0.25 + low), (0.13, -0.16), (0, -0.04)));
        DrawLid(open);
        Ink.Fill(white, "#fffaf3");
        Ink.Inside(white, () =>
        {
            Ink.Wash(Curve.Disc(At(0.02, 0), 12, 9), Her.Skin.Light, 3, 0.4);
            DrawIris(mood);
            // The lid throws its shadow on all of it.
            Ink.Wash(upper.Then(upper.Map(static point => point + new V(2, 13)).Back()), Lash, 3, 0.62);
            DrawLights(mood);
        });
        Ink.Brush(Line((1.02, 0.3), (0.9, -0.01 + low), (0.68, -0.21 + low), (0.38, -0.27 + low), (0.14, -0.18)), 3.6 * Fine, Lash, 0.2, 0.3, opacity: 0.85);
        if (mood.Cheek > 0.4 && Her.Years == 0) Ink.Brush(Line((0.2, -0.42 + low), (0.5, -0.5 + low), (0.84, -0.28 + low)), 2.6, Her.Skin.SoftLine, 0.5, opacity: 0.45);
        DrawLashes(open);
    }

    /// <summary>The fold above it, the warmth round it, and what she paints there.</summary>
    void DrawLid(double open)
    {
        var gap = 0.24 - 0.13 * Her.Hood;
        var fold = Line((0.1, 0.56 * open + gap), (0.3, 0.98 * open + gap), (0.56, 1.12 * open + gap), (0.84, 0.94 * open + gap), (1.1, 0.5 * open + gap * 0.8));
        Ink.Wash(fold.Then(Line((1.1, 0.34), (0.5, 0.4), (0.1, 0.2))), Her.Skin.Shade, 5, 0.6);
        if (Her.Liner > 0) Ink.Wash(Line((0.62, 1.1 * open), (0.9, 1.04 * open), (1.24, 0.86), (1.1, 0.3), (0.92, 0.1), (0.8, 0.6)), Her.LinerColor, 4, 0.75 * Her.Liner);
        Ink.Brush(fold, (2.8 + 1.2 * Math.Max(0, Her.Hood)) * Fine, Her.Skin.Line, 0.6, opacity: 0.8);
    }

    /// <summary>One line of the brush: a hair at the inner corner, full over the iris, drawn out to a point beyond the other one.</summary>
    void DrawLashes(double open)
    {
        var (lashes, tip) = (Her.Lashes, (IsFar ? 1.08 : 1.12) + 0.06 * Her.Lashes);
        var inside = Line((-0.05, -0.1), (0.1, 0.38 * open), (0.3, 0.81 * open), (0.54, 0.96 * open), (0.8, 0.76 * open), (0.99, 0.24));
        var outside = Line((-0.05, -0.1), (0.08, 0.46 * open), (0.28, 0.96 * open), (0.54, open + 0.18), (0.82, 0.88 * open + 0.2), (1, 0.5 + 0.04 * lashes), (tip, 0.4 + 0.2 * lashes));
        Ink.Fill(outside.Then(Line((tip, 0.4 + 0.2 * lashes), (1.05, 0.28), (0.99, 0.24))).Then(inside.Back()), Lash);
        if (lashes < 0.15) return;
        foreach (var t in new[] { 0.66, 0.75, 0.84 })
        {
            var (root, along) = (outside.At(t), (outside.At(t + 0.04) - outside.At(t - 0.04)).Unit);
            var up = along.Left.Y < 0 ? along.Left : along.Left * -1;
            var far = (9 + 5 * lashes) * Fine;
            Ink.Brush(Curve.Through(root - up * 3, root + along * (far * 0.6) + up * (far * 0.25), root + along * far + up * (far * 0.8)), 4.6 * Fine, Lash, 0.05, 0.9);
        }
    }

    /// <param name="up">Laughing, not blinking.</param>
    public void Shut(bool up)
    {
        var lash = up ? Line((-0.04, -0.04), (0.14, 0.36), (0.48, 0.6), (0.82, 0.42), (1.04, 0.02), (1.14, -0.06)) : Line((-0.04, -0.04), (0.18, -0.18), (0.5, -0.26), (0.82, -0.12), (1.04, 0.1), (1.18, 0.26));
        Ink.Brush(lash, 9.5 * Fine, Lash, 0.62, 0.15);
        if (Her.Lashes > 0.15)
            foreach (var at in up ? new[] { 0.74, 0.88 } : [0.62, 0.76, 0.9])
                Ink.Brush(up ? Line((at, 0.46 - (at - 0.72) * 1.6), (at + 0.14, 0.5 - (at - 0.72) * 1.4)) : Line((at, -0.2 + (at - 0.62) * 0.7), (at + 0.1, -0.38 + (at - 0.62) * 0.8)), 4.4 * Fine, Lash, 0.1, 0.9);
        Ink.Brush(up ? Line((0.14, 0.8), (0.5, 0.98), (0.88, 0.78)) : Line((0.1, 0.4), (0.4, 0.52), (0.8, 0.5), (1.06, 0.46)), 2.8 * Fine, Her.Skin.Line, 0.5, opacity: 0.7);
    }

    /// <summary>What years leave under it and at its outer corner.</summary>
    public void Age()
    {
        Ink.Brush(Line((0.14, -0.46), (0.4, -0.64), (0.74, -0.52)), 2.6, Her.Skin.SoftLine, 0.4, opacity: 0.15 + 0.2 * Her.Years);
        if (IsFar) return;
        Ink.Brush(Line((1.24, 0.14), (1.34, 0.04), (1.42, -0.14)), 2.6, Her.Skin.SoftLine, 0.3, opacity: 0.4 * Her.Years);
        Ink.Brush(Line((1.28, 0.38), (1.39, 0.36), (1.5, 0.28)), 2.6, Her.Skin.SoftLine, 0.3, opacity: 0.4 * Her.Years);
    }

    void DrawIris(Mood mood)
    {
        var (at, rx, ry) = Iris(mood);
        Ink.Fill(Curve.Disc(at, rx, ry), Lacquer.Times(Her.Iris.Shade, "#9088a0"));
        Ink.Fill(Curve.Disc(at, rx - 2.6, ry - 2.6), "url(#iris)");
        // Light that has gone through it gathers at its lower edge.
        Ink.Wash(Curve.Disc(at + new V(0, ry * 0.52), rx * 0.6, ry * 0.3), Her.Iris.Light, 3, 0.85);
        Ink.Wash(Curve.Disc(at, rx * 0.44, ry * 0.46), "#160e24", 1);
    }

    void DrawLights(Mood mood)
    {
        var (at, rx, ry) = Iris(mood);
        // The large one lies below the lid, however low that is.
        var top = Math.Max(at.Y - ry * 0.4, At(0.44, 0.9 * mood.Open).Y + 10);
        Ink.Fill(Curve.Disc(new(at.X - rx * 0.34, top), rx * 0.24, ry * 0.22), "#fff");
        Ink.Fill(Curve.Disc(at + new V(rx * 0.4, ry * (0.38 - 0.2 * mood.Cheek)), rx * 0.12, ry * 0.11), "#fff", 0.85);
    }

    (V At, double Across, double Down) Iris(Mood mood)
    {
        var large = mood.Iris * Math.Sqrt(Math.Abs(Width) / (IsFar ? 68 : 110) * Height / 47);
        return (At(Gaze, 0.34 + 0.1 * mood.Cheek) + new V(mood.Look * (IsFar ? 0.7 : 0.9), 0), (IsFar ? 26 : 32) * large, 33 * large);
    }

    V At(double outward, double up) => new(Inner.X + outward * Width, Inner.Y - Rise * outward - up * Height);

    Curve Line(params (double Out, double Up)[] at)
        => Curve.Through(Array.ConvertAll(at, point => (Knot)At(point.Out, point.Up)));
}
