using Kelto.Editors;
namespace Kelto.Tests;

/// <summary>A small content folder of one's own, with its baker, in which tools can store what they like.</summary>
sealed class Workbench : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("workbench").FullName;
    readonly string source = Path.GetDirectoryName(Path.GetDirectoryName(Content.FindShippedFolder()))!;

    /// <param name="files">Those below content/ that it begins with, besides what questions look like.</param>
    public Workbench(params string[] files)
    {
        GameLayers.Define();
        foreach (var file in (string[])["MistyRoad.slnx", "Directory.Packages.props"])
            File.Copy(Path.Combine(source, file), Path.Combine(root, file));
        Directory.CreateSymbolicLink(Path.Combine(root, "src"), Path.Combine(source, "src"));
        Directory.CreateDirectory(Path.Combine(root, "artifacts"));
        Directory.CreateSymbolicLink(Path.Combine(root, "artifacts/bin"), Path.Combine(source, "artifacts/bin"));
        string[] looks = ["look.xml", "fonts/text.txt", "sprites/interface/plain.svg", "sprites/tools/tool_float.svg", "sprites/tools/tool_button.svg", "sprites/tools/tool_button_main.svg",
            "templates/tools/ToolQuestion.xml", "templates/tools/ToolPush.xml"];
        foreach (var file in files.Concat(looks)) Write(file, File.ReadAllText(Path.Combine(source, "content", file)));

        var baked = Path.Combine(root, "artifacts/content");
        ContentSources.Find(baked);
        Assert.Empty(ContentSources.BakeNow());
        Content.Open(baked);
    }

    /// <summary>What all tools consist of, and what one of them has beside that.</summary>
    /// <param name="own">Its folder in templates/tools.</param>
    public static IEnumerable<string> FindKit(string own)
    {
        var content = Path.GetFullPath(Path.Combine(Content.FindShippedFolder(), "../../content"));
        return ((string[])["sprites/tools/*", "templates/tools/Tool*", "templates/tools/Member*", $"templates/tools/{own}/*"])
            .SelectMany(files => Directory.GetFiles(content, files)).Select(file => Path.GetRelativePath(content, file));
    }

    public string Read(string file) => File.ReadAllText(PathOf(file));

    public void Write(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PathOf(file))!);
        File.WriteAllText(PathOf(file), text);
    }

    public string[] Files
        => [.. Directory.EnumerateFiles(Path.Combine(root, "content"), "*", SearchOption.AllDirectories).Select(Path.GetFileName).OfType<string>()];

    public void Dispose()
    {
        Directory.Delete(root, recursive: true);
    }

    string PathOf(string file) => Path.Combine(root, "content", file);
}
