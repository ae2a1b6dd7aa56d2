using System.Text.RegularExpressions;

namespace Baker.Authoring;

/// <summary>Which scenes and templates a page is made of: those that it uses, and what they use.</summary>
sealed partial class TemplateUse(IEnumerable<SourceFile> screens)
{
    readonly SourceFile[] looks = [.. screens.Where(static file => file.Path == AuthoredScreens.LookPath)];
    readonly ILookup<string, (SourceFile File, string[] Uses)> templates = screens.Where(static file => !AuthoredScreens.IsScene(file.Path))
        .Select(static file => (File: file, Uses: NamesIn(file))).ToLookup(static template => template.File.Name);

    /// <param name="more">Templates that it uses without naming them.</param>
    public SourceFile[] PartsOf(SourceFile page, params string[] more)
    {
        var parts = looks.ToHashSet();
        var names = new Queue<string>([.. more, .. NamesIn(page), .. looks.SelectMany(NamesIn)]);
        while (names.TryDequeue(out var name))
            foreach (var (file, uses) in name.Contains("{}") ? Like(name) : templates[name])
                if (file != page && parts.Add(file))
                    foreach (var use in uses) names.Enqueue(use);
        return [.. parts.OrderBy(static file => file.Path, StringComparer.Ordinal)];
    }

    /// <summary>Those that a name with a gap may mean.</summary>
    IEnumerable<(SourceFile, string[])> Like(string name)
        => templates.Where(template => Regex.IsMatch(template.Key, $"^{Regex.Escape(name).Replace(@"\{}", ".*")}$")).SelectMany(static template => template);

    static string[] NamesIn(SourceFile page) => [.. Uses().Matches(page.ReadText()).Select(static use => use.Groups[1].Value).Distinct()];

    [GeneratedRegex("""\btemplate\s*=\s*["']([^"']*)""")]
    private static partial Regex Uses();
}
