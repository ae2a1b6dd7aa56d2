using Baker;

var root = AppContext.BaseDirectory;
while (!File.Exists(Path.Combine(root, "MistyRoad.slnx")))
    root = Path.GetDirectoryName(root) ?? throw new DirectoryNotFoundException("Run the baker within the source of the game.");

var errors = new Bakery(root, SourceKind.All).Bake();
foreach (var error in errors) Console.Error.WriteLine(error);
return errors.Count == 0 ? 0 : 1;
