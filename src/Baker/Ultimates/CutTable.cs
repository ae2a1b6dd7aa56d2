/*
 * Parses a cut-in table line by line while the constructor runs, so a finished object holds the
 * whole cut-in or a SourceError has stopped it. Each line first has its placeholders filled and is
 * then handled by its first word. Lines that open a part, mask, joint or screen make it the target
 * of the number rows below them, so the order of lines carries meaning. The current line number is
 * shared by the methods, and their errors point to it.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Baker.Ultimates;

/// <summary>Reads the table of a cut-in: a line for each part, and below it one row for each moment of its movement.</summary>
sealed partial class CutTable
{
    readonly SourceFile file;
    readonly List<CutPart> parts = [];
    /// <summary>
    /// Receives the next rows. It is null until a part, mask or screen has opened, and a row before
    /// that is an error.
    /// </summary>
    CutPart? writing;
    /// <summary>
    /// Counts from 1, because it goes up before each line is read. Comment lines count too, so
    /// errors name the real line.
    /// </summary>
    int line;

    /// <param name="words">Values for the placeholders "$word" in the file.</param>
    /// <exception cref="SourceError">A line is invalid.</exception>
    public CutTable(SourceFile file, Dictionary<string, string> words)
    {
        this.file = file;
        foreach (var text in file.ReadText().Split('\n'))
        {
            line++;
            if (!text.StartsWith('#')) Read(text, words);
        }
        if (Length <= 0) throw Wrong("A cut-in needs a length in seconds.", 1);
    }

    /// <summary>Duration of the cut-in, in seconds.</summary>
    public float Length { get; private set; }

    /// <summary>Sounds with their times in seconds, and their lines in the file.</summary>
    public List<(float Time, string Sound, int Line)> Sounds { get; } = [];

    /// <summary>Masks and drawings, from back to front.</summary>
    public IReadOnlyList<CutPart> Parts => parts;

    /// <summary>Movement of the whole screen when the attack hits; null for none.</summary>
    public CutPart? Screen { get; private set; }

    /// <summary>Replaces each placeholder "$word" with its value. Unknown ones stay.</summary>
    public static string Fill(string text, Dictionary<string, string> words) => Placeholder().Replace(text, match => words.GetValueOrDefault(match.Groups[1].Value, match.Value));

    /// <summary>Reads a point such as "470 320".</summary>
    public static Vector2 Point(string text) => Array.ConvertAll(text.Split(' '), static number => float.Parse(number, CultureInfo.InvariantCulture)) is [var x, var y] ? new Vector2(x, y) : default;

    public Place PlaceOf(int line) => new($"content/{file.Path}", line);

    public SourceError Wrong(string what, int? at = null) => new(file, at ?? line, what);

    void Read(string text, Dictionary<string, string> words)
    {
        text = Fill(text, words);
        // Fill leaves unknown placeholders standing, so one that is still found here has no value.
        if (Placeholder().Match(text) is { Success: true, Value: var unknown }) throw Wrong($"Nothing says what \"{unknown}\" is{Spelling.Hint(unknown[1..], words.Keys)}.");
        // Trimming also removes the "\r" of Windows line ends. Blank lines end here.
        if (text.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) is not [var first, ..] all) return;
        switch (first)
        {
            case "length": Length = Number(all, 1); break;
            case "moments": break;
            case "sound": Sounds.Add((Number(all, 1), Word(all, 2), line)); break;
            case "screen": writing = Screen = new CutPart("screen", "", line); break;
            case "part" or "mask": parts.Add(writing = ReadPart(all)); break;
            // Belongs to the latest part, even if a screen line came between. Without a part, the
            // line falls through to the error below.
            case "joint" when parts.Count > 0: writing = parts[^1].Joints[Word(all, 1)] = new CutPart(all[1], "", line); break;
            case [>= '0' and <= '9', ..] when writing is not null: writing.Rows.Add(ReadRow(all, writing.Rows)); break;
            default: throw Wrong($"\"{first}\" begins no line{Spelling.Hint(first, ["part", "mask", "joint", "screen", "sound", "length", "moments"])}.");
        }
    }

    CutPart ReadPart(string[] all)
    {
        var part = new CutPart(Word(all, 1), Word(all, 2), line) { IsMask = all[0] == "mask" };
        // Options follow in free order. Each takes its values by moving i forward, so "about 470
        // 320" leaves i on 320.
        for (var i = 3; i < all.Length; i++)
            switch (all[i])
            {
                case "in": part.Inside = Word(all, ++i); break;
                case "tint": part.Tint = Word(all, ++i); break;
                case "about": part.About = new Vector2(Number(all, ++i), Number(all, ++i)); break;
                case "size": part.Size = Number(all, ++i); break;
                case "times": part.Times = (int)Number(all, ++i); break;
                case "every": part.Every = Number(all, ++i); break;
                case "step": part.Step = new Vector2(Number(all, ++i), Number(all, ++i)); break;
                case "like": part.Rows = Find(Word(all, ++i)).Rows; break;
                default: throw Wrong($"\"{all[i]}\" says nothing of a part{Spelling.Hint(all[i], ["in", "tint", "about", "size", "times", "every", "step", "like"])}.");
            }
        if (part.Inside is { } mask && !Find(mask).IsMask) throw Wrong($"\"{mask}\" is no opening.");
        return part;
    }

    /// <summary>
    /// A part joins the list only after its line is read, so "in" and "like" reach earlier parts,
    /// not their own. Of several with the same name, the nearest above counts.
    /// </summary>
    CutPart Find(string name)
        => parts.FindLast(part => part.Name == name) ?? throw Wrong($"There is no \"{name}\" before this line{Spelling.Hint(name, parts.Select(static part => part.Name))}.");

    CutRow ReadRow(string[] all, List<CutRow> above)
    {
        var (time, last) = (Number(all, 0), above.Count > 0 ? above[^1].Pose : CutPose.Still);
        if (above.Count > 0 && time <= above[^1].Time) throw Wrong("The times of a part go on from line to line.");
        // A "." keeps the value of the row above, or of the still pose in a first row. After a row
        // with Y 20, "0.4 100 . . 2,1 ." gives X 100, Y 20 and the scales 2 and 1.
        float Or(int i, float value) => Word(all, i) == "." ? value : Number(all, i);
        // One number serves both axes, since scale[0] and scale[^1] are then the same.
        var scale = Word(all, 4) == "." ? [last.ScaleX, last.ScaleY] : Array.ConvertAll(all[4].Split(','), Number);
        var ease = all.ElementAtOrDefault(6) ?? "linear";
        // Enum.TryParse accepts numbers as well as names, so a leading digit is refused first.
        if (char.IsDigit(ease[0]) || !Enum.TryParse<Ease>(ease.Replace("-", ""), ignoreCase: true, out _)) throw Wrong($"There is no way \"{ease}\".");
        return new CutRow(time, new CutPose(Or(1, last.X), Or(2, last.Y), Or(3, last.Angle), scale[0], scale[^1], Or(5, last.Opacity)), ease);
    }

    string Word(string[] all, int i) => all.ElementAtOrDefault(i) ?? throw Wrong("The line lacks a word.");

    float Number(string[] all, int i) => Number(Word(all, i));

    float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw Wrong($"\"{text}\" is no number.");

    /// <summary>
    /// Takes lowercase letters only: with name=fox, "$name2" becomes "fox2".
    /// </summary>
    [GeneratedRegex(@"\$([a-z]+)")]
    private static partial Regex Placeholder();
}
