namespace Baker.Portraits;

/// <summary>An eye with measures of its own: from the inner corner 1 outward, and from the lower lid 1 up to the other one when it is wide open.</summary>
/// <param name="Width">Less than 0 where it reaches to the left.</param>
/// <param name="Gaze">Where between its corners she looks.</param>
sealed record Eye(Ink Ink, Features Her, V Inner, double Width, double Height, double Rise, double Gaze)
{
    /// <summary>Whether it is seen at an angle, on the far side of her nose.</summary>
    public bool IsFar { get; init; }

    /// <summary>How fine its lines are.</summary>
    double Fine => IsFar ? 0.84 : 1;

    /// <summary>Nearly black, and warmer where light comes through.</summary>
    string Lash => Lacquer.Times(Her.Brow, "#6a4a54");

    string Warm => Lacquer.Times(Her.Skin.Shade, "#984c54");

    public void Draw(Mood mood)
    {
        var (open, low) = (mood.Open * (1 - 0.1 * Math.Max(0, Her.Hood)), mood.Cheek * 0.16);
        var upper = Upper(open);
        var lower = Line((1, 0.36), (0.91, 0.14 + low * 0.6), (0.72, 0.01 + low), (0.48, -0.03 + low * 1.1), (0.25, 0.01 + low), (0.08, 0.1 + low * 0.4), (-0.05, 0.13));
        var ball = upper.Then(lower);
        DrawLid(open);
        Ink.Fill(ball, Lacquer.Mix("#fdf7f2", Her.Skin.Color, 0.14));
        Ink.Inside(ball, () =>
        {
            Ink.Glow(At(-0.02, 0.14), 17, 15, Her.Skin.Blood, 1);
            Ink.Glow(At(1, 0.36), 26, 30, "#a88494", 0.4);
            DrawIris(mood);
            // The lid throws its shadow on all of it.
            Ink.Soft(3, () => Ink.Fill(upper.Map(static point => point - new V(0, 8)).Then(upper.Map(point => point + new V(3, Height * 0.15)).Back()), "#4a2454", 0.45));
            DrawLights(mood, open);
        });
        // The lower lid is moist, and has an edge where it turns away from the light.
        Ink.Brush(lower.Part(0.02, 0.8).Map(static point => point + new V(0, 1.5)), 4.2 * Fine, Warm, 0.22, 0.5, 0, 0.85);
        Ink.Soft(3, () => Ink.Brush(Line((0.08, -0.12 + low), (0.46, -0.27 + low), (0.9, -0.12 + low)), 6, Her.Skin.Shade, 0.5, opacity: 0.1 + 0.25 * Math.Min(1, mood.Cheek)));
        DrawLashes(open);
    }

    /// <summary>Lids that rise outward are fullest there, those that droop at the inner corner; heavy ones hang over the outer corner.</summary>
    Curve Upper(double open)
    {
        var (full, hang) = (0.035 * Math.Clamp(Her.EyeTilt, -1.5, 2), 0.1 * Math.Max(0, Her.Hood));
        return Line((-0.05, 0.13), (0.05, 0.18 + 0.26 * open), (0.2 + full, 0.1 + 0.71 * open), (0.42 + full, 0.03 + 0.96 * open), (0.66 + full, 0.03 + (0.93 - hang * 0.6) * open), (0.87 + full * 0.5, 0.13 + (0.63 - hang) * open), (1, 0.36));
    }

    /// <summary>The fold above it, what lies below that in shadow, and what she paints there.</summary>
    void DrawLid(double open)
    {
        var gap = (18 - 12 * Her.Hood) / Height;
        var fold = Line((0.06, 0.2 + 0.5 * open + gap * 0.4), (0.2, 0.12 + 0.76 * open + gap * 0.9), (0.44, 0.05 + 0.98 * open + gap), (0.7, 0.04 + 0.94 * open + gap), (0.93, 0.12 + 0.7 * open + gap * 0.9), (1.1, 0.3 + 0.36 * open + gap * 0.5));
        Ink.Soft(3, () =>
        {
            Ink.Fill(fold.Then(Upper(open).Back()), Her.Skin.Shade, 0.5);
            if (Her.Liner > 0) Ink.Brush(Line((0.3, 0.12 + open), (0.74, 0.18 + 0.9 * open), (1.02, 0.5 + 0.2 * open), (IsFar ? 1.08 : 1.22, 0.84)), 17 * Fine, Her.LinerColor, 0.7, opacity: 0.7 * Her.Liner);
        });
        Ink.Brush(fold, 3.6 * Fine, Warm, 0.6, opacity: 0.85);
    }

    /// <summary>One clean shape: fine at the inner corner, heavy at the other one, and drawn out there in points.</summary>
    void DrawLashes(double open)
    {
        var edge = Upper(open);
        var heavy = 0.9 + 0.25 * Her.Lashes;
        var outside = edge.Beside(t => Math.Sign(Width) * heavy * Fine * Math.Min(1, 12 - 12 * t) * (2 + 11 * Math.Pow(Math.Sin(Math.PI * Math.Min(1, 0.1 + t * 0.72)), 0.8) * (0.4 + 0.6 * t)));
        Ink.Fill(outside.Then(edge.Back()), Ink.Along(At(0, 0.4), At(0.5, 0.4), (0, Warm, 0.9), (0.5, Lash, 1), (1, Lash, 1)));
        var far = IsFar ? 0.4 * Her.Lashes : Her.Lashes;
        Point(13 * heavy, (0.7, 0.12 + 0.92 * open), (0.93, 0.24 + 0.52 * open), (1.09 + 0.08 * far, 0.42 + 0.14 * open + 0.13 * far));
        if (Her.Lashes > 0.6) Point(9, (0.62, 0.12 + 0.96 * open), (0.87, 0.3 + 0.68 * open), (1.03 + 0.07 * far, 0.48 + 0.46 * open + 0.16 * far));

        void Point(double width, params (double, double)[] at) => Ink.Brush(Line(at), width * Fine, Lash, 0.35, 0.6);
    }

