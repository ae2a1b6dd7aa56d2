using System.Collections.Immutable;

namespace Kelto.Editors.Plots;

/// <summary>The parsed script of a scene.</summary>
/// <param name="Rows">All rows of the file.</param>
/// <param name="End">Index of the first row after the last line.</param>
public sealed record Script(int Number, string Title, List<Line> Lines, string[] Rows, int End);

/// <summary>State of a scene that continues from line to line until a direction changes it.</summary>
/// <param name="People">Characters by their slot, A to E.</param>
/// <param name="Faces">Faces by character, without those who have the default face.</param>
/// <param name="Hour">Time of day in the background; empty for the default version of the background.</param>
/// <param name="Painted">Characters who are part of the background picture. They can speak without a slot.</param>
public sealed record Scene(ImmutableSortedDictionary<char, string> People, ImmutableDictionary<string, string> Faces, string Place, string Hour, string Music, string[] Painted)
{
    public static readonly Scene Empty = new(ImmutableSortedDictionary<char, string>.Empty, ImmutableDictionary<string, string>.Empty, "", "", "", []);

    /// <summary>Name of the background picture, including the time of day.</summary>
    public string Background => Hour == "" ? Place : $"{Place}_{Hour}";

    public char? PlaceOf(string who)
    {
        foreach (var (place, one) in People)
            if (one == who) return place;
        return null;
    }
}

/// <summary>
/// Rows of the file that belong to one line or option, as indices: remarks and directions start at <c>Begin</c>, the text starts at <c>Speech</c>, and
/// <c>End</c> is the first row after it.
/// </summary>
public readonly record struct Passage(int Begin, int Speech, int End);

/// <summary>An option that the player can select. <c>Favour</c> is its change of favorability.</summary>
public sealed record Option(string Text, int Favour, Passage Rows);

/// <summary>One line of a story, with its pictures and sounds. The game shows it until the player taps.</summary>
public sealed class Line
{
    /// <summary>Row of the speaker in the file, counted from 1. Until the speaker is read, the row of the first direction; 0 if there is none.</summary>
    public int Row { get; set; }

    public Passage Rows { get; set; }

    public string Who { get; set; } = "";

    /// <summary>Name on the name plate.</summary>
    public string Name { get; set; } = "";

    public string Text { get; set; } = "";

    /// <summary>Texts by personality. They replace <see cref="Text"/> if the speaker is a member of the player's team.</summary>
    public Dictionary<string, string> Tempers { get; } = [];

    public Scene Scene { get; set; } = Scene.Empty;

    /// <summary>Character slot of the speaker; null if the speaker is not on the stage.</summary>
    public char? Place { get; set; }

    /// <summary>Letters of the highlighted character slots; null if only the speaker is highlighted.</summary>
    public string? Lit { get; set; }

    /// <summary>Letters of the character slots whose characters the script marks as leaders.</summary>
    public string Leaders { get; set; } = "";

    /// <summary>Movements by character slot, with their duration in seconds.</summary>
    public Dictionary<char, (string Act, float Seconds)> Acts { get; } = [];

    /// <summary>Effects by character slot, with their position on the character.</summary>
    public Dictionary<char, (string Key, string Spot)> Shows { get; } = [];

    /// <summary>Sound or voice of this line; empty if there is none. It is not repeated in the next line.</summary>
    public string Sound { get; set; } = "";

    public string Picture { get; set; } = "";

    public string Effect { get; set; } = "";

    public bool Shakes { get; set; }

    public (string Kind, int Number) Event { get; set; } = ("", 0);

    /// <summary>Position in the editor's graph; null for the default position.</summary>
    public Vector2? Spot { get; set; }

    public List<Option> Options { get; } = [];

    /// <summary>Index of the next line for each option. The keys are the indices of the options. A line without options has only the key 0.</summary>
    public SortedList<int, int> Next { get; } = [];

    /// <summary>Name that the author has given to this line, so that jumps can lead to it; null if it has none.</summary>
    public string? Mark { get; set; }

    /// <summary>True if a jump follows this line in the script.</summary>
    public bool Jumps { get; set; }

    /// <summary>Index of the line below the options, at which the story can continue after each of them; null if there is none.</summary>
    public int? After { get; set; }
}
