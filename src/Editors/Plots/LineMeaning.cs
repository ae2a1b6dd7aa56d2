namespace Kelto.Editors.Plots;

/// <summary>All that the rows of one line have to tell.</summary>
/// <param name="Node">How the stage looks, with what the line takes over from the one before.</param>
/// <param name="Words">What is said; null where it differs by temper.</param>
/// <param name="Tempers">What is said then.</param>
/// <param name="Place">Where the line stands in the graph.</param>
/// <param name="UsualPlace">Where it would stand if nobody had put it anywhere.</param>
sealed record LineMeaning(Pharagraphs Node, Words? Words, Dictionary<string, string> Tempers, Vector2 Place, Vector2 UsualPlace)
{
    /// <summary>Reads rows as a story is read.</summary>
    /// <returns>How they leave the stage; null where they tell something else.</returns>
    public Scene? Read(string[] directions, string[] speech, Scene before, Names names)
    {
        var stage = new Stage(names, static (_, _) => { }) { Scene = before };
        foreach (var direction in directions.SelectMany(SplitDirections))
            stage.Direct(direction.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries), 1);
        var below = speech.Skip(1).Select(static row => (1, row.Trim())).Where(static row => row.Item2 is not ("" or ['#', ..])).ToList();
        return stage.Speak(speech[0].Trim(), 1, below) is { } line && StoryPlot.Show(line, names).IsSameAs(Node) && (line.Spot ?? UsualPlace) == Place && SaysSame(line) ? stage.Scene : null;
    }

    /// <summary>The directions of a row, without their 「@」; none where it has other things to say.</summary>
    public static IEnumerable<string> SplitDirections(string row)
        => row.TrimStart().StartsWith('@') ? row.Split('@', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) : [];

    bool SaysSame(Line line) => Words is null
        ? Tempers.All(temper => line.Tempers.GetValueOrDefault(temper.Key, "") == temper.Value)
        : line.Tempers.Count == 0 && (line.Name, line.Text) == (Words.Name, Words.Text);
}
