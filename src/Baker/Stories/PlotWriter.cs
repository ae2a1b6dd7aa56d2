using Newtonsoft.Json.Linq;

namespace Baker.Stories;

/// <summary>Writes a scene as a plot, whose nodes are its lines, and what is said in it as rows of the table of texts.</summary>
sealed class PlotWriter(Script script, Names names, JArray texts)
{
    /// <summary>The keys that the texts of one scene may take.</summary>
    const int KeysPerScene = 1000;

    /// <summary>A tag takes the time of a letter and shows nothing.</summary>
    const string Pause = "<b></b>";

    const int PausesInSilence = 8;

    static readonly string[] letters = ["A", "B", "C"];

    int lastKey = script.Number * KeysPerScene;

    public JObject Write()
    {
        var plot = new JObject { ["plotNumber"] = script.Number };
        if (script.Title != "") plot["plotTitleID"] = Say("", script.Title);

        var nodes = new JArray(script.Lines.Select(WriteNode));
        for (var i = 0; i < script.Lines.Count; i++)
            foreach (var (option, target) in script.Lines[i].Next)
            {
                ((JArray)nodes[target]["parentNodeIndex"]!).Add(i);
                ((JArray)nodes[i]["childNodeIndex"]!).Add(target);
                if (script.Lines[i].Options.Count > 0) nodes[i][$"option{letters[option]}Jump"] = nodes[target]["pharagraphsID"];
            }
        plot["plotParagraphs"] = nodes;
        return plot;
    }

    JObject WriteNode(Line line, int index)
    {
        var node = new JObject
        {
            ["pharagraphsIndex"] = index, ["TreePosition"] = $"{index * 400} 0", ["parentNodeIndex"] = new JArray(), ["childNodeIndex"] = new JArray(),
            ["actor"] = $"{line.Place}", ["background"] = line.Scene.Background, ["BGM"] = line.Scene.Music,
        };
        if (line.Tempers.Count == 0) node["pharagraphsID"] = Say(line.Name == Names.Player ? PlayerName : line.Name, line.Text, line.Name == line.Who ? names.Drawing(line.Who) : null);
        foreach (var (temper, text) in line.Tempers) node[temper + "ID"] = Say("", text);

        foreach (var (place, who) in line.Scene.People)
        {
            if (Names.Team.TryGetValue(who, out var member)) node[place + "teamMateTalk"] = member;
            else node[place + "_CG"] = string.Join('_', [names.Drawing(who), "full", .. line.Scene.Faces.TryGetValue(who, out var face) ? new[] { face } : []]);
        }
        if (line.Act is [var act, var seconds]) (node[line.Place + "_CG_Act"], node[line.Place + "_Act_Time"]) = (act, seconds);
        if (line.Sound is not null) node["voice"] = line.Sound;
        if (line.Picture is not null) node["slidePicture"] = line.Picture;
        if (line.Effect is not null) node["screenEffect"] = line.Effect;
        if (line.Shakes) node["screenShake"] = true;
        for (var i = 0; i < line.Options.Count; i++) node[$"option{letters[i]}ID"] = Say("", line.Options[i]);
        return node;
    }

    const string PlayerName = "[:player_name]";

    /// <summary>Adds a text to the table and returns its key.</summary>
    int Say(string name, string text, string? drawing = null)
    {
        // A silence is heard only if it takes a moment.
        if (text == "……") text += string.Concat(Enumerable.Repeat(Pause, PausesInSilence));
        var row = new JObject { ["ID"] = lastKey, ["Content"] = text.Replace("{你}", PlayerName) };
        if (name != "") row["actorName"] = name;
        if (drawing is not null) row["actorCg"] = drawing + "_icon";
        texts.Add(row);
        return lastKey++;
    }
}