    /// <param name="up">Laughing, not blinking.</param>
    public void Shut(bool up)
    {
        var lash = up ? Line((-0.04, 0.1), (0.16, 0.46), (0.48, 0.66), (0.82, 0.48), (1.06, 0.06)) : Line((-0.04, 0.2), (0.18, 0.06), (0.5, -0.02), (0.82, 0.08), (1.04, 0.28), (1.14, 0.4));
        Ink.Soft(5, () => Ink.Brush(lash.Map(static point => point - new V(0, 12)), 26, Her.Skin.Shade, 0.5, opacity: 0.5));
        Ink.Brush(lash, 11 * Fine, Lash, 0.62, 0.3);
        if (Her.Lashes > 0.25) Ink.Brush(up ? Line((0.86, 0.38), (1, 0.34), (1.14, 0.42)) : Line((0.84, 0.08), (0.96, 0.05), (1.1, 0.12)), 7 * Fine, Lash, 0.1, 0.9);
        Ink.Brush(up ? Line((0.16, 0.86), (0.5, 1.04), (0.86, 0.84)) : Line((0.12, 0.6), (0.46, 0.56), (0.88, 0.66)), 3.2 * Fine, Warm, 0.5, opacity: 0.7);
    }

    /// <summary>In pain.</summary>
    public void Squeeze()
    {
        Ink.Brush(Line((0, 0.62), (0.5, 0.42), (1.04, 0.3)), 12 * Fine, Lash, 0.6, 0.2);
        Ink.Brush(Line((1.04, 0.32), (0.6, 0.2), (0.04, -0.04)), 10 * Fine, Lash, 0.4, 0.9);
    }

    /// <summary>What years leave at its outer corner.</summary>
    public void Age()
    {
        Ink.Brush(Line((1.16, 0.2), (1.26, 0.1), (1.33, -0.06)), 3, Her.Skin.SoftLine, 0.3, opacity: 0.35 * Her.Years);
        Ink.Brush(Line((1.2, 0.42), (1.3, 0.38), (1.39, 0.28)), 3, Her.Skin.SoftLine, 0.3, opacity: 0.35 * Her.Years);
    }

    /// <summary>Night above, and below it a lake in which light gathers.</summary>
    void DrawIris(Mood mood)
    {
        var (at, rx, ry) = Iris(mood);
        var dark = Lacquer.Times(Her.Iris.Shade, "#9080a0");
        Ink.Fill(Curve.Disc(at, rx, ry), dark);
        Ink.Fill(Curve.Disc(at + new V(0, 1), rx - 3.4, ry - 3.4), "url(#iris)");
        Ink.Glow(at + new V(0, ry * 0.62), rx * 0.95, ry * 0.5, Her.Iris.Light, 0.9);
        Ink.Strokes(Enumerable.Range(-4, 9).Select(i => Ink.Swell(Curve.Through(On(i * 21, 0.88), On(i * 18, 0.46)), rx * (i % 2 == 0 ? 0.13 : 0.08), 0.2, 0.5)), Lacquer.Warm(Her.Iris.Light, 0.4), 0.5);
        Ink.Fill(Curve.Disc(at - new V(0, ry * 0.04), rx * 0.37, ry * 0.4), dark);
        // Light that has gone through it shines on the rim across from where it came.
        Ink.Soft(1, () => Ink.Fill(Curve.Through(On(-62, 0.86), On(-30, 0.92), On(0, 0.93), On(30, 0.92), On(62, 0.86)).Then(Curve.Through(On(46, 0.74), On(0, 0.72), On(-46, 0.74))), Lacquer.Mix(Her.Iris.Light, "#ffffff", 0.4), 0.85));

        // Like the hand of a clock, from its lower edge.
        V On(double degrees, double far) => at + new V(Math.Sin(degrees * Math.PI / 180) * rx, Math.Cos(degrees * Math.PI / 180) * ry) * far;
    }

    void DrawLights(Mood mood, double open)
    {
        var (at, rx, ry) = Iris(mood);
        // The large one lies below the lid, however low that is.
        var large = Math.Min(1, 0.3 + 0.8 * open);
        var top = Math.Max(at.Y - ry * 0.42, At(0.44, open).Y + ry * 0.3 * large);
        Ink.Fill(Curve.Disc(default, rx * 0.27 * large, ry * 0.24 * large).Map(point => new V(at.X - rx * 0.34, top) + point.Turned(-24)), "#fff");
        Ink.Fill(Curve.Disc(at + new V(rx * 0.42, ry * 0.3), rx * 0.13, ry * 0.11), "#fff", 0.9);
    }

    (V At, double Across, double Down) Iris(Mood mood)
    {
        var large = (0.35 + 0.65 * mood.Iris) * Math.Sqrt(Height / 60) * Her.IrisSize;
        return (At(Gaze, 0.45 + 0.05 * mood.Cheek) + new V(mood.Look * (IsFar ? 0.7 : 1), mood.Down), (IsFar ? 30 : 37) * large, 41 * large);
    }

    V At(double outward, double up) => new(Inner.X + outward * Width, Inner.Y - Rise * outward - up * Height);

    Curve Line(params (double Out, double Up)[] at)
        => Curve.Through(Array.ConvertAll(at, point => (Knot)At(point.Out, point.Up)));
}
