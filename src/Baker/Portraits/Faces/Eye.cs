namespace Baker.Portraits;

/// <summary>An eye with measures of its own: from the inner corner 1 outward, and from the lower lid 1 up to the other one when it is wide open.</summary>
/// <param name="Width">Less than 0 where it reaches to the left.</param>
/// <param name="Gaze">Where between its corners she looks.</param>
sealed record Eye(Ink Ink, Features Her, V Inner, double Width, double Height, double Rise, double Gaze)
{
    /// <summary>Whether it is seen at an angle, on the far side of her nose.</summary>
    public bool IsFar { get; init; }

    /// <summary>How fine its lines are.</summary>
    double Fine => IsFar ? 0.86 : 1;

    /// <summary>Nearly black, and warmer where light comes through.</summary>
    string Lash => Lacquer.Times(Her.Brow, "#7a5c68");

    string Warm => Lacquer.Times(Her.Skin.Shade, "#a0545a");

    public void Draw(Mood mood)
    {
        var (open, low) = (mood.Open * (1 - 0.16 * Math.Max(0, Her.Hood)), mood.Cheek * 0.2);
        var upper = Upper(open);
        var lower = Line((0.97, 0.34), (0.9, 0.13 + low * 0.7), (0.73, 0.01 + low), (0.5, -0.03 + low * 1.1), (0.27, 0.01 + low), (0.09, 0.12 + low * 0.5), (-0.03, 0.2));
        var white = upper.Then(lower);
        DrawLid(open);
        Ink.Fill(white, "#fbf1f0");
        Ink.Inside(white, () =>
        {
            // It is a ball: its corners lie in shadow, and blood shines through them.
            Ink.Glow(At(0, 0.2), 26, 22, Her.Skin.Blood, 1);
            Ink.Glow(At(1, 0.4), 24, 30, "#c8a4a8", 0.2);
            DrawIris(mood);
            // The lid throws its shadow on all of it.
            Ink.Soft(1, () => Ink.Fill(upper.Then(upper.Map(point => point + new V(2, Height * 0.17)).Back()), "#6a3a60", 0.2));
            DrawLights(mood, open);
        });
        // The edge of the lower lid is darkest where it meets the other one.
        Ink.Brush(lower.Part(0, 0.86).Map(static point => point + new V(0, 1)), 4.6 * Fine, Warm, 0.2, 0.8, 0, 0.85);
        if (low > 0.1) Ink.Soft(3, () => Ink.Brush(Line((0.16, -0.14 + low), (0.5, -0.21 + low), (0.86, -0.08 + low)), 7, Her.Skin.Shade, 0.5, opacity: 0.4));
        DrawLashes(open);
    }

    /// <summary>Lids that rise outward are fullest there, those that droop at the inner corner.</summary>
    Curve Upper(double open)
    {
        var full = 0.03 * Her.EyeTilt;
        return Line((-0.03, 0.2), (0.05 + full * 0.4, 0.24 + 0.28 * open), (0.18 + full, 0.14 + 0.7 * open), (0.39 + full, 0.03 + 0.96 * open), (0.64 + full, 0.02 + 0.94 * open), (0.86 + full * 0.4, 0.14 + 0.62 * open), (0.98, 0.36));
    }

    /// <summary>The fold above it, what lies below that in shadow, and what she paints there.</summary>
    void DrawLid(double open)
    {
        var gap = 0.25 - 0.09 * Her.Hood;
        var fold = Line((0.14, 0.16 + 0.72 * open + gap * 0.7), (0.4, 0.05 + open + gap), (0.68, 0.04 + 0.97 * open + gap), (0.94, 0.14 + 0.7 * open + gap), (1.08, 0.3 + 0.4 * open + gap));
        Ink.Soft(5, () =>
        {
            Ink.Fill(fold.Then(Upper(open).Back()), Her.Skin.Shade, 0.6);
            if (Her.Liner > 0) Ink.Brush(Line((0.4, 0.14 + open), (0.8, 0.2 + 0.84 * open), (1.04, 0.56 + 0.1 * open), (IsFar ? 1.08 : 1.24, 0.74)), 18 * Fine, Her.LinerColor, 0.7, opacity: 0.55 * Her.Liner);
        });
        Ink.Brush(fold.Part(0.08, 0.9), 3.2 * Fine, Warm, 0.55, opacity: 0.75);
    }

    /// <summary>One clean shape: fine at the inner corner, heavy at the other one, and drawn out there in points.</summary>
    void DrawLashes(double open)
    {
        var edge = Upper(open);
        var outside = Line((-0.06, 0.17), (0.03, 0.26 + 0.28 * open), (0.17, 0.18 + 0.72 * open), (0.37, 0.12 + 0.98 * open), (0.66, 0.19 + 0.94 * open), (0.9, 0.29 + 0.64 * open), (1.03, 0.3 + 0.32 * open), (1.01, 0.3));
        // Toward the nose it is no more than a warm shadow.
        Ink.Fill(outside.Then(edge.Back()), Ink.Along(At(-0.04, 0.4), At(0.6, 0.4), (0, Warm, 0.5), (0.35, Warm, 0.9), (1, Lash, 1)));
        // Light that comes through the lid colours them from below.
        Ink.Brush(edge.Part(0.5, 0.97), 3.4 * Fine, Lacquer.Mix(Warm, "#e0503c", 0.4), 0.6, opacity: 0.85);
        var far = IsFar ? 0.4 * Her.Lashes : Her.Lashes;
        Point(14, (0.68, 0.12 + 0.94 * open), (0.94, 0.22 + 0.56 * open), (1.1 + 0.09 * far, 0.4 + 0.2 * open + 0.1 * far));
        if (Her.Lashes < 0.25) return;
        Point(10, (0.6, 0.12 + open), (0.87, 0.26 + 0.72 * open), (1.03 + 0.08 * far, 0.44 + 0.5 * open + 0.1 * far));
        if (Her.Lashes > 0.9) Point(8, (0.46, 0.12 + open), (0.74, 0.2 + 0.9 * open), (0.92 + 0.07 * far, 0.42 + 0.74 * open + 0.08 * far));

        void Point(double width, params (double, double)[] at) => Ink.Brush(Line(at), width * Fine, Lash, 0.35, 0.6);
    }

