using System.Text.RegularExpressions;

namespace Baker.Stories;

/// <summary>What a word of the scripts stands for.</summary>
enum Subject
{
    People, Foes, Unseen, Faces, Acts, Voices, Loudness, Places, Hours, Music, Sounds, Pictures, Effects,
}

/// <summary>What the scripts call things, and what the game calls them.</summary>
sealed partial class Names
{
    /// <summary>The reader of a story, who is never seen.</summary>
    public const string Player = "你";

    /// <summary>Whoever belongs to the player's team, by her place in it.</summary>
    public static readonly Dictionary<string, string> Team = new()
    {
        ["隊長"] = "Leader", ["隊員一"] = "Member1", ["隊員二"] = "Member2", ["隊員三"] = "Member3", ["隊員四"] = "Member4",
    };

    public static readonly Dictionary<string, string> Tempers = new()
    {
        ["溫和"] = "gentle", ["活潑"] = "energy", ["自然"] = "natural", ["冷淡"] = "indifferent", ["傲氣"] = "arrogant",
    };

    readonly Dictionary<(Subject Subject, string Word), string[]> keys = [];

    public Names(SourceFile file, Action<SourceError> fail)
    {
        var subject = Subject.People;
        var row = 0;
        foreach (var line in file.ReadText().Split('\n'))
        {
            row++;
            if (Heading().Match(line) is { Success: true } heading)
            {
                if (!Enum.TryParse(heading.Groups[1].Value, ignoreCase: true, out subject)) fail(new SourceError(file, row, $"Nothing is about {heading.Groups[1].Value}."));
            }
            else if (!line.StartsWith('#') && line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries) is [var word, .. var rest]
                && !keys.TryAdd((subject, word), rest)) fail(new SourceError(file, row, $"{word} stands there twice."));
        }
    }

    public bool Has(Subject subject, string word) => keys.ContainsKey((subject, word));

    /// <summary>Null where nothing is called so.</summary>
    public string? Key(Subject subject, string word) => All(subject, word).FirstOrDefault();

    public string[] All(Subject subject, string word) => keys.GetValueOrDefault((subject, word), []);

    /// <summary>The colour that an hour gives to what it shines on.</summary>
    public string Tint(string hour) => keys.First(entry => entry.Key.Subject == Subject.Hours && entry.Value[0] == hour).Value[1];

    /// <summary>Null for those whom nobody has drawn.</summary>
    public string? Drawing(string who) => Key(Subject.People, who) ?? Key(Subject.Foes, who);

    /// <summary>What a word behind a speaker tells: a face, a movement, a sound or how loud she is.</summary>
    public Subject? Manner(string word)
    {
        foreach (var subject in (Subject[])[Subject.Faces, Subject.Acts, Subject.Voices, Subject.Loudness])
            if (Has(subject, word)) return subject;
        return null;
    }

    [GeneratedRegex(@"^\[(\w+)\]")]
    private static partial Regex Heading();
}
