using System.Text.RegularExpressions;

namespace Kelto.Tests;

public partial class DocumentationTests
{
    /// <summary>Names that exist only in examples of the documentation.</summary>
    const string Invented = "^(Journal.*|Tea(Preset|Config|Editor)|OpenJournal|WritePage|ShowPages|ShowUnits|PageIsWritten.*|ReadMailChanges.*|ShopWindow|MethodName)$";

    [Fact]
    public void DocumentationUsesOnlyExistingNames()
    {
        var root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "README.md"))) root = Path.GetDirectoryName(root)!;
        var sources = new[] { "src", "tests", "content" }.SelectMany(folder => Directory.EnumerateFiles(Path.Combine(root, folder), "*", SearchOption.AllDirectories))
            .Where(static file => !file.EndsWith("DocumentationTests.cs")).ToList();
        var known = sources.AsParallel().SelectMany(static file => Names().Matches(Path.GetFileName(file) + ' ' + ReadText(file)).Select(static name => name.Value)).ToHashSet();
        var pages = Directory.EnumerateFiles(Path.Combine(root, "docs"), "*.md", SearchOption.AllDirectories).Append(Path.Combine(root, "README.md"));
        var outdated = pages.SelectMany(page => Code().Matches(File.ReadAllText(page)).SelectMany(static code => Names().Matches(code.Value)).Select(static name => name.Value)
            .Where(name => !known.Contains(name) && !Regex.IsMatch(name, Invented)).Distinct().Select(name => $"{Path.GetRelativePath(root, page)}: {name}")).ToList();
        Assert.True(outdated.Count == 0, "These names in the documentation no longer exist. Write the new ones:\n" + string.Join('\n', outdated));
    }

    static string ReadText(string file) => Path.GetExtension(file) is ".cs" or ".xml" or ".json" or ".txt" ? File.ReadAllText(file) : "";

    /// <summary>Names of at least two words, such as "MainManager".</summary>
    [GeneratedRegex(@"\b[A-Z][a-z]+(?:[A-Z][A-Za-z]*)+\b")]
    private static partial Regex Names();

    /// <summary>Code blocks, and code within a line.</summary>
    [GeneratedRegex(@"```.*?```|`[^`\n]+`", RegexOptions.Singleline)]
    private static partial Regex Code();
}
