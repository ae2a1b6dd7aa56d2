using System.Collections.Concurrent;
using System.Diagnostics;
using Baker;
using Kelto.Editors;

// The game names the folder whose content it shows; else it is the one that the baker was built in.
var root = Array.Find(args, Directory.Exists) ?? AppContext.BaseDirectory;
while (!File.Exists(Path.Combine(root, "MistyRoad.slnx")))
    root = Path.GetDirectoryName(root) ?? throw new DirectoryNotFoundException("Run the baker within the source of the game.");

Kelto.GameLayers.Define();
Kelto.Editors.EditorTypes.Load();
if (args is ["--stay", ..])
{
    // The game goes first.
    Process.GetCurrentProcess().PriorityClass = ProcessPriorityClass.BelowNormal;
    // The game sends a line whenever sources have changed. The answer is a line for each error, and an empty line at the end.
    var requests = new BlockingCollection<string>();
    new Thread(() =>
    {
        while (Console.ReadLine() is { } line) requests.Add(line);
        // The game has ended. Tasks that are not finished are baked the next time.
        Environment.Exit(0);
    }) { IsBackground = true }.Start();
    foreach (var _ in requests.GetConsumingEnumerable())
    {
        var rest = new Bakery(root, SourceKind.All);
        rest.PartPublished += static () => Console.WriteLine(ContentSources.PartMessage);
        foreach (var error in rest.Bake()) Console.WriteLine(error.ReplaceLineEndings(" "));
        Console.WriteLine();
    }
    return 0;
}

var onlyStart = args.Contains("--start");
var progress = new ProgressLine(onlyStart ? "Baking the content for the title" : "Baking changed content");
var bakery = new Bakery(root, SourceKind.All);
bakery.Progressed += progress.Show;
var errors = bakery.Bake(onlyStart);
progress.End();
foreach (var error in errors) Console.Error.WriteLine(error);
return errors.Count == 0 ? 0 : 1;
