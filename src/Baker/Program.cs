using System.Collections.Concurrent;
using System.Diagnostics;
using Baker;
using Kelto.Editors;

// Find the root folder of the project. The search starts at the folder that the game passes as an argument, or, without an argument, at the baker's own folder.
var root = Array.Find(args, Directory.Exists) ?? AppContext.BaseDirectory;
while (!File.Exists(Path.Combine(root, "MistyRoad.slnx")))
    root = Path.GetDirectoryName(root) ?? throw new DirectoryNotFoundException("Run the baker within the source of the game.");

Kelto.GameLayers.Define();
Kelto.Editors.EditorTypes.Load();
if (args is ["--stay", ..])
{
    // Use a low priority. The baker runs at the same time as the game, and must not slow it down.
    Process.GetCurrentProcess().PriorityClass = ProcessPriorityClass.BelowNormal;
    // The game sends a line whenever sources have changed. The baker answers with one line for each error, and an empty line at the end.
    var requests = new BlockingCollection<string>();
    new Thread(() =>
    {
        while (Console.ReadLine() is { } line) requests.Add(line);
        // The input has ended, because the game was closed. Unfinished tasks are baked the next time.
        Environment.Exit(0);
    }) { IsBackground = true }.Start();
    foreach (var _ in requests.GetConsumingEnumerable())
    {
        // This process would bake with its old code. The game starts a new one if this one ends without an error.
        if (CodeHashes.AreOutdated) return 0;
        var reported = new ConcurrentDictionary<string, bool>();
        // If a command needs content, it is faster than this process with its low priority. The game starts a new process, which bakes what is left.
        var backgroundBakery = new Bakery(root, SourceKind.All) { HandOver = static () => Environment.Exit(0) };
        backgroundBakery.PartPublished += static () => Console.WriteLine(ContentSources.PartMessage);
        // The other process publishes parts, too.
        backgroundBakery.Waiting += static () => Console.WriteLine(ContentSources.PartMessage);
        backgroundBakery.ErrorFound += Report;
        foreach (var error in backgroundBakery.Bake()) Report(error);
        foreach (var source in backgroundBakery.OldSources) Console.WriteLine(ContentSources.OldMessage + source);
        Console.WriteLine();

        void Report(string error)
        {
            if (reported.TryAdd(error, true)) Console.WriteLine(error.ReplaceLineEndings(" "));
        }
    }
    return 0;
}

var onlyStart = args.Contains("--start");
var progress = new ProgressLine(onlyStart ? "Baking the content for the title" : "Baking changed content");
var bakery = new Bakery(root, SourceKind.All);
bakery.Progressed += progress.Show;
var isWaiting = false;
bakery.Waiting += () =>
{
    if (!isWaiting) Console.Error.WriteLine("Waiting for another command that bakes the content.");
    isWaiting = true;
};
var errors = bakery.Bake(onlyStart);
progress.End();
// An error in a template is also found in every scene that uses the template. Report it only once.
foreach (var line in errors.SelectMany(static error => error.Split('\n')).Distinct()) Console.Error.WriteLine(line);
return errors.Count == 0 ? 0 : 1;
