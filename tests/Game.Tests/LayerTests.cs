using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Kelto.Tests;

public class LayerTests
{
    /// <summary>The lowest first. The rooms of the game stand between the last two and may know each other.</summary>
    static readonly List<string> layers = ["Tools", "Sound", "Core", "Net", "Presentation", "rooms", "Shell"];

    /// <summary>Whoever works on what many lean on must not have to know them all.</summary>
    [Fact]
    public void NothingKnowsWhatStandsAboveIt()
    {
        var files = Directory.EnumerateFiles(FindGame(), "*.cs", SearchOption.AllDirectories).Where(static file => !file.EndsWith("Walks.cs"))
            .ToDictionary(static file => file.Replace('\\', '/'), File.ReadAllText);
        Assert.Contains(files.Keys, static file => file.Contains("/Game/Shell/"));
        var faults = FindFaults(files);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void APartOfAClassBelongsToItsOwnLayer() => Assert.Equal(["Game/Core/Canvas.cs knows Rewards", "Game/Core/Canvas.cs knows Offers"], FindFaults(new()
    {
        ["Game/Core/Canvas.cs"] = "partial class Canvas { int Open() => Rewards + this.Offers(); void Close() => Open(); }",
        ["Game/Shell/Canvas.Panels.cs"] = "partial class Canvas { int Rewards; int Again() => Open(); }",
        ["Game/Shop/Offers.cs"] = "static class ShopPanels { extension(Canvas canvas) { public int Offers() => 1; } }",
    }));

    [Fact]
    public void BattlesAreDecidedWithoutAnythingToSee() => Assert.Equal(["Game/Battle/Rules/Unit.cs knows Bar"], FindFaults(new()
    {
        ["Game/Battle/Rules/Unit.cs"] = "partial class Unit { int Hp => Bar + Body.Size; }",
        ["Game/Battle/Hud/Unit.Bar.cs"] = "partial class Unit { int Bar => Hp; }",
        ["Game/Characters/Body.cs"] = "static class Body { public const int Size = 1; }",
    }));

    static List<string> FindFaults(Dictionary<string, string> files)
    {
        var usings = "global using System; global using System.Collections.Generic; global using System.IO; global using System.Linq; global using System.Net.Http; global using System.Numerics;"
            + "global using System.Threading; global using System.Threading.Tasks; global using Engine; global using Kelto.Networking;";
        var code = files.Select(static file => CSharpSyntaxTree.ParseText(file.Value, path: file.Key)).ToList();
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator).Where(static path => Path.GetFileName(path) != "Game.dll");
        var game = CSharpCompilation.Create("Game", [CSharpSyntaxTree.ParseText(usings), .. code], libraries.Select(static path => MetadataReference.CreateFromFile(path)));
        // Only what is called like something further up has to be understood, which is what takes time.
        var places = code.SelectMany(static file => file.GetRoot().DescendantTokens().Where(static word => word.Parent is MemberDeclarationSyntax or VariableDeclaratorSyntax)
            .Select(word => (Name: word.ValueText, Room: FindRoom(file)))).Distinct().ToLookup(static word => word.Name, static word => word.Room);
        return [.. code.AsParallel().AsOrdered().SelectMany(file =>
        {
            var (meanings, room) = (game.GetSemanticModel(file), FindRoom(file));
            return file.GetRoot().DescendantNodes().OfType<SimpleNameSyntax>().Where(name => places[name.Identifier.ValueText].Any(known => IsAbove(known, room)))
                .Select(name => meanings.GetSymbolInfo(name).Symbol).Where(known => known is not null and not INamespaceSymbol && IsAbove(known, room))
                .Select(known => $"{file.FilePath} knows {known!.Name}").Distinct();
        })];
    }

    /// <summary>A type that has parts in several layers belongs to the lowest, what is in a part to that of the part, and what is not the game's to none.</summary>
    static bool IsAbove(ISymbol known, string room)
        => known.OriginalDefinition.DeclaringSyntaxReferences is { Length: > 0 } parts && parts.All(part => IsAbove(FindRoom(part.SyntaxTree), room));

    /// <summary>In a battle all that is seen follows the rules.</summary>
    static bool IsAbove(string known, string room) => FindLayer(known) > FindLayer(room) || (known, room) is ("Battle", "Battle/Rules");

    static int FindLayer(string room) => layers.IndexOf(room) is >= 0 and var layer ? layer : layers.IndexOf("rooms");

    static string FindRoom(SyntaxTree file)
    {
        var path = file.FilePath.Split("Game/")[^1];
        return path.StartsWith("Battle/Rules/") ? "Battle/Rules" : path.Split('/')[0];
    }

    static string FindGame()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "src/Game"))) folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "src/Game");
    }
}
