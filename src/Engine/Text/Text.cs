using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Engine;

/// <summary>Shows a string. It knows the tags &lt;color=#RRGGBB&gt;, &lt;size=n&gt; and &lt;b&gt;.</summary>
public class Text : Graphic
{
    static readonly TextMesh mesh = new();
    static readonly TextLayout asked = new();

    readonly TextLayout layout = new();
    bool isLaidOut;
    Vector2 laidOutIn;
    Texture? page;

    [Authored(IsInnerText = true), AllowNull] public string Value { get; set => Rewrite(ref field, value ?? ""); } = "";

    /// <summary>A missing one is the default.</summary>
    [Authored, AllowNull] public Font Font { get; set => Rewrite(ref field, value.OrNull() ?? Font.Default); } = Font.Default;

    [Authored] public float FontSize { get; set => Rewrite(ref field, value); } = 24;

    [Authored] public bool IsBold { get; set => Rewrite(ref field, value); }

    [Authored] public Alignment Align { get; set => Rewrite(ref field, value); } = Alignment.Left;

    /// <summary>A factor; at 1, lines stand one and a half font sizes apart.</summary>
    [Authored] public float LineSpacing { get; set => Rewrite(ref field, value); } = 1;

    /// <summary>Added between characters.</summary>
    [Authored] public float LetterSpacing { get; set => Rewrite(ref field, value); }

    /// <summary>Whether lines end at the edge of the rectangle or run over it.</summary>
    [Authored] public bool Wraps { get; set => Rewrite(ref field, value); } = true;

    /// <summary>Whether a short last line begins with the phrase that it ends. What grows letter by letter needs <see cref="EndLines"/>.</summary>
    [Authored] public bool KeepsPhrases { get; set => Rewrite(ref field, value); }

    /// <summary>Whether lines below the rectangle are left out.</summary>
    [Authored] public bool CutsOff { get; set => Rewrite(ref field, value); }

    /// <summary>Whether tags are followed or shown; what players type is shown as it is.</summary>
    [Authored] public bool HasTags { get; set => Rewrite(ref field, value); } = true;

    /// <summary>The colour of a line around the letters; clear for none.</summary>
    [Authored] public Color Outline { get; set => Rewrite(ref field, value); } = Color.Clear;

    /// <summary>The width of the pen that draws the outline. Half of it stands out, the letter covers the other half.</summary>
    [Authored] public float OutlineWidth { get; set => Rewrite(ref field, value); } = 3;

    public override Texture? Texture => page;

    /// <summary>How finely the letters are drawn.</summary>
    internal float PixelsPerUnit { get; set => Change(ref field, value); } = 1;

    public int LineCount => Layout.Lines.Length;

    public override float PreferredWidth => Layout.NaturalWidth;

    Vector2 TopLeft => new(Rect.Rect.Min.X, Rect.Rect.Max.Y);

    internal TextLayout Layout
    {
        get
        {
            if (isLaidOut && laidOutIn == Rect.Size) return layout;
            (isLaidOut, laidOutIn) = (true, Rect.Size);
            layout.Fill(this, Value, laidOutIn);
            return layout;
        }
    }

    public override float GetPreferredHeight(float width)
        => width == Rect.Width ? Layout.Height : Measure(Value, new Vector2(width, 0)).Size.Y;

    /// <summary>What a string would take in a rectangle of some size with the settings of this text.</summary>
    public TextMeasure Measure(string value, Vector2 size)
    {
        asked.Fill(this, value, size);
        var width = 0f;
        foreach (var line in asked.Lines) width = MathF.Max(width, line.Width);
        return new TextMeasure(new Vector2(width, asked.Height), asked.Lines.Length, asked.CountFitting(size.X));
    }

    /// <summary>A string whose lines end by themselves where this text would end them, so that no word jumps while it grows letter by letter.</summary>
    public string EndLines(string value)
    {
        asked.Fill(this, value, Rect.Size);
        var ended = new StringBuilder(value);
        for (var i = asked.Lines.Length - 1; i > 0; i--)
            if (asked.Lines[i].Start is var start && value[start - 1] != '\n') ended.Insert(start, '\n');
        return ended.ToString();
    }

    /// <summary>The place of a caret before a character, or behind the last one, in the space of the rectangle. It has no width.</summary>
    public Rect CaretAt(int index)
    {
        var i = Layout.Lines.Length - 1;
        while (i > 0 && layout.Lines[i].Start > index) i--;
        var line = layout.Lines[i];
        var x = 0f;
        if (index < line.End) x = layout.Characters[index].X;
        else if (line.End > line.Start) x = layout.Characters[line.End - 1].X + layout.Characters[line.End - 1].Width;
        return new Rect(TopLeft + new Vector2(line.X + x, -line.Foot), new Vector2(0, line.Size));
    }

    /// <summary>The character before which a caret comes that is set at a point, in the space of the rectangle.</summary>
    public int IndexAt(Vector2 point)
    {
        point -= TopLeft;
        var i = 0;
        while (i < Layout.Lines.Length - 1 && -point.Y > layout.Lines[i].Foot) i++;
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
        // The page was full, and the first letters are on the one before.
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
                var color = character.Color is { } own ? own with { A = own.A * Color.A } : Color;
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
