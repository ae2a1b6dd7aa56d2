using System.Text;
using System.Xml;

namespace Engine;

/// <summary>The scenes and templates of a content folder as people write them, with the look that they share.</summary>
public sealed class AuthoredScreens
{
    public const string LookPath = "look.xml";

    // Components expect to be alone on their thread, while the baker works on many.
    static readonly Lock building = new();

    readonly Dictionary<string, Lazy<Element>> sources;
    readonly Dictionary<string, string> templatePaths;
    readonly Lazy<Look> look;

    /// <param name="files">The text of every file that <see cref="Takes"/>, by its path below the content folder.</param>
    public AuthoredScreens(IEnumerable<(string Path, string Text)> files)
    {
        sources = files.ToDictionary(file => file.Path, file => new Lazy<Element>(() => Element.Parse(file.Text, FileOf(file.Path))));
        look = new Lazy<Look>(() => new Look(sources.GetValueOrDefault(LookPath)?.Value));
        templatePaths = Paths.Where(path => !IsScene(path)).DistinctBy(NameOf).ToDictionary(NameOf);
    }

    public IEnumerable<string> Paths => sources.Keys.Where(static path => path != LookPath);

    public static bool Takes(string path) => path == LookPath || IsScene(path) || path.StartsWith("templates/", StringComparison.Ordinal);

    public static bool IsScene(string path) => path.StartsWith("scenes/", StringComparison.Ordinal);

    /// <summary>Whether the template, or the one out of which it is made, is also a record.</summary>
    public bool IsRecord(string path) => IsRecord(sources[path].Value);

    bool IsRecord(Element root) => root.Name == "Use"
        ? FindTemplate(root["template"] ?? "") is { } used && IsRecord(used)
        : Array.Exists(root.ComponentNames, static name => AuthoredTypes.Find(name, typeof(RecordPage), out _) is not null);

    /// <summary>All that content can name in code and has to fill there: when it changes, every screen must be looked at again.</summary>
    public static IEnumerable<string> DescribeTypes() => AuthoredTypes.Describe();

    /// <summary>What the client reads: the screen by itself, with all worked in that it uses of others.</summary>
    /// <param name="needs">Takes the assets that the file itself names.</param>
    /// <exception cref="ContentException">Something in it cannot be resolved, or is left empty.</exception>
    public byte[] Bake(string path, ICollection<AssetNeed>? needs = null)
    {
        var (plain, builder, problems) = Build(path);
        if (builder is null || problems.Count > 0) throw new ContentException(string.Join('\n', problems.Distinct()));
        foreach (var need in builder.Needs)
            if (need.Place.File == FileOf(path)) needs?.Add(need);

        using var bytes = new MemoryStream();
        using (var writer = XmlWriter.Create(bytes, new XmlWriterSettings { Encoding = new UTF8Encoding(false), OmitXmlDeclaration = true }))
            plain.Write(writer);
        return bytes.ToArray();
    }

    (Element Plain, TreeBuilder? Builder, List<Problem> Problems) Build(string path)
    {
        var problems = look.Value.Problems.ToList();
        var plain = new Expansion(look.Value, FindTemplate, problems, NameOf(path)).Expand(sources[path].Value);
        if (problems.Count > 0) return (plain, null, problems);
        lock (building)
        {
            var builder = IsScene(path) ? new TreeBuilder(plain.Children) : new TreeBuilder(plain);
            return (plain, builder, [.. builder.Problems, .. builder.FindEmpty()]);
        }
    }

    Element? FindTemplate(string name) => templatePaths.TryGetValue(name, out var path) ? sources[path].Value : null;

    static string FileOf(string path) => "content/" + path;

    static string NameOf(string path) => Path.GetFileNameWithoutExtension(path);
}