    /// <param name="up">Laughing, not blinking.</param>
    public void Shut(bool up)
    {
        var lash = up ? Line((-0.04, 0.16), (0.14, 0.5), (0.46, 0.68), (0.8, 0.52), (1.06, 0.14)) : Line((-0.04, 0.26), (0.18, 0.1), (0.5, 0.02), (0.82, 0.1), (1.04, 0.28), (1.16, 0.42));
        Ink.Soft(5, () => Ink.Brush(lash.Map(static point => point - new V(0, 12)), 26, Her.Skin.Shade, 0.5, opacity: 0.5));
        Ink.Brush(lash, 12 * Fine, Lash, 0.62, 0.3);
        if (Her.Lashes > 0.25) Ink.Brush(up ? Line((0.86, 0.42), (1, 0.4), (1.14, 0.48)) : Line((0.84, 0.1), (0.96, 0.07), (1.1, 0.13)), 7 * Fine, Lash, 0.1, 0.9);
        Ink.Brush(up ? Line((0.18, 0.84), (0.5, 0.98), (0.84, 0.8)) : Line((0.14, 0.54), (0.46, 0.48), (0.86, 0.58)), 3 * Fine, Warm, 0.5, opacity: 0.6);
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
        Ink.Brush(Line((1.2, 0.24), (1.29, 0.15), (1.35, 0.02)), 2.8, Her.Skin.SoftLine, 0.3, opacity: 0.35 * Her.Years);
        Ink.Brush(Line((1.23, 0.42), (1.32, 0.38), (1.4, 0.31)), 2.8, Her.Skin.SoftLine, 0.3, opacity: 0.35 * Her.Years);
    }

    void DrawIris(Mood mood)
    {
        var (at, rx, ry) = Iris(mood);
        var dark = Lacquer.Times(Her.Iris.Shade, "#8878a0");
        Ink.Fill(Curve.Disc(at, rx, ry), dark);
        Ink.Fill(Curve.Disc(at + new V(0, 1), rx - 3.2, ry - 3.2), "url(#iris)");
        // Light that has gone through it gathers at its lower edge, in strokes that lead to the middle.
        Ink.Strokes(Enumerable.Range(-4, 9).Select(i => Ink.Swell(Curve.Through(On(i * 19, 0.9), On(i * 16, 0.4)), rx * (i % 2 == 0 ? 0.2 : 0.13), 0.2, 0.6)), Her.Iris.Light, 0.8);
        Ink.Fill(Curve.Disc(at + new V(0, -ry * 0.02), rx * 0.3, ry * 0.34), dark);
        Ink.Fill(Curve.Through(On(-64, 0.86), On(-30, 0.93), On(0, 0.95), On(30, 0.93), On(64, 0.86)).Then(Curve.Through(On(50, 0.74), On(0, 0.68), On(-50, 0.74))), Lacquer.Warm(Her.Iris.Light, 0.5), 0.85);
        // Above lies the sky.
        Ink.Fill(Curve.Through(On(118, 0.88), On(146, 0.9), On(172, 0.86)).Then(Curve.Through(On(160, 0.62), On(128, 0.66))), "#b4c4ff", 0.4);

        // Like the hand of a clock, from its lower edge.
        V On(double degrees, double far) => at + new V(Math.Sin(degrees * Math.PI / 180) * rx, Math.Cos(degrees * Math.PI / 180) * ry) * far;
    }

    void DrawLights(Mood mood, double open)
    {
        var (at, rx, ry) = Iris(mood);
        // The large one lies below the lid, however low that is.
        var top = Math.Max(at.Y - ry * 0.42, At(0.44, open).Y + ry * 0.32);
        Ink.Fill(Curve.Disc(default, rx * 0.22, ry * 0.3).Map(point => new V(at.X - rx * 0.36, top) + point.Turned(24)), "#fff");
        Ink.Fill(Curve.Disc(at + new V(rx * 0.42, ry * (0.42 - 0.2 * mood.Cheek)), rx * 0.14, ry * 0.12), "#fff", 0.9);
    }

    (V At, double Across, double Down) Iris(Mood mood)
    {
        var large = (0.35 + 0.65 * mood.Iris) * Math.Sqrt(Height / 78);
        return (At(Gaze, 0.5 + 0.06 * mood.Cheek) + new V(mood.Look * (IsFar ? 0.7 : 1), mood.Down), (IsFar ? 31 : 40) * large, 45 * large);
    }

    V At(double outward, double up) => new(Inner.X + outward * Width, Inner.Y - Rise * outward - up * Height);

    Curve Line(params (double Out, double Up)[] at)
        => Curve.Through(Array.ConvertAll(at, point => (Knot)At(point.Out, point.Up)));
}
