namespace Launcher;

/// <summary>The screens of the game by name, each with the way there that a player takes.</summary>
static class Walks
{
    static readonly Dictionary<string, Func<Visitor, Task>> walks = new()
    {
        ["gallery"] = visitor => visitor.Open("Gallery"),
        ["gallery-text"] = visitor => InGallery(visitor, "Tabs/文字"),
        ["gallery-motion"] = visitor => InGallery(visitor, "Tabs/動靜"),
        ["gallery-masks"] = visitor => InGallery(visitor, "Tabs/遮罩"),
        ["gallery-pages"] = visitor => InGallery(visitor, "Tabs/翻頁"),
        ["gallery-details"] = visitor => InGallery(visitor, "Tabs/小物"),
        ["gallery-dialog"] = visitor => InGallery(visitor, "Buttons/Open"),
        ["arena"] = visitor => visitor.Open("Arena"),
        ["figure"] = visitor => visitor.Open("Figures"),
        ["movements"] = visitor => visitor.Open("Movements"),
        ["effects"] = visitor => visitor.Open("Effects"),
    };

    public static IEnumerable<string> Names => walks.Keys;

    /// <summary>Says how many could not be reached. Any other name is taken for a scene.</summary>
    public static int SavePictures(IEnumerable<string> names, string folder)
    {
        Directory.CreateDirectory(folder);
        var failures = 0;
        foreach (var name in names)
        {
            var path = Path.GetFullPath(Path.Combine(folder, $"{name}.png"));
            try
            {
                var visitor = new Visitor();
                visitor.Run(walks.GetValueOrDefault(name) ?? (visitor => visitor.Open(name)));
                visitor.SavePicture(path);
                Console.WriteLine(path);
            }
            catch (Exception exception)
            {
                Console.Error.WriteLine($"{name}: {exception.Message}");
                failures++;
            }
        }
        return failures;
    }

    static async Task InGallery(Visitor visitor, string tapped)
    {
        await visitor.Open("Gallery");
        await visitor.Tap(tapped);
    }
}
