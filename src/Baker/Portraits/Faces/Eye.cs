namespace Baker.Portraits;

/// <summary>An eye with measures of its own: from the inner corner 1 outward, and 1 up to the lid.</summary>
/// <param name="Width">Less than 0 for the one that is farther away.</param>
/// <param name="Gaze">Where between its corners she looks.</param>
sealed record Eye(Ink Ink, Features Her, V Inner, double Width, double Height, double Rise, double Gaze)
{
    bool IsFar => Width < 0;

    /// <summary>How fine its lines are.</summary>
    double Fine => IsFar ? 0.8 : 1;

    public void Draw(Mood mood)
    {
        var (open, low) = (mood.Open, mood.Cheek * 0.22);
        var lid = open * (1 - 0.1 * Math.Max(0, Her.Hood));
        var upper = Line((0, 0.1), (0.07, 0.46 * open), (0.22, 0.84 * open), (0.48, lid), (0.78, 0.9 * lid), (1, 0.4));
        var white = upper.Then(Line((1, 0.4), (0.9, 0.08 + low), (0.66, -0.14 + low), (0.36, -0.16 + low), (0.12, -0.04), (0, 0.1)));
        DrawLid(open);
        Ink.Fill(white, "#fffaf4");
        Ink.Inside(white, () =>
        {
            Ink.Fill(Curve.Disc(At(0, 0.04), 9, 8), Her.Skin.Light, 0.3);
            DrawIris(mood);
            // The lid throws its shadow on all of it.
            Ink.Fill(upper.Then(upper.Map(static point => point + new V(3, 15)).Back()), "#2a1c52", 0.34);
            Ink.Fill(upper.Then(upper.Map(static point => point + new V(2, 9)).Back()), "#1c1440", 0.3);
            DrawLights(mood);
        });
        Ink.Brush(Line((1.02, 0.4), (0.93, 0.08 + low), (0.7, -0.14 + low), (0.4, -0.19 + low)), 5 * Fine, Lash, 0.16, 0.5);
        if (mood.Cheek > 0.4 && Her.Years == 0) Ink.Brush(Line((0.2, -0.36 + low), (0.5, -0.44 + low), (0.84, -0.22 + low)).Part(0.1, 0.75), 2.8, Her.Skin.SoftLine, 0.5, opacity: 0.5);
        DrawLashes(open, lid);
    }

    /// <summary>Nearly black, and warmer where light comes through.</summary>
    string Lash => Lacquer.Times(Her.Skin.Shade, "#3c2440");

    /// <summary>The fold above it, what lies below that in shadow, and what she paints there.</summary>
    void DrawLid(double open)
    {
        var gap = 0.22 - 0.13 * Her.Hood;
        var fold = Line((0.1, 0.8 * open + gap * 0.7), (0.3, 1.12 * open + gap * 0.8), (0.56, 1.2 * open + gap), (0.84, 1.08 * open + gap), (1.06, 0.78 * open + gap * 0.5));
        var below = Line((0, 0.1), (0.22, 0.84 * open), (0.48, open), (0.78, 0.9 * open), (1.1, 0.5));
        Ink.Fill(fold.Then(below.Back()), Her.Skin.Shade, 0.55);
        if (Her.Liner > 0) Ink.Brush(Line((0.5, 1.14 * open), (0.78, 1.12 * open), (1, 0.86), (IsFar ? 1.08 : 1.26, 0.9)), 15 * Fine, Her.LinerColor, 0.6, opacity: 0.85 * Her.Liner);
        Ink.Brush(fold, (3.6 + 1.6 * Math.Max(0, Her.Hood)) * Fine, Her.Skin.Line, 0.62, opacity: 0.8);
    }

    /// <summary>One dark mass: thin at the inner corner, heavy and drawn out at the other one.</summary>
    void DrawLashes(double open, double lid)
    {
        var (lashes, tip) = (Her.Lashes, IsFar ? 1.08 : 1.12 + 0.1 * Her.Lashes);
        var inside = Line((-0.04, 0), (0.07, 0.44 * open), (0.22, 0.82 * open), (0.48, 0.97 * lid), (0.78, 0.86 * lid), (0.98, 0.34));
        var outside = Line((-0.04, 0), (0.05, 0.54 * open), (0.2, 0.98 * open), (0.47, 1.06 * lid + 0.14), (0.8, 1.02 * lid + 0.14), (1.01, 0.62 + 0.1 * lashes), (tip, 0.44 + 0.34 * lashes));
        Ink.Fill(outside.Then(Line((tip, 0.44 + 0.34 * lashes), (1.04, 0.4), (0.98, 0.34))).Then(inside.Back()), Ink.Line);
        if (lashes < 0.15) return;
        foreach (var t in new[] { 0.6, 0.72 })
        {
            var (root, along) = (outside.At(t), (outside.At(t + 0.04) - outside.At(t - 0.04)).Unit);
            var up = along.Left.Y < 0 ? along.Left : along.Left * -1;
            var far = (11 + 9 * lashes) * Fine;
            Ink.Brush(Curve.Through(root - up * 3, root + along * (far * 0.6) + up * (far * 0.2), root + along * far + up * (far * 0.7)), 9 * Fine, Ink.Line, 0.05, 0.95);
        }
    }

