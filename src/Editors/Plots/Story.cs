namespace Kelto.Editors.Plots;

/// <summary>A scene that is being edited: the plot that it makes, and the file that tells the same.</summary>
public sealed class Story
{
    readonly Names names;
    readonly Func<int, Words?> others;
    readonly Script? script;
    readonly Dictionary<Pharagraphs, Line> lines = [];

    /// <param name="text">The file; null for a new scene.</param>
    /// <param name="others">What is said elsewhere under a number.</param>
    public Story(int number, string? text, Names names, Func<int, Words?> others)
    {
        (this.names, this.others, Text) = (names, others, text);
        if (text is null)
        {
            Plot = new Plot(new PlotAssetMenu { plotNumber = number }, []);
            return;
        }
        script = ScriptReader.Read($"{number}", text, names, Fail);
        Ways.Check(script, Fail);
        Plot = Plot.Of(script, names);
        foreach (var (node, line) in Plot.Menu.plotParagraphs.Zip(script.Lines)) lines.Add(node, line);

        void Fail(int row, string fault) => Faults.Add((row, fault));
    }

    public Plot Plot { get; }

    /// <summary>The file as it was read; null for a new scene.</summary>
    public string? Text { get; }

    /// <summary>What keeps the game from telling it as it was read, by row.</summary>
    public List<(int Row, string Fault)> Faults { get; } = [];

    public Words? Find(int number) => Plot.Texts.GetValueOrDefault(number) ?? others(number);

    /// <summary>What the file would say now.</summary>
    /// <param name="order">Which of the lines stands where in it.</param>
    public string Write(out List<int> order) => ScriptWriter.Write(Plot, Find, script, lines, names, out order);

    /// <summary>A line that a text does not tell as it is, such as one with the same person in two places; null where all is well.</summary>
    public int? FindLost(string text, List<int> order)
    {
        var read = new Story(Plot.Menu.plotNumber, text, names, others);
        var (now, then) = (Plot.Menu.plotParagraphs, read.Plot.Menu.plotParagraphs);
        if (then.Count != now.Count) return 0;
        foreach (var (i, node) in order.Index())
            if (!then[i].childNodeIndex.SequenceEqual(now[node].childNodeIndex.Select(child => order.IndexOf(child))) || !Sight.IsAlike(then[i], now[node]) || !Says(read, then[i], now[node])) return node;
        return null;
    }

    bool Says(Story read, Pharagraphs then, Pharagraphs now)
        => Sight.Numbers(then).Zip(Sight.Numbers(now)).All(pair => (read.Find(pair.First)?.Text ?? "") == (Find(pair.Second)?.Text ?? ""));
}
