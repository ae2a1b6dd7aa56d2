using System.Text.RegularExpressions;

namespace Kelto.Tests;

public partial class LayerTests
{
    /// <summary>The lowest first. The rooms of the game stand between the last two and may know each other.</summary>
    static readonly List<string> layers = ["Tools", "Sound", "Core", "Net", "Presentation", "rooms", "Shell"];

    /// <summary>Whoever works on what many lean on must not have to know them all. A class that has parts in several layers belongs to the lowest.</summary>
    [Fact]
    public void NothingKnowsWhatStandsAboveIt()
    {
        var files = Directory.EnumerateFiles(FindSources(), "*.cs", SearchOption.AllDirectories).Where(static file => !file.EndsWith("Walks.cs"))
            .Select(static file => file.Replace('\\', '/')).Select(static file => (Path: file, Layer: FindLayer(file), Code: Comments().Replace(File.ReadAllText(file), ""))).ToList();
        var homes = files.SelectMany(static file => Declarations().Matches(file.Code).Select(match => (Name: match.Groups[1].Value, file.Layer)))
            .GroupBy(static type => type.Name).ToDictionary(static type => type.Key, static type => type.Min(part => part.Layer));
        Assert.Contains("Shell", files.Select(static file => layers.ElementAtOrDefault(file.Layer)));

        var faults = files.Where(static file => file.Layer >= 0).SelectMany(file => Words().Matches(file.Code).Select(static word => word.Value).Distinct()
            .Where(word => homes.GetValueOrDefault(word, -1) > file.Layer).Select(word => $"{file.Path} knows {word}")).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>What does not belong to the game can be known by all of it.</summary>
    static int FindLayer(string file)
    {
        if (!file.Contains("/src/Game/")) return -1;
        var layer = layers.IndexOf(file.Split("/src/Game/")[1].Split('/')[0]);
        return layer < 0 ? layers.IndexOf("rooms") : layer;
    }

    static string FindSources()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "src/Game"))) folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "src");
    }

    [GeneratedRegex("""//.*|"[^"\n]*"|^namespace .*""", RegexOptions.Multiline)]
    private static partial Regex Comments();

    [GeneratedRegex(@"^(?:\w+ )*(?:class|record|struct|enum|interface) (\w+)", RegexOptions.Multiline)]
    private static partial Regex Declarations();

    [GeneratedRegex(@"\b[A-Z]\w+")]
    private static partial Regex Words();
}
