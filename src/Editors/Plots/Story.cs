namespace Kelto.Editors.Plots;

/// <summary>A scene in the story editor: the plot for the game, and the script that it was read from.</summary>
public sealed class Story
{
    readonly Names names;
    readonly Func<int, Words?> others;
    readonly Script? script;
    readonly Dictionary<Pharagraphs, Line> lines = [];

    /// <param name="text">The script; null for a new scene.</param>
    /// <param name="others">Returns a text of another scene by its number; null if there is none.</param>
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

    /// <summary>The script as it was read; null for a new scene.</summary>
    public string? Text { get; }

    /// <summary>Errors in the script, with their rows. The game cannot show the scene until the author has corrected them.</summary>
    public List<(int Row, string Fault)> Faults { get; } = [];

    /// <summary>The line with the first error, and the message; null if the script has no errors or no lines.</summary>
    public (Pharagraphs Line, string Fault)? FirstFault
    {
        get
        {
            if (Faults is not [var (row, fault), ..] || Plot.Menu.plotParagraphs.Count == 0) return null;
            return (Plot.Menu.plotParagraphs.Find(node => lines.TryGetValue(node, out var line) && row <= line.Rows.End) ?? Plot.Menu.plotParagraphs[^1], fault);
        }
    }

    public Words? Find(int number) => Plot.Texts.GetValueOrDefault(number) ?? others(number);

    /// <summary>Replaces the text that has this number. If the number does not belong to this scene, adds the text with a new number instead.</summary>
    /// <returns>Number of the text; 0 if the text is empty.</returns>
    public int Rewrite(int number, Words words)
    {
        if (words.Text == "" || !Plot.Texts.ContainsKey(number)) return Plot.Say(words);
        Plot.Texts[number] = words;
        return number;
    }

    /// <summary>Returns the name of the highlighted speaker; empty if there is none or the speaker is a member of the player's team.</summary>
    public string FindSpeaker(Pharagraphs node)
        => node.actor.Select(place => node.Get<string>(place + "_CG")).Where(static picture => picture != "").Select(picture => names.PlateOf(names.WhoIs(picture).Who)).FirstOrDefault("");

    /// <summary>Returns the beginning of the names of the speaker's pictures; empty if the speaker is not visible.</summary>
    public string FindDrawing(Pharagraphs node) => names.Drawing(FindSpeaker(node)) ?? "";

    /// <summary>Names of all faces that a companion can have, without the default face.</summary>
    public IEnumerable<string> Faces => names.AllWords(Subject.Faces);

    /// <summary>Returns the index of a picture's face in <see cref="Faces"/>; -1 for the default face.</summary>
    public int FaceOf(string picture)
        => picture.Split("_full_") is [_, var face] ? names.AllWords(Subject.Faces).FindIndex(word => names.Key(Subject.Faces, word) == face) : -1;

    /// <summary>Returns the name of the same character's picture with another face. 0 is the default face, 1 is the first of <see cref="Faces"/>.</summary>
    public string WithFace(string picture, int face)
        => picture.Split("_full")[0] + "_full" + (face == 0 ? "" : "_" + names.Key(Subject.Faces, names.AllWords(Subject.Faces)[face - 1]));

    /// <summary>
    /// Returns the text of the script file for the current plot. Afterwards, <see cref="Names"/> contains the names that were added for this text, but none
    /// that were added for earlier texts.
    /// </summary>
    /// <param name="order">Index of the node that each line of the file describes.</param>
    public string Write(out List<int> order)
    {
        names.ForgetLearned();
        return ScriptWriter.Write(Plot, FindWritten, script, lines, names, out order);
    }

    /// <summary>Returns a name of the line that a file cannot contain, such as a background name with a blank; null if there is none.</summary>
    public string? FindUnwritableName(Pharagraphs node)
        => Find(node.pharagraphsID)?.Name is { } plate && plate.AsSpan().ContainsAny("：（\n") ? plate : node.GetFileNames().FirstOrDefault(static name => !Names.CanWrite(name));

    /// <summary>Returns an option of the line that a file cannot contain, because it looks like a change of favorability; null if there is none.</summary>
    public string? FindUnwritableOption(Pharagraphs node)
        => new[] { node.optionAID, node.optionBID, node.optionCID }.Select(id => Find(id)?.Text).FirstOrDefault(static text => text?.Contains("@情") == true);

    /// <summary>
    /// Returns the index of a node that the text does not describe correctly, for example because a character is in two slots; null if all are correct.
    /// </summary>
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

    /// <summary>Returns a text without blanks at its ends, because a script does not keep them; null if there is no text with this number.</summary>
    Words? FindWritten(int number) => Find(number) is { } words ? words with { Name = words.Name.Trim(), Text = words.Text.Trim() } : null;

    bool Says(Story read, Pharagraphs then, Pharagraphs now)
        => then.GetNumbers().Zip(now.GetNumbers()).All(pair => (read.Find(pair.First)?.Text ?? "") == (FindWritten(pair.Second)?.Text ?? ""));
}
