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

    static List<string> FindFaults(Dictionary<string, string> files)
    {
        var usings = "global using System; global using System.Collections.Generic; global using System.IO; global using System.Linq; global using System.Net.Http; global using System.Numerics;"
            + "global using System.Threading; global using System.Threading.Tasks; global using Engine; global using Kelto.Networking;";
        var code = files.Select(static file => CSharpSyntaxTree.ParseText(file.Value, path: file.Key)).ToList();
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator).Where(static path => Path.GetFileName(path) != "Game.dll");
        var game = CSharpCompilation.Create("Game", [CSharpSyntaxTree.ParseText(usings), .. code], libraries.Select(static path => MetadataReference.CreateFromFile(path)));
        // Only what is called like something further up has to be understood, which is what takes time.
        var highest = code.SelectMany(static file => file.GetRoot().DescendantTokens().Where(static word => word.Parent is MemberDeclarationSyntax or VariableDeclaratorSyntax)
            .Select(word => (Name: word.ValueText, Layer: FindLayer(file)))).GroupBy(static word => word.Name).ToDictionary(static word => word.Key, static word => word.Max(known => known.Layer));
        return [.. code.AsParallel().AsOrdered().SelectMany(file =>
        {
            var meanings = game.GetSemanticModel(file);
            return file.GetRoot().DescendantNodes().OfType<SimpleNameSyntax>().Where(name => highest.GetValueOrDefault(name.Identifier.ValueText, -1) > FindLayer(file))
                .Select(name => meanings.GetSymbolInfo(name).Symbol).Where(known => known is not null and not INamespaceSymbol && FindLayer(known) > FindLayer(file))
                .Select(known => $"{file.FilePath} knows {known!.Name}").Distinct();
        })];
    }

    /// <summary>A type that has parts in several layers belongs to the lowest, what is in a part to that of the part, and what is not the game's to none.</summary>
    static int FindLayer(ISymbol known) => known.OriginalDefinition.DeclaringSyntaxReferences.Select(static part => FindLayer(part.SyntaxTree)).DefaultIfEmpty(-1).Min();

    static int FindLayer(SyntaxTree file)
    {
        var layer = layers.IndexOf(file.FilePath.Split("Game/")[^1].Split('/')[0]);
        return layer < 0 ? layers.IndexOf("rooms") : layer;
    }

    static string FindGame()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "src/Game"))) folder = Path.GetDirectoryName(folder)!;
        return Path.Combine(folder, "src/Game");
    }
}
