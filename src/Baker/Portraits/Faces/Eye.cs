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
    string Lash => Lacquer.Times(Her.Brow, "#8a6474");

    string Warm => Lacquer.Times(Her.Skin.Shade, "#b0605c");

    public void Draw(Mood mood)
    {
        var (open, low) = (mood.Open * (1 - 0.14 * Math.Max(0, Her.Hood)), mood.Cheek * 0.16);
        var upper = Upper(open);
        var white = upper.Then(Line((0.99, 0.36), (0.92, 0.17 + low * 0.5), (0.76, 0.02 + low), (0.54, -0.04 + low * 1.15), (0.3, 0.01 + low), (0.1, 0.12 + low * 0.4), (-0.05, 0.14)));
        DrawLid(open);
        Ink.Fill(white, "#fbf1ec");
        Ink.Inside(white, () =>
        {
            // It is a ball: its corners lie in shadow, and blood shines through them.
            Ink.Glow(At(0, 0.16), 14, 12, "#e08a84", 0.8);
            Ink.Glow(At(1, 0.4), 22, 26, "#b08a9c", 0.28);
            DrawIris(mood);
            // The lid throws its shadow on all of it.
            Ink.Soft(3, () => Ink.Fill(upper.Then(upper.Map(static point => point + new V(2, 11)).Back()), "#5c3450", 0.42));
            DrawLights(mood, open);
        });
        // The edge of the lower lid is wet, and hairs grow below it.
        Ink.Brush(Line((0.97, 0.3), (0.9, 0.12 + low * 0.5), (0.75, -0.03 + low), (0.54, -0.08 + low * 1.15), (0.28, -0.02 + low), (0.08, 0.08 + low * 0.4), (-0.06, 0.13)), 4.2 * Fine, Warm, 0.15, 0.7, 0.3, 0.8);
        if (low > 0.1) Ink.Soft(3, () => Ink.Brush(Line((0.16, -0.16 + low), (0.5, -0.26 + low), (0.86, -0.12 + low)), 8, Her.Skin.Shade, 0.5, opacity: 0.6));
        DrawLashes(open);
    }

    /// <summary>Lids that rise outward are fullest there, those that droop at the inner corner.</summary>
    Curve Upper(double open)
    {
        var full = 0.04 * Her.EyeTilt;
        return Line((-0.05, 0.14), (0.07 + full * 0.4, 0.2 + 0.28 * open), (0.21 + full, 0.14 + 0.71 * open), (0.42 + full, 0.03 + 0.97 * open), (0.65 + full * 0.8, 0.05 + 0.88 * open), (0.85 + full * 0.4, 0.17 + 0.53 * open), (1, 0.36));
    }

    /// <summary>The fold above it, what lies below that in shadow, and what she paints there.</summary>
    void DrawLid(double open)
    {
        var gap = 0.26 - 0.1 * Her.Hood;
        var fold = Line((0.1, 0.14 + 0.62 * open + gap * 0.5), (0.28, 0.12 + 0.84 * open + gap), (0.5, 0.06 + open + gap), (0.76, 0.06 + 0.9 * open + gap), (1, 0.16 + 0.56 * open + gap), (1.12, 0.22 + 0.32 * open + gap));
        Ink.Soft(5, () =>
        {
            Ink.Fill(fold.Map(static point => point - new V(0, 5)).Then(Upper(open).Back()), Her.Skin.Shade, 0.7);
            if (Her.Liner > 0) Ink.Brush(Line((0.3, 0.16 + open), (0.76, 0.2 + 0.92 * open), (1.04, 0.5 + 0.2 * open), (IsFar ? 1.1 : 1.3, 0.76)), 20 * Fine, Her.LinerColor, 0.7, opacity: 0.6 * Her.Liner);
        });
        Ink.Brush(fold, 3.6 * Fine, Warm, 0.55, opacity: 0.8);
    }

    /// <summary>A line that grows toward the outer corner, and the hairs that stand out from it.</summary>
    void DrawLashes(double open)
    {
        var (tip, wing) = (IsFar ? 1.06 : 1.1 + 0.05 * Her.Lashes, 0.44 + 0.1 * Her.Lashes);
        var outside = Line((-0.07, 0.14), (0.06, 0.22 + 0.28 * open), (0.2, 0.19 + 0.73 * open), (0.42, 0.14 + 0.99 * open), (0.67, 0.2 + 0.89 * open), (0.89, 0.32 + 0.54 * open), (1.03, 0.38 + 0.18 * open), (tip, wing));
        var edge = Line((tip, wing), (1.04, 0.38), (0.98, 0.28)).Then(Upper(open).Back());
        // Toward the nose it is no more than a warm shadow.
        Ink.Fill(outside.Then(edge), Ink.Along(At(0, 0.4), At(0.42, 0.4), (0, Warm, 0.8), (0.5, Lash, 0.85), (1, Lash, 1)));
        if (Her.Lashes < 0.25) return;
        for (var i = IsFar ? 2 : 0; i < 4; i++)
        {
            var (root, side) = (outside.At(0.66 + 0.085 * i), Math.Sign(Width));
            var way = new V(side * (0.62 + 0.14 * i), -0.62 + 0.1 * i) * ((IsFar ? 12 : 21) * (0.5 + 0.5 * Her.Lashes) * (0.7 + 0.13 * i));
            Ink.Brush(Curve.Through(root + new V(-2 * side, 3), root + way * 0.55 + new V(side * 2, 3), root + way), 5.4 * Fine, Lash, 0.1, 0.8);
        }
    }

    /// <param name="up">Laughing, not blinking.</param>
    public void Shut(bool up)
    {
        var lash = up ? Line((-0.04, 0.1), (0.14, 0.44), (0.46, 0.62), (0.8, 0.46), (1.06, 0.1)) : Line((-0.04, 0.2), (0.18, 0.04), (0.5, -0.04), (0.82, 0.08), (1.04, 0.3), (1.14, 0.44));
        Ink.Soft(5, () => Ink.Brush(lash.Map(static point => point - new V(0, 12)), 26, Her.Skin.Shade, 0.5, opacity: 0.6));
        Ink.Brush(lash, 10 * Fine, Lash, 0.62, 0.3);
        for (var i = 0; Her.Lashes > 0.25 && i < 4; i++)
        {
            var root = lash.At(0.62 + 0.1 * i);
            var way = new V(Math.Sign(Width) * (0.6 + 0.1 * i), up ? -0.3 : 0.6 - 0.2 * i) * (17 * (0.5 + 0.5 * Her.Lashes));
            Ink.Brush(Curve.Through(root, root + way), 4.6 * Fine, Lash, 0.1, 0.9);
        }
        Ink.Brush(up ? Line((0.18, 0.84), (0.5, 0.98), (0.84, 0.8)) : Line((0.14, 0.6), (0.46, 0.56), (0.86, 0.64)), 3 * Fine, Warm, 0.5, opacity: 0.6);
    }

    /// <summary>What years leave under it and at its outer corner.</summary>
    public void Age()
    {
        Ink.Brush(Line((0.16, -0.22), (0.42, -0.34), (0.74, -0.26)), 2.8, Her.Skin.SoftLine, 0.4, opacity: 0.12 + 0.18 * Her.Years);
        if (IsFar) return;
        Ink.Brush(Line((1.2, 0.24), (1.29, 0.15), (1.35, 0.02)), 2.8, Her.Skin.SoftLine, 0.3, opacity: 0.3 * Her.Years);
        Ink.Brush(Line((1.23, 0.42), (1.32, 0.38), (1.4, 0.31)), 2.8, Her.Skin.SoftLine, 0.3, opacity: 0.3 * Her.Years);
    }

    void DrawIris(Mood mood)
    {
        var (at, rx, ry) = Iris(mood);
        Ink.Soft(1, () => Ink.Fill(Curve.Disc(at, rx, ry), Lacquer.Times(Her.Iris.Shade, "#a090b0")));
        Ink.Fill(Curve.Disc(at + new V(0, 1), rx - 3.4, ry - 3.4), "url(#iris)");
        // Light that has gone through it gathers at its lower edge.
        Ink.Glow(at + new V(rx * 0.12, ry * 0.56), rx * 0.8, ry * 0.44, Her.Iris.Light, 0.95);
        Ink.Soft(1, () => Ink.Fill(Curve.Disc(at, rx * 0.36, ry * 0.37), Lacquer.Times(Her.Iris.Shade, "#604a70")));
    }

    void DrawLights(Mood mood, double open)
    {
        var (at, rx, ry) = Iris(mood);
        // The large one lies below the lid, however low that is.
        var top = Math.Max(at.Y - ry * 0.4, At(0.44, open).Y + 14);
        Ink.Fill(Curve.Disc(new(at.X - rx * 0.36, top), rx * 0.25, ry * 0.23), "#fff");
        Ink.Fill(Curve.Disc(at + new V(rx * 0.42, ry * (0.42 - 0.2 * mood.Cheek)), rx * 0.13, ry * 0.11), "#fff", 0.85);
    }

    (V At, double Across, double Down) Iris(Mood mood)
    {
        var large = (0.35 + 0.65 * mood.Iris) * Math.Sqrt(Height / 61);
        return (At(Gaze, 0.52 + 0.06 * mood.Cheek) + new V(mood.Look * (IsFar ? 0.7 : 1), 0), (IsFar ? 26.5 : 33.5) * large, 35.5 * large);
    }

    V At(double outward, double up) => new(Inner.X + outward * Width, Inner.Y - Rise * outward - up * Height);

    Curve Line(params (double Out, double Up)[] at)
        => Curve.Through(Array.ConvertAll(at, point => (Knot)At(point.Out, point.Up)));
}
