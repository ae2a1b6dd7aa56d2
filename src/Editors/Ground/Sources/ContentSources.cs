using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Kelto.Editors;

/// <summary>The sources in <c>content/</c>, if the game runs from its source code. Every saved change is baked and shown in the running game.</summary>
public static partial class ContentSources
{
    /// <summary>Line that the baker writes to its output when a part of the changed content is ready. The game then loads this part.</summary>
    public const string PartMessage = "part";

    /// <summary>Start of a line in which the baker names a source of which the game keeps an earlier version, because of an error.</summary>
    public const string OldMessage = "old ";

    static readonly SemaphoreSlim turn = new(1);

    /// <summary>Paths of the sources for which <see cref="IsOld"/> is true. The game uses their last correct version.</summary>
    static HashSet<string> oldSources = [];

    static string? root;
    static Process? baker;
    static FileSystemWatcher? watcher;
    static int changes;
    static Action<string> tell = static _ => { };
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

    /// <summary>All errors in the sources when they were last baked. A bake that has stopped early, for example because the disk was full, does not change them.</summary>
    public static IReadOnlyCollection<string> Errors { get; private set; } = [];

    /// <summary>Returns the baked text; null if the source is new or was just deleted.</summary>
    public static string? ReadBaked(SourcedAsset thing)
    {
        if (Content.Catalog.Find(thing.Kind, thing.Key) is not { } entry) return null;
        var path = Path.Combine(root!, "artifacts/content", entry.File.Name);
        return File.Exists(path) ? File.ReadAllText(path) : null;
    }

    /// <summary>
    /// Returns true if the newest version of a source has an error, or uses a source with an error. Returns false if it was only baked together with such a source.
    /// </summary>
    public static bool IsOld(string source) => oldSources.Contains(source);

    /// <summary>Finds the folder of the source code. If the game does not run from its source code, <see cref="Folder"/> stays null.</summary>
    public static void Find(string baked)
    {
        var above = Path.GetFullPath(Path.Combine(baked, "../.."));
        var found = File.Exists(BakerOf(above)) && Directory.Exists(Path.Combine(above, "content")) ? above : null;
        if (found == root) return;
        root = found;
        StopBaker();
    }

    /// <summary>Bakes every saved change from now on. Does nothing if the game does not run from its source code.</summary>
    /// <param name="tell">Receives each error in a source as soon as the baker finds it. Called on any thread.</param>
    public static void Watch(Action<string> tell)
    {
        ContentSources.tell = tell;
        if (Folder is null) return;
        watcher = new FileSystemWatcher(Folder) { IncludeSubdirectories = true, EnableRaisingEvents = true };
        watcher.Changed += (_, _) => TakeUpSoon();
        watcher.Created += (_, _) => TakeUpSoon();
        watcher.Deleted += (_, file) =>
        {
            // Ignore the backup of an old file, which a tool deletes after each save. The name of a backup begins with a dot.
            if (!Path.GetFileName(file.Name!).StartsWith('.')) TakeUpSoon();
        };
        watcher.Renamed += (_, _) => TakeUpSoon();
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
    static async void TakeUpSoon()
    {
        var change = Interlocked.Increment(ref changes);
        await Task.Delay(100);
        if (change != changes) return;
        // The first bake takes minutes. Start it again, so that errors in the saved file are found soon. Finished files are kept.
        if (!Content.Catalog.IsComplete) StopBaker();
        MainThread.Post(() => TakeUp().Forget());
    }

    /// <summary>Lets the baker process the changes. The baker keeps running afterwards, so that only the first call must wait until it has started.</summary>
    internal static List<string> BakeNow()
    {
        var (problems, old) = (new List<string>(), new HashSet<string>());
        for (var sources = root!; sources == root;)
        {
            if (baker is not { HasExited: false } running)
                baker = running = Process.Start(new ProcessStartInfo("dotnet", [BakerOf(sources), "--stay", sources]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
            running.StandardInput.WriteLine();
            while (running.StandardOutput.ReadLine() is { } line)
            {
                if (line == "")
                {
                    if (!problems.Exists(StorageError().IsMatch)) (oldSources, Errors) = (old, problems);
                    return problems;
                }
                if (line == PartMessage) MainThread.Post(Content.Reopen);
                else if (line.StartsWith(OldMessage, StringComparison.Ordinal)) old.Add(line[OldMessage.Length..]);
                else
                {
                    problems.Add(line);
                    tell(line);
                }
            }
            running.WaitForExit();
            // Without an error, the baker has only made room for a command that bakes, or for a new start. Otherwise it would fail again.
            if (running.ExitCode != 0) return [.. problems, "轉檔程式中途停了。請再存一次；還是不行，就執行 tools/bake 看原因。"];
            problems.Clear();
            old.Clear();
        }
        return problems;
    }

    /// <summary>Ends the running baker. Its process exits when its input is closed.</summary>
    static void StopBaker() => Interlocked.Exchange(ref baker, null)?.StandardInput.Close();

    static string BakerOf(string root) => Path.Combine(root, "artifacts/bin/Baker/debug/Baker.dll");

    /// <summary>Finds the messages of a baker that has stopped because the disk is full or write-protected.</summary>
    [GeneratedRegex("^(The disk with .* is full|Baking has stopped)")]
    internal static partial Regex StorageError();
}
