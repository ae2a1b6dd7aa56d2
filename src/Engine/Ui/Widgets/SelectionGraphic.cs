namespace Engine;

/// <summary>Draws the caret or the selection of an <see cref="InputField"/>, and underlines what the player is composing with an input method.</summary>
sealed class SelectionGraphic : Graphic
{
    const float CaretWidth = 2.5f;

    (int From, int To) underlined;

    public Text Text { get; set; } = null!;

    public int From { get; private set; }

    public int To { get; private set; }

    public bool ShowsCaret { get; private set; }

    public override Texture? Texture => Texture.White;

    public void Set(int from, int to, bool showsCaret)
    {
        if ((from, to, showsCaret) == (From, To, ShowsCaret)) return;
        (From, To, ShowsCaret) = (from, to, showsCaret);
        MarkChanged();
    }

    public void Underline(int from, int to)
    {
        if ((from, to) == underlined) return;
        underlined = (from, to);
        MarkChanged();
    }

    public override void Build(TriangleList triangles)
    {
        if (From == To)
        {
            var caret = Text.GetCaret(From);
            if (ShowsCaret) Add(triangles, caret with { Min = caret.Min - new Vector2(CaretWidth / 2, 0), Size = caret.Size with { X = CaretWidth } }, Color);
        }
        Mark(triangles, From, To, Color);
        Mark(triangles, underlined.From, underlined.To, Text.Color, CaretWidth);
    }

    /// <summary>Draws a rectangle behind each line of a part of the text.</summary>
    /// <param name="height">Height of the rectangles from the bottom of the line, in UI units; null for the whole line.</param>
    void Mark(TriangleList triangles, int start, int end, Color color, float? height = null)
    {
        foreach (var line in Text.Layout.Lines)
        {
            var (from, to) = (Math.Max(start, line.Start), Math.Min(end, line.End));
            if (from >= to) continue;
            var first = Text.GetCaret(from);
            var last = Text.Layout.Characters[to - 1];
            Add(triangles, first with { Size = new Vector2(Text.Rect.Rect.Min.X + line.X + last.X + last.Width - first.Min.X, height ?? first.Height) }, color);
        }
    }

    static void Add(TriangleList triangles, Rect rect, Color color) => triangles.AddQuad(rect, new Rect(0, 0, 1, 1), color.ToBytes());
}
