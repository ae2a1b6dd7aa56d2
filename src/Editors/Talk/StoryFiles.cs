namespace Kelto.Editors;

/// <summary>Paths of the story scripts. A story with errors is saved as a draft beside its last correct version, and the game ignores drafts.</summary>
static class StoryFiles
{
    const string Folder = "story/", Ending = ".txt", DraftEnding = ".draft";

    /// <summary>File with the names that all scripts use for characters, backgrounds, sounds and so on.</summary>
    public const string Names = Folder + "names" + Ending;

    /// <summary>Numbers of all stories and drafts, in ascending order.</summary>
    public static IEnumerable<int> All => ContentSources.Folder is not { } content ? [] : Directory.GetFiles(Path.Combine(content, Folder))
        .Where(static path => Path.GetExtension(path) is Ending or DraftEnding)
        .Select(static path => int.TryParse(Path.GetFileNameWithoutExtension(path), out var number) ? number : 0).Where(static number => number > 0).Distinct().Order();

    /// <summary>Returns the title under which players see a story; null if no table contains the story.</summary>
    public static string? FindUse(string number) => SourceText.Open("tables/Plot.json") is not { } table ? null
        : JsonText.Parse(table.Text).FirstOrDefault(row => row["plotChild"]?.Any(child => $"{child}" == number) == true)?["plotName"]?.ToString();

    public static string PathOf(object number) => $"{Folder}{number}{Ending}";

    public static string DraftOf(object number) => $"{Folder}{number}{DraftEnding}";
}
