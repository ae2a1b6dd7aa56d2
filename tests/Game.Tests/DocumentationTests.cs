/*
 * Keeps the Markdown pages in step with the project through two tests. The first gathers the words
 * in the project's files and reports names in the pages' code that are not among them. The second
 * follows the pages as instructions: it copies the project, applies the code blocks through
 * AddMembers and Insert, compiles the copy with Roslyn in Compile and starts the resulting
 * programs in child processes. The order matters, because the new assemblies overwrite copies of
 * this test run's own output, which supplies the other files the programs need. Pages are read
 * from the repository that FindRoot finds, while changes go to the copy.
 */
using System.Diagnostics;
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Kelto.Tests;

public partial class DocumentationTests
{
    /// <summary>Names that exist only in examples of the documentation.</summary>
    const string Invented = "^(Journal.*|journal|GRUDGE|ggg|Tea(Preset|Config|Editor)|OpenJournal|WritePage|ShowPages|ShowUnits|PageIsWritten.*|ReadMailChanges.*|ShopWindow|MethodName)$";

    static CancellationToken Cancellation => TestContext.Current.CancellationToken;

    [Fact]
    public void DocumentationUsesOnlyExistingNames()
    {
        var root = FindRoot();
        // DocumentationTests.cs is left out because it spells out names from the examples, which
        // would then count as existing.
        var sources = new[] { "src", "tests", "content" }.SelectMany(folder => Directory.EnumerateFiles(Path.Combine(root, folder), "*", SearchOption.AllDirectories))
            .Where(static file => !file.EndsWith("DocumentationTests.cs")).ToList();
        // File names count for every kind of file, but contents only where ReadText returns them.
        // A sprite called state_attack_up.svg makes state_attack_up known, while a name that
        // remains only in a // comment stays unknown.
        var known = sources.AsParallel().SelectMany(static file => Words().Matches(Path.GetFileName(file) + ' ' + ReadText(file)).Select(static word => word.Value)).ToHashSet();
        var pages = Directory.EnumerateFiles(Path.Combine(root, "docs"), "*.md", SearchOption.AllDirectories).Append(Path.Combine(root, "README.md"));
        // For example, `OldManager.Open()` in a page yields OldManager, as a name of two words,
        // and Open, as a name before a parenthesis. Both are reported with the page's path unless
        // the project contains them or Invented matches them. Distinct works per page, so a name
        // can be listed again for another page.
        var outdated = pages.SelectMany(page => Code().Matches(File.ReadAllText(page)).SelectMany(static code => Names().Matches(Comments().Replace(code.Value, ""))).Select(static name => name.Value)
            .Where(name => !known.Contains(name) && !Regex.IsMatch(name, Invented)).Distinct().Select(name => $"{Path.GetRelativePath(root, page)}: {name}")).ToList();
        Assert.True(outdated.Count == 0, "These names in the documentation no longer exist. Write the new ones:\n" + string.Join('\n', outdated));
    }

    /// <summary>Follows docs/first-feature.md and the status effect in docs/battle.md in a copy of the project, and runs the tests of these examples.</summary>
    [Fact]
    public void ExamplesForBeginnersWork()
    {
        var root = Workbench.CopyContent(nameof(DocumentationTests));
        foreach (var path in (string[])["src", "tests", "Directory.Build.props", "Directory.Packages.props", "MistyRoad.slnx"]) Workbench.Copy(root, path, "-r");
        AddFirstFeature(root);
        AddStatusEffect(root);

        var programs = Path.Combine(root, "artifacts/bin");
        Directory.CreateDirectory(programs);
        // Bring the libraries and settings that the programs need at run time. This has to come
        // before Compile, which replaces some of these assemblies; File.Copy would fail on a file
        // that already exists.
        foreach (var file in Directory.EnumerateFiles(AppContext.BaseDirectory)) File.Copy(file, Path.Combine(programs, Path.GetFileName(file)));
        Compile(root, programs);
        Run("Baker.dll");
        // The filters select the tests that the two pages add, plus the existing check of the
        // buttons, which covers the new one.
        var output = Run("Game.Tests.dll", "-noColor", "-method", "*.JournalTests.*", "-method", "*.JournalServerTests.*", "-method", "*.GrudgeTests.*",
            "-method", "*.EveryButtonOpensScreenOrExplainsWhyNot");
        // The exit code alone does not show how many tests ran. A renamed example would drop out
        // of the filters and change this total.
        Assert.Contains("Total: 4,", output);
        // Reached only on success. After a failure the copy stays, and the message of Run names
        // its folder.
        Directory.Delete(root, recursive: true);

        string Run(params string[] command)
        {
            using var process = Process.Start(new ProcessStartInfo("dotnet", command) { WorkingDirectory = programs, RedirectStandardOutput = true, RedirectStandardError = true })!;
            // Read the errors in the background while the output is read. Reading one stream to
            // its end first could block forever once the child fills the buffer of the other.
            var errors = process.StandardError.ReadToEndAsync(Cancellation);
            var output = process.StandardOutput.ReadToEnd();
            process.WaitForExit();
            // ./test reads the names of failed tests and their number from the output. Indent the names of the inner tests with "|" and omit their number.
            var details = (errors.Result + output).Split("=== TEST")[0].Replace("\n", "\n| ");
            Assert.True(process.ExitCode == 0, $"The examples in docs/first-feature.md and docs/battle.md do not work. Correct the pages. The copy is in {root}.\n| {details}");
            return output;
        }
    }

