using System.Collections;
using System.Reflection;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;
using Server;

namespace Kelto.Tests;

/// <summary>Loads a changed table like the game does, and finds questions about it that the game can no longer answer.</summary>
sealed class TableProbe : IDisposable
{
    /// <summary>Longest time for all answers, in seconds. A table with a circle in it would keep the test waiting forever.</summary>
    const double Patience = 20;

    /// <summary>Tables without a class of their own: those that only the server reads, and experience curves, which share one class.</summary>
    static readonly Dictionary<string, Action<string>> others = new()
    {
        ["Announcement"] = Read<Networking.Announcement>, ["Banner"] = Read<Banner>, ["DrawRates"] = Read<DrawRates>, ["SerialNumber"] = Read<SerialNumber>,
        ["StartGift"] = Read<Spoil>, ["LessonGift"] = Read<Spoil>, ["Letter"] = Read<Networking.Mail>, ["StartRoom"] = Read<FurnitureSetting>,
        ["ExpEasy"] = Read<ExpPreset>, ["ExpNormal"] = Read<ExpPreset>, ["ExpPass"] = Read<ExpPreset>, ["ExpPlayer"] = Read<ExpPreset>,
    };

    readonly string table, file = Path.GetTempFileName();
    readonly JArray shipped;
    readonly Type? type;

    /// <param name="rows">The rows as they are shipped.</param>
    public TableProbe(string table, JArray rows)
    {
        (this.table, shipped) = (table, (JArray)rows.DeepClone());
        type = Array.Find(typeof(StagePreset).Assembly.GetTypes(), type => FileOf(type) == table);
        Load(rows);
    }

    public void Dispose() => File.Delete(file);

    /// <summary>Returns the calls that fail because of a changed value, or the error if the table cannot be loaded and the error does not name row and column.</summary>
    public List<string> FindHarm(JArray rows, JToken row, string column)
    {
        var index = rows.IndexOf(row);
        var before = Ask(index);
        try
        {
            Load(rows);
        }
        catch (TableException fault)
        {
            return Regex.IsMatch(fault.Message, $@"row ({index + 1}|{row["ID"]}), column {column}\b") ? [] : [fault.Message];
        }
        var harm = before.Except(Ask(index)).ToList();
        Load(shipped);
        // The game cannot rely on a call that also fails for another row of the shipped table.
        return harm.FindAll(call => Enumerable.Range(0, rows.Count).All(other => Ask(other).Contains(call)));
    }

    static void Read<T>(string text) where T : class => TableReader.Read<T>("changed", text);

    static string? FileOf(Type type)
    {
        for (var level = type.BaseType; !type.IsAbstract && level is not null; level = level.BaseType)
            if (level.IsGenericType && level.GetGenericTypeDefinition() == typeof(Preset<>))
                return type.GetProperty("FileName", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(TableOf(type)) as string ?? type.Name[..^"Preset".Length];
        return null;
    }

    static object TableOf(Type type) => type.GetProperty("Instance", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!.GetValue(null)!;

    void Load(JArray rows)
    {
        if (type is null)
        {
            others[table](rows.ToString());
            return;
        }
        File.WriteAllText(file, rows.ToString());
        type.GetMethod("LoadExternalJson")!.Invoke(TableOf(type), BindingFlags.DoNotWrapExceptions, null, [file], null);
    }

    /// <summary>Reads all properties of the table and of one row, calls their methods with several numbers, and returns the calls that succeeded.</summary>
    HashSet<string> Ask(int index)
    {
        if (type is null) return [];
        var row = ((Array)type.GetProperty("Datas")!.GetValue(TableOf(type))!).GetValue(index)!;
        var asking = Task.Run(() => new[] { TableOf(type), row }.SelectMany((asked, i) => Ask(asked).Select(call => $"{(i == 0 ? "table" : "row")}.{call}")).ToHashSet());
        return asking.Wait(TimeSpan.FromSeconds(Patience)) ? asking.Result : [];
    }

    static IEnumerable<string> Ask(object asked)
    {
        const BindingFlags own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        foreach (var method in asked.GetType().GetMethods(own).Concat(asked.GetType().BaseType!.GetMethods(own)))
        {
            var parameters = method.GetParameters();
            var isQuestion = method.ReturnType != typeof(void) && !method.ReturnType.IsAssignableTo(typeof(Task)) && !method.IsGenericMethod;
            if (!isQuestion || Array.Exists(parameters, static one => one.ParameterType != typeof(int))) continue;
            foreach (var number in parameters.Length == 0 ? [0] : new[] { 0, 1, 9, 50, 100 })
                if (Succeeds(() => method.Invoke(asked, [.. parameters.Select(_ => (object)number)]))) yield return $"{method.Name}({number})";
        }
    }

    static bool Succeeds(Func<object?> call)
    {
        try
        {
            // Read sequences to their end: some of them compute their entries only then.
            if (call() is IEnumerable all) foreach (var _ in all) { }
            return true;
        }
        catch (Exception)
        {
            return false;
        }
    }
}
