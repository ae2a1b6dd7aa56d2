using System.Globalization;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Kelto;

namespace Baker.Tables;

/// <summary>
/// Finds wrong values in tables. The rules for each column are in <c>content/tables/columns.txt</c>, whose head explains them.
/// The class of the rows must have a field for each column. Each value must fit this field: a number for an int, a member of the enum for an enum.
/// </summary>
sealed class TableCheck
{
    const string Day = @"yyyy\:MM\:dd";

    static readonly Regex placeholder = new(@"\{\d+\}");

    /// <summary>All classes and enums that <c>columns.txt</c> can name.</summary>
    public static readonly Type[] Types = typeof(StagePreset).Assembly.GetTypes();

    readonly Dictionary<string, JArray> tables;
    readonly Action<string, string, string> need;
    readonly ILookup<string, (string Column, string Rule, int Line)> rules;

    /// <summary>The names of the row classes, and the lines in <c>columns.txt</c> where the rules of the tables begin.</summary>
    readonly Dictionary<string, (string Class, int Line)> headings = [];
    readonly Dictionary<string, HashSet<string>> columns = [], keys = [], enums = [];
    readonly List<string> faults = [];

    /// <summary>Line of the current rule in <c>columns.txt</c>, starting at 1.</summary>
    int line;

    TableCheck(Dictionary<string, JArray> tables, string rules, Action<string, string, string> need)
        => (this.tables, this.rules, this.need) = (tables, Parse(rules).ToLookup(static rule => rule.Table, static rule => (rule.Column, rule.Rule, rule.Line)), need);

    /// <summary>Returns a line for each wrong value, with its file, row and column.</summary>
    /// <param name="tables">All tables by name. Dates that are relative to today are already replaced.</param>
    /// <param name="rules">The text of <c>columns.txt</c>.</param>
    /// <param name="need">Receives each asset that the tables name: its kind in the catalog, its key, and its file, row and column.</param>
    /// <param name="only">The table to check, or null for all.</param>
    public static List<string> Find(Dictionary<string, JArray> tables, string rules, Action<string, string, string> need, string? only = null)
    {
        foreach (var (table, rows) in tables)
            if (rows.FirstOrDefault(static row => row is not JObject) is { } odd) return [$"{table}.json, row {rows.IndexOf(odd) + 1}: {Print(odd)} is not a row."];
        try
        {
            var check = new TableCheck(tables, rules, need);
            check.CheckRules();
            foreach (var (table, rows) in tables)
                if (table == (only ?? table)) check.CheckTable(table, rows);
            return check.faults;
        }
        catch (InvalidDataException wrongRule)
        {
            return [wrongRule.Message];
        }
    }

    void CheckTable(string table, JArray rows)
    {
        CompareRows(table, rows);
        FindRepetitions(table, rows);
        FindCircles(table, rows);
        var type = FindClass(table);
        foreach (var (i, row) in rows.Index())
        {
            var place = $"{table}.json, row {i + 1} (ID {row["ID"]}), column ";
            CheckRow((JObject)row, table, place);
            if (type is not null && FindWrongType((JObject)row, type) is { } fault && !faults.Exists(known => known.StartsWith($"{place}{fault.Column}:")))
                faults.Add($"{place}{fault.Column}: {fault.Message}");
        }
    }