    /// <summary>Creates and changes the files of the example. The page names the path of each file before its code.</summary>
    static void AddFirstFeature(string root)
    {
        // The variable file carries the last path seen from one match to the next, so a code block
        // belongs to the nearest path before it. Mentioning another source path between the two
        // would redirect the block.
        var (page, file) = (ReadPage("first-feature.md"), "");
        foreach (Match step in PathOrCode().Matches(page))
        {
            // The first block for a new path creates the file. Since the file then exists, a
            // second block for the same path is added to it as members, as text or as markup,
            // depending on its extension.
            if (step.Groups["path"].Success) file = Path.Combine(root, step.Groups["path"].Value);
            else if (!File.Exists(file))
            {
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                File.WriteAllText(file, step.Groups["code"].Value.TrimStart());
            }
            else if (file.EndsWith(".cs")) AddMembers(file, step.Groups["code"].Value);
            else if (file.EndsWith(".txt")) File.AppendAllText(file, step.Groups["code"].Value);
            else Insert(file, "clicked=\"OpenIllustrationUI\">圖鑑</Use>", step.Groups["code"].Value);
        }
        // The page describes these changes of single lines in its text.
        foreach (var (path, before, added) in ((string, string, string)[])
        [
            ("src/Server/Operations.cs", ".Join(Channels.Register)", ".Join(Journal.Register)"),
            ("tests/Game.Tests/LayerTests.cs", "Menu/Player", "Menu/Journal"),
            ("content/scenes/MainScene.xml", "name=\"Announcements\"/>", "<Use template=\"Journal\" id=\"journal\"/>"),
            ("src/Game/Menu/Main/TopMainUIControl.cs", "announcementUI.Initialize(announcementUI.Object, this);", "journal.Initialize(null, null);"),
        ])
        {
            // The list repeats what the page says in prose. This check ties both together: if the
            // page changes a line, the list must change too.
            Assert.Contains($"`{added}`", page);
            Insert(Path.Combine(root, path), before, " " + added);
        }
    }

