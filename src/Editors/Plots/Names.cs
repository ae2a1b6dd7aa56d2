using System.Text.RegularExpressions;

namespace Kelto.Editors.Plots;

/// <summary>Category of a name in names.txt.</summary>
public enum Subject
{
    People, Foes, Unseen, Faces, Acts, Voices, Loudness, Places, Hours, Music, Sounds, Pictures, Effects,
}

/// <summary>Translates the names in story scripts into the keys of the game, and back. The file names.txt defines them.</summary>
public sealed partial class Names
{
    /// <summary>Name of the player as a speaker. The player has no picture.</summary>
    public const string Player = "你";

    /// <summary>Members of the player's team. The keys are the words that authors write in scripts, the values are names of <c>TeamMateTalk</c>.</summary>
    public static readonly Dictionary<string, string> Team = new()
    {
        ["隊長"] = "Leader", ["隊員一"] = "Member1", ["隊員二"] = "Member2", ["隊員三"] = "Member3", ["隊員四"] = "Member4",
    };

    public static readonly Dictionary<string, string> Tempers = new()
    {
        ["溫和"] = "gentle", ["活潑"] = "energy", ["自然"] = "natural", ["冷淡"] = "indifferent", ["傲氣"] = "arrogant",
    };

    public static readonly Dictionary<string, string> Events = new() { ["關卡"] = "EnterStage", ["戰鬥"] = "EnterBattle", ["影片"] = "PlayFilm" };

    /// <summary>
    /// Positions of an effect on a character. The keys are the words that authors write in scripts, the values are names of <c>EffectPosition</c>.
    /// </summary>
    public static readonly Dictionary<string, string> Spots = new() { ["中"] = "Center", ["左上"] = "LeftTop" };

    readonly Dictionary<(Subject Subject, string Word), string[]> keys = [];

    /// <summary>The first key on each line of names.txt, with the number of the line.</summary>
    public List<(Subject Subject, string Key, int Line)> Lines { get; } = [];

    /// <summary>Names that the story uses and that names.txt does not contain yet.</summary>
    readonly List<(Subject Subject, string Key)> learned = [];

    /// <summary>
    /// Returns whether the game has a background with this key. The name of any other background is a typing error, so it is not added to names.txt.
    /// </summary>
    public Predicate<string> HasBackground { get; init; } = static _ => true;

    /// <param name="fail">Receives each error with its line in the file.</param>
    public Names(string text, Action<int, string> fail)
    {
        var subject = Subject.People;
        var row = 0;
        foreach (var line in text.Split('\n'))
        {
            row++;
            if (Heading().Match(line) is { Success: true } heading)
            {
                if (!Enum.TryParse(heading.Groups[1].Value, ignoreCase: true, out subject)) fail(row,
                    $"沒有「{heading.Groups[1].Value}」這一類。可以用的有：{string.Join(' ', Enum.GetNames<Subject>()).ToLowerInvariant()}");
            }
            else if (!line.StartsWith('#') && line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries) is [var word, .. var rest])
            {
                if (!keys.TryAdd((subject, word), rest)) fail(row, $"「{word}」在同一類裡出現兩次，請刪掉一行。");
                if (rest.Length > 0) Lines.Add((subject, rest[0], row));
            }
        }
    }

    public bool Has(Subject subject, string word) => keys.ContainsKey((subject, word));

    /// <summary>Returns the game's key for a name; null if there is none.</summary>
    public string? Key(Subject subject, string word) => All(subject, word).FirstOrDefault();

    public string[] All(Subject subject, string word) => keys.GetValueOrDefault((subject, word), []);

    /// <summary>Returns the colour that tints a background at a time of day, such as "dawn".</summary>
    public string Tint(string hour) => keys.First(entry => entry.Key.Subject == Subject.Hours && entry.Value[0] == hour).Value[1];

    public List<string> AllWords(Subject subject) => [.. keys.Keys.Where(key => key.Subject == subject).Select(static key => key.Word)];

    /// <summary>
    /// Returns the name for a key of the game; null if names.txt has none. If there are several names, one that <paramref name="text"/> contains is preferred.
    /// </summary>
    public string? Word(Subject subject, string key, string text = "")
    {
        var words = keys.Where(entry => entry.Key.Subject == subject && entry.Value.Length > 0 && entry.Value[0] == key).Select(static entry => entry.Key.Word).ToList();
        return words.Find(text.Contains) ?? words.FirstOrDefault();
    }

    /// <summary>
    /// Returns true if the key can be written in a script and in names.txt. It must not contain blanks or other characters that separate words there.
    /// </summary>
    public static bool CanWrite(string key) => !key.Any(static letter => char.IsWhiteSpace(letter) || "@：／（）".Contains(letter)) && !key.StartsWith('#') && !key.StartsWith('[');

    /// <summary>Uses a key as its own name, until a content author adds a better name to names.txt.</summary>
    public string Learn(Subject subject, string key)
    {
        if (CanWrite(key) && (subject != Subject.Places || HasBackground(key)) && keys.TryAdd((subject, key), [key])) learned.Add((subject, key));
        return key;
    }

    /// <summary>
    /// Removes the names that <see cref="Learn"/> has added. Called before a story is written, so that names from deleted lines are not added to names.txt.
    /// </summary>
    public void ForgetLearned()
    {
        foreach (var word in learned) keys.Remove(word);
        learned.Clear();
    }

    /// <summary>Returns the text of names.txt together with the names that <see cref="Learn"/> has added, each at the end of its category.</summary>
    public string AddTo(string text)
    {
        var rows = text.Split('\n').ToList();
        foreach (var (subject, key) in learned)
        {
            var heading = rows.FindIndex(row => Heading().Match(row) is { Success: true } match && match.Groups[1].Value.Equals($"{subject}", StringComparison.OrdinalIgnoreCase));
            if (heading < 0)
            {
                rows.AddRange($"[{$"{subject}".ToLowerInvariant()}]", $"{key} {key}", "");
                continue;
            }
            var end = rows.FindIndex(heading + 1, static row => Heading().IsMatch(row));
            if (end < 0) end = rows.Count;
            while (rows[end - 1].Trim() == "") end--;
            rows.Insert(end, $"{key} {key}");
        }
        return string.Join('\n', rows);
    }

    /// <summary>Returns the character and the face on a full-body picture. The face is empty for the default face.</summary>
    public (string Who, string Face) WhoIs(string picture)
    {
        var (drawing, face) = picture.Split("_full") is [var first, var rest] ? (first, rest.TrimStart('_')) : (picture, "");
        return (Word(Subject.People, drawing) ?? Word(Subject.Foes, drawing) ?? drawing, face);
    }

    /// <summary>Returns the name on the name plate. A picture in another outfit, "luo-hanting_snow", has no name of its own: the name is that of the usual outfit.</summary>
    public string PlateOf(string who) => (Drawing(who) ?? who) == who && Word(Subject.People, who.Split('_')[0]) is { } name ? name : who;

    /// <summary>Returns the beginning of the names of a character's pictures; null if the character has none.</summary>
    public string? Drawing(string who) => Key(Subject.People, who) ?? Key(Subject.Foes, who);

    /// <summary>Returns the category of a word in the brackets after a speaker: face, movement, voice or loudness. Returns null for an unknown word.</summary>
    public Subject? Manner(string word)
    {
        foreach (var subject in (Subject[])[Subject.Faces, Subject.Acts, Subject.Voices, Subject.Loudness])
            if (Has(subject, word)) return subject;
        return null;
    }

    [GeneratedRegex(@"^\[(\w+)\]")]
    private static partial Regex Heading();
}
