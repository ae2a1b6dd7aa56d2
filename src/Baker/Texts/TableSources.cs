using Kelto;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Baker.Texts;

/// <summary>The tables. They are baked like other texts, but only if all values follow the rules in <c>columns.txt</c>.</summary>
sealed class TableSources() : SourceKind("tables", ".json")
{
    const string Rules = "tables/columns.txt";

    public override bool Takes(SourceFile file) => base.Takes(file) || file.Path == Rules;

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        SourceFile[] tables = [.. files.Where(base.Takes)];
        var rules = Array.Find(files, static file => file.Path == Rules)?.ReadText() ?? "";
        // Whether assets exist is not known yet. TableCheckTests checks it.
        if (Read(tables) is { } rows && TableCheck.Find(rows, rules, static (_, _) => true) is { Count: > 0 } faults)
            throw new AggregateException(faults.Select(static fault => new ContentException($"content/tables/{fault}")));
        return new TextSources("tables", ".json", "text", "Preset_{0}.json").Plan(tables);
    }

    /// <summary>Returns the rows of all tables. Null if a file is not JSON: then baking it reports the line.</summary>
    static Dictionary<string, JArray>? Read(SourceFile[] tables)
    {
        try
        {
            return tables.ToDictionary(static file => file.Name, static file => JArray.Parse(RelativeDates.Fill(file.ReadText(), GameDay.Of(DateTime.Now))));
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
