using System.Text.RegularExpressions;

namespace Baker.Authoring;

/// <summary>Finds the templates that a scene or template uses, directly or through other templates.</summary>
sealed partial class TemplateUse(IEnumerable<SourceFile> screens)
{
    readonly SourceFile[] styleFiles = [.. screens.Where(static file => file.Path == AuthoredScreens.LookPath)];
    readonly ILookup<string, (SourceFile File, string[] Uses)> templates = screens.Where(static file => !AuthoredScreens.IsScene(file.Path))
        .Select(static file => (File: file, Uses: NamesIn(file))).ToLookup(static template => template.File.Name);

    /// <summary>Returns the files of all templates that a scene or template uses, and the file with the shared styles.</summary>
    /// <param name="page">The scene or template.</param>
    /// <param name="more">Names of further templates that <paramref name="page"/> uses, although its text does not contain them.</param>
    public SourceFile[] PartsOf(SourceFile page, params string[] more)
    {
        var parts = styleFiles.ToHashSet();
        var names = new Queue<string>([.. more, .. NamesIn(page), .. styleFiles.SelectMany(NamesIn)]);
        while (names.TryDequeue(out var name))
            foreach (var (file, uses) in name.Contains("{}") ? Like(name) : templates[name])
                if (file != page && parts.Add(file))
                    foreach (var use in uses) names.Enqueue(use);
        return [.. parts.OrderBy(static file => file.Path, StringComparer.Ordinal)];
    }

    /// <summary>Returns the templates that match a name with a placeholder: "item_{}" matches "item_1" and "item_large".</summary>
    IEnumerable<(SourceFile, string[])> Like(string name)
        => templates.Where(template => Regex.IsMatch(template.Key, $"^{Regex.Escape(name).Replace(@"\{}", ".*")}$")).SelectMany(static template => template);

    static string[] NamesIn(SourceFile page) => [.. Uses().Matches(page.ReadText()).Select(static use => use.Groups[1].Value).Distinct()];

    [GeneratedRegex("""\btemplate\s*=\s*["']([^"']*)""")]
    private static partial Regex Uses();
}
