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

    /// <summary>Nearly black, with the colour of her hair.</summary>
    string Lash => Lacquer.Mix(Her.Brow, "#1c1020", 0.5);

    string Warm => Lacquer.Times(Her.Skin.Shade, "#a8505a");

    public void Draw(Mood mood)
    {
        var (open, low) = (mood.Open * (1 - 0.08 * Math.Max(0, Her.Hood)), mood.Cheek * 0.11);
        var upper = Upper(open, mood.Glare);
        var lower = Line((1, 0.4), (0.95, 0.2 + low * 0.5), (0.8, 0.05 + low), (0.55, -0.01 + low), (0.3, 0.01 + low), (0.1, 0.1 + low * 0.5), (0, 0.27));
        var ball = upper.Then(lower);
        Ink.Fill(ball, Lacquer.Mix("#fffdfb", Her.Skin.Color, 0.2));
        Ink.Inside(ball, () =>
        {
            DrawIris(mood);
            // The lid throws its shadow on the white and on the iris.
            Ink.Soft(1, () => Ink.Fill(upper.Map(static point => point - new V(0, 8)).Then(upper.Map(point => point + new V(2, Height * 0.16)).Back()), "#5c3a6c", 0.42));
            DrawLights(mood, open);
        });
        // Only the outer third of the lower lid is drawn.
        Ink.Brush(lower.Part(0.06, 0.46), 4.6 * Fine, Lacquer.Mix(Warm, Lash, 0.4), 0.35, opacity: 0.85);
        if (Her.Years > 0) Ink.Soft(1, () => Ink.Brush(Line((0.16, -0.1), (0.4, -0.2), (0.7, -0.17), (0.9, -0.06)), 3.4 * Fine, Warm, 0.4, opacity: 0.7 * Her.Years));
        DrawLid(open, mood.Glare);
        DrawLashes(open, upper);
    }

    /// <summary>Lids that rise outward are fullest there, those that droop at the inner corner; heavy ones hang over the outer corner.</summary>
    Curve Upper(double open, double glare)
    {
        var (full, hang) = (0.03 * Math.Clamp(Her.EyeTilt, -1.5, 2), 0.08 * Math.Max(0, Her.Hood));
        return Line((0, 0.27), (0.07, 0.26 + 0.32 * open - 0.14 * glare), (0.22 + full, 0.16 + 0.7 * open - 0.27 * glare), (0.46 + full, 0.06 + 0.94 * open - 0.22 * glare), (0.7 + full, 0.07 + (0.88 - hang * 0.6) * open - 0.08 * glare), (0.9 + full * 0.5, 0.2 + (0.56 - hang) * open), (1, 0.4));
    }

    /// <summary>The fine fold above it, and what she paints beside it.</summary>
    void DrawLid(double open, double glare)
    {
        var gap = (20 - 7 * Her.Hood) / Height;
        if (Her.Liner > 0) Ink.Soft(3, () => Ink.Brush(Line((0.5, 0.14 + open), (0.8, 0.2 + 0.84 * open), (1.04, 0.48 + 0.2 * open), (IsFar ? 1.06 : 1.16, 0.66)), 13 * Fine, Her.LinerColor, 0.7, opacity: 0.5 * Her.Liner));
        Ink.Brush(Line((0.2, 0.12 + 0.8 * open - 0.27 * glare + gap), (0.46, 0.07 + 0.95 * open - 0.22 * glare + gap), (0.72, 0.08 + 0.88 * open - 0.08 * glare + gap), (0.96, 0.2 + 0.6 * open + gap)), 3 * Fine, Warm, 0.6, opacity: 0.75);
    }

    /// <summary>One clean shape: fine at the inner corner, heavy at the other one, and drawn out there in points.</summary>
    void DrawLashes(double open, Curve edge)
    {
        var heavy = 0.92 + 0.16 * Her.Lashes;
        var outside = edge.Beside(t => Math.Sign(Width) * heavy * Fine * Math.Min(1, 5 - 5 * t) * (2.5 + 13 * Math.Pow(Math.Sin(Math.PI * Math.Min(1, 0.04 + t * 0.7)), 0.9) * (0.45 + 0.55 * t)));
        Ink.Fill(outside.Then(edge.Back()), Ink.Along(At(0, 0.4), At(1, 0.4), (0, Lacquer.Mix(Warm, Lash, 0.45), 1), (0.25, Lash, 1), (0.85, Lash, 1), (1, Lacquer.Mix(Lash, Her.Brow, 0.6), 1)));
        var far = IsFar ? 0.3 * Her.Lashes : Her.Lashes;
        Point(13 * heavy, (0.8, 0.1 + 0.82 * open), (0.98, 0.26 + 0.36 * open), (1.08 + 0.06 * far, 0.36 + 0.14 * open + 0.06 * far));
        if (Her.Lashes > 0.6) Point(7, (0.72, 0.11 + 0.9 * open), (0.92, 0.28 + 0.6 * open), (1.04 + 0.06 * far, 0.42 + 0.42 * open + 0.08 * far));

        void Point(double width, params (double, double)[] at) => Ink.Brush(Line(at), width * Fine, Lash, 0.35, 0.6);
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

    /// <summary>Night above, her colour, and a lake below in which light gathers and shines out in rays.</summary>
    void DrawIris(Mood mood)
    {
        var (at, rx, ry) = Iris(mood);
        var dark = Lacquer.Times(Her.Iris.Shade, "#a890b0");
        Ink.Fill(Curve.Disc(at, rx, ry), dark);
        var inner = Curve.Disc(at + new V(0, 1), rx - 3.6, ry - 3.6);
        Ink.Fill(inner, "url(#iris)");
        Ink.Inside(inner, () =>
        {
            Ink.Soft(3, () => Ink.Fill(Curve.Disc(at + new V(0, ry * 0.82), rx * 0.9, ry * 0.62), Her.Iris.Light, 0.6));
            Ink.Soft(1, () => Ink.Fill(Curve.Disc(at + new V(0, ry * 0.92), rx * 0.72, ry * 0.4), Her.Iris.Light, 0.9));
            for (var way = 20; way <= 160; way += 20) Ink.Brush(Curve.Through(Ray(way, 0.46), Ray(way, 0.84)), 4, Her.Iris.Light, 0.6, opacity: 0.6);
        });
        Ink.Fill(Curve.Disc(at + new V(0, ry * 0.08), rx * 0.34, ry * 0.36), dark);

        V Ray(double way, double far) => at + new V(Math.Cos(way * Math.PI / 180) * rx * far, Math.Sin(way * Math.PI / 180) * ry * far);
    }

    void DrawLights(Mood mood, double open)
    {
        var (at, rx, ry) = Iris(mood);
        // The large one lies below the lid, however low that is.
        var large = Math.Min(1, 0.25 + Height * open / 120);
        var top = Math.Max(at.Y - ry * 0.42, At(0.44, open - 0.22 * mood.Glare).Y + ry * 0.34 * large);
        Ink.Fill(Curve.Disc(default, rx * 0.31 * large, ry * 0.25 * large).Map(point => new V(at.X - rx * 0.36, top) + point.Turned(-20)), "#fff");
        Ink.Fill(Curve.Disc(at + new V(rx * 0.42, ry * 0.48), rx * 0.15 * large, ry * 0.12 * large), "#fff", 0.95);
    }

    /// <summary>The upper lid cuts it, and it stands on the lower one.</summary>
    (V At, double Across, double Down) Iris(Mood mood)
    {
        var large = (0.4 + 0.6 * mood.Iris) * Her.IrisSize;
        var down = 53 * large;
        return (At(Gaze, 0.03 * mood.Cheek - 0.06) + new V(mood.Look * (IsFar ? 0.7 : 1), mood.Down * 0.7 - down), (IsFar ? 32 : 44) * large, down);
    }

    V At(double outward, double up) => new(Inner.X + outward * Width, Inner.Y - Rise * outward - up * Height);

    Curve Line(params (double Out, double Up)[] at)
        => Curve.Through(Array.ConvertAll(at, point => (Knot)At(point.Out, point.Up)));
}
