namespace Kelto;

/// <summary>Card lists that share one area of the screen. Only one of them is visible at a time.</summary>
public static class BenchManager
{
    static readonly List<SceneObject> benchList = [];

    static BenchManager() => Loop.Restarted += benchList.Clear;

    /// <summary>Registers a list and returns its index for <see cref="OpenBench"/>.</summary>
    public static int AddBench(SceneObject bench)
    {
        benchList.RemoveAll(static known => !known.Exists());
        if (!benchList.Contains(bench)) benchList.Add(bench);
        return benchList.IndexOf(bench);
    }

    public static void OpenBench(int index)
    {
        foreach (var (i, bench) in benchList.Index()) bench.OrNull()?.ActiveSelf = i == index;
    }
}
