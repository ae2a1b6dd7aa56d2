using System.Text;
using System.Xml;

namespace Engine;

/// <summary>All scenes and templates of a content folder as their authors have written them, with the values and styles that they share.</summary>
public sealed class AuthoredScreens
{
    public const string LookPath = "look.xml";

    // The baker works on several threads, but the engine expects that only one thread creates components.
    static readonly Lock buildLock = new();

    readonly Dictionary<string, Lazy<Element>> sources;
    readonly Dictionary<string, string> templatePaths;
    readonly Lazy<Look> look;

    /// <param name="files">Text of each file for which <see cref="IsScreenFile"/> is true, with its path relative to the content folder.</param>
    public AuthoredScreens(IEnumerable<(string Path, string Text)> files)
    {
        sources = files.ToDictionary(file => file.Path, file => new Lazy<Element>(() => Element.Parse(file.Text, FileOf(file.Path))));
        look = new Lazy<Look>(() => new Look(sources.GetValueOrDefault(LookPath)?.Value));
        templatePaths = Paths.Where(path => !IsScene(path)).DistinctBy(NameOf).ToDictionary(NameOf);
    }

    public IEnumerable<string> Paths => sources.Keys.Where(static path => path != LookPath);

    public static bool IsScreenFile(string path) => path == LookPath || IsScene(path) || path.StartsWith("templates/", StringComparison.Ordinal);

    public static bool IsScene(string path) => path.StartsWith("scenes/", StringComparison.Ordinal);

    /// <summary>Returns whether the template is also a data asset, see <see cref="RecordPage"/>.</summary>
    public bool IsRecord(string path) => IsRecord(sources[path].Value);

    bool IsRecord(Element root) => root.Name == "Use"
        ? FindTemplate(root["template"] ?? "") is { } used && IsRecord(used)
        : Array.Exists(root.ComponentNames, static name => AuthoredTypes.Find(name, typeof(RecordPage), out _) is not null);

    /// <summary>Describes all types and members that content can use. If the description changes, all screens must be baked again.</summary>
    public static IEnumerable<string> DescribeTypes() => AuthoredTypes.Describe();

    /// <summary>Returns the file that the client reads: the screen with all templates, styles and repetitions replaced by their content.</summary>
    /// <param name="needs">Receives the assets that the file itself names, without those of the templates that it uses.</param>
    /// <exception cref="ContentException">The file contains an error, or a member that must be set is missing.</exception>
    public byte[] Bake(string path, ICollection<AssetNeed>? needs = null)
    {
        var (expanded, builder, problems) = Build(path);
        if (builder is null || problems.Count > 0) throw new ContentException(string.Join('\n', problems.Distinct()));
        foreach (var need in builder.Needs)
            if (need.Place.File == FileOf(path)) needs?.Add(need);

        using var bytes = new MemoryStream();
        using (var writer = XmlWriter.Create(bytes, new XmlWriterSettings { Encoding = new UTF8Encoding(false), OmitXmlDeclaration = true }))
            expanded.Write(writer);
        return bytes.ToArray();
    }

    (Element Expanded, TreeBuilder? Builder, List<Problem> Problems) Build(string path)
    {
        var problems = look.Value.Problems.ToList();
        var expanded = new Expansion(look.Value, FindTemplate, problems, NameOf(path)).Expand(sources[path].Value);
        if (problems.Count > 0) return (expanded, null, problems);
        lock (buildLock)
        {
            var builder = IsScene(path) ? new TreeBuilder(expanded.Children) : new TreeBuilder(expanded);
            return (expanded, builder, [.. builder.Problems, .. builder.FindEmpty()]);
        }
    }

    Element? FindTemplate(string name) => templatePaths.TryGetValue(name, out var path) ? sources[path].Value : null;

    static string FileOf(string path) => "content/" + path;

    static string NameOf(string path) => Path.GetFileNameWithoutExtension(path);
}
