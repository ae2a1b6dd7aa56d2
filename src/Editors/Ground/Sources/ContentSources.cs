using System.Diagnostics;

namespace Kelto.Editors;

/// <summary>The sources in <c>content/</c>, if the game runs from its source code. Every saved change is baked and shown in the running game.</summary>
public static class ContentSources
{
    /// <summary>Line that the baker writes to its output when a part of the changed content is ready. The game then loads this part.</summary>
    public const string PartMessage = "part";

    /// <summary>Start of a line in which the baker names a source of which the game keeps an earlier version, because of an error.</summary>
    public const string OldMessage = "old ";

    static readonly SemaphoreSlim turn = new(1);

    /// <summary>Sources of which the game has an earlier version; null if the baker did not finish.</summary>
    static HashSet<string>? oldSources = [];

    static string? root;
    static Process? baker;
    static FileSystemWatcher? watcher;
    static int changes;
    static (Catalog Of, IReadOnlyList<SourcedAsset> All)? things;

    static ContentSources() => Loop.Restarted += static () => Find("");

    /// <summary>Path of the sources; null in a released game.</summary>
    public static string? Folder => root is null ? null : Path.Combine(root, "content");

    /// <summary>All baked assets with their source files. The list is empty if the game does not run from its source code.</summary>
    public static IReadOnlyList<SourcedAsset> Things
    {
        get
        {
            if (root is null) return [];
            if (things?.Of != Content.Catalog) things = (Content.Catalog, SourcedAsset.ReadAll(Path.Combine(root, SourcedAsset.ListPath)));
            return things.Value.All;
        }
    }

    /// <summary>Returns the baked text; null if the source is new or was just deleted.</summary>
    public static string? ReadBaked(SourcedAsset thing)
    {
        if (Content.Catalog.Find(thing.Kind, thing.Key) is not { } entry) return null;
        var path = Path.Combine(root!, "artifacts/content", entry.File.Name);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }

    /// <summary>Returns true if the last bake could not use the newest version of a source. The error can also be in another source that it uses.</summary>
    public static bool IsOld(string source) => oldSources?.Contains(source) ?? true;

    /// <summary>Finds the folder of the source code. If the game does not run from its source code, <see cref="Folder"/> stays null.</summary>
    public static void Find(string baked)
    {
        var above = Path.GetFullPath(Path.Combine(baked, "../.."));
        var found = File.Exists(BakerOf(above)) && Directory.Exists(Path.Combine(above, "content")) ? above : null;
        if (found == root) return;
        // End the running baker. Its process exits when its input is closed.
        baker?.StandardInput.Close();
        (root, baker) = (found, null);
    }

    /// <summary>Bakes every saved change from now on. Does nothing if the game does not run from its source code.</summary>
    /// <param name="tell">Receives each error in a saved source.</param>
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
    /// Bakes all saved changes now. Returns the errors in the sources; each begins with file and line.
    /// When the task ends, the game has the new content, and <see cref="Content.Changed"/> was raised. Of each source with an error, it keeps the last correct version.
    /// </summary>
    public static async Task<IReadOnlyList<string>> TakeUp()
    {
        if (root is null) throw new InvalidOperationException("The game does not run from its source.");
        await turn.WaitAsync();
        try
        {
            var problems = await Task.Run(BakeNow);
            Content.Reopen();
            return problems;
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>Waits for a short time before it bakes the changes, because text editors save a file in several steps.</summary>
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

    /// <summary>Lets the baker process the changes. The baker keeps running afterwards, so that only the first call must wait until it has started.</summary>
    internal static List<string> BakeNow()
    {
        if (baker is null or { HasExited: true })
            baker = Process.Start(new ProcessStartInfo("dotnet", [BakerOf(root!), "--stay", root!]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        baker.StandardInput.WriteLine();
        var (problems, old) = (new List<string>(), new HashSet<string>());
        oldSources = null;
        while (baker.StandardOutput.ReadLine() is { } line)
        {
            if (line == "")
            {
                oldSources = old;
                return problems;
            }
            if (line == PartMessage) MainThread.Post(Content.Reopen);
            else if (line.StartsWith(OldMessage, StringComparison.Ordinal)) old.Add(line[OldMessage.Length..]);
            else problems.Add(line);
        }
        return [.. problems, "轉檔程式中途停了。請再存一次；還是不行，就執行 tools/bake 看原因。"];
    }

    static string BakerOf(string root) => Path.Combine(root, "artifacts/bin/Baker/debug/Baker.dll");
}
