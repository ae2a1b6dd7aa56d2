using System.Collections.Immutable;

namespace Kelto.Editors.Plots;

/// <summary>A scene as it is written.</summary>
/// <param name="Rows">Of the file.</param>
/// <param name="End">The first row behind the last line.</param>
public sealed record Script(int Number, string Title, List<Line> Lines, string[] Rows, int End);

/// <summary>What lasts from one line to the next, until a direction changes it.</summary>
/// <param name="People">Who stands on which of the places A to E.</param>
/// <param name="Faces">Of those who do not look as usual.</param>
/// <param name="Hour">Empty where the place is as it was drawn.</param>
/// <param name="Painted">Who is seen in the picture of the place, and speaks from there.</param>
public sealed record Scene(ImmutableSortedDictionary<char, string> People, ImmutableDictionary<string, string> Faces, string Place, string Hour, string Music, string[] Painted)
{
    public static readonly Scene Empty = new(ImmutableSortedDictionary<char, string>.Empty, ImmutableDictionary<string, string>.Empty, "", "", "", []);

    /// <summary>The place at its hour.</summary>
    public string Background => Hour == "" ? Place : $"{Place}_{Hour}";

    public char? PlaceOf(string who)
    {
        foreach (var (place, one) in People)
            if (one == who) return place;
        return null;
    }
}

/// <summary>What stands together in the file: from the row after the last passage over remarks and directions to what is said.</summary>
public readonly record struct Passage(int Begin, int Speech, int End);

/// <summary>What the player can answer.</summary>
public sealed record Option(string Text, int Favour, Passage Rows);

/// <summary>What the player taps away at once, with all that is seen and heard then.</summary>
public sealed class Line
{
    /// <summary>Where it stands in the file; before its speaker is read, where its first direction does. Rows count from 1.</summary>
    public int Row { get; set; }

    public Passage Rows { get; set; }

    public string Who { get; set; } = "";

    /// <summary>What stands on her name plate.</summary>
    public string Name { get; set; } = "";

    public string Text { get; set; } = "";

    /// <summary>What somebody of the player's team says instead, by her temper.</summary>
    public Dictionary<string, string> Tempers { get; } = [];

    public Scene Scene { get; set; } = Scene.Empty;

    /// <summary>Where the speaker stands; null where she is not on the stage.</summary>
    public char? Place { get; set; }

    /// <summary>The places that stand in the light, if not that of the speaker alone.</summary>
    public string? Lit { get; set; }

    /// <summary>The places that are marked for a leader.</summary>
    public string Leaders { get; set; } = "";

    /// <summary>How they move on their places, and for how many seconds.</summary>
    public Dictionary<char, (string Act, float Seconds)> Acts { get; } = [];

    /// <summary>What appears on their places, and where exactly.</summary>
    public Dictionary<char, (string Key, string Spot)> Shows { get; } = [];

    /// <summary>What accompanies this line alone: voice, picture, effect, jolt, event.</summary>
    public string Sound { get; set; } = "";

    public string Picture { get; set; } = "";

    public string Effect { get; set; } = "";

    public bool Shakes { get; set; }

    public (string Kind, int Number) Event { get; set; } = ("", 0);

    /// <summary>Where the editor shows it, if somebody has put it there.</summary>
    public Vector2? Spot { get; set; }

    public List<Option> Options { get; } = [];

    /// <summary>The lines that follow: one, or one for each option.</summary>
    public SortedList<int, int> Next { get; } = [];

    /// <summary>What jumps call it.</summary>
    public string? Mark { get; set; }

    /// <summary>Where it goes on by a jump.</summary>
    public bool Jumps { get; set; }

    /// <summary>The line below its options, where all answers can meet again.</summary>
    public int? After { get; set; }
}
