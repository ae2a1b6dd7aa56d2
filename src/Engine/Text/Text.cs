using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Engine;

/// <summary>Shows a text. It may contain the tags &lt;color=#RRGGBB&gt;, &lt;size=n&gt; and &lt;b&gt;.</summary>
public class Text : Graphic
{
    static readonly TextMesh mesh = new();
    static readonly TextLayout measureLayout = new();

    readonly TextLayout layout = new();
    bool isLaidOut;
    Vector2 layoutSize;
    Texture? page;

    [Authored(IsInnerText = true), AllowNull] public string Value { get; set => Rewrite(ref field, value ?? ""); } = "";

    /// <summary>Font of the text. Setting null selects the default font.</summary>
    [Authored, AllowNull] public Font Font { get; set => Rewrite(ref field, value.OrNull() ?? Font.Default); } = Font.Default;

    [Authored] public float FontSize { get; set => Rewrite(ref field, value); } = 24;

    [Authored] public bool IsBold { get; set => Rewrite(ref field, value); }

    [Authored] public Alignment Align { get; set => Rewrite(ref field, value); } = Alignment.Left;

    /// <summary>Factor for the distance between lines. At 1, this distance is 1.5 times the font size.</summary>
    [Authored] public float LineSpacing { get; set => Rewrite(ref field, value); } = 1;

    /// <summary>Additional distance between characters, in UI units.</summary>
    [Authored] public float LetterSpacing { get; set => Rewrite(ref field, value); }

    /// <summary>True to break lines at the edge of the rectangle. False to let them exceed it.</summary>
    [Authored] public bool Wraps { get; set => Rewrite(ref field, value); } = true;

    /// <summary>
    /// True to avoid a very short last line, by moving the last phrase of the previous line down to it. If the text appears character by character, use
    /// <see cref="EndLines"/> first.
    /// </summary>
    [Authored] public bool KeepsPhrases { get; set => Rewrite(ref field, value); }

    /// <summary>True to hide lines below the lower edge of the rectangle.</summary>
    [Authored] public bool CutsOff { get; set => Rewrite(ref field, value); }

    /// <summary>False to show tags as text, for example in texts that players have typed.</summary>
    [Authored] public bool HasTags { get; set => Rewrite(ref field, value); } = true;

    /// <summary>Color of the outline; transparent for none.</summary>
    [Authored] public Color Outline { get; set => Rewrite(ref field, value); } = Color.Clear;

    /// <summary>Width of the outline in UI units. The character covers its inner half.</summary>
    [Authored] public float OutlineWidth { get; set => Rewrite(ref field, value); } = 3;

    public override Texture? Texture => page;

    /// <summary>Resolution at which the characters are drawn.</summary>
    internal float PixelsPerUnit { get; set => Change(ref field, value); } = 1;

    public int LineCount => Layout.Lines.Length;

    public override float PreferredWidth => Layout.NaturalWidth;

    Vector2 TopLeft => new(Rect.Rect.Min.X, Rect.Rect.Max.Y);

    internal TextLayout Layout
    {
        get
        {
            if (isLaidOut && layoutSize == Rect.Size) return layout;
            (isLaidOut, layoutSize) = (true, Rect.Size);
            layout.Fill(this, Value, layoutSize);
            return layout;
        }
    }

    public override float GetPreferredHeight(float width)
        => width == Rect.Width ? Layout.Height : Measure(Value, new Vector2(width, 0)).Size.Y;

    /// <summary>Returns the space that another string would need with the settings of this text, in a rectangle of this size.</summary>
    public TextMeasure Measure(string value, Vector2 size)
    {
        measureLayout.Fill(this, value, size);
        var width = 0f;
        foreach (var line in measureLayout.Lines) width = MathF.Max(width, line.Width);
        return new TextMeasure(new Vector2(width, measureLayout.Height), measureLayout.Lines.Length, measureLayout.CountFitting(size.X));
    }

    /// <summary>
    /// Inserts line breaks where this text would break the lines. So no word jumps to the next line while a text appears character by character.
    /// </summary>
    public string EndLines(string value)
    {
        measureLayout.Fill(this, value, Rect.Size);
        var ended = new StringBuilder(value);
        for (var i = measureLayout.Lines.Length - 1; i > 0; i--)
            if (measureLayout.Lines[i].Start is var start && value[start - 1] != '\n') ended.Insert(start, '\n');
        return ended.ToString();
    }

    /// <summary>Returns the position of the caret before a character, or after the last one, relative to the rectangle. The width is 0.</summary>
    public Rect GetCaret(int index)
    {
        var i = Layout.Lines.Length - 1;
        while (i > 0 && layout.Lines[i].Start > index) i--;
        var line = layout.Lines[i];
        var x = 0f;
        if (index < line.End) x = layout.Characters[index].X;
        else if (line.End > line.Start) x = layout.Characters[line.End - 1].X + layout.Characters[line.End - 1].Width;
        return new Rect(TopLeft + new Vector2(line.X + x, -line.Bottom), new Vector2(0, line.Size));
    }

    /// <summary>Returns where a caret at this point is in the string: the index of the character after the caret.</summary>
    /// <param name="point">Position relative to the rectangle.</param>
    public int GetIndexAt(Vector2 point)
    {
        point -= TopLeft;
        var i = 0;
        while (i < Layout.Lines.Length - 1 && -point.Y > layout.Lines[i].Bottom) i++;
        var line = layout.Lines[i];
        for (var c = line.Start; c < line.End; c++)
        {
            var character = layout.Characters[c];
            if (Value[c] == '\n' || character.Letter is not null && point.X < line.X + character.X + character.Width / 2) return c;
        }
        return line.End;
    }

    public override void Build(TriangleList triangles)
    {
        FillMesh();
        // If the glyph atlas was replaced while the text was built, the first characters of the text are still in the old atlas. So build the text again.
        if (page != GlyphAtlas.Page) FillMesh();
        for (var i = 0; i < Object.Components.Count; i++)
            if (Object.Components[i] is TextEffect { IsRunning: true } effect) effect.Apply(mesh);
        mesh.Align(PixelsPerUnit);
        mesh.AddTo(triangles, Outline);
    }

    void FillMesh()
    {
        page = GlyphAtlas.Page;
        mesh.Clear();
        var lines = Layout.Lines;
        for (var i = 0; i < lines.Length; i++)
        {
            var isHidden = CutsOff && i >= layout.FittingLines;
            foreach (var character in layout.Characters[lines[i].Start..lines[i].End])
            {
                var start = TopLeft + new Vector2(lines[i].X + character.X, -lines[i].Baseline);
                var (letter, outlined) = (default(Glyph), default(Glyph));
                var color = character.Color is { } characterColor ? characterColor with { A = characterColor.A * Color.A } : Color;
                if (character.Letter is { } drawn && !isHidden)
                {
                    var size = character.Size * PixelsPerUnit;
                    letter = GlyphAtlas.Find(drawn, size, IsDark(color));
                    if (Outline.A > 0) outlined = GlyphAtlas.Find(drawn, size, IsDark(Outline), OutlineWidth * PixelsPerUnit);
                }
                mesh.Add(start, letter, outlined, PixelsPerUnit, color.ToBytes());
            }
        }
    }

    static bool IsDark(Color color) => color.R * 0.3f + color.G * 0.6f + color.B * 0.1f < 0.5f;

    void Rewrite<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        isLaidOut = false;
        Change(ref field, value);
    }
}
