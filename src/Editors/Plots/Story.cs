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
            Plot = new StoryPlot(new PlotAssetMenu { plotNumber = number }, []);
            return;
        }
        script = ScriptReader.Read($"{number}", text, names, Fail);
        Ways.Check(script, Fail);
        Plot = StoryPlot.Of(script, names);
        foreach (var (node, line) in Plot.Menu.plotParagraphs.Zip(script.Lines)) lines.Add(node, line);

        void Fail(int row, string fault) => Faults.Add((row, fault));
    }

    public StoryPlot Plot { get; }

    /// <summary>The file as it was read; null for a new scene.</summary>
    public string? Text { get; }

    /// <summary>What keeps the game from telling it as it was read, by row.</summary>
    public List<(int Row, string Fault)> Faults { get; } = [];

    /// <summary>The line in which the game stumbles first, and why; null where it can tell everything.</summary>
    public (Pharagraphs Line, string Fault)? FirstFault
    {
        get
        {
            if (Faults is not [var (row, fault), ..] || Plot.Menu.plotParagraphs.Count == 0) return null;
            return (Plot.Menu.plotParagraphs.Find(node => lines.TryGetValue(node, out var line) && row <= line.Rows.End) ?? Plot.Menu.plotParagraphs[^1], fault);
        }
    }

    public Words? Find(int number) => Plot.Texts.GetValueOrDefault(number) ?? others(number);

    /// <summary>Says something else under a number of this scene, or else under a new one.</summary>
    /// <returns>Where it is said now; 0 where there is nothing to say.</returns>
    public int Rewrite(int number, Words words)
    {
        if (words.Text == "" || !Plot.Texts.ContainsKey(number)) return Plot.Say(words);
        Plot.Texts[number] = words;
        return number;
    }

    /// <summary>The name of whoever speaks on the stage; empty where that is nobody, or somebody of the team.</summary>
    public string FindSpeaker(Pharagraphs node)
        => node.actor.Select(place => node.Get<string>(place + "_CG")).Where(static picture => picture != "").Select(picture => names.PlateOf(names.WhoIs(picture).Who)).FirstOrDefault("");

    /// <summary>What the pictures of whoever speaks on the stage begin with; empty where none is seen.</summary>
    public string FindDrawing(Pharagraphs node) => names.Drawing(FindSpeaker(node)) ?? "";

    /// <summary>All faces that a heroine can make.</summary>
    public IEnumerable<string> Faces => names.AllWords(Subject.Faces);

    /// <summary>Which of the faces a picture shows; -1 is her usual one.</summary>
    public int FaceOf(string picture)
        => picture.Split("_full_") is [_, var face] ? names.AllWords(Subject.Faces).FindIndex(word => names.Key(Subject.Faces, word) == face) : -1;

    /// <summary>The picture of the same person with another face, counted from 1; 0 is her usual one.</summary>
    public string WithFace(string picture, int face)
        => picture.Split("_full")[0] + "_full" + (face == 0 ? "" : "_" + names.Key(Subject.Faces, names.AllWords(Subject.Faces)[face - 1]));

    /// <summary>Returns the text of the file for the current plot. <see cref="Names"/> then knows the new names of this text, and no others.</summary>
    /// <param name="order">Index of the node that each line of the file describes.</param>
    public string Write(out List<int> order)
    {
        names.ForgetLearned();
        return ScriptWriter.Write(Plot, FindWritten, script, lines, names, out order);
    }

    /// <summary>Returns a name of the line that a file cannot contain, such as a background name with a blank; null if there is none.</summary>
    public string? FindUnwritableName(Pharagraphs node)
        => Find(node.pharagraphsID)?.Name is { } plate && plate.AsSpan().ContainsAny("：（\n") ? plate : node.GetFileNames().FirstOrDefault(static name => !Names.CanWrite(name));

    /// <summary>A line that a text does not tell as it is, such as one with the same person in two places; null where all is well.</summary>
    public int? FindLost(string text, List<int> order)
    {
        var read = new Story(Plot.Menu.plotNumber, text, names, others);
        var (now, then) = (Plot.Menu.plotParagraphs, read.Plot.Menu.plotParagraphs);
        if (then.Count != now.Count) return 0;
        foreach (var (i, node) in order.Index())
            if (!then[i].childNodeIndex.SequenceEqual(now[node].childNodeIndex.Select(child => order.IndexOf(child))) || !then[i].IsAlike(now[node]) || !Says(read, then[i], now[node]))
                return node;
        return null;
    }

    /// <summary>Blanks at the ends are lost in a file, and nobody sees them.</summary>
    Words? FindWritten(int number) => Find(number) is { } words ? words with { Name = words.Name.Trim(), Text = words.Text.Trim() } : null;

    bool Says(Story read, Pharagraphs then, Pharagraphs now)
        => then.GetNumbers().Zip(now.GetNumbers()).All(pair => (read.Find(pair.First)?.Text ?? "") == (FindWritten(pair.Second)?.Text ?? ""));
}
