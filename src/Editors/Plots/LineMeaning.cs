namespace Kelto.Editors.Plots;

/// <summary>Content of one line of a story. <see cref="Read"/> finds out whether rows of a script describe exactly this content.</summary>
/// <param name="Node">The line's pictures, sounds and effects, including the background and music that continue from the line before.</param>
/// <param name="Words">Speaker and text; null if each personality has its own text.</param>
/// <param name="Tempers">Texts by personality; empty if all have the same text.</param>
/// <param name="Place">Position of the line in the editor's graph.</param>
/// <param name="UsualPlace">Default position, which the script does not contain.</param>
sealed record LineMeaning(Pharagraphs Node, Words? Words, Dictionary<string, string> Tempers, Vector2 Place, Vector2 UsualPlace)
{
    /// <summary>Parses rows of a script and compares them with this line.</summary>
    /// <returns>State of the scene after the rows; null if the rows do not describe this line.</returns>
    public Scene? Read(string[] directions, string[] speech, Scene before, Names names)
    {
        var stage = new Stage(names, static (_, _) => { }) { Scene = before };
        foreach (var direction in directions.SelectMany(SplitDirections))
            stage.Direct(direction.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries), 1);
        var below = speech.Skip(1).Select(static row => (1, row.Trim())).Where(static row => row.Item2 is not ("" or ['#', ..])).ToList();
        return stage.Speak(speech[0].Trim(), 1, below) is { } line && StoryPlot.Show(line, names).IsSameAs(Node) && (line.Spot ?? UsualPlace) == Place && SaysSame(line) ? stage.Scene : null;
    }

    /// <summary>Returns the directions in a row, without their "@"; empty if the row contains no directions.</summary>
    public static IEnumerable<string> SplitDirections(string row)
        => row.TrimStart().StartsWith('@') ? row.Split('@', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) : [];

    bool SaysSame(Line line) => Words is null
        ? Tempers.All(temper => line.Tempers.GetValueOrDefault(temper.Key, "") == temper.Value)
        : line.Tempers.Count == 0 && (line.Name, line.Text) == (Words.Name, Words.Text);
}