    IEnumerable<(string Table, string Column, string Rule, int Line)> Parse(string text)
    {
        var table = "";
        foreach (var row in text.Split('\n'))
        {
            line++;
            if (row.Trim() == "" || row[0] == '#') continue;
            if (row[0] != ' ')
            {
                table = row.Split(": ")[0].Trim();
                headings[table] = (row.Split(": ") is [_, var name] ? name.Trim() : $"{table}Preset", line);
            }
            else if (row.Split(": ") is not [var columns, var rules]) throw WrongRule("Write column names, a colon, a space and the rules.");
            else
                foreach (var column in columns.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                    foreach (var rule in rules.Trim().Split(", ")) yield return (table, column, rule, line);
        }
    }

    InvalidDataException WrongRule(string message) => new($"columns.txt({line}): {message}");

    /// <summary>Checks that the tables and columns in <c>columns.txt</c> exist.</summary>
    void CheckRules()
    {
        foreach (var (table, heading) in headings)
        {
            line = heading.Line;
            if (!tables.ContainsKey(table)) throw WrongRule($"There is no table \"{table}\"{Spelling.Hint(table, tables.Keys)}.");
            foreach (var (column, _) in RulesOf(table))
                if (!ColumnsOf(table).Contains(column)) throw WrongRule($"{table} has no column \"{column}\"{Spelling.Hint(column, ColumnsOf(table))}.");
        }
    }

    /// <summary>Returns the rules of a table one by one, and remembers the line of each for error messages.</summary>
    IEnumerable<(string Column, string Rule)> RulesOf(string table)
    {
        foreach (var rule in rules[table])
        {
            line = rule.Line;
            yield return (rule.Column, rule.Rule);
        }
    }

    /// <summary>Returns the columns that a table can have: the fields of its class. If only the server knows the class, returns the columns that have rules.</summary>
    HashSet<string> ColumnsOf(string table)
    {
        if (columns.TryGetValue(table, out var known)) return known;
        return columns[table] = FindClass(table) is { } type
            ? [.. ((JsonObjectContract)TableReader.Settings.ContractResolver!.ResolveContract(type)).Properties.Where(static field => !field.Ignored).Select(static field => field.PropertyName!)]
            : ["ID", .. rules[table].Select(static rule => rule.Column)];
    }

    /// <summary>Checks the rules that concern several rows: missing rows, equal IDs and sums.</summary>
    void CompareRows(string table, JArray rows)
    {
        foreach (var (column, rule) in RulesOf(table).Where(static rule => rule.Rule.StartsWith("all of ")))
            foreach (var missing in rule.Split(' ').Skip(2).Except(Keys($"{table}.{column}"))) faults.Add($"{table}.json, column {column}: there is no row with {missing}.");

        var isLevels = RulesOf(table).Contains(("ID", "levels"));
        var (summed, sumRule) = RulesOf(table).FirstOrDefault(static rule => rule.Rule.StartsWith("sum of "));
        var sum = 0d;
        var hasIDs = rows.Any(static row => row["ID"] is not null);
        HashSet<string> taken = [];
        foreach (var (i, row) in rows.Index())
        {
            var place = $"{table}.json, row {i + 1} (ID {row["ID"]}), column ";
            if (row["ID"] is null && hasIDs) faults.Add($"{place}ID: the row has no ID.");
            else if (row["ID"] is { } id && !taken.Add($"{id}")) faults.Add($"{place}ID: another row has the same ID.");
            else if (isLevels && $"{row["ID"]}" != $"{i + 1}") faults.Add($"{place}ID: level {i + 1} is missing.");
            if (summed is null) continue;
            if (ToNumber($"{row[summed]}") != sum) faults.Add($"{place}{summed}: {Print(row[summed])} is not {sum}, the {sumRule} in all rows above.");
            sum += ToNumber($"{row[sumRule["sum of ".Length..]]}");
        }
    }

    /// <summary>Finds rows with the same value as a row above, in a column where each value may appear once.</summary>
    void FindRepetitions(string table, JArray rows)
    {
        foreach (var (column, rule) in RulesOf(table).Where(static rule => rule.Rule.StartsWith("unique")))
        {
            string[] columns = [column, .. rule.Split(' ').Skip(2)];
            HashSet<string> taken = [];
            foreach (var (i, row) in rows.Index())
                if (!taken.Add(string.Join(' ', columns.Select(name => row[name]))))
                    faults.Add($"{table}.json, row {i + 1} (ID {row["ID"]}), column {column}: a row above has {Print(row[column])}, too.");
        }
    }

    /// <summary>Finds rows that lead back to themselves, such as a stage that opens only after it was cleared.</summary>
    void FindCircles(string table, JArray rows)
    {
        foreach (var (column, _) in RulesOf(table).Where(static rule => rule.Rule == "no circle"))
        {
            var next = rows.ToLookup(static row => $"{row["ID"]}", row => Entries(row[column]).SelectMany(static entry => Parts($"{entry}")));
            foreach (var (i, row) in rows.Index())
            {
                HashSet<string> reached = [];
                var open = new Stack<string>([$"{row["ID"]}"]);
                while (open.TryPop(out var id))
                    foreach (var other in next[id].SelectMany(static ids => ids).Where(reached.Add)) open.Push(other);
                if (reached.Contains($"{row["ID"]}")) faults.Add($"{table}.json, row {i + 1} (ID {row["ID"]}), column {column}: {Print(row[column])} leads back to this row.");
            }
        }
    }

    /// <summary>Returns the class of a table's rows. Null for tables that only the server reads.</summary>
    Type? FindClass(string table)
    {
        var usual = $"{table}Preset";
        var name = headings.TryGetValue(table, out var heading) ? heading.Class : usual;
        return Array.Find(Types, type => type.Name == name) ?? (name == usual ? null : throw WrongRule($"There is no class \"{name}\"."));
    }

    /// <summary>Returns the first value of a row that does not fit its field, or null. Reads the row from text, as the game does.</summary>
    static (string Column, string Message)? FindWrongType(JObject row, Type type)
    {
        try
        {
            JsonConvert.DeserializeObject(row.ToString(), type, TableReader.Settings);
            // The game ignores commas in numbers: it would read "3,5" as 35.
            return row.Properties().Where(column => IsNumeric(type.GetField(column.Name)?.FieldType) && Entries(column.Value).Any(static value => $"{value}".Contains(',')))
                .Select(static column => ((string, string)?)(column.Name, $"{Print(column.Value)} contains a comma")).FirstOrDefault();
        }
        catch (JsonException fault)
        {
            // Return the column without the index of a list value: "price" instead of "price[0]". Remove the end of the message, because it contains a position
            // that the author cannot look up.
            var path = (fault as JsonSerializationException)?.Path ?? (fault as JsonReaderException)?.Path ?? "";
            return (path.Split('[')[0], fault.Message.Split(" Path '")[0]);
        }
    }

    /// <param name="place">File, row and outer column, for messages.</param>
    void CheckRow(JObject row, string table, string place)
    {
        foreach (var (column, text) in RulesOf(table))
        {
            var parts = text.Split(" when ");
            if (!parts.Skip(1).All(condition => condition.Split(' ') is [var other, .. var values] && values.Contains($"{row[other]}"))) continue;
            var rule = parts[0];
            if (rule.StartsWith("rows "))
            {
                foreach (var inner in row[column] ?? new JArray())
                {
                    if (inner is JObject innerRow) CheckRow(innerRow, rule["rows ".Length..], $"{place}{column}.");
                    else faults.Add($"{place}{column}: {Print(inner)} is not a row.");
                }
            }
            else if (FindFault(row, row[column], rule, place + column) is { } fault)
                faults.Add($"{place}{column}: {(row[column] is null && !rule.StartsWith("filled unless") ? "the value is missing" : fault)}.");
        }
        foreach (var column in row.Properties())
        {
            if (!ColumnsOf(table).Contains(column.Name)) faults.Add($"{place}{column.Name}: There is no such column{Spelling.Hint(column.Name, ColumnsOf(table))}.");
            else if (Entries(column.Value).Any(static value => IsNumber(value) && (double)value < 0) && !rules[table].Any(rule => rule.Column == column.Name && rule.Rule.Contains("..")))
                faults.Add($"{place}{column.Name}: {Print(column.Value)} is negative.");
            foreach (var value in Entries(column.Value))
                if (value.Type == JTokenType.String && TagReader.FindMistake($"{value}") is { } mistake) faults.Add($"{place}{column.Name}: {mistake}.");
        }
    }

    /// <summary>Returns a description of what is wrong with a value; null if the value is correct.</summary>
    /// <param name="place">File, row and column of the value, for messages.</param>
    string? FindFault(JObject row, JToken? value, string rule, string place)
    {
        List<string> entries = [.. Entries(value).Select(static entry => Convert.ToString((entry as JValue)?.Value ?? entry, CultureInfo.InvariantCulture)!)];
        if (rule.Split("..") is [var least, var most])
        {
            var (min, max) = (ToNumber(least), most == "" ? double.MaxValue : ToNumber(most));
            // The game reads a missing number as 0.
            if (value is null || entries is [""]) entries = ["0"];
            return entries.SelectMany(Parts).Any(entry => !(ToNumber(entry) >= min && ToNumber(entry) <= max))
                ? $"{Print(value)} {(most == "" ? $"is less than {least}" : $"is not from {least} to {most}")}" : null;
        }
        return rule.Split(' ') switch
        {
            ["filled" or "some"] => entries.Count == 0 || entries.Exists(entry => entry.Trim() == "" || entry.Trim() == "0" && rule == "filled") ? $"{Print(value)} is empty" : null,
            ["filled", "unless", var other, var exempt] => entries.Count > 0 || Entries(row[other]).Any(value => $"{value}" == exempt) ? null : $"only a row with {other} {exempt} may lack it",
            ["levels"] or ["sum", "of", _] or ["no", "circle"] or ["unique", ..] => null,
            ["total", var total] => Math.Abs(entries.Sum(ToNumber) - ToNumber(total)) < 0.001 ? null : $"{Print(value)} does not add up to {total}",
            ["after", var other] => TryRead($"{row[other]}", out var first) && TryRead($"{value}", out var last) && first >= last ? $"{Print(value)} is not after {other}" : null,
            ["numbered"] => FindFormatFault($"{value}", placeholder.Matches($"{value}").Select(static match => match.Value).Distinct().Count()),
            ["numbered", var other] => Entries(row[other]).Count() is > 0 and var count ? FindFormatFault($"{value}", count) : null,
            ["rising"] => entries.Zip(entries.Skip(1)).Any(static pair => ToNumber(pair.First) >= ToNumber(pair.Second)) ? $"{Print(value)} does not rise" : null,
            ["entries", var count] => $"{entries.Count}" == count ? null : $"{Print(value)} has {entries.Count} entries instead of {count}",
            ["like", var other] => Entries(row[other]).Count() is var count && count == entries.Count ? null : $"{Print(value)} has {entries.Count} entries, but {other} has {count}",
            ["date"] => Find(static entry => !IsDate(entry, ConstData.DATETIME_FORMAT), "is not a date like 2025:03:15.12:00"),
            ["day"] => entries.Exists(static entry => !IsDate(entry, Day)) ? $"{Print(value)} is not a date like 2025:03:15" : null,
            ["one" or "all", "of", .. var choices] => Find(entry => !choices.Contains(entry), $"is not one of {string.Join(", ", choices)}"),
            ["enum", var name] => Find(entry => !Members(name).Contains(entry), $"is not a member of the enum {name}"),
            ["sprite" or "sound" or "prefab" or "record" or "text"] => NeedAssets(entries, rule, "{}", place),
            ["sprite" or "sound" or "prefab" or "record" or "text", var pattern] => NeedAssets(entries, rule.Split(' ')[0], pattern, place),
            ["reward", var kinds] => Entries(row[kinds]).Zip(entries, (kind, id) => TableOf($"{kind}") is { } table && !Keys(table).Contains(id) ? $"{id} is not an ID in {table}" : null)
                .FirstOrDefault(static fault => fault is not null),
            ["all", var table, "by", var column] => FindMissing([.. entries.SelectMany(Parts)], RowsOf(table), column),
            [var table] => Find(entry => entry != "0" && !Keys(table).Contains(entry), $"is not in {table}"),
            [var table, "with", var column, var wanted] => Find(entry => !RowsOf(table).Any(other => $"{other["ID"]}" == entry && $"{other[column]}" == wanted),
                $"is not a row of {table} with {column} {wanted}"),
            _ => throw WrongRule($"There is no rule \"{rule}\"."),
        };

        string? Find(Predicate<string> isWrong, string fault) => entries.SelectMany(Parts).FirstOrDefault(entry => isWrong(entry)) is { } wrong ? $"\"{wrong}\" {fault}" : null;
    }

    /// <summary>Reports the assets that a value names. The baker checks them when it knows all assets.</summary>
    /// <param name="pattern">The key of the asset, with "{}" for the value.</param>
    string? NeedAssets(List<string> entries, string kind, string pattern, string place)
    {
        foreach (var entry in entries.SelectMany(Parts).Where(static entry => entry != "0"))
        {
            // Skill icons are written with a folder: "skill/skill_rain" is the sprite "skill_rain".
            var key = pattern.Replace("{}", entry.Split('/')[^1]);
            if (kind == "prefab") need("template", key.EndsWith(".prefab") ? key : key + ".prefab", place);
            else need(kind, key, place);
        }
        return null;
    }

    /// <summary>Returns an error message if a row is missing in a list that has another row with the same value in a column; otherwise null.</summary>
    static string? FindMissing(HashSet<string> listed, JArray rows, string column)
    {
        var isListed = rows.ToLookup(row => $"{row[column]}", row => listed.Contains($"{row["ID"]}"));
        return rows.FirstOrDefault(row => !listed.Contains($"{row["ID"]}") && isListed[$"{row[column]}"].Contains(true)) is { } missing
            ? $"{missing["ID"]} is missing, although other rows with {column} {missing[column]} are listed" : null;
    }

    /// <summary>
    /// Checks the placeholders of a text, such as "{0}". Returns an error message if the game cannot replace them by this number of values; otherwise null.
    /// </summary>
    static string? FindFormatFault(string text, int count)
    {
        try
        {
            _ = string.Format(text, new object[count]);
            return null;
        }
        catch (FormatException)
        {
            return $"\"{text}\" has a wrong placeholder. The first one is {{0}}, the next one {{1}}; there are {count} values";
        }
    }

    /// <summary>Returns the table that the ID of a reward belongs to. Null for rewards without a table.</summary>
    static string? TableOf(string kind) => kind switch
    {
        "Currency" or "Sabrel" or "Accessory" or "Furniture" or "Subscription" => kind,
        "Pass" => "PassType",
        "PassExp" or "System" or "GachaPoint" => null,
        _ => "Items",
    };

    /// <summary>Returns the IDs of a table, or the values of a column that is written as "Table.column".</summary>
    HashSet<string> Keys(string name)
    {
        if (keys.TryGetValue(name, out var known)) return known;
        var (table, column) = name.Split('.') is [var of, var other] ? (of, other) : (name, "ID");
        return keys[name] = [.. RowsOf(table).SelectMany(row => Entries(row[column])).Select(static value => $"{value}")];
    }

    JArray RowsOf(string table) => tables.GetValueOrDefault(table) ?? throw WrongRule($"There is no rule and no table \"{table}\"{Spelling.Hint(table, tables.Keys)}.");

    HashSet<string> Members(string name)
    {
        if (enums.TryGetValue(name, out var members)) return members;
        var type = Array.Find(Types, type => type.IsEnum && type.Name == name) ?? throw WrongRule($"There is no enum \"{name}\".");
        return enums[name] = [.. Enum.GetNames(type)];
    }

    static IEnumerable<JToken> Entries(JToken? value) => value switch { null => [], JArray list => list.SelectMany(Entries), _ => [value] };

    /// <summary>Splits texts such as "3011,3012" into their entries.</summary>
    static string[] Parts(string text) => text.Split((char[])[',', ';', '&'], StringSplitOptions.RemoveEmptyEntries);

    static bool IsNumeric(Type? type) => (type?.GetElementType() ?? type) is { IsPrimitive: true } number && number != typeof(bool);

    static bool IsNumber(JToken value) => value.Type is JTokenType.Integer or JTokenType.Float;

    static bool IsDate(string text, string format) => DateTime.TryParseExact(text, format, CultureInfo.InvariantCulture, DateTimeStyles.None, out _);

    static bool TryRead(string text, out DateTime date)
        => DateTime.TryParseExact(text, [ConstData.DATETIME_FORMAT, Day], CultureInfo.InvariantCulture, DateTimeStyles.None, out date);

    /// <summary>Parses a number. Returns NaN for any other text, so that comparisons with it are always false.</summary>
    static double ToNumber(string text) => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : double.NaN;

    static string Print(JToken? value) => value?.ToString(Formatting.None) ?? "no value";
}
