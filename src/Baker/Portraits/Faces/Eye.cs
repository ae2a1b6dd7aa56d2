namespace Baker.Portraits;

/// <summary>
/// Draws an eye. Its parts have coordinates of their own: x is 0 at the corner beside the nose and 1 at the outer corner; y is 0 at the lower lid and 1 at the
/// upper lid of a wide open eye.
/// </summary>
/// <param name="Inner">Position of the corner beside the nose, in the coordinates of the head.</param>
/// <param name="Width">Width of the eye; negative if the outer corner is on the left.</param>
/// <param name="Height">Distance between the lids of a wide open eye.</param>
/// <param name="Rise">How much higher the outer corner is than the inner one.</param>
/// <param name="Gaze">Position of the iris between the corners, from 0 to 1.</param>
sealed record Eye(SvgPainter Ink, Features Features, V Inner, double Width, double Height, double Rise, double Gaze)
{
    /// <summary>True for the eye on the far side of the nose. It is seen from the side, so it looks narrower.</summary>
    public bool IsFar { get; init; }

    /// <summary>Thickness of the lashes as a multiple of the usual thickness.</summary>
    public double Weight { get; init; } = 1;

    /// <summary>Color of the light in the lower half of the iris.</summary>
    public string Light { get; init; } = Features.Iris.Light;

    /// <summary>Factor for the width of all lines. The eye on the far side of the nose has thinner lines.</summary>
    double LineWidth => IsFar ? 0.84 : 1;

    /// <summary>Color of the lashes: nearly black, mixed with the color of the eyebrows.</summary>
    string Lash => MaterialColors.Mix(Features.Brow, "#1c1020", 0.5);

    /// <summary>Reddish color of the skin around the eye.</summary>
    string SkinLine => MaterialColors.Multiply(Features.Skin.Shade, "#b8505a");

    public void Draw(FacialExpression mood)
    {
        var (open, low) = (mood.EyesOpen * (1 - 0.08 * Math.Max(0, Features.Hood)), mood.Cheek * 0.11);
        var upper = UpperLid(open, mood.Frown);
        var lower = Line((1, 0.46), (0.93, 0.26 - 0.04 * Features.EyeRound + low * 0.5), (0.78, 0.09 - 0.03 * Features.EyeRound + low), (0.54, low), (0.29, low), (0.1, 0.07 + low * 0.5), (0, 0.16));
        var ball = upper.Then(lower);
        DrawSkinAbove(open, upper);
        Ink.Fill(ball, MaterialColors.Mix("#fffaf8", Features.Skin.Base, 0.25));
        Ink.Clipped(ball, () =>
        {
            DrawIris(mood);
            // Draw the shadow of the upper lid on the eye.
            Ink.Blurred(3, () => Ink.Fill(Shadow(0.34), "#8a5070", 0.2));
            Ink.Blurred(1, () => Ink.Fill(Shadow(0.17), "#3c1c48", 0.42));
            DrawReflections(mood, upper);
        });
        DrawLowerLid(lower);
        DrawCrease(open, mood.Frown);
        DrawLashes(open, mood.Frown);

        Curve Shadow(double depth) => upper.Map(static point => point - new V(0, 8)).Then(UpperLid(open * (1 - depth), mood.Frown).Reversed());
    }

    /// <summary>
    /// Returns the line of the upper lid. The tilt of the eye moves its highest point to the side, and a heavy lid hangs over the outer corner.
    /// </summary>
    /// <param name="open">How far the eye is open: 0 is closed, 1 is wide open.</param>
    /// <param name="glare">How far a frown presses the lid down: 0 is not at all, 1 is an angry look.</param>
    /// <param name="beyond">How far the line continues after the outer corner, as a fraction of the eye's width.</param>
    Curve UpperLid(double open, double glare, double beyond = 0)
    {
        var (full, hang, round) = (0.03 * Math.Clamp(Features.EyeTilt, -1.5, 2), 0.08 * Math.Max(0, Features.Hood), 0.1 * Features.EyeRound * open);
        return Line((0, 0.16), (0.08, 0.2 + 0.27 * open + round - 0.14 * glare), (0.23 + full, 0.14 + 0.66 * open + round - 0.27 * glare),
            (0.46 + full, 0.06 + 0.94 * open - 0.22 * glare), (0.71 + full, 0.1 + (0.83 - hang * 0.6) * open + round * 0.7 - 0.08 * glare),
            (0.9 + full * 0.5, 0.27 + (0.46 - hang) * open + round), (1 + beyond, 0.46 + 0.9 * beyond));
    }

