using System.Globalization;
using System.Text.RegularExpressions;

namespace Baker.Ultimates;

/// <summary>
/// Reads the table of a cut-in, which is the animation on the whole screen before an ultimate attack. The table has a line for each part. Below it, there is
/// one row for each pose of the part, with its time.
/// </summary>
sealed partial class CutInTable
{
    readonly SourceFile file;
    readonly List<CutInPart> parts = [];
    CutInPart? currentPart;
    int line;

    /// <summary>Reads the table of a full-screen animation.</summary>
    /// <param name="values">Values for the placeholders "$word" in the file.</param>
    /// <exception cref="SourceError">A line is invalid.</exception>
    public CutInTable(SourceFile file, Dictionary<string, string> values)
    {
        this.file = file;
        foreach (var text in file.ReadText().Split('\n'))
        {
            line++;
            if (!text.StartsWith('#')) Read(text, values);
        }
        if (Length <= 0) throw CreateError("A cut-in needs a length in seconds, such as \"length 2\".", 1);
    }

    /// <summary>Duration of the full-screen animation, in seconds.</summary>
    public float Length { get; private set; }

    /// <summary>Sounds of the full-screen animation, with their times in seconds and their lines in the file.</summary>
    public List<(float Time, string Sound, int Line)> Sounds { get; } = [];

    /// <summary>Masks and drawings of the full-screen animation, from back to front.</summary>
    public IReadOnlyList<CutInPart> Parts => parts;

    /// <summary>Movement of the whole screen, such as a shake when the attack hits; null for none.</summary>
    public CutInPart? Screen { get; private set; }

    /// <summary>Replaces each placeholder "$word" with its value. Unknown ones stay.</summary>
    public static string FillPlaceholders(string text, Dictionary<string, string> values) => Placeholder().Replace(text, match => values.GetValueOrDefault(match.Groups[1].Value, match.Value));

    public SourceLine PlaceOf(int line) => new($"content/{file.Path}", line);

    public SourceError CreateError(string message, int? at = null) => new(file, at ?? line, message);

    void Read(string text, Dictionary<string, string> values)
    {
        text = FillPlaceholders(text, values);
        if (Placeholder().Match(text) is { Success: true, Value: var unknown }) throw CreateError($"The placeholder \"{unknown}\" has no value{Spelling.Hint(unknown[1..], values.Keys)}.");
        if (text.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) is not [var first, ..] words) return;
        switch (first)
        {
            case "length": Length = Number(words, 1); break;
            case "moments": break;
            case "sound": Sounds.Add((Number(words, 1), Word(words, 2), line)); break;
            case "screen": currentPart = Screen = new CutInPart("screen", "", line); break;
            case "part" or "mask": parts.Add(currentPart = ReadPart(words)); break;
            case "joint" when parts.Count > 0: currentPart = parts[^1].Joints[Word(words, 1)] = new CutInPart(words[1], "", line); break;
            case [>= '0' and <= '9', ..] when currentPart is not null: currentPart.Rows.Add(ReadRow(words, currentPart.Rows)); break;
            default: throw CreateError($"A line cannot begin with \"{first}\"{Spelling.Hint(first, ["part", "mask", "joint", "screen", "sound", "length", "moments"])}.");
        }
    }

    CutInPart ReadPart(string[] words)
    {
        var part = new CutInPart(Word(words, 1), Word(words, 2), line) { IsMask = words[0] == "mask" };
        for (var i = 3; i < words.Length; i++)
            switch (words[i])
            {
                case "in": part.Mask = Word(words, ++i); break;
                case "tint": part.Tint = Word(words, ++i); break;
                case "about": part.Pivot = new Vector2(Number(words, ++i), Number(words, ++i)); break;
                case "size": part.Size = Number(words, ++i); break;
                case "times": part.Copies = (int)Number(words, ++i); break;
                case "every": part.Delay = Number(words, ++i); break;
                case "step": part.Step = new Vector2(Number(words, ++i), Number(words, ++i)); break;
                case "like": part.Rows = Find(Word(words, ++i)).Rows; break;
                default: throw CreateError($"A part has no attribute \"{words[i]}\"{Spelling.Hint(words[i], ["in", "tint", "about", "size", "times", "every", "step", "like"])}.");
            }
        if (part.Mask is { } mask && !Find(mask).IsMask) throw CreateError($"\"{mask}\" is not a mask.");
        return part;
    }

    CutInPart Find(string name)
        => parts.FindLast(part => part.Name == name) ?? throw CreateError($"There is no part \"{name}\" above this line{Spelling.Hint(name, parts.Select(static part => part.Name))}.");

    CutInRow ReadRow(string[] words, List<CutInRow> above)
    {
        var (time, last) = (Number(words, 0), above.Count > 0 ? above[^1].Pose : CutInPose.Default);
        if (above.Count > 0 && time <= above[^1].Time) throw CreateError("The time must be later than in the line above.");
        float Or(int i, float value) => Word(words, i) == "." ? value : Number(words, i);
        var scale = Word(words, 4) == "." ? [last.ScaleX, last.ScaleY] : Array.ConvertAll(words[4].Split(','), Number);
        var ease = words.ElementAtOrDefault(6) ?? "linear";
        if (char.IsDigit(ease[0]) || !Enum.TryParse<Ease>(ease.Replace("-", ""), ignoreCase: true, out _)) throw CreateError($"There is no easing \"{ease}\".");
        return new CutInRow(time, new CutInPose(Or(1, last.X), Or(2, last.Y), Or(3, last.Angle), scale[0], scale[^1], Or(5, last.Opacity)), ease);
    }

    string Word(string[] words, int i) => words.ElementAtOrDefault(i) ?? throw CreateError("This line needs another value.");

    float Number(string[] words, int i) => Number(Word(words, i));

    float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw CreateError($"\"{text}\" is not a number.");

    [GeneratedRegex(@"\$([a-z]+)")]
    private static partial Regex Placeholder();
}
