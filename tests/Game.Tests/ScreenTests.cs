/*
 * Checks that the artists' guide quotes a gallery template word for word, so a change to either
 * needs the same change in the other.
 */
namespace Kelto.Tests;

public class ScreenTests
{
    [Fact]
    public void TheExampleForArtistsIsARealTemplate()
    {
        var folder = FindSources();
        Assert.Contains(File.ReadAllText(Path.Combine(folder, "templates/gallery/GallerySlider.xml")), File.ReadAllText(Path.Combine(folder, "../docs/screens.md")));
    }

    static string FindSources()
    {
        // Climbs from the output folder until content/look.xml is found. If no parent has it,
        // Path.Combine throws on null.
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "content/look.xml"))) folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "content");
    }
}
