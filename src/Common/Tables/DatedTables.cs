namespace Kelto;

/// <summary>Tables with dates relative to today. They are reloaded when a new day starts.</summary>
public static class DatedTables
{
    static readonly Dictionary<string, Func<Task>> loads = [];

    static DatedTables() => Clock.Restarted += loads.Clear;

    public static void Add(string file, Func<Task> load) => loads[file] = load;

    public static Task Refresh() => Task.WhenAll(loads.Values.ToList().ConvertAll(load => load()));
}
