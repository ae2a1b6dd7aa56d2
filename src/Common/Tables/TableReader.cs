using System.Reflection;
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Kelto;

/// <summary>
/// Reads the rows of a table from JSON. Unknown columns are skipped. A column that is missing or null keeps its default value.
/// Dates that are relative to today are replaced by calendar dates.
/// </summary>
public static partial class TableReader
{
    public static readonly JsonSerializerSettings Settings = new() { NullValueHandling = NullValueHandling.Ignore, ContractResolver = new PlainAccess() };

    public static T[] Read<T>(string table, string text) where T : class => Read<T>(table, text, GameDay.Of(GameClock.Now));

    public static T[] Read<T>(string table, string text, DateTime today) where T : class
    {
        T[]? rows;
        try
        {
            rows = JsonConvert.DeserializeObject<T[]>(RelativeDates.Fill(text, today), Settings);
        }
        catch (JsonException fault)
        {
            throw new TableException(table, Place(fault) + fault.Message, fault);
        }
        if (rows is null) throw new TableException(table, "the file is empty");
        var gap = Array.IndexOf(rows, null);
        return gap < 0 ? rows : throw new TableException(table, $"row {gap + 1} is null");
    }

    static string Place(JsonException fault)
    {
        var path = fault switch
        {
            JsonReaderException reading => reading.Path,
            JsonSerializationException writing => writing.Path,
            _ => null,
        };
        var match = RowAndColumn().Match(path ?? "");
        if (!match.Success) return "";
        var row = $"row {int.Parse(match.Groups[1].Value) + 1}, ";
        return match.Groups[2].Length == 0 ? row : $"{row}column {match.Groups[2].Value}: ";
    }

    [GeneratedRegex(@"^\[(\d+)\]\.?(\w*)")]
    private static partial Regex RowAndColumn();

    /// <summary>Reads and writes columns by reflection. Generated code would cost more time than it saves, because each table is read only once.</summary>
    sealed class PlainAccess : DefaultContractResolver
    {
        protected override IValueProvider CreateMemberValueProvider(MemberInfo member) => new ReflectionValueProvider(member);
    }
}
