namespace Baker.Portraits;

/// <summary>An eye with measures of its own: from the inner corner 1 outward, and 1 up to the lid.</summary>
/// <param name="Width">Less than 0 for the one that is farther away.</param>
/// <param name="Gaze">Where between its corners she looks.</param>
sealed record Eye(Ink Ink, Features Her, V Inner, double Width, double Height, double Rise, double Gaze)
{
    bool IsFar => Width < 0;

    public void Draw(Mood mood)
    {
        var (open, low, lid) = (mood.Open, mood.Cheek * 0.2, 1 - 0.1 * Math.Max(0, Her.Hood));
        var upper = Line((0, 0.16), (0.05, 0.46 * open), (0.19, 0.81 * open), (0.44, open * lid), (0.74, 0.98 * open * lid), (1, 0.54));
        var white = upper.Then(Line((1, 0.54), (0.9, 0.18 + low), (0.66, -0.1 + low), (0.36, -0.15 + low), (0.12, -0.01), (0, 0.16)));
        var gap = 0.2 - 0.12 * Her.Hood;
        var fold = Line((0.12, 0.84 * open + gap * 0.6), (0.32, 1.14 * open + gap * 0.8), (0.58, 1.24 * open + gap), (0.84, 1.14 * open + gap), (1.04, 0.88 - 0.06 * Her.Hood));
        Ink.Fill(upper.Then(fold.Back()), Her.Skin.Shade, 0.42);
        if (Her.Liner > 0) Ink.Brush(Line((0.56, 1.22 * open), (0.8, 1.2 * open), (1, 0.96), (IsFar ? 1.1 : 1.26, 1.06)), IsFar ? 8 : 11, Her.LinerColor, 0.55, opacity: Her.Liner);
        Ink.Fill(white, "#fffaf2");
        Ink.Inside(white, () => DrawIris(upper, mood));
        Ink.Brush(fold, 3 + 1.6 * Math.Max(0, Her.Hood), Her.Skin.SoftLine, 0.6);
        Ink.Brush(Line((1, 0.52), (0.9, 0.16 + low), (0.66, -0.12 + low), (0.36, -0.17 + low)), 3.4, Her.Skin.Line, 0.2, 0.4);
        if (mood.Cheek > 0.4 && Her.Years == 0) Ink.Brush(Line((0.2, -0.36 + low), (0.5, -0.42 + low), (0.84, -0.2 + low)), 2.8, Her.Skin.SoftLine, 0.5, opacity: 0.6);
        DrawLashes(open, lid);
    }

    /// <summary>Thin at the inner corner, heavy and drawn out at the other one.</summary>
    void DrawLashes(double open, double lid)
    {
        var lashes = Her.Lashes;
        var lash = Line((-0.02, 0.1), (0.04, 0.48 * open), (0.18, 0.86 * open), (0.44, 1.09 * open * lid), (0.74, 1.09 * open * lid), (0.97, 0.6 + 0.14 * lashes), (IsFar ? 1.07 : 1.08 + 0.12 * lashes, 0.42 + 0.42 * lashes));
        Ink.Fill(Ink.Stroke(lash, t => (IsFar ? 12 : 15) * (t < 0.68 ? 0.14 + 0.86 * Math.Pow(t / 0.68, 1.25) : Math.Pow((1 - t) / 0.32, 0.8))), Ink.Line);
        if (lashes > 1.1 && !IsFar) Ink.Brush(Line((0.86, 0.86 * open), (1, 0.84 * open), (1.14, 1.02 * open)), 6, start: 0.8, full: 0.1);
    }

