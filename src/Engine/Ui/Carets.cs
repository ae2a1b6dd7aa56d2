namespace Engine;

/// <summary>The places between the characters of a text, in the space of its rectangle.</summary>
static class Carets
{
    const float BodyAboveBaseline = 0.88f;

    /// <summary>The upright line in front of a character.</summary>
    public static Rect CaretAt(this Text text, int index)
    {
        var lines = text.Layout.Lines;
        var number = 0;
        while (number < lines.Length - 1 && index >= lines[number].End) number++;
        var line = lines[number];
        var top = text.Rect.Rect.Max.Y - line.Baseline + line.Size * BodyAboveBaseline;
        return new Rect(text.Rect.Rect.Min.X + line.X + AdvanceTo(text, line, index), top - line.Size, 0, line.Size);
    }

    /// <summary>The caret nearest to a point.</summary>
    public static int CaretNear(this Text text, Vector2 point)
    {
        var lines = text.Layout.Lines;
        var (x, y) = (point.X - text.Rect.Rect.Min.X, text.Rect.Rect.Max.Y - point.Y);
        var number = 0;
        while (number < lines.Length - 1 && y > lines[number].Baseline + lines[number].Height - lines[number].Size * BodyAboveBaseline) number++;

        var line = lines[number];
        var best = line.Start;
        for (var index = line.Start; index <= LastIn(text, line); index++)
            if (!IsInside(text.Value, index) && MathF.Abs(line.X + AdvanceTo(text, line, index) - x) < MathF.Abs(line.X + AdvanceTo(text, line, best) - x))
                best = index;
        return best;
    }

    /// <summary>Whether the place lies between the halves of one character.</summary>
    public static bool IsInside(string value, int index) => index > 0 && index < value.Length && char.IsSurrogatePair(value[index - 1], value[index]);

    static float AdvanceTo(Text text, TextLayout.Line line, int index)
    {
        if (index <= line.Start) return 0;
        var before = text.Layout.Characters[Math.Min(index, line.End) - 1];
        return before.X + before.Width;
    }

    /// <summary>The end of a line belongs to the next one, but for the last.</summary>
    static int LastIn(Text text, TextLayout.Line line) => line.End == text.Value.Length && !text.Value.EndsWith('\n') ? line.End : Math.Max(line.End - 1, line.Start);
}
