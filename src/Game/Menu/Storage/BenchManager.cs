namespace Kelto;

/// <summary>The grids of cards that share a place: only one of them is seen.</summary>
public static class BenchManager
{
    static readonly List<SceneObject> benchList = [];

    static BenchManager() => Loop.Restarted += benchList.Clear;

    /// <summary>Returns its number.</summary>
    public static int AddBench(SceneObject bench)
    {
        benchList.RemoveAll(static known => known == null);
        if (!benchList.Contains(bench)) benchList.Add(bench);
        return benchList.IndexOf(bench);
    }

    public static void OpenBench(int index)
    {
        foreach (var (i, bench) in benchList.Index()) bench.OrNull()?.ActiveSelf = i == index;
    }
}
