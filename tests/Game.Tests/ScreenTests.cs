namespace Kelto.Tests;

public class ScreenTests
{
    /// <summary>What it prints is the list of what is left to draw, name and wire up.</summary>
    [Fact]
    public void EveryScreenIsComplete()
    {
        using var world = new World();
        GameLayers.Define();
        Content.Open(Content.FindShippedFolder());
        var folder = FindSources();
        var files = Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories)
            .Select(file => (Path: Path.GetRelativePath(folder, file).Replace('\\', '/'), Text: File.ReadAllText(file)));
        var screens = new AuthoredScreens(files.Where(file => AuthoredScreens.Takes(file.Path)));
        Assert.NotEmpty(screens.Paths);

        var problems = screens.Paths.SelectMany(screens.Check).Select(problem => problem.ToString()).Distinct().Order().ToList();
        if (problems.Count > 0) Assert.Fail($"{problems.Count} things are left to do in the screens:\n{string.Join('\n', problems)}");
    }

    [Fact]
    public void TheExampleForArtistsIsARealTemplate()
    {
        var folder = FindSources();
        Assert.Contains(File.ReadAllText(Path.Combine(folder, "templates/gallery/GallerySlider.xml")), File.ReadAllText(Path.Combine(folder, "../docs/screens.md")));
    }

    static string FindSources()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "content/look.xml"))) folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "content");
    }
}
