namespace Kelto;

/// <summary>The tables that count dates from today. On the next day they are read anew.</summary>
public static class DatedTables
{
    static readonly Dictionary<string, Func<Task>> loads = [];

    static DatedTables() => Clock.Restarted += loads.Clear;

    public static void Add(string file, Func<Task> load) => loads[file] = load;

    public static Task Refresh() => Task.WhenAll(loads.Values.ToList().ConvertAll(load => load()));
}
