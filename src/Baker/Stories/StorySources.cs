using System.Text;
using Newtonsoft.Json.Linq;

namespace Baker.Stories;

/// <summary>
/// Scripts, a file for each scene, become the plots that the player of stories walks through, and one table with all that is said in them.
/// "names.txt" has the words of the scripts.
/// </summary>
sealed class StorySources() : SourceKind("story", ".txt")
{
    const string NamesFile = "names";

    public override string[] Code => ["src/Baker/Stories"];

    // Scripts take no time at all; the table needs all of them.
    public override IEnumerable<BakeJob> Plan(SourceFile[] files) => [new BakeJob(files, () => Bake(files))];

    static List<Baked> Bake(SourceFile[] files)
    {
        var faults = new List<SourceError>();
        var names = new Names(files.First(file => file.Name == NamesFile), faults.Add);
        var texts = new JArray();
        var baked = new List<Baked>();
        foreach (var file in files.Where(file => file.Name != NamesFile))
        {
            var script = new ScriptReader(file, names, faults.Add).Read();
            Ways.Check(script, (row, fault) => faults.Add(new SourceError(file, row, fault)));
            if (faults.Count == 0) baked.Add(Write("record", $"TalkPlot_{script.Number}.asset", new PlotWriter(script, names, texts).Write()));
        }
        if (faults.Count > 0) throw new AggregateException(faults);
        return [.. baked, Write("text", "Preset_ParagraphsContent.json", texts)];
    }

    static Baked Write(string kind, string key, JToken content) => new(kind, key, Encoding.UTF8.GetBytes(content.ToString()));
}
