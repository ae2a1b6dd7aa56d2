/*
 * Enforces the order of the game's folders by compiling the sources with Roslyn and looking up
 * which declarations each file uses. FindFaults does the work for a set of paths and texts, so the
 * same rules run on the real game and on small invented files. FindRoom maps a path to its folder
 * in layers, and IsAbove compares two folders by their position there.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Kelto.Tests;

public class LayerTests
{
    /// <summary>
    /// The layers of the game, the lowest first. A file may use its own folder and the folders of lower layers.
    /// Spaces separate the folders of one layer. These may not use each other.
    /// </summary>
    static readonly string[] layers =
    [
        "Tools", "Sound", "Core", "Net", "Presentation",
        "Battle/Rules", "Characters Battle/Arenas", "Battle/Core", "Battle/Cameras", "Battle/Action",
        "Lessons", "Menu/Core Menu/Shortcut Menu/Help", "Story", "Menu/Rewards",
        "Battle/Hud", "Battle/Ultimates", "Battle/Flow",
        "Menu/Storage Shop Menu/Mail Menu/Quests Menu/News Menu/Chat Menu/Guilds",
        "Dorm Spa Login Menu/Unit Menu/Player Menu/LoginBonus",
        "Menu/Collection Menu/Growth Menu/Team Menu/Workshop Menu/Offers Menu/Options",
        "Menu/Stage", "Menu/Map", "Menu/Main",
        "Lessons/Course Shell",
    ];

    /// <summary>
    /// Paths get forward slashes, because FindRoom compares them with the folder names in layers.
    /// The check for a Shell file keeps the test from passing on an empty or wrong folder.
    /// </summary>
    [Fact]
    public void FoldersUseOnlyLowerLayers()
    {
        var files = Directory.EnumerateFiles(FindGame(), "*.cs", SearchOption.AllDirectories).Where(static file => !file.EndsWith("Scripts.cs"))
            .ToDictionary(static file => file.Replace('\\', '/'), File.ReadAllText);
        Assert.Contains(files.Keys, static file => file.Contains("/Game/Shell/"));
        var faults = FindFaults(files);
        Assert.True(faults.Count == 0, "These files use members of a higher layer. Declare the member in the lower layer as partial, and implement it in the higher one:\n"
            + string.Join('\n', faults));
    }

    /// <summary>
    /// Canvas has parts in Core and Shell. The Core part may not use Rewards from the Shell part or
    /// the extension member Offers from Shop, while the Shell part may call Open from Core. Faults
    /// come in the order in which the names appear.
    /// </summary>
    [Fact]
    public void MemberBelongsToTheLayerOfItsPart() => Assert.Equal(["Game/Core/Canvas.cs uses Rewards", "Game/Core/Canvas.cs uses Offers"], FindFaults(new()
    {
        ["Game/Core/Canvas.cs"] = "partial class Canvas { int Open() => Rewards + this.Offers(); void Close() => Open(); }",
        ["Game/Shell/Canvas.Panels.cs"] = "partial class Canvas { int Rewards; int Again() => Open(); }",
        ["Game/Shop/Offers.cs"] = "static class ShopPanels { extension(Canvas canvas) { public int Offers() => 1; } }",
    }));

    /// <summary>
    /// Rules lies below both Characters and Battle/Hud, so Bar, Body and Size are each reported.
    /// The Hud part may use Hp, which lies in the lower layer.
    /// </summary>
    [Fact]
    public void GameLogicCannotUseModelsAndPanels() => Assert.Equal(["Game/Battle/Rules/Unit.cs uses Bar",
        "Game/Battle/Rules/Unit.cs uses Body", "Game/Battle/Rules/Unit.cs uses Size"], FindFaults(new()
    {
        ["Game/Battle/Rules/Unit.cs"] = "partial class Unit { int Hp => Bar + Body.Size; }",
        ["Game/Battle/Hud/Unit.Bar.cs"] = "partial class Unit { int Bar => Hp; }",
        ["Game/Characters/Body.cs"] = "static class Body { public const int Size = 1; }",
    }));

    /// <summary>
    /// Returns one line per file and symbol that the file may not use, in the order of the files.
    /// Names are first filtered by spelling and only then resolved, because a name can match a
    /// higher member by chance. A name that does not resolve to a symbol is not reported.
    /// </summary>
    static List<string> FindFaults(Dictionary<string, string> files)
    {
        // These usings form a file of their own, so that the sources find the namespaces they
        // don't import themselves. Without them many names would stay unresolved and pass
        // unnoticed.
        var usings = "global using System; global using System.Collections.Generic; global using System.IO; global using System.Linq; global using System.Net.Http; global using System.Numerics;"
            + "global using System.Threading; global using System.Threading.Tasks; global using Engine; global using Kelto.Networking;";
        var code = files.Select(static file => CSharpSyntaxTree.ParseText(file.Value, path: file.Key)).ToList();
        // The assemblies of the running test serve as references. Game.dll is left out so that the
        // game's types come from the sources; a symbol from a library has no syntax reference and
        // would count as allowed everywhere.
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator).Where(static path => Path.GetFileName(path) != "Game.dll");
        var game = CSharpCompilation.Create("Game", [CSharpSyntaxTree.ParseText(usings), .. code], libraries.Select(static path => MetadataReference.CreateFromFile(path)));
        // Resolving a name is slow. Resolve only names that a higher layer also declares.
        var places = code.SelectMany(static file => file.GetRoot().DescendantTokens().Where(static word => word.Parent is MemberDeclarationSyntax or VariableDeclaratorSyntax)
            .Select(word => (Name: word.ValueText, Room: FindRoom(file)))).Distinct().ToLookup(static word => word.Name, static word => word.Room);
        // AsOrdered keeps the files' order despite the parallel work, which the tests with exact
        // lists rely on.
        return [.. code.AsParallel().AsOrdered().SelectMany(file =>
        {
            var (meanings, room) = (game.GetSemanticModel(file), FindRoom(file));
            return file.GetRoot().DescendantNodes().OfType<SimpleNameSyntax>().Where(name => places[name.Identifier.ValueText].Any(known => IsAbove(known, room)))
                .Select(name => meanings.GetSymbolInfo(name).Symbol).Where(known => known is not null and not INamespaceSymbol && IsAbove(known, room))
                .Select(known => $"{file.FilePath} uses {known!.Name}").Distinct();
        })];
    }

    /// <summary>
    /// Returns whether a folder may not use a symbol. A type with parts in several layers belongs to the lowest one, a member to the layer of its part. Libraries may be
    /// used everywhere.
    /// </summary>
    static bool IsAbove(ISymbol known, string room)
        => known.OriginalDefinition.DeclaringSyntaxReferences is { Length: > 0 } parts && parts.All(part => IsAbove(FindRoom(part.SyntaxTree), room));

    /// <summary>
    /// The comparison includes equality, so two folders of one layer may not use each other:
    /// Characters and Battle/Arenas share index 6. A folder's own files are exempt by the first
    /// condition.
    /// </summary>
    static bool IsAbove(string known, string room) => known != room && FindLayer(known) >= FindLayer(room);

    static int FindLayer(string room) => Array.FindIndex(layers, layer => layer.Split(' ').Contains(room));

    /// <summary>
    /// Finds the listed folder that contains a file. "Lessons/Course/A.cs" matches both "Lessons"
    /// and "Lessons/Course", and the longest one wins, so a nested folder can have a higher layer
    /// than its parent. The added slash prevents a match with a folder that merely begins with the
    /// same letters. A file outside the listed folders throws, so new folders must be given a
    /// layer.
    /// </summary>
    static string FindRoom(SyntaxTree file)
    {
        var path = file.FilePath.Split("Game/")[^1];
        return layers.SelectMany(static layer => layer.Split(' ')).Where(room => path.StartsWith(room + "/")).MaxBy(static room => room.Length)
            ?? throw new InvalidOperationException($"{path} is in a folder without a layer. Add the folder to the list in LayerTests.");
    }

    /// <summary>
    /// Walks up from the test's output folder until a parent contains src/Game. If none does, the
    /// path becomes null at the root and Path.Combine throws, which ends the loop.
    /// </summary>
    static string FindGame()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "src/Game"))) folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "src/Game");
    }
}