    /// <param name="up">Laughing, not blinking.</param>
    public void Shut(bool up)
    {
        var lash = up ? Line((-0.02, 0.1), (0.16, 0.42), (0.46, 0.62), (0.8, 0.44), (1.02, 0.06), (1.12, -0.02)) : Line((-0.02, 0), (0.2, -0.16), (0.5, -0.26), (0.8, -0.1), (1.04, 0.2), (1.18, 0.3));
        Ink.Brush(lash, IsFar ? 11 : 13, Ink.Line, 0.62, 0.2);
        Ink.Brush(up ? Line((0.16, 0.86), (0.5, 1), (0.86, 0.84)) : Line((0.1, 0.42), (0.4, 0.5), (0.8, 0.48), (1.06, 0.5)), 3.2, Her.Skin.SoftLine, 0.5);
    }

    /// <summary>What years leave under it and at its outer corner.</summary>
    public void Age()
    {
        Ink.Brush(Line((0.14, -0.5), (0.4, -0.72), (0.72, -0.62)), 2.8, Her.Skin.SoftLine, 0.4, opacity: 0.2 + 0.35 * Her.Years);
        if (IsFar) return;
        Ink.Brush(Line((1.2, 0.2), (1.3, 0.08), (1.38, -0.12)), 2.8, Her.Skin.SoftLine, 0.3, opacity: 0.55 * Her.Years);
        Ink.Brush(Line((1.24, 0.42), (1.35, 0.4), (1.46, 0.3)), 2.8, Her.Skin.SoftLine, 0.3, opacity: 0.55 * Her.Years);
    }

    void DrawIris(Curve lid, Mood mood)
    {
        var (corner, at) = (At(0.02, 0.1), At(Gaze, 0.4 + 0.1 * mood.Cheek) + new V(mood.Look * (IsFar ? 0.8 : 1.1), 0));
        var large = mood.Iris * Math.Sqrt(Math.Abs(Width) / (IsFar ? 65 : 112) * Height / 45);
        var (rx, ry) = ((IsFar ? 24 : 32) * large, 36 * large);
        Ink.Raw($"<circle cx=\"{corner.X:0.#}\" cy=\"{corner.Y:0.#}\" r=\"7\" fill=\"{Her.Skin.Light}\" opacity=\".25\"/>");
        Ink.Raw($"<ellipse cx=\"{at.X:0.#}\" cy=\"{at.Y:0.#}\" rx=\"{rx:0.#}\" ry=\"{ry:0.#}\" fill=\"{Her.Iris.Shade}\"/>");
        Ink.Raw($"<ellipse cx=\"{at.X:0.#}\" cy=\"{at.Y:0.#}\" rx=\"{rx - 3.5:0.#}\" ry=\"{ry - 4:0.#}\" fill=\"url(#iris)\"/>");
        Ink.Raw($"<ellipse cx=\"{at.X:0.#}\" cy=\"{at.Y:0.#}\" rx=\"{rx * 0.36:0.#}\" ry=\"{ry * 0.42:0.#}\" fill=\"#0f1030\"/>");
        Ink.Fill(lid.Then(lid.Map(static point => point + new V(3, 12)).Back()), "#23204a", 0.45);
        // Its light lies below the lid, however low that is.
        var light = at.Y - Math.Min(8, Height * (0.9 * mood.Open - 0.4 - 0.1 * mood.Cheek) - 9);
        Ink.Raw($"<ellipse cx=\"{at.X - rx * 0.4:0.#}\" cy=\"{light:0.#}\" rx=\"{rx * 0.24:0.#}\" ry=\"7.6\" fill=\"#fff\"/><circle cx=\"{at.X + rx * 0.4:0.#}\" cy=\"{at.Y + ry * (0.42 - 0.2 * mood.Cheek):0.#}\" r=\"{3.4 + 2 * mood.Cheek:0.#}\" fill=\"#fff\" opacity=\".85\"/>");
    }

    V At(double outward, double up) => new(Inner.X + outward * Width, Inner.Y - Rise * outward - up * Height);

    Curve Line(params (double Out, double Up)[] at)
        => Curve.Through(Array.ConvertAll(at, point => (Knot)At(point.Out, point.Up)));
}
