using System.Text;
using Kelto;
using Kelto.Editors.Plots;
using Newtonsoft.Json.Linq;

namespace Baker.Stories;

/// <summary>
/// Bakes the story scripts, one file for each scene. Each script becomes a plot, which the game plays. The texts of all scripts become one table.
/// "names.txt" defines the names that the scripts use.
/// </summary>
sealed class StorySources() : SourceKind("story", ".txt")
{
    const string NamesFile = "names", Lights = "_light", Moments = "templates/story/";

    // Some places have a second drawing with their lights, such as lamps. Its file name ends with "_light".
    public override bool Takes(SourceFile file) => base.Takes(file) || file.Path.StartsWith("sprites/places/") && file.Name.EndsWith(Lights) || file.Path.StartsWith(Moments);

    // All scripts are one job, because the table contains the texts of all of them. Baking them is fast.
    public override IEnumerable<BakeJob> Plan(SourceFile[] files) => [new BakeJob([.. files.OrderByDescending(base.Takes)], () => Bake(files))];

    static List<Baked> Bake(SourceFile[] files)
    {
        var faults = new List<SourceError>();
        var namesFile = Array.Find(files, static file => file.Name == NamesFile)
            ?? throw new SourceError(files.First(static file => file.Path.StartsWith("story/")), 0, $"The scripts need the file content/story/{NamesFile}.txt, which does not exist.");
        var names = new Names(namesFile.ReadText(), Fail(namesFile));
        var texts = new JArray();
        var baked = new List<Baked>();
        var places = new HashSet<(string Place, string Hour, string Key)>();
        var numbers = new Dictionary<string, SourceFile>();
        foreach (var file in files.Where(file => file.Path.StartsWith("story/") && file.Name != NamesFile))
        {
            // An author may keep a copy of a story in a subfolder. The game would mix both versions.
            if (!numbers.TryAdd(file.Name, file)) Fail(file)(1, $"劇情 {file.Name} 已經在 content/{numbers[file.Name].Path} 裡。請刪掉其中一個檔案。");
            var script = ScriptReader.Read(file.Name, file.ReadText(), names, Fail(file));
            places.UnionWith(script.Lines.Select(static line => (line.Scene.Place, line.Scene.Hour, line.Scene.Background)));
            Ways.Check(script, Fail(file));
            if (faults.Count > 0) continue;
            var plot = StoryPlot.Of(script, names);
            baked.AddRange(FindNeeds(script, plot.Menu, names, file));
            baked.Add(Write("record", $"TalkPlot_{script.Number}.asset", Write(plot.Menu)));
            foreach (var (number, words) in plot.Texts) texts.Add(Write(number, words));
        }
        if (faults.Count > 0) throw new AggregateException(faults);
        foreach (var (place, hour, key) in places.Where(static place => place.Hour != ""))
            baked.Add(new Baked("template", key + ".prefab", Encoding.UTF8.GetBytes(AtHour(place, hour, names.Tint(hour), Array.Exists(files, file => file.Name == place + Lights)))));
        return [.. baked, .. names.Lines.Select(line => FindNeed(line, namesFile, Array.Exists(files, file => file.Path == $"{Moments}{line.Key}.xml"))).OfType<Baked>(), Write("text", "Preset_ParagraphsContent.json", texts)];

        Action<int, string> Fail(SourceFile file) => (row, fault) => faults.Add(new SourceError(file, row, fault));
    }

    /// <summary>Returns entries for the portraits and voices of a scene, each with the line that shows it first.</summary>
    static IEnumerable<Baked> FindNeeds(Script script, PlotAssetMenu plot, Names names, SourceFile file)
    {
        var foes = names.Lines.Where(static line => line.Subject == Subject.Foes).Select(static line => line.Key).ToHashSet();
        var known = new HashSet<string>();
        foreach (var (line, node) in script.Lines.Zip(plot.plotParagraphs))
        {
            var place = $"content/{file.Path}({line.Row})";
            if (line.Sound != "" && known.Add(line.Sound)) yield return Baked.Need("sound", line.Sound, place);
            // Portraits of companions move. Those of enemies are sprites.
            foreach (var portrait in PlotTools.GetCgNames(new PlotAssetMenu { plotParagraphs = [node] }).Where(known.Add))
                yield return foes.Contains(portrait.Split("_full")[0]) ? Baked.Need("sprite", portrait, place) : Baked.Need("record", portrait + ".asset", place);
        }
    }

    /// <summary>Returns an entry for the picture or sound that a line of "names.txt" names; null if the line names none.</summary>
    /// <param name="isMoment">True if the place is a moving picture, which is a template, and not a sprite.</param>
    static Baked? FindNeed((Subject Subject, string Key, int Line) line, SourceFile file, bool isMoment)
    {
        var place = $"content/{file.Path}({line.Line})";
        return line.Subject switch
        {
            Subject.People or Subject.Foes => Baked.Need("sprite", line.Key + "_full", place),
            Subject.Places when line.Key != "None" => isMoment ? Baked.Need("template", line.Key + ".prefab", place) : Baked.Need("sprite", line.Key, place),
            Subject.Hours => Baked.Need("sprite", "hour_" + line.Key, place),
            Subject.Music or Subject.Sounds => Baked.Need("sound", line.Key, place),
            Subject.Pictures => Baked.Need("sprite", line.Key, place),
            _ => null,
        };
    }

    /// <summary>
    /// Returns a template with the background of a scene: the drawing of the place, tinted for the time of day, and its lights, such as lamps, in their own
    /// colors.
    /// </summary>
    static string AtHour(string place, string hour, string tint, bool hasLights) => $"""
        <Object anchor="center" size="2520 1080">
          <Image name="Place" sprite="{place}" material="place.mat" color="{tint}" takes-hits="false"/>
          <Image name="Hour" sprite="hour_{hour}" takes-hits="false"/>
          {(hasLights ? $"<Image name=\"Lights\" sprite=\"{place}{Lights}\" material=\"place.mat\" takes-hits=\"false\"/>" : "")}
        </Object>
        """;

    /// <summary>Returns the fields of a record as JSON. Leaves out default values, and all <c>int[]</c> fields, because a story file cannot set them.</summary>
    static JObject Write(object record)
    {
        var usual = Activator.CreateInstance(record.GetType())!;
        return new JObject(record.GetType().GetFields()
            .Select(field => (field.Name, Value: field.GetValue(record), Usual: field.GetValue(usual)))
            .Where(static field => !Equals(field.Value, field.Usual) && field.Value is not int[])
            .Select(static field => new JProperty(field.Name, field.Value switch
            {
                List<Pharagraphs> nodes => new JArray(nodes.Select(Write)), List<int> links => new JArray(links), Vector2 place => $"{place.X} {place.Y}",
                Enum choice => $"{choice}", var value => new JValue(value),
            })));
    }

    static JObject Write(int number, Words words)
    {
        var row = new JObject { ["ID"] = number, ["Content"] = words.TextInTable };
        if (words.Name != "") row["actorName"] = words.NameInTable;
        if (words.Drawing != "") row["actorCg"] = words.Drawing + "_icon";
        return row;
    }

    static Baked Write(string kind, string key, JToken content) => new(kind, key, Encoding.UTF8.GetBytes(content.ToString()));
}
