using System.Text.RegularExpressions;

namespace RTE.CharacterEditor;

/// <summary>Finds out whether an animator or a route is still used, before a tool deletes its file.</summary>
static class PageUse
{
    static readonly string[] endings = [".xml", ".json", ".txt"];

    /// <param name="attribute">The attribute with which a character names the file: "animator", "home" or "route".</param>
    /// <param name="name">File name without folder and extension.</param>
    /// <param name="changes">Files that will be saved at the same time, with their new texts. Null stands for a deleted file.</param>
    public static bool Has(string attribute, string name, IEnumerable<(SourceText File, string? Text)> changes)
    {
        var (attributes, extension) = attribute == "route" ? ("route", "asset") : ("animator|home|like", "controller");
        var use = new Regex($"""\b(?:{attributes})="{Regex.Escape(name)}"|(?<![\w-]){Regex.Escape(name)}\.{extension}\b""");
        var changed = changes.ToDictionary(static change => Path.GetFullPath(change.File.Path, ContentSources.Folder!), static change => change.Text);
        return Directory.EnumerateFiles(ContentSources.Folder!, "*", SearchOption.AllDirectories).Where(static path => endings.Contains(Path.GetExtension(path)))
            .Any(path => use.IsMatch(changed.TryGetValue(path, out var text) ? text ?? "" : File.ReadAllText(path)));
    }
}
