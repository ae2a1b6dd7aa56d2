using System.Diagnostics;

namespace Engine;

/// <summary>
/// The folder content/, where the game runs from its source. Whatever is saved there is baked alone and taken into the running game at once.
/// </summary>
public static class ContentSources
{
    static readonly SemaphoreSlim turn = new(1);
    static string? root;
    static Process? baker;
    static FileSystemWatcher? watcher;
    static int changes;
    static (Catalog Of, IReadOnlyList<SourcedThing> All)? things;

    /// <summary>Null in the form that players get.</summary>
    public static string? Folder => root is null ? null : Path.Combine(root, "content");

    /// <summary>Everything that is baked, with the file that it comes from. Empty where there are no sources.</summary>
    public static IReadOnlyList<SourcedThing> Things
    {
        get
        {
            if (root is null) return [];
            if (things?.Of != Content.Catalog) things = (Content.Catalog, SourcedThing.ReadAll(Path.Combine(root, SourcedThing.ListPath)));
            return things.Value.All;
        }
    }

    /// <summary>The text that was baked; null where it is about to be taken up, or has just gone.</summary>
    public static string? ReadBaked(SourcedThing thing)
    {
        if (Content.Catalog.Find(thing.Kind, thing.Key) is not { } entry) return null;
        var path = Path.Combine(root!, "artifacts/content", entry.File.Name);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }

    /// <summary>Looks whether the sources lie beside what was baked of them.</summary>
    /// <param name="baked">Where the game has its content from.</param>
    public static void Find(string baked)
    {
        var above = Path.GetFullPath(Path.Combine(baked, "../.."));
        var found = File.Exists(BakerOf(above)) && Directory.Exists(Path.Combine(above, "content")) ? above : null;
        if (found == root) return;
        // Without anybody to listen to, it ends.
        baker?.StandardInput.Close();
        (root, baker) = (found, null);
    }

    /// <summary>From now on changes are taken up by themselves. Does nothing where there are no sources.</summary>
    /// <param name="tell">Hears what is wrong with a source that was saved.</param>
    public static void Watch(Action<string> tell)
    {
        if (Folder is null) return;
        watcher = new FileSystemWatcher(Folder) { IncludeSubdirectories = true, EnableRaisingEvents = true };
        watcher.Changed += (_, _) => TakeUpSoon(tell);
        watcher.Created += (_, _) => TakeUpSoon(tell);
        watcher.Deleted += (_, _) => TakeUpSoon(tell);
        watcher.Renamed += (_, _) => TakeUpSoon(tell);
    }

    /// <summary>
    /// For those who have just saved something and want to know what came of it: returns what is wrong with the sources, file and line first.
    /// Then the game keeps the content that it has; else it has the new one, and <see cref="Content.Renewed"/> was raised.
    /// </summary>
    public static async Task<IReadOnlyList<string>> TakeUp()
    {
        if (root is null) throw new InvalidOperationException("The game does not run from its source.");
        await turn.WaitAsync();
        try
        {
            var problems = await Task.Run(BakeNow);
            if (problems.Count == 0) Content.Reopen();
            return problems;
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>Editors save in several steps, and some files together.</summary>
    static async void TakeUpSoon(Action<string> tell)
    {
        var change = Interlocked.Increment(ref changes);
        await Task.Delay(100);
        if (change == changes) MainThread.Post(() => TakeUpAndTell(tell).Forget());
    }

    static async Task TakeUpAndTell(Action<string> tell)
    {
        foreach (var problem in await TakeUp()) tell(problem);
    }

    /// <summary>The baker stays, so that only the first change waits for its start.</summary>
    internal static List<string> BakeNow()
    {
        if (baker is null or { HasExited: true })
            baker = Process.Start(new ProcessStartInfo("dotnet", [BakerOf(root!), "--stay", root!]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        baker.StandardInput.WriteLine();
        var problems = new List<string>();
        while (baker.StandardOutput.ReadLine() is { } line)
        {
            if (line == "") return problems;
            problems.Add(line);
        }
        return [.. problems, "The baker has ended before it was done."];
    }

    static string BakerOf(string root) => Path.Combine(root, "artifacts/bin/Baker/debug/Baker.dll");
}
