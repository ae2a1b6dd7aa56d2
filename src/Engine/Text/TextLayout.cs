using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>Calculates the positions of all characters of a text, without drawing it.</summary>
sealed class TextLayout
{
    // Height of a line, and height of characters above the baseline, as multiples of the font size. They are the same for all fonts, so that a text needs the
    // same space on every computer.
    const float LineHeight = 1.5f;
    const float BodyAboveBaseline = 0.88f;

    // Limits for a short last line. If it is shorter than <c>ShortLineLength</c> and than the fraction <c>ShortLineFraction</c> of the width, it also receives
    // the last phrase of the line before it. If this is impossible and the line is shorter than <c>SingleWordLength</c>, it receives as much text as
    // <c>MinLastLineLength</c> requires. All lengths are multiples of the font size.
    const float ShortLineLength = 8, ShortLineFraction = 0.45f, SingleWordLength = 2.5f, MinLastLineLength = 4;

    // In a paragraph of more than two lines, the line before the last one keeps at least this fraction of the width.
    const float MinLineFraction = 0.75f;

    // Tolerance in UI units, so that a text fits into a rectangle with its own measured size.
    const float Tolerance = 0.01f;

    static readonly TagReader tags = new();

    readonly List<Character> characters = [];
    readonly List<Line> lines = [];

    public ReadOnlySpan<Character> Characters => CollectionsMarshal.AsSpan(characters);

    public ReadOnlySpan<Line> Lines => CollectionsMarshal.AsSpan(lines);

    /// <summary>Width of the longest line without automatic line breaks, in UI units.</summary>
    public float NaturalWidth { get; private set; }

    public float Height { get; private set; }

    /// <summary>Number of lines that fit into the rectangle; at least 1.</summary>
    public int FittingLines { get; private set; }

    /// <summary>Calculates the layout of a string with the settings of a text. The origin is the upper left corner of the rectangle.</summary>
    public void Fill(Text text, string value, Vector2 size)
    {
        Read(text, value);
        BreakLines(text, value, size.X);
        CountFittingLines(size.Y);
        PlaceLines(text, size);
    }

    /// <summary>Returns how many characters from the start fit into the rectangle.</summary>
    public int CountFitting(float width)
    {
        for (var i = 0; i < FittingLines; i++)
        {
            var line = lines[i];
            if (line.Width <= width + Tolerance) continue;
            for (var c = line.Start; c < line.End; c++)
                if (characters[c].Letter is not null && characters[c].X + characters[c].Width > width + Tolerance) return c;
        }
        return lines[FittingLines - 1].End;
    }

    void Read(Text text, string value)
    {
        characters.Clear();
        tags.Reset();
        NaturalWidth = 0;
        int previousCharacter = '\n', next = 0;
        var width = 0f;
        for (var i = 0; i < value.Length; i++)
        {
            if (text.HasTags && i >= next && value[i] == '<') next = i + tags.Read(value.AsSpan(i));
            var character = new Character { Size = tags.Size ?? text.FontSize, Color = tags.TextColor };
            if (value[i] == '\n') (width, previousCharacter) = (0, '\n');
            else if (i >= next && !char.IsControl(value[i]))
            {
                Rune.DecodeFromUtf16(value.AsSpan(i), out var code, out var length);
                next = i + length;
                character.Letter = text.Font.Find(code.Value, text.IsBold || tags.IsBold);
                character.Width = character.Letter.Advance * character.Size;
                character.MayBeginLine = previousCharacter != '\n' && LineBreaks.MayBreak(previousCharacter, code.Value);
                previousCharacter = code.Value;
                width += character.Width + text.LetterSpacing;
                if (value[i] != ' ') NaturalWidth = MathF.Max(NaturalWidth, width - text.LetterSpacing);
            }
            characters.Add(character);
        }
    }

    void BreakLines(Text text, string value, float limit)
    {
        lines.Clear();
        var all = CollectionsMarshal.AsSpan(characters);
        var (start, next, x) = (0, 0, 0f);
        for (var i = 0; i < all.Length; i++)
        {
            ref var character = ref all[i];
            if (character.MayBeginLine && i > start) next = i;
            if (text.Wraps && x > 0 && character.Letter is not null && value[i] != ' ' && x + character.Width > limit + Tolerance)
            {
                if (next == start) next = i;
                EndLine(text, value, start, next);
                (start, x, i) = (next, 0, next - 1);
                continue;
            }
            character.X = x;
            if (character.Letter is not null) x += character.Width + text.LetterSpacing;
            if (value[i] != '\n') continue;
            EndParagraph(text, value, start, i + 1, limit);
            (start, next, x) = (i + 1, i + 1, 0);
        }
        EndParagraph(text, value, start, all.Length, limit);
    }