    /// <summary>Adds the status effect in battle.md: its command, what it does, its table rows and its test.</summary>
    static void AddStatusEffect(string root)
    {
        // Matches of a path have an empty code group and drop out here. The indexes below rely on
        // the order of the remaining blocks in the page: 0 is the effect, 1 to 3 are table rows
        // and 4 is the body of the test. A further block with GRUDGE or 990001 would shift them.
        var parts = PathOrCode().Matches(ReadPage("battle.md")).Select(static block => block.Groups["code"].Value).Where(static code => code.Contains("GRUDGE") || code.Contains("990001")).ToList();
        AddMembers(Path.Combine(root, "src/Common/Effects/UtilityCommand.cs"), "GRUDGE,");
        Insert(Path.Combine(root, "src/Game/Battle/Rules/Effects/Families/Modifiers.cs"), "(Dictionary<UtilityCommand, Effect>)new()\n    {", parts[0]);
        // The row becomes the first of the array, so it needs a comma before the row that follows.
        // The same holds for the next table.
        Insert(Path.Combine(root, "content/tables/Utility.json"), "[\n", parts[1].TrimEnd() + ",");
        Insert(Path.Combine(root, "content/tables/UtilityCommandDisplay.json"), "[\n", parts[2].TrimEnd() + ",");
        // These are properties, not a row: they go into the existing skill 4101, directly behind
        // its ID.
        Insert(Path.Combine(root, "content/tables/ActiveSkill.json"), "\"ID\": 4101,", parts[3].TrimEnd() + ",");
        var icons = Path.Combine(root, "content/sprites/states");
        File.Copy(Path.Combine(icons, "state_attack_up.svg"), Path.Combine(icons, "state_grudge.svg"));
        File.WriteAllText(Path.Combine(root, "tests/Game.Tests/GrudgeTests.cs"), $"namespace Kelto.Tests; public class GrudgeTests {{ [Fact] public void Test() {{ {parts[4]} }} }}");
    }

    static string ReadPage(string name) => File.ReadAllText(Path.Combine(FindRoot(), "docs", name));

    /// <summary>Adds members to the type in a source file.</summary>
    static void AddMembers(string file, string members) => File.WriteAllText(file, File.ReadAllText(file).TrimEnd()[..^1] + members + "}");

    /// <summary>Inserts a text into a file, behind another text.</summary>
    static void Insert(string file, string before, string added)
    {
        var text = File.ReadAllText(file);
        // IndexOf returns -1 for a missing text, which makes end one less than the length of
        // before, and the assertion fails. For a text of 6 characters, end would be 5. If the text
        // occurs several times, the first place is used.
        var end = text.IndexOf(before, StringComparison.Ordinal) + before.Length;
        Assert.True(end >= before.Length, $"{file} no longer contains {before}");
        File.WriteAllText(file, text.Insert(end, added));
    }

