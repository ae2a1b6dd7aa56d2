using System.Text.RegularExpressions;
using System.Xml.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Kelto.Tests;

public partial class DocumentationTests
{
    /// <summary>Names that exist only in examples of the documentation.</summary>
    const string Invented = "^(Journal.*|Tea(Preset|Config|Editor)|OpenJournal|WritePage|ShowPages|ShowUnits|PageIsWritten.*|ReadMailChanges.*|ShopWindow|MethodName)$";

    static CancellationToken Cancellation => TestContext.Current.CancellationToken;

    [Fact]
    public void DocumentationUsesOnlyExistingNames()
    {
        var root = FindRoot();
        var sources = new[] { "src", "tests", "content" }.SelectMany(folder => Directory.EnumerateFiles(Path.Combine(root, folder), "*", SearchOption.AllDirectories))
            .Where(static file => !file.EndsWith("DocumentationTests.cs")).ToList();
        var known = sources.AsParallel().SelectMany(static file => Names().Matches(Path.GetFileName(file) + ' ' + ReadText(file)).Select(static name => name.Value)).ToHashSet();
        var pages = Directory.EnumerateFiles(Path.Combine(root, "docs"), "*.md", SearchOption.AllDirectories).Append(Path.Combine(root, "README.md"));
        var outdated = pages.SelectMany(page => Code().Matches(File.ReadAllText(page)).SelectMany(static code => Names().Matches(code.Value)).Select(static name => name.Value)
            .Where(name => !known.Contains(name) && !Regex.IsMatch(name, Invented)).Distinct().Select(name => $"{Path.GetRelativePath(root, page)}: {name}")).ToList();
        Assert.True(outdated.Count == 0, "These names in the documentation no longer exist. Write the new ones:\n" + string.Join('\n', outdated));
    }

    /// <summary>Adds the examples for beginners to the source files, as a reader does, and compiles the result.</summary>
    [Fact]
    public void ExamplesForBeginnersCompile()
    {
        var root = FindRoot();
        var example = ReadFirstFeature(root);
        AddStatusEffect(root, example);
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Select(static path => (MetadataReference)MetadataReference.CreateFromFile(path)).ToList();
        var errors = new List<string>();
        foreach (var project in (string[])["src/Common", "src/Server", "src/Game", "src/Launcher", "tests/Game.Tests"])
        {
            var (folder, name) = (Path.Combine(root, project), Path.GetFileName(project));
            // The launcher compiles these files of the game.
            var added = example.Where(part => part.Key.EndsWith("Scripts.cs") ? name == "Launcher" : part.Key.StartsWith(folder + "/"))
                .Select(static part => CSharpSyntaxTree.ParseText(part.Value, path: part.Key)).ToList();
            var others = Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories).Where(path => !example.ContainsKey(path)).AsParallel()
                .Select(static path => CSharpSyntaxTree.ParseText(File.ReadAllText(path), path: path));
            libraries.RemoveAll(library => Path.GetFileNameWithoutExtension(library.Display) == name);
            var compilation = CSharpCompilation.Create(name, [CSharpSyntaxTree.ParseText(ReadUsings(root, folder), cancellationToken: Cancellation), .. added, .. others], libraries);
            libraries.Add(compilation.ToMetadataReference());
            Assert.NotEmpty(added);
            errors.AddRange(added.SelectMany(part => compilation.GetSemanticModel(part).GetDiagnostics(cancellationToken: Cancellation))
                .Where(static found => found.Severity == DiagnosticSeverity.Error).Select(static found => $"{found}"));
        }
        Assert.True(errors.Count == 0, "An example in docs/first-feature.md or docs/battle.md does not compile. Correct it there:\n" + string.Join('\n', errors));
    }

    /// <summary>Returns the new and changed source files of the example in first-feature.md, by their path. The page names the path before the code.</summary>
    static Dictionary<string, string> ReadFirstFeature(string root)
    {
        var (example, file) = (new Dictionary<string, string>(), "");
        foreach (Match step in PathOrCode().Matches(File.ReadAllText(Path.Combine(root, "docs/first-feature.md"))))
        {
            if (step.Groups["path"].Success) file = Path.Combine(root, step.Groups["path"].Value);
            else if (File.Exists(file)) Append(example, file, step.Groups["code"].Value);
            else example.Add(file, step.Groups["code"].Value);
        }
        return example;
    }

    /// <summary>Adds the status effect in battle.md. The page shows an entry of a table, and the body of a test.</summary>
    static void AddStatusEffect(string root, Dictionary<string, string> example)
    {
        var parts = PathOrCode().Matches(File.ReadAllText(Path.Combine(root, "docs/battle.md"))).Select(static step => step.Groups["code"].Value)
            .Where(static code => code.Contains("UtilityCommand.GRUDGE")).ToList();
        Append(example, Path.Combine(root, "src/Common/Effects/UtilityCommand.cs"), "GRUDGE,");
        example.Add(Path.Combine(root, "src/Game/Grudge.cs"),
            $"namespace Kelto.BattleScene; class Grudge {{ Dictionary<UtilityCommand, Effect> table = new() {{ {parts[0]} }}; }}");
        example.Add(Path.Combine(root, "tests/Game.Tests/GrudgeTests.cs"), $"namespace Kelto.Tests; class GrudgeTests {{ void Test() {{ {parts[1]} }} }}");
    }

    /// <summary>Adds members to the type in a source file.</summary>
    static void Append(Dictionary<string, string> example, string file, string members) => example[file] = File.ReadAllText(file).TrimEnd()[..^1] + members + "}";

    /// <summary>Returns the namespaces that all files of a project use.</summary>
    static string ReadUsings(string root, string folder)
    {
        var listed = new[] { Path.Combine(root, "Directory.Build.props"), Directory.GetFiles(folder, "*.csproj")[0] }.SelectMany(static file => XDocument.Load(file).Descendants("Using"))
            .Select(static line => (line.Attribute("Static") is null ? "" : "static ") + line.Attribute("Include")!.Value);
        string[] implicitUsings = ["System", "System.Collections.Generic", "System.IO", "System.Linq", "System.Net.Http", "System.Threading", "System.Threading.Tasks"];
        return string.Concat(implicitUsings.Concat(listed).Select(static name => $"global using {name};"));
    }

    static string FindRoot()
    {
        var root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "README.md"))) root = Path.GetDirectoryName(root)!;
        return root;
    }

    static string ReadText(string file) => Path.GetExtension(file) is ".cs" or ".xml" or ".json" or ".txt" ? File.ReadAllText(file) : "";

    /// <summary>Names of at least two words, such as "MainManager".</summary>
    [GeneratedRegex(@"\b[A-Z][a-z]+(?:[A-Z][A-Za-z]*)+\b")]
    private static partial Regex Names();

    /// <summary>The path of a source file, or a block of C#.</summary>
    [GeneratedRegex(@"`(?<path>(src|tests)/[^`\n]+\.cs)`|```csharp(?<code>.*?)```", RegexOptions.Singleline)]
    private static partial Regex PathOrCode();

    /// <summary>Code blocks, and code within a line.</summary>
    [GeneratedRegex(@"```.*?```|`[^`\n]+`", RegexOptions.Singleline)]
    private static partial Regex Code();
}
