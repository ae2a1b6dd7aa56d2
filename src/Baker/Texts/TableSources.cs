using Kelto;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Baker.Texts;

/// <summary>
/// Bakes the tables with the data of the game. They are text files in JSON. If a value breaks a rule in <c>columns.txt</c>, baking reports an error.
/// </summary>
sealed class TableSources() : SourceKind("tables", ".json")
{
    const string Rules = "tables/columns.txt";

    public override bool Takes(SourceFile file) => base.Takes(file) || file.Path == Rules;

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        SourceFile[] tables = [.. files.Where(base.Takes)];
        var rules = Array.Find(files, static file => file.Path == Rules)?.ReadText() ?? "";
        // Skip the check whether the assets that a table names exist: they may not be baked yet. TableCheckTests checks this.
        if (Read(tables) is { } rows && TableCheck.Find(rows, rules, static (_, _) => true) is { Count: > 0 } faults)
            throw new AggregateException(faults.Select(static fault => new ContentException($"content/tables/{fault}")));
        return new TextSources("tables", ".json", "text", "Preset_{0}.json").Plan(tables);
    }

    /// <summary>Returns the rows of all tables, by table name. Null if a file is not valid JSON; the error is then reported when that file is baked.</summary>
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