    /// <summary>Compiles the projects that the examples change. This takes a fraction of the time of a build.</summary>
    static void Compile(string root, string programs)
    {
        // The runtime lies in shared/Microsoft.NETCore.App/(version) below the dotnet folder.
        // Three levels up is that folder, which also holds the packs of the SDK.
        var packs = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(typeof(object).Assembly.Location)!, "../../../packs/Microsoft.NETCore.App.Ref"));
        // Methods with GeneratedRegex have no body until this generator writes one, so the
        // projects would not compile without it.
        var regexGenerator = Assembly.LoadFrom(Directory.GetFiles(packs, "System.Text.RegularExpressions.Generator.dll", SearchOption.AllDirectories).Last())
            .GetType("System.Text.RegularExpressions.Generator.RegexGenerator")!;
        // The host lists here the paths of the assemblies available to this process: the framework
        // and the libraries of the tests.
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Select(static path => (MetadataReference)MetadataReference.CreateFromFile(path)).ToList();
        // The order follows the dependencies, because each project is added to the libraries after
        // it compiles and later ones refer to it.
        foreach (var project in (string[])["src/Common", "src/Server", "src/Game", "src/Launcher", "tests/Game.Tests"])
        {
            var (folder, name) = (Path.Combine(root, project), Path.GetFileName(project));
            var files = Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories).Where(static path => !path.EndsWith("Scripts.cs"));
            // The launcher compiles the files that open screens.
            if (name == "Launcher") files = files.Concat(Directory.EnumerateFiles(Path.Combine(root, "src"), "*Scripts.cs", SearchOption.AllDirectories));
            if (name == "Game.Tests") files = files.Concat(XDocument.Load(Path.Combine(folder, "Game.Tests.csproj")).Descendants("Compile").Select(file => Path.Combine(folder, file.Attribute("Include")!.Value)));
            // The build has generated the version of each assembly and the entry point of the tests.
            var generated = Path.Combine(FindRoot(), "artifacts/obj", name, "debug");
            // The generated global usings are left out because ReadUsings derives them from the
            // project files of the copy.
            if (Directory.Exists(generated)) files = files.Concat(Directory.EnumerateFiles(generated, "*.cs").Where(static path => !path.EndsWith("GlobalUsings.g.cs")));
            var code = files.AsParallel().Select(static path => CSharpSyntaxTree.ParseText(File.ReadAllText(path), path: path)).Append(CSharpSyntaxTree.ParseText(ReadUsings(root, folder)));
            // Remove the assembly of the same name that this process runs with. Otherwise later
            // projects would find its types twice, in the old and in the new version.
            libraries.RemoveAll(library => Path.GetFileNameWithoutExtension(library.Display) == name);
            var options = new CSharpCompilationOptions(name is "Launcher" or "Game.Tests" ? OutputKind.ConsoleApplication : OutputKind.DynamicallyLinkedLibrary, optimizationLevel: OptimizationLevel.Release,
                allowUnsafe: true, nullableContextOptions: NullableContextOptions.Enable);
            CSharpGeneratorDriver.Create((IIncrementalGenerator)Activator.CreateInstance(regexGenerator)!)
                .RunGeneratorsAndUpdateCompilation(CSharpCompilation.Create(name, code, libraries, options), out var compilation, out _, Cancellation);
            // Later projects refer to this compilation in memory, so they see the members that the
            // examples added.
            libraries.Add(compilation.ToMetadataReference());
            var errors = compilation.Emit(Path.Combine(programs, name + ".dll"), cancellationToken: Cancellation).Diagnostics.Where(static found => found.Severity == DiagnosticSeverity.Error).ToList();
            Assert.True(errors.Count == 0, "An example in docs/first-feature.md or docs/battle.md does not compile. Correct it there:\n" + string.Join('\n', errors));
        }
    }

    /// <summary>Returns the namespaces that all files of a project use.</summary>
    static string ReadUsings(string root, string folder)
    {
        // A Using entry with a Static attribute becomes "global using static X;", one without it
        // "global using X;".
        var listed = new[] { Path.Combine(root, "Directory.Build.props"), Directory.GetFiles(folder, "*.csproj")[0] }.SelectMany(static file => XDocument.Load(file).Descendants("Using"))
            .Select(static line => (line.Attribute("Static") is null ? "" : "static ") + line.Attribute("Include")!.Value);
        // The .NET SDK adds these namespaces itself when implicit usings are on, so no project
        // file lists them.
        string[] implicitUsings = ["System", "System.Collections.Generic", "System.IO", "System.Linq", "System.Net.Http", "System.Threading", "System.Threading.Tasks"];
        return string.Concat(implicitUsings.Concat(listed).Select(static name => $"global using {name};"));
    }

    static string FindRoot()
    {
        // Walks up from the folder of the running tests to the first one with a README.md. Outside
        // the repository, the walk ends at the top of the drive, where GetDirectoryName returns
        // null and Path.Combine throws.
        var root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "README.md"))) root = Path.GetDirectoryName(root)!;
        return root;
    }

    /// <summary>
    /// Files of other types give an empty text, so images and other binary content are not searched
    /// for words.
    /// </summary>
    static string ReadText(string file) => Path.GetExtension(file) is ".cs" or ".xml" or ".json" or ".txt" ? Comments().Replace(File.ReadAllText(file), "") : "";

    [GeneratedRegex(@"\w+")]
    private static partial Regex Words();

    /// <summary>Names of at least two words, such as "MainManager", and names that are used as an argument, a method, a file of code, or a member.</summary>
    [GeneratedRegex(@"\b[A-Z][a-z]+(?:[A-Z][A-Za-z]*)+\b|\b[a-z]\w*(?=: )|\b\w+(?=\(|\.cs\b)|(?<=\w\.)[A-Za-z]\w+")]
    private static partial Regex Names();

    /// <summary>
    /// Cuts from // to the end of the line. It does not know strings, so the rest of a line behind
    /// a web address goes too.
    /// </summary>
    [GeneratedRegex("//.*")]
    private static partial Regex Comments();

    /// <summary>The path of a source file, or a block of code.</summary>
    [GeneratedRegex(@"`(?<path>(src|tests|content)/[^`\n]+\.\w+)`|```\w*(?<code>.*?)```", RegexOptions.Singleline)]
    private static partial Regex PathOrCode();

    /// <summary>Code blocks, and code within a line.</summary>
    [GeneratedRegex(@"```.*?```|`[^`\n]+`", RegexOptions.Singleline)]
    private static partial Regex Code();
}
