/*
 * Draws palm and fingers as one shape: first the outlines, then the fills over them, so that no
 * outline remains where a finger joins the palm.
 */
namespace Baker.Portraits;

/// <summary>A hand is one outline and few lines: the palm, and a stroke for each finger.</summary>
sealed class Hand : Mark
{
    public string Palm { get; set; } = "";
    public double Finger { get; set; } = 14;
    public string Fingers { get; set; } = "";

    public override void Draw(Sheet sheet)
    {
        var (ink, palm, skin) = (sheet.Ink, Curve.Closed(Palm), sheet.Color("skin"));
        var fingers = Array.ConvertAll(Fingers.Split(';'), static line => (Curve)line);
        ink.Outline(palm, 5, skin.Line);
        foreach (var line in fingers) ink.Fill(Shape(line, 4.4), skin.Line);
        ink.Fill(palm, skin.Color);
        foreach (var line in fingers)
        {
            ink.Fill(Shape(line, 0), skin.Color);
            ink.Brush(line.Beside(t => Finger * 0.5 * (1 - 0.3 * t)).Part(0.22, 0.97), 2.6, skin.SoftLine, 0.6);
        }
    }

    /// <summary>
    /// With `more` at 4.4, the stroke grows by 2.2 units per side and at the tip, which leaves a
    /// rim around the fill. The root rounds both ends to 0.
    /// </summary>
    Curve Shape(Curve line, double more) => Ink.Stroke(line.Part(0, 1 + more / line.Length / 2), t => (Finger * (1 - 0.3 * t) + more) * Math.Sqrt(Math.Max(0, 1 - Math.Pow(t, 9)) * (1 - Math.Pow(1 - t, 12))));
}
