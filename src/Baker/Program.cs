using Baker;

var root = AppContext.BaseDirectory;
while (!File.Exists(Path.Combine(root, "MistyRoad.slnx")))
    root = Path.GetDirectoryName(root) ?? throw new DirectoryNotFoundException("Run the baker within the source of the game.");

Kelto.GameLayers.Define();
var bakery = new Bakery(root, SourceKind.All);
bakery.Started += static () => Console.Error.WriteLine("Baking what has changed in content/. From nothing it takes a minute.");
var errors = bakery.Bake();
foreach (var error in errors) Console.Error.WriteLine(error);
return errors.Count == 0 ? 0 : 1;
