namespace Engine;

/// <summary>Draws the caret or the selection of an <see cref="InputField"/>.</summary>
sealed class SelectionGraphic : Graphic
{
    const float CaretWidth = 2.5f;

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

    public override void Build(TriangleList triangles)
    {
        if (From == To)
        {
            var caret = Text.GetCaret(From);
            if (ShowsCaret) Add(triangles, caret with { Min = caret.Min - new Vector2(CaretWidth / 2, 0), Size = caret.Size with { X = CaretWidth } });
            return;
        }
        foreach (var line in Text.Layout.Lines)
        {
            var (from, to) = (Math.Max(From, line.Start), Math.Min(To, line.End));
            if (from >= to) continue;
            var start = Text.GetCaret(from);
            var last = Text.Layout.Characters[to - 1];
            Add(triangles, start with { Size = start.Size with { X = Text.Rect.Rect.Min.X + line.X + last.X + last.Width - start.Min.X } });
        }
    }

    void Add(TriangleList triangles, Rect rect) => triangles.AddQuad(rect, new Rect(0, 0, 1, 1), Color.ToBytes());
}