    /// <summary>Draws reddish skin above the eye, and the eyeliner.</summary>
    void DrawSkinAbove(double open, Curve upper)
    {
        Ink.Blurred(5, () => Ink.Fill(upper.Then(upper.Map(static point => point - new V(0, 17)).Reversed()), Features.Skin.SkinShadowEdge, 0.35));
        if (Features.Liner > 0) Ink.Blurred(3, () => Ink.Brush(Line((0.5, 0.14 + open), (0.8, 0.2 + 0.84 * open), (1.04, 0.48 + 0.2 * open), (IsFar ? 1.06 : 1.16, 0.66)),
            11 * LineWidth, Features.LinerColor, 0.7, opacity: 0.45 * Features.Liner));
    }

    /// <summary>Draws the lower lid. Only its outer third is clearly visible.</summary>
    void DrawLowerLid(Curve lower)
    {
        Ink.Brush(lower.Part(0.1, 0.9), 2 * LineWidth, SkinLine, 0.3, opacity: 0.55);
        Ink.Brush(lower.Part(0, 0.42), 3.6 * LineWidth * Weight, MaterialColors.Mix(SkinLine, Lash, 0.5), 0.3, 0.3, opacity: 0.8);
    }

    /// <summary>Draws the crease above the upper lid.</summary>
    void DrawCrease(double open, double glare)
    {
        var gap = (17 - 5 * Features.Hood) / Height;
        Ink.Brush(Line((0.14, 0.14 + 0.74 * open - 0.27 * glare + gap), (0.42, 0.08 + 0.94 * open - 0.22 * glare + gap), (0.72, 0.08 + 0.84 * open - 0.08 * glare + gap),
            (1, 0.22 + 0.5 * open + gap)), 2.6 * LineWidth, MaterialColors.Mix(SkinLine, Lash, 0.25), 0.6, opacity: 0.7);
    }

    /// <summary>Draws the upper lashes as one line, which gets thicker toward the outer corner.</summary>
    void DrawLashes(double open, double glare)
    {
        var heavy = (0.9 + 0.16 * Features.Lashes) * LineWidth * Weight;
        var edge = UpperLid(open, glare, ((IsFar ? 0.02 : 0.1) + 0.05 * Features.Lashes) * Weight);
        var outside = edge.Beside(t => Math.Sign(Width) * heavy * (2 * (1 - t) + 15 * Math.Sin(Math.PI * Math.Pow(t, 2))));
        Ink.Fill(outside.Then(edge.Reversed()), Ink.LinearGradient(At(0, 0.4), At(1, 0.4), (0, SkinLine, 0.6), (0.3, Lash, 1), (0.8, Lash, 1), (1, MaterialColors.Mix(Lash, SkinLine, 0.2), 1)));
    }

    /// <summary>Draws the closed eye.</summary>
    /// <param name="up">True for laughing eyes, which curve upward; false for a blink.</param>
    public void DrawClosed(bool up)
    {
        var lash = up ? Line((-0.02, 0.14), (0.2, 0.42), (0.5, 0.54), (0.82, 0.4), (1.06, 0.1)) : Line((-0.02, 0.26), (0.2, 0.11), (0.5, 0.05), (0.82, 0.12), (1.06, 0.32));
        Ink.Brush(lash, 11 * LineWidth, Lash, 0.62, 0.25);
        if (Features.Lashes > 0.25) Ink.Brush(up ? Line((0.84, 0.38), (0.98, 0.34), (1.12, 0.38)) : Line((0.82, 0.12), (0.96, 0.1), (1.1, 0.16)), 7 * LineWidth, Lash, 0.1, 0.9);
        Ink.Brush(up ? Line((0.2, 0.66), (0.5, 0.78), (0.84, 0.64)) : Line((0.2, 0.46), (0.5, 0.42), (0.86, 0.5)), 3 * LineWidth, SkinLine, 0.5, opacity: 0.6);
    }