    void EndParagraph(Text text, string value, int start, int end, float limit)
    {
        EndLine(text, value, start, end);
        if (!text.KeepsPhrases || start == 0 || value[start - 1] == '\n') return;
        var (before, last) = (lines[^2], lines[^1]);
        if (last.Width > MathF.Min(ShortLineLength * last.Size, ShortLineFraction * limit) || FindBetterEnd(value, before, last, limit) is not { } better) return;
        lines.RemoveRange(lines.Count - 2, 2);
        var x = 0f;
        foreach (ref var character in CollectionsMarshal.AsSpan(characters)[better..end])
        {
            character.X = x;
            if (character.Letter is not null) x += character.Width + text.LetterSpacing;
        }
        EndLine(text, value, before.Start, better);
        EndLine(text, value, better, end);
    }

    /// <summary>
    /// Returns a better position for the last line break: the start of the last phrase in the previous line. If there is none and the last line is very short,
    /// returns a position a few characters before the current one. Null if no position is better.
    /// </summary>
    int? FindBetterEnd(string value, Line before, Line last, float limit)
    {
        var minLastLine = MathF.Min(MinLastLineLength * last.Size, (before.Width + last.Width) / 2);
        var minWidth = limit * (before.Start == 0 || value[before.Start - 1] == '\n' ? ShortLineFraction : MinLineFraction);
        int? fallback = null;
        for (var i = before.End - 1; i > before.Start; i--)
        {
            var (remaining, lastLineWidth) = (characters[i].X, before.Width - characters[i].X + last.Width);
            if (lastLineWidth > limit + Tolerance) break;
            if (!characters[i].MayBeginLine) continue;
            if (remaining >= minWidth && LineBreaks.EndsPhrase(value[i - 1])) return i;
            if (lastLineWidth >= minLastLine - Tolerance) fallback ??= i;
        }
        return last.Width <= SingleWordLength * last.Size ? fallback : null;
    }

    void EndLine(Text text, string value, int start, int end)
    {
        var (width, size) = (0f, 0f);
        for (var i = start; i < end; i++)
        {
            var character = characters[i];
            if (character.Letter is null) continue;
            size = MathF.Max(size, character.Size);
            if (value[i] != ' ') width = character.X + character.Width;
        }
        if (size == 0) size = text.FontSize;
        lines.Add(new Line(start, end, width, size, size * LineHeight * text.LineSpacing));
    }

    // Counts the lines that fit into the rectangle. The empty space above the first line and below the last one may exceed it.
    void CountFittingLines(float limit)
    {
        var height = -(lines[0].Height - lines[0].Size) / 2;
        for (FittingLines = 0; FittingLines < lines.Count; FittingLines++)
        {
            var line = lines[FittingLines];
            height += line.Height;
            if (FittingLines > 0 && height - (line.Height - line.Size) / 2 > limit + Tolerance) break;
        }
    }

    void PlaceLines(Text text, Vector2 size)
    {
        Height = 0;
        foreach (var line in lines) Height += line.Height;
        var visibleHeight = 0f;
        for (var i = 0; i < (text.CutsOff ? FittingLines : lines.Count); i++) visibleHeight += lines[i].Height;

        var (horizontal, vertical) = ((int)text.Align % 3 / 2f, (int)text.Align / 3 / 2f);
        var y = (size.Y - visibleHeight) * vertical;
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            line.X = (size.X - line.Width) * horizontal;
            line.Baseline = y + (line.Height - line.Size) / 2 + line.Size * BodyAboveBaseline;
            y += line.Height;
        }
    }

    /// <summary>A UTF-16 code unit of the string. Tags and line breaks have no letter.</summary>
    public struct Character
    {
        public Letter? Letter;
        public Color? Color;
        public float Size;
        public float Width;

        /// <summary>Distance from the start of the line to the character, in UI units.</summary>
        public float X;

        public bool MayBeginLine;
    }

    /// <summary>
    /// A line with the characters from <c>Start</c> up to, but not including, <c>End</c>. <c>X</c> and <c>Baseline</c> are distances from the upper left corner
    /// of the rectangle, to the right and downward.
    /// </summary>
    public record struct Line(int Start, int End, float Width, float Size, float Height)
    {
        public float X;
        public float Baseline;

        /// <summary>Lower edge of the largest characters in the line, measured downward from the upper edge of the rectangle.</summary>
        public readonly float Bottom => Baseline + Size * (1 - BodyAboveBaseline);
    }
}
