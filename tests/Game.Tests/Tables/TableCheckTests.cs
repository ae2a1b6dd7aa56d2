using Baker.Tables;
using Kelto.Editors;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Kelto.Tests;

public sealed class TableCheckTests : IDisposable
{
    readonly World world = new();
    readonly string rules;
    readonly Dictionary<string, JArray> tables;

    public TableCheckTests()
    {
        GameContent.Open(hasSources: true);
        var folder = Path.Combine(ContentSources.Folder!, "tables");
        rules = File.ReadAllText(Path.Combine(folder, "columns.txt"));
        tables = Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal).ToDictionary(static file => Path.GetFileNameWithoutExtension(file),
            static file => JArray.Parse(RelativeDates.Fill(File.ReadAllText(file), GameDay.Of(DateTime.Now))));
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void TablesFollowTheRulesOfTheirColumns()
    {
        var faults = FindFaults();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Theory]
    [InlineData("ForgingType", 0, "exchangeEndDate", "\"next month\"")]
    [InlineData("Sabrel", 3, "hp", "[520]")]
    [InlineData("AccessoryExpToLv", 4, "exp", "[1, 2, 3, 4, 5, 6, 7, 8]")]
    [InlineData("ExpNormal", 41, "ID", "43")]
    [InlineData("StrengthenPara", 1, "paraName", "\"successrate\"")]
    [InlineData("Shop", 2, "price", "[0]")]
    [InlineData("Items", 5, "icon", "\"no_such_icon\"")]
    [InlineData("Stage", 10, "type", "\"Genral\"")]
    [InlineData("Stage", 3, "conditionID", "[105]")] // Stage 105 opens after this one.
    [InlineData("ForgingType", 1, "singlePrice", "1.5")]
    [InlineData("Enemy", 4, "rng", "\"3,5\"")]
    [InlineData("Sabrel", 0, "normalAttack", "1201")] // An ultimate.
    [InlineData("PassType", 0, "endDate", "\"2020:01:01.04:00\"")]
    [InlineData("LoginBonus", 4, "loginDaysCount", "4")]
    [InlineData("Subscription", 0, "extraStage", "\"3011,3012,3013\"")] // Without 3010, the easiest stage of the same map.
    [InlineData("DrawRates", 3, "Rates", "[0, 36, 40, 16, 0]")]
    [InlineData("ActiveSkill", 4, "tip", "\"造成 {5} 的傷害\"")]
    public void WrongValueIsReportedWithFileRowAndColumn(string table, int row, string column, string wrong)
    {
        tables[table][row][column] = JToken.Parse(wrong);
        Assert.True(IsReported(FindFaults(table), table, row, column));
    }

    /// <summary>In some columns, 0 is a value like any other: a distance of 0 means any distance. An empty value is still an error.</summary>
    [Theory]
    [InlineData("Condition", 5, "arg_1", "\"0\"", "\"\"")]
    [InlineData("ErrandPara", 1, "paraValue", "[0]", "[]")]
    public void ZeroIsNoMissingValue(string table, int row, string column, string zero, string empty)
    {
        tables[table][row][column] = JToken.Parse(zero);
        Assert.Empty(FindFaults(table));
        tables[table][row][column] = JToken.Parse(empty);
        Assert.True(IsReported(FindFaults(table), table, row, column));
    }

    [Fact]
    public void NewRowMayLackOnlyOptionalColumns()
    {
        tables["ErrandRegion"] = JArray.Parse("""[{ "ID": 1, "name": "竹溪" }, { "ID": 2, "name": "百面山", "requirement": 117 }, { "ID": 3, "name": "渡口", "requirement": 117 }]""");
        Assert.Empty(FindFaults("ErrandRegion"));
        tables["ErrandRegion"].Add(new JObject { ["requirement"] = 117 });
        Assert.Equal(["ID", "name"], FindFaults("ErrandRegion").Select(static fault => fault.Split("column ")[1].Split(':')[0]));
    }

    /// <summary>
    /// Removes a random value of each column, then replaces it by nonsense, one change at a time.
    /// Either the fault is reported with its place, or the game can still use the table.
    /// </summary>
    [Fact]
    public void SingleWrongValueIsReportedOrHarmless()
    {
        var missed = new List<string>();
        foreach (var (table, rows) in tables)
        {
            // Each table has its own random numbers, so that a new table does not change the values that are tested in the others.
            var random = new Random(table.Sum(static letter => letter));
            using var probe = new TableProbe(table, rows);
            foreach (var column in rows.SelectMany(static row => ((JObject)row).Properties()).Select(static column => column.Name).Distinct().ToList())
            {
                var row = (JObject)rows.Where(row => row[column] is not null).OrderBy(_ => random.Next()).First();
                var value = row[column]!;
                foreach (var wrong in (JToken?[])[null, .. Spoil(value).OrderBy(_ => random.Next()).Take(1)])
                {
                    if (wrong is null) row.Remove(column);
                    else row[column] = wrong;
                    // Other tables may refer to the ID, so their rows are reported too.
                    var faults = FindFaults(column == "ID" ? null : table);
                    if (!IsReported(faults, table, rows.IndexOf(row), column) && (faults.Count == 0 || column != "ID"))
                        missed.AddRange(probe.FindHarm(rows, row, column).Select(harm
                            => $"{table}.json, row {rows.IndexOf(row) + 1}, column {column} = {wrong?.ToString(Formatting.None) ?? "nothing"}: {harm}"));
                    row[column] = value;
                }
            }
        }
        Assert.True(missed.Count == 0, string.Join('\n', missed));
    }

    /// <summary>Returns wrong values in place of a right one.</summary>
    static IEnumerable<JToken> Spoil(JToken value) => value.Type switch
    {
        JTokenType.Integer or JTokenType.Float => [-7, 99_999_999, "nonsense"],
        JTokenType.String => ["", "nonsense"],
        JTokenType.Array when value.HasValues => [new JArray(), new JArray(value.SkipLast(1)), new JArray(value.Skip(1).Append(Spoil(value[0]!).LastOrDefault() ?? 0))],
        _ => [],
    };

    static bool IsReported(List<string> faults, string table, int row, string column)
        => faults.Exists(fault => fault.StartsWith($"{table}.json, row {row + 1} ") && fault.Contains($"column {column}"));

    List<string> FindFaults(string? table = null)
    {
        var missing = new List<string>();
        return [.. TableCheck.Find(tables, rules, (kind, key, place) =>
        {
            if (Content.Catalog.Find(kind, key) is null) missing.Add($"{place}: There is no {kind} {key}.");
        }, table), .. missing];
    }
}