    /// <param name="up">Laughing, not blinking.</param>
    public void Shut(bool up)
    {
        var lash = up ? Line((-0.04, 0.02), (0.14, 0.44), (0.46, 0.66), (0.8, 0.46), (1.04, 0.04), (1.14, -0.04)) : Line((-0.04, 0.02), (0.18, -0.14), (0.5, -0.24), (0.82, -0.1), (1.06, 0.14), (1.2, 0.28));
        Ink.Brush(lash, 16 * Fine, Ink.Line, 0.64, 0.2);
        if (Her.Lashes > 0.15)
            foreach (var at in up ? new[] { 0.72, 0.88 } : [0.62, 0.82])
                Ink.Brush(up ? Line((at, 0.5 - (at - 0.72) * 1.6), (at + 0.16, 0.52 - (at - 0.72) * 1.4)) : Line((at, -0.18 + (at - 0.62) * 0.6), (at + 0.12, -0.34 + (at - 0.62) * 0.7)), 7 * Fine, Ink.Line, 0.1, 0.9);
        Ink.Brush(up ? Line((0.14, 0.86), (0.5, 1.04), (0.88, 0.84)) : Line((0.1, 0.44), (0.4, 0.54), (0.8, 0.52), (1.06, 0.5)), 3.6 * Fine, Her.Skin.Line, 0.5, opacity: 0.7);
    }

    /// <summary>What years leave under it and at its outer corner.</summary>
    public void Age()
    {
        Ink.Brush(Line((0.14, -0.42), (0.4, -0.6), (0.74, -0.48)), 3, Her.Skin.SoftLine, 0.4, opacity: 0.2 + 0.25 * Her.Years);
        if (IsFar) return;
        Ink.Brush(Line((1.2, 0.2), (1.3, 0.08), (1.38, -0.12)), 3, Her.Skin.SoftLine, 0.3, opacity: 0.45 * Her.Years);
        Ink.Brush(Line((1.24, 0.42), (1.35, 0.4), (1.46, 0.3)), 3, Her.Skin.SoftLine, 0.3, opacity: 0.45 * Her.Years);
    }

    void DrawIris(Mood mood)
    {
        var (at, rx, ry) = Iris(mood);
        Ink.Fill(Curve.Disc(at, rx, ry), Lacquer.Times(Her.Iris.Shade, "#8878a0"));
        Ink.Fill(Curve.Disc(at, rx - 3.5, ry - 3.5), "url(#iris)");
        // Light that has gone through it gathers at its lower edge.
        Ink.Fill(Curve.Disc(at + new V(0, ry * 0.5), rx * 0.62, ry * 0.32), Her.Iris.Light, 0.6);
        Ink.Fill(Curve.Disc(at + new V(0, -1), rx * 0.42, ry * 0.46), "#120c2c");
    }

    void DrawLights(Mood mood)
    {
        var (at, rx, ry) = Iris(mood);
        // The large one lies below the lid, however low that is.
        var top = Math.Max(at.Y - ry * 0.42, At(0.44, 0.9 * mood.Open).Y + 13);
        Ink.Fill(Curve.Disc(new(at.X - rx * 0.36, top), rx * 0.27, ry * 0.25), "#fff");
        Ink.Fill(Curve.Disc(at + new V(rx * 0.42, ry * (0.4 - 0.2 * mood.Cheek)), rx * 0.15, ry * 0.13), "#fff", 0.9);
    }

    (V At, double Across, double Down) Iris(Mood mood)
    {
        var large = mood.Iris * Math.Sqrt(Math.Abs(Width) / (IsFar ? 70 : 120) * Height / 56);
        return (At(Gaze, 0.4 + 0.1 * mood.Cheek) + new V(mood.Look * (IsFar ? 0.8 : 1.1), 0), (IsFar ? 28 : 37) * large, 41 * large);
    }

    V At(double outward, double up) => new(Inner.X + outward * Width, Inner.Y - Rise * outward - up * Height);

    Curve Line(params (double Out, double Up)[] at)
        => Curve.Through(Array.ConvertAll(at, point => (Knot)At(point.Out, point.Up)));
}
