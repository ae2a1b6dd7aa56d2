using Baker;

// The game names the folder whose content it shows; else it is the one that the baker was built in.
var root = Array.Find(args, Directory.Exists) ?? AppContext.BaseDirectory;
while (!File.Exists(Path.Combine(root, "MistyRoad.slnx")))
    root = Path.GetDirectoryName(root) ?? throw new DirectoryNotFoundException("Run the baker within the source of the game.");

Kelto.GameLayers.Define();
Kelto.Editors.EditorTypes.Load();
if (args is ["--stay", ..])
{
    // A game that shows what is being written sends a line each time that something was saved, and reads what is wrong up to an empty line.
    while (Console.ReadLine() is not null)
    {
        foreach (var problem in new Bakery(root, SourceKind.All).Bake()) Console.WriteLine(problem.ReplaceLineEndings(" "));
        Console.WriteLine();
    }
    return 0;
}

var bakery = new Bakery(root, SourceKind.All);
bakery.Started += static () => Console.Error.WriteLine("Baking what has changed in content/. From nothing it takes a few minutes.");
var errors = bakery.Bake();
foreach (var error in errors) Console.Error.WriteLine(error);
return errors.Count == 0 ? 0 : 1;
