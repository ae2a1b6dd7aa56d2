namespace Baker.Portraits;

/// <summary>An eye with measures of its own: from the inner corner 1 outward, and from the lower lid 1 up to the other one when it is wide open.</summary>
/// <param name="Width">Less than 0 where it reaches to the left.</param>
/// <param name="Gaze">Where between its corners she looks.</param>
sealed record Eye(Ink Ink, Features Her, V Inner, double Width, double Height, double Rise, double Gaze)
{
    /// <summary>Whether it is seen at an angle, on the far side of her nose.</summary>
    public bool IsFar { get; init; }

    /// <summary>How heavy its lashes are.</summary>
    public double Weight { get; init; } = 1;

    /// <summary>What rises in it from below.</summary>
    public string Light { get; init; } = Her.Iris.Light;

    /// <summary>How fine its lines are.</summary>
    double Fine => IsFar ? 0.84 : 1;

    /// <summary>Nearly black, with the colour of her hair.</summary>
    string Lash => Lacquer.Mix(Her.Brow, "#1c1020", 0.5);

    string Warm => Lacquer.Times(Her.Skin.Shade, "#b8505a");

    public void Draw(Mood mood)
    {
        var (open, low) = (mood.Open * (1 - 0.08 * Math.Max(0, Her.Hood)), mood.Cheek * 0.11);
        var upper = Upper(open, mood.Glare);
        var lower = Line((1, 0.46), (0.93, 0.26 - 0.04 * Her.EyeRound + low * 0.5), (0.78, 0.09 - 0.03 * Her.EyeRound + low), (0.54, low), (0.29, low), (0.1, 0.07 + low * 0.5), (0, 0.16));
        var ball = upper.Then(lower);
        DrawHollow(open, upper);
        Ink.Fill(ball, Lacquer.Mix("#fffaf8", Her.Skin.Color, 0.25));
        Ink.Inside(ball, () =>
        {
            DrawIris(mood);
            // The lid throws its shadow on the white and on the iris.
            Ink.Soft(3, () => Ink.Fill(Shadow(0.34), "#8a5070", 0.2));
            Ink.Soft(1, () => Ink.Fill(Shadow(0.17), "#3c1c48", 0.42));
            DrawLights(mood, upper);
        });
        DrawLowerLid(lower);
        DrawLid(open, mood.Glare);
        DrawLashes(open, mood.Glare);

        Curve Shadow(double deep) => upper.Map(static point => point - new V(0, 8)).Then(Upper(open * (1 - deep), mood.Glare).Back());
    }

    /// <summary>Lids that rise outward are fullest there, those that droop at the inner corner; heavy ones hang over the outer corner.</summary>
    /// <param name="beyond">How far it goes on past the corner.</param>
    Curve Upper(double open, double glare, double beyond = 0)
    {
        var (full, hang, round) = (0.03 * Math.Clamp(Her.EyeTilt, -1.5, 2), 0.08 * Math.Max(0, Her.Hood), 0.1 * Her.EyeRound * open);
        return Line((0, 0.16), (0.08, 0.2 + 0.27 * open + round - 0.14 * glare), (0.23 + full, 0.14 + 0.66 * open + round - 0.27 * glare),
            (0.46 + full, 0.06 + 0.94 * open - 0.22 * glare), (0.71 + full, 0.1 + (0.83 - hang * 0.6) * open + round * 0.7 - 0.08 * glare),
            (0.9 + full * 0.5, 0.27 + (0.46 - hang) * open + round), (1 + beyond, 0.46 + 0.9 * beyond));
    }

    /// <summary>Blood shines through the thin skin over her eye.</summary>
    void DrawHollow(double open, Curve upper)
    {
        Ink.Soft(5, () => Ink.Fill(upper.Then(upper.Map(static point => point - new V(0, 17)).Back()), Her.Skin.Blood, 0.35));
        if (Her.Liner > 0) Ink.Soft(3, () => Ink.Brush(Line((0.5, 0.14 + open), (0.8, 0.2 + 0.84 * open), (1.04, 0.48 + 0.2 * open), (IsFar ? 1.06 : 1.16, 0.66)),
            11 * Fine, Her.LinerColor, 0.7, opacity: 0.45 * Her.Liner));
    }

    /// <summary>Hardly there but for its outer third.</summary>
    void DrawLowerLid(Curve lower)
    {
        Ink.Brush(lower.Part(0.1, 0.9), 2 * Fine, Warm, 0.3, opacity: 0.55);
        Ink.Brush(lower.Part(0, 0.42), 3.6 * Fine * Weight, Lacquer.Mix(Warm, Lash, 0.5), 0.3, 0.3, opacity: 0.8);
    }

    /// <summary>The fine fold above it.</summary>
    void DrawLid(double open, double glare)
    {
        var gap = (17 - 5 * Her.Hood) / Height;
        Ink.Brush(Line((0.14, 0.14 + 0.74 * open - 0.27 * glare + gap), (0.42, 0.08 + 0.94 * open - 0.22 * glare + gap), (0.72, 0.08 + 0.84 * open - 0.08 * glare + gap),
            (1, 0.22 + 0.5 * open + gap)), 2.6 * Fine, Lacquer.Mix(Warm, Lash, 0.25), 0.6, opacity: 0.7);
    }

