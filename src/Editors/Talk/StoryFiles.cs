using Newtonsoft.Json.Linq;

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

    /// <summary>Returns where players see a story: the title of a plot, or the number of a battle. Null if no table contains the story.</summary>
    public static string? FindUse(string number)
    {
        if (FindRow("Plot", row => row["plotChild"]?.Any(child => $"{child}" == number) == true) is { } plot) return $"{plot["plotName"]}";
        return FindRow("Battlefield", row => $"{row["beforeBattleTalkID"]}" == number || $"{row["afterBattleTalkID"]}" == number) is { } battle ? $"戰鬥 {battle["ID"]}" : null;

        static JToken? FindRow(string table, Func<JToken, bool> uses) => SourceText.Open($"tables/{table}.json") is { } file ? JsonText.Parse(file.Text).FirstOrDefault(uses) : null;
    }

    public static string PathOf(object number) => $"{Folder}{number}{Ending}";

    public static string DraftOf(object number) => $"{Folder}{number}{DraftEnding}";
}
