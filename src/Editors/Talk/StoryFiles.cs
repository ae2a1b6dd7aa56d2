namespace Kelto.Editors;

/// <summary>Where stories lie as text. One that the game cannot tell yet waits beside its last good version, as a draft, which the game leaves alone.</summary>
static class StoryFiles
{
    const string Folder = "story/", Ending = ".txt", DraftEnding = ".draft";

    /// <summary>The words of all stories.</summary>
    public const string Names = Folder + "names" + Ending;

    /// <summary>The numbers of all stories and drafts.</summary>
    public static IEnumerable<int> All => ContentSources.Folder is not { } content ? [] : Directory.GetFiles(Path.Combine(content, Folder))
        .Where(static path => Path.GetExtension(path) is Ending or DraftEnding)
        .Select(static path => int.TryParse(Path.GetFileNameWithoutExtension(path), out var number) ? number : 0).Where(static number => number > 0).Distinct().Order();

    /// <summary>Returns the title under which the game tells a story to players; null if no table names the story.</summary>
    public static string? FindUse(string number) => SourceText.Open("tables/Plot.json") is not { } table ? null
        : JsonText.Parse(table.Text).FirstOrDefault(row => row["plotChild"]?.Any(child => $"{child}" == number) == true)?["plotName"]?.ToString();

    public static string PathOf(object number) => $"{Folder}{number}{Ending}";

    public static string DraftOf(object number) => $"{Folder}{number}{DraftEnding}";
}