    /// <summary>A line that begins fine and warm at the inner corner and swells softly toward the other one, where single lashes leave it.</summary>
    void DrawLashes(double open, double glare)
    {
        var heavy = (0.9 + 0.16 * Her.Lashes) * Fine * Weight;
        var edge = Upper(open, glare, ((IsFar ? 0.02 : 0.1) + 0.05 * Her.Lashes) * Weight);
        var outside = edge.Beside(t => Math.Sign(Width) * heavy * (2 * (1 - t) + 15 * Math.Sin(Math.PI * Math.Pow(t, 2))));
        Ink.Fill(outside.Then(edge.Back()), Ink.Along(At(0, 0.4), At(1, 0.4), (0, Warm, 0.6), (0.3, Lash, 1), (0.8, Lash, 1), (1, Lacquer.Mix(Lash, Warm, 0.2), 1)));
    }

    /// <param name="up">Laughing, not blinking.</param>
    public void Shut(bool up)
    {
        var lash = up ? Line((-0.02, 0.14), (0.2, 0.42), (0.5, 0.54), (0.82, 0.4), (1.06, 0.1)) : Line((-0.02, 0.26), (0.2, 0.11), (0.5, 0.05), (0.82, 0.12), (1.06, 0.32));
        Ink.Brush(lash, 11 * Fine, Lash, 0.62, 0.25);
        if (Her.Lashes > 0.25) Ink.Brush(up ? Line((0.84, 0.38), (0.98, 0.34), (1.12, 0.38)) : Line((0.82, 0.12), (0.96, 0.1), (1.1, 0.16)), 7 * Fine, Lash, 0.1, 0.9);
        Ink.Brush(up ? Line((0.2, 0.66), (0.5, 0.78), (0.84, 0.64)) : Line((0.2, 0.46), (0.5, 0.42), (0.86, 0.5)), 3 * Fine, Warm, 0.5, opacity: 0.6);
    }

    /// <summary>In pain.</summary>
    public void Squeeze()
    {
        Ink.Brush(Line((0, 0.62), (0.5, 0.42), (1.04, 0.3)), 12 * Fine, Lash, 0.6, 0.2);
        Ink.Brush(Line((1.04, 0.32), (0.6, 0.2), (0.04, -0.04)), 10 * Fine, Lash, 0.4, 0.9);
    }

    /// <summary>Night above, in which the sky is mirrored, her colour, and a lake below from which light rises.</summary>
    void DrawIris(Mood mood)
    {
        var (at, rx, ry) = Iris(mood);
        var dark = Lacquer.Times(Her.Iris.Shade, "#a890b0");
        Ink.Fill(Curve.Disc(at, rx, ry), Ink.Along(at - new V(0, ry), at + new V(0, ry), (0.5, dark, 1), (1, Her.Iris.Shade, 1)));
        var inner = Curve.Disc(at, rx - 3.4, ry - 3.4);
        Ink.Fill(inner, "url(#iris)");
        Ink.Inside(inner, () =>
        {
            Ink.Soft(5, () => Ink.Fill(Curve.Disc(at + new V(0, ry * 0.78), rx * 0.86, ry * 0.42), Light, 0.95));
            for (var way = 15; way <= 165; way += 25) Ink.Brush(Curve.Through(Ray(way, 0.44), Ray(way, 0.88)), 3, Light, 0.7, opacity: 0.4);
            Ink.Soft(1, () => Ink.Fill(Curve.Disc(at + new V(0, ry * 0.7), rx * 0.46, ry * 0.13), Lacquer.Mix(Light, "#ffffff", 0.3), 0.8));
        });
        Ink.Soft(1, () => Ink.Fill(Curve.Disc(at + new V(0, ry * 0.1), rx * 0.34, ry * 0.36), dark));

        V Ray(double way, double far) => at + new V(Math.Cos(way * Math.PI / 180) * rx * far, Math.Sin(way * Math.PI / 180) * ry * far);
    }

    void DrawLights(Mood mood, Curve lid)
    {
        var (at, rx, ry) = Iris(mood);
        // The large one lies below the lid, however low that is.
        var (x, large) = (at.X - rx * 0.38, Math.Min(1, 0.25 + Height * mood.Open / 120));
        var top = Enumerable.Range(0, 41).Select(i => lid.At(i / 40.0)).MinBy(point => Math.Abs(point.X - x)).Y;
        var light = new V(x, Math.Max(at.Y - ry * 0.42, top + ry * 0.36 * large));
        if (Her.Starry) Ink.Star(light + new V(rx * 0.2, ry * 0.2), rx * 0.66 * large);
        else Ink.Fill(Curve.Disc(default, rx * 0.23 * large, ry * 0.22 * large).Map(point => light + point.Turned(-18)), "#fff");
        Ink.Fill(Curve.Disc(at + new V(rx * 0.46, ry * 0.36), rx * 0.12 * large, ry * 0.1 * large), "#fff", 0.9);
    }

    /// <summary>The upper lid cuts it, and it stands on the lower one.</summary>
    (V At, double Across, double Down) Iris(Mood mood)
    {
        var large = (0.4 + 0.6 * mood.Iris) * Her.IrisSize;
        var down = 0.6 * Height * large;
        return (At(Gaze, 0.03 * mood.Cheek - 0.09) + new V(mood.Look * (IsFar ? 0.7 : 1), mood.Down * 0.7 - down), (IsFar ? 0.6 : 0.74) * down, down);
    }

    V At(double outward, double up) => new(Inner.X + outward * Width, Inner.Y - Rise * outward - up * Height);

    Curve Line(params (double Out, double Up)[] at)
        => Curve.Through(Array.ConvertAll(at, point => (Knot)At(point.Out, point.Up)));
}
