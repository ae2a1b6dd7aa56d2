using System.Collections.Immutable;

namespace Baker.Stories;

/// <summary>A scene as it is written.</summary>
sealed record Script(int Number, string Title, List<Line> Lines);

/// <summary>What lasts from one line to the next, until a direction changes it.</summary>
/// <param name="People">Who stands on which of the places A to E.</param>
/// <param name="Faces">Of those who do not look as usual.</param>
/// <param name="Hour">Empty where the place is as it was drawn.</param>
/// <param name="Painted">Who is seen in the picture of the place, and speaks from there.</param>
sealed record Scene(ImmutableSortedDictionary<char, string> People, ImmutableDictionary<string, string> Faces, string Place, string Hour, string Music, string[] Painted)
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

/// <summary>What the player taps away at once, with all that is seen and heard then.</summary>
sealed class Line
{
    /// <summary>Of the file.</summary>
    public required int Row { get; init; }

    public required string Who { get; init; }

    /// <summary>What stands on her name plate.</summary>
    public string Name { get; set; } = "";

    public string Text { get; set; } = "";

    /// <summary>What somebody of the player's team says instead, by her temper.</summary>
    public Dictionary<string, string> Tempers { get; } = [];

    public Scene Scene { get; set; } = Scene.Empty;

    /// <summary>Where the speaker stands; null where she is not on the stage.</summary>
    public char? Place { get; set; }

    /// <summary>How she moves, and for how many seconds.</summary>
    public string[]? Act { get; set; }

    /// <summary>What accompanies this line alone: voice, picture, effect, jolt.</summary>
    public string? Sound { get; set; }

    public string? Picture { get; set; }

    public string? Effect { get; set; }

    public bool Shakes { get; set; }

    /// <summary>What the player can answer.</summary>
    public List<string> Options { get; } = [];

    /// <summary>The lines that follow: one, or one for each option.</summary>
    public SortedList<int, int> Next { get; } = [];
}
