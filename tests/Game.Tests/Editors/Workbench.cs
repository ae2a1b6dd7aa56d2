using System.Diagnostics;
using Kelto.Editors;
namespace Kelto.Tests;

/// <summary>A copy of some or all files of content/, with its own baker. Tools can save into it without changing the original.</summary>
sealed class Workbench : IDisposable
{
    readonly string root;
    static readonly string source = Path.GetDirectoryName(Path.GetDirectoryName(Content.FindShippedFolder()))!;

    /// <summary>Copies some files of content/, and the templates for dialogs.</summary>
    public Workbench(params string[] files)
    {
        root = Directory.CreateTempSubdirectory("workbench").FullName;
        PrepareBaker();
        string[] looks = ["look.xml", "fonts/text.txt", "sprites/interface/plain.svg", "sprites/tools/tool_float.svg", "sprites/tools/tool_button.svg", "sprites/tools/tool_button_main.svg",
            "templates/tools/ToolQuestion.xml", "templates/tools/ToolPush.xml"];
        foreach (var file in files.Concat(looks)) Write(file, File.ReadAllText(Path.Combine(source, "content", file)));
        Open();
    }

    Workbench(string name)
    {
        root = CopyContent(name);
        PrepareBaker();
        Open();
    }

    /// <summary>Copies the whole content and the baked files, and returns the folder of the copy. It contains no baker.</summary>
    /// <param name="name">Name of the folder. Tests that run at the same time need different ones.</param>
    public static string CopyContent(string name)
    {
        // Links only work within one disk, so the copy must be in this repository. Delete the folder of an earlier run that was aborted.
        var root = Path.Combine(source, "artifacts/workbench", name);
        if (Directory.Exists(root)) Directory.Delete(root, recursive: true);
        Directory.CreateDirectory(Path.Combine(root, "artifacts"));
        Copy(root, "content", "-r");
        // Baked files are never changed in place, so links to them are enough.
        foreach (var folder in (string[])["artifacts/baked", "artifacts/content"]) Copy(root, folder, "-rl");
        // Copy the lists and the lock file of the baker, which do change. Their names are not hashes.
        foreach (var path in Directory.GetFiles(Path.Combine(root, "artifacts/baked")).Where(static path => !ContentFile.IsName(Path.GetFileName(path).Split('.')[0])))
        {
            var bytes = File.ReadAllBytes(path);
            File.Delete(path);
            File.WriteAllBytes(path, bytes);
        }
        return root;
    }

    /// <summary>Copies a file or folder of the project to the same path in another folder.</summary>
    /// <param name="copyOptions">Options of the command <c>cp</c>.</param>
    public static void Copy(string root, string path, string copyOptions)
    {
        using var copyProcess = Process.Start("cp", [copyOptions, Path.Combine(source, path), Path.Combine(root, path)]);
        copyProcess.WaitForExit();
        Assert.Equal(0, copyProcess.ExitCode);
    }

    /// <summary>Copies the whole content.</summary>
    /// <param name="name">Name of the folder. Tests that run at the same time need different ones.</param>
    public static Workbench CreateComplete(string name) => new(name);

    /// <summary>Lets the game load its content from this copy. Call this again after each restart of the game.</summary>
    public void Open()
    {
        GameLayers.Define();
        var baked = Path.Combine(root, "artifacts/content");
        ContentSources.Find(baked);
        Assert.Empty(ContentSources.BakeNow());
        Content.Open(baked);
    }

    /// <summary>Returns the texts of all files below content/ by their paths.</summary>
    public Dictionary<string, string> ReadAll()
    {
        var folder = Path.Combine(root, "content");
        return Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).ToDictionary(path => Path.GetRelativePath(folder, path), File.ReadAllText);
    }

    /// <summary>Returns the templates that all tools use, and those of one tool.</summary>
    public static IEnumerable<string> FindTemplates(string toolFolder)
    {
        var content = Path.GetFullPath(Path.Combine(Content.FindShippedFolder(), "../../content"));
        return ((string[])["sprites/tools/*", "templates/tools/Tool*", "templates/tools/Member*", $"templates/tools/{toolFolder}/*"])
            .SelectMany(files => Directory.GetFiles(content, files)).Select(file => Path.GetRelativePath(content, file));
    }

    public string Read(string file) => File.ReadAllText(PathOf(file));

    public void Write(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PathOf(file))!);
        File.WriteAllText(PathOf(file), text);
    }

    public void Delete(string file) => File.Delete(PathOf(file));

    public string[] Files
        => [.. Directory.EnumerateFiles(Path.Combine(root, "content"), "*", SearchOption.AllDirectories).Select(Path.GetFileName).OfType<string>()];

    public void Dispose()
    {
        Directory.Delete(root, recursive: true);
    }

    void PrepareBaker()
    {
        foreach (var file in (string[])["MistyRoad.slnx", "Directory.Packages.props"])
            File.Copy(Path.Combine(source, file), Path.Combine(root, file));
        Directory.CreateSymbolicLink(Path.Combine(root, "src"), Path.Combine(source, "src"));
        Directory.CreateDirectory(Path.Combine(root, "artifacts"));
        Directory.CreateSymbolicLink(Path.Combine(root, "artifacts/bin"), Path.Combine(source, "artifacts/bin"));
    }

    string PathOf(string file) => Path.Combine(root, "content", file);
}
