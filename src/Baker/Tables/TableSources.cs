/*
 * Parses all tables together, checks them against the shared rules, then plans one job per table.
 * Parsing and checking happen while planning, so one bad table stops them all. Parse errors gather
 * in one list and are thrown together; the check runs only if there are none.
 */
using System.Text;
using Kelto;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Baker.Tables;

/// <summary>
/// Bakes the tables with the data of the game. They are text files in JSON. If a value breaks a rule in <c>columns.txt</c>, baking reports an error.
/// </summary>
sealed class TableSources() : SourceKind("tables", ".json")
{
    const string Rules = "tables/columns.txt";

    /// <summary>
    /// Without this, Json.NET silently keeps the last of two properties with the same name.
    /// </summary>
    static readonly JsonLoadSettings settings = new() { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error };

    /// <summary>The baker checks all tables again if this field changes, see <see cref="DataClasses"/>.</summary>
    readonly string classes = DataClasses.Describe(TableCheck.Types);

    public override bool Takes(SourceFile file) => base.Takes(file) || file.Path == Rules;

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        SourceFile[] tables = [.. files.Where(base.Takes)];
        var rules = Array.Find(files, static file => file.Path == Rules)?.ReadText() ?? "";
        var errors = new List<Exception>();
        // ToDictionary runs every read now, so the error list is complete before it is tested; two
        // tables with the same name would throw.
        var rows = tables.ToDictionary(static file => file.Name, file => Read(file, errors));
        var needs = new List<(string Table, Baked Need)>();
        // The text before the first dot of a place is the table name, which groups the needs by
        // table.
        if (errors.Count == 0)
            errors.AddRange(TableCheck.Find(rows, rules, (kind, key, place) => needs.Add((place[..place.IndexOf('.')], Baked.Need(kind, key, $"content/tables/{place}"))))
                .Select(static fault => new ContentException($"content/tables/{fault}")));
        if (errors.Count > 0) throw new AggregateException(errors);
        var needsOf = needs.ToLookup(static item => item.Table, static item => item.Need);
        // Bakes the text as written: filled-in dates serve only the check. A table without needs
        // gets an empty lookup result.
        return tables.Select(file => new BakeJob([file, .. files.Except(tables)], () => needsOf[file.Name].Append(new Baked("text", $"Preset_{file.Name}.json", Encoding.UTF8.GetBytes(file.ReadText())))));
    }

    static JArray Read(SourceFile file, List<Exception> errors)
    {
        var text = file.ReadText();
        try
        {
            if (text.Trim() == "") throw new JsonReaderException("The file is empty. Write a list of rows, or delete the file.");
            using var reader = new JsonTextReader(new StringReader(RelativeDates.Fill(text, GameDay.Of(DateTime.Now))));
            return JArray.Load(reader, settings);
        }
        catch (JsonReaderException fault)
        {
            errors.Add(new SourceError(file, Math.Max(fault.LineNumber, 1), fault.Message));
            return [];
        }
    }
}
