using static Kelto.Pharagraphs;

namespace Kelto.Editors.Plots;

/// <summary>A text of a story, with the name of its speaker.</summary>
/// <param name="Drawing">Beginning of the names of the speaker's pictures; empty if the speaker has none or the displayed name hides who it is.</param>
public sealed record Words(string Name, string Text, string Drawing = "")
{
    /// <summary>Placeholders for the player's name: <c>Player</c> in the game's text table, <c>WrittenPlayer</c> in scripts.</summary>
    const string Player = "[:player_name]", WrittenPlayer = "{你}";

    /// <summary>
    /// <c>Pause</c> is an empty tag: it shows nothing, but takes as long as one character. <c>Silence</c> is the text of a speaker who says nothing.
    /// </summary>
    const string Pause = "<b></b>", Silence = "……";

    const int PausesInSilence = 8;

    public string NameInTable => Name == Names.Player ? Player : Name;

    /// <summary>The text as the game's text table contains it. A silence gets pauses, so that it lasts long enough to be noticed.</summary>
    public string TextInTable
        => (Text == Silence ? Text + string.Concat(Enumerable.Repeat(Pause, PausesInSilence)) : Text).Replace(WrittenPlayer, Player);

    public static Words OfTable(string name, string text)
        => new(name == Player ? Names.Player : name, text.Replace(Pause, "").Replace(Player, WrittenPlayer));
}

/// <summary>A scene in the format of the game, with its texts by number. The number 0 means an empty text.</summary>
public sealed record StoryPlot(PlotAssetMenu Menu, SortedDictionary<int, Words> Texts)
{
    /// <summary>Count of text numbers for each scene. The texts of scene 12 start at 12000.</summary>
    const int NumbersPerScene = 1000;

    static readonly string[] letters = ["A", "B", "C"];

    public static StoryPlot Of(Script script, Names names)
    {
        var plot = new StoryPlot(new PlotAssetMenu { plotNumber = script.Number }, []);
        plot.Menu.plotTitleID = plot.Say(new Words("", script.Title));
        foreach (var line in script.Lines)
        {
            var node = Show(line, names);
            if (line.Tempers.Count == 0)
                node.pharagraphsID = plot.Say(new Words(line.Name, line.Text, line.Name == names.PlateOf(line.Who) ? names.Drawing(line.Name) ?? "" : ""));
            foreach (var (temper, text) in line.Tempers) node.Set(temper + "ID", plot.Say(new Words("", text)));
            foreach (var (letter, option) in letters.Zip(line.Options))
            {
                node.Set($"option{letter}ID", plot.Say(new Words("", option.Text)));
                node.Set($"favorability{letter}", option.Favour);
            }
            node.pharagraphsIndex = plot.Menu.plotParagraphs.Count;
            plot.Menu.plotParagraphs.Add(node);
        }
        plot.Link(script);
        return plot;
    }

    /// <summary>Returns a node with the pictures, sounds and effects of a line, but without texts and links.</summary>
    public static Pharagraphs Show(Line line, Names names)
    {
        var node = new Pharagraphs
        {
            actor = line.Lit ?? $"{line.Place}", background = line.Scene.Background, BGM = line.Scene.Music, voice = line.Sound, slidePicture = line.Picture, screenShake = line.Shakes,
            AisLeader = line.Leaders.Contains('A'), BisLeader = line.Leaders.Contains('B'), CisLeader = line.Leaders.Contains('C'),
            screenEffect = Read<ScreenEffect>(line.Effect), talkEvent = Read<TalkEvent>(line.Event.Kind), eventID = line.Event.Number,
        };
        foreach (var (place, who) in line.Scene.People)
            if (Names.Team.TryGetValue(who, out var member)) node.Set(place + "teamMateTalk", Read<TeamMateTalk>(member));
            else node.Set(place + "_CG", string.Join('_', [names.Drawing(who) ?? who, "full", .. line.Scene.Faces.TryGetValue(who, out var face) ? new[] { face } : []]));
        foreach (var (place, (act, seconds)) in line.Acts)
        {
            node.Set(place + "_CG_Act", Read<CG_act>(act));
            node.Set(place + "_Act_Time", seconds);
        }
        foreach (var (place, (key, spot)) in line.Shows)
        {
            node.Set(place + "_Effect", key);
            node.Set(place + "EffectPosition", Read<EffectPosition>(spot));
        }
        return node;
    }

    /// <summary>Adds a text and returns its number; 0 if the text is empty.</summary>
    public int Say(Words words)
    {
        if (words.Text == "") return 0;
        var number = Texts.Count == 0 ? Menu.plotNumber * NumbersPerScene : Texts.Keys.Last() + 1;
        Texts.Add(number, words);
        return number;
    }

    void Link(Script script)
    {
        var nodes = Menu.plotParagraphs;
        foreach (var (i, line) in script.Lines.Index())
            foreach (var (option, target) in line.Next)
            {
                nodes[target].parentNodeIndex.Add(i);
                nodes[i].childNodeIndex.Add(target);
                if (option < letters.Length) nodes[i].Set($"option{letters[option]}Jump", nodes[target].pharagraphsID);
            }
        var places = new LinePositions();
        foreach (var (i, line) in script.Lines.Index())
            nodes[i].TreePosition = places.Add(line.Spot, [.. nodes[i].parentNodeIndex.Where(parent => parent < i)
                .Select(parent => new Way(parent, nodes[parent].childNodeIndex.IndexOf(i), script.Lines[parent].Options.Count))]);
    }

    static T Read<T>(string name) where T : struct, Enum => name == "" ? default : Enum.Parse<T>(name);
}