    /// <summary>Draws an eye that is closed tightly in pain.</summary>
    public void DrawSqueezed()
    {
        Ink.Brush(Line((0, 0.62), (0.5, 0.42), (1.04, 0.3)), 12 * LineWidth, Lash, 0.6, 0.2);
        Ink.Brush(Line((1.04, 0.32), (0.6, 0.2), (0.04, -0.04)), 10 * LineWidth, Lash, 0.4, 0.9);
    }

    /// <summary>Draws the iris, which is dark at the top and bright at the bottom, and the pupil.</summary>
    void DrawIris(FacialExpression mood)
    {
        var (at, rx, ry) = IrisShape(mood);
        var dark = MaterialColors.Multiply(Features.Iris.Shade, "#a890b0");
        Ink.Fill(Curve.Ellipse(at, rx, ry), Ink.LinearGradient(at - new V(0, ry), at + new V(0, ry), (0.5, dark, 1), (1, Features.Iris.Shade, 1)));
        var inner = Curve.Ellipse(at, rx - 3.4, ry - 3.4);
        Ink.Fill(inner, "url(#iris)");
        Ink.Clipped(inner, () =>
        {
            Ink.Blurred(5, () => Ink.Fill(Curve.Ellipse(at + new V(0, ry * 0.78), rx * 0.86, ry * 0.42), Light, 0.95));
            for (var degrees = 15; degrees <= 165; degrees += 25) Ink.Brush(Curve.Through(Ray(degrees, 0.44), Ray(degrees, 0.88)), 3, Light, 0.7, opacity: 0.4);
            Ink.Blurred(1, () => Ink.Fill(Curve.Ellipse(at + new V(0, ry * 0.7), rx * 0.46, ry * 0.13), MaterialColors.Mix(Light, "#ffffff", 0.3), 0.8));
        });
        Ink.Blurred(1, () => Ink.Fill(Curve.Ellipse(at + new V(0, ry * 0.1), rx * 0.34, ry * 0.36), dark));

        V Ray(double degrees, double radius) => at + new V(Math.Cos(degrees * Math.PI / 180) * rx * radius, Math.Sin(degrees * Math.PI / 180) * ry * radius);
    }

    void DrawReflections(FacialExpression mood, Curve lid)
    {
        var (at, rx, ry) = IrisShape(mood);
        // The large reflection in the eye must stay below the upper lid, even if the eye is nearly closed.
        var (x, large) = (at.X - rx * 0.38, Math.Min(1, 0.25 + Height * mood.EyesOpen / 120));
        var top = Enumerable.Range(0, 41).Select(i => lid.At(i / 40.0)).MinBy(point => Math.Abs(point.X - x)).Y;
        var light = new V(x, Math.Max(at.Y - ry * 0.42, top + ry * 0.36 * large));
        if (Features.Starry) Ink.Star(light + new V(rx * 0.2, ry * 0.2), rx * 0.66 * large);
        else Ink.Fill(Curve.Ellipse(default, rx * 0.23 * large, ry * 0.22 * large).Map(point => light + point.Rotated(-18)), "#fff");
        Ink.Fill(Curve.Ellipse(at + new V(rx * 0.46, ry * 0.36), rx * 0.12 * large, ry * 0.1 * large), "#fff", 0.9);
    }

    /// <summary>Returns the center and the two radii of the iris, in the coordinates of the head. The upper lid covers the upper edge of the iris.</summary>
    (V At, double Across, double Down) IrisShape(FacialExpression mood)
    {
        var size = (0.4 + 0.6 * mood.IrisSize) * Features.IrisSize;
        var down = 0.6 * Height * size;
        return (At(Gaze, 0.03 * mood.Cheek - 0.09) + new V(mood.LookAside * (IsFar ? 0.7 : 1), mood.LookDown * 0.7 - down), (IsFar ? 0.6 : 0.74) * down, down);
    }

    V At(double outward, double up) => new(Inner.X + outward * Width, Inner.Y - Rise * outward - up * Height);

    Curve Line(params (double Out, double Up)[] at)
        => Curve.Through(Array.ConvertAll(at, point => (Knot)At(point.Out, point.Up)));
}
