using static Kelto.Pharagraphs;

namespace Kelto.Editors.Plots;

/// <summary>What is said under a number, and who says it.</summary>
/// <param name="Drawing">Of the speaker, if it is no secret who that is.</param>
public sealed record Words(string Name, string Text, string Drawing = "")
{
    /// <summary>Stands in the game's table for the name of whoever reads.</summary>
    const string Player = "[:player_name]", WrittenPlayer = "{你}";

    /// <summary>A tag takes the time of a letter and shows nothing.</summary>
    const string Pause = "<b></b>", Silence = "……";

    const int PausesInSilence = 8;

    public string NameInTable => Name == Names.Player ? Player : Name;

    /// <summary>A silence is heard only if it takes a moment.</summary>
    public string TextInTable
        => (Text == Silence ? Text + string.Concat(Enumerable.Repeat(Pause, PausesInSilence)) : Text).Replace(WrittenPlayer, Player);

    public static Words OfTable(string name, string text)
        => new(name == Player ? Names.Player : name, text.Replace(Pause, "").Replace(Player, WrittenPlayer));
}

/// <summary>A scene as the game tells it, and all that is said in it. A text that is empty has the number 0.</summary>
public sealed record StoryPlot(PlotAssetMenu Menu, SortedDictionary<int, Words> Texts)
{
    /// <summary>The numbers that the texts of one scene may take.</summary>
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

    /// <summary>What is seen and heard with a line.</summary>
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

    /// <summary>Adds a text.</summary>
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
        var places = new Places();
        foreach (var (i, line) in script.Lines.Index())
            nodes[i].TreePosition = places.Add(line.Spot, [.. nodes[i].parentNodeIndex.Where(parent => parent < i)
                .Select(parent => new Way(parent, nodes[parent].childNodeIndex.IndexOf(i), script.Lines[parent].Options.Count))]);
    }

    static T Read<T>(string name) where T : struct, Enum => name == "" ? default : Enum.Parse<T>(name);
}
