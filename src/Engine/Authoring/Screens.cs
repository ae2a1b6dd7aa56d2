using System.Text;
using System.Xml;

namespace Engine;

/// <summary>The scenes and templates of a content folder as people write them, with the look that they share.</summary>
public sealed class Screens
{
    readonly Dictionary<string, Element> sources = [];
    readonly List<Problem> lookProblems = [];
    readonly Look look;

    /// <param name="files">Their texts, by their paths below the content folder.</param>
    public Screens(IEnumerable<(string Path, string Text)> files)
    {
        Element? shared = null;
        foreach (var (path, text) in files)
        {
            var element = Element.Parse(text, path);
            if (path == "look.xml") shared = element;
            else sources[path[..path.LastIndexOf('.')]] = element;
        }
        look = new Look(shared, lookProblems);
    }

    /// <summary>Each by its folder and name: "scenes/Title".</summary>
    public IEnumerable<string> Names => sources.Keys;

    /// <summary>What the client reads: the screen by itself, with everything worked in that it takes from elsewhere.</summary>
    /// <exception cref="ContentException">Something in it cannot be resolved.</exception>
    public byte[] Bake(string name)
    {
        var problems = lookProblems.ToList();
        var plain = Expand(name, problems);
        if (problems.Count == 0) problems.AddRange(Build(name, plain).Problems);
        if (problems.Count > 0) throw new ContentException(string.Join('\n', problems));

        using var bytes = new MemoryStream();
        using (var writer = XmlWriter.Create(bytes, new XmlWriterSettings { Encoding = new UTF8Encoding(false), OmitXmlDeclaration = true }))
            plain.Write(writer);
        return bytes.ToArray();
    }

    /// <summary>Everything that somebody still has to mend or to add, also what leads to other content.</summary>
    public IEnumerable<Problem> Check(string name)
    {
        var problems = lookProblems.ToList();
        var plain = Expand(name, problems);
        if (problems.Count > 0) return problems;
        var builder = Build(name, plain);
        return [.. builder.Problems, .. builder.FindEmpty(), .. builder.FindMissingAssets()];
    }

    Element Expand(string name, List<Problem> problems)
        => new Expansion(look, template => sources.GetValueOrDefault("templates/" + template), problems, name[(name.IndexOf('/') + 1)..]).Expand(sources[name]);

    static TreeBuilder Build(string name, Element plain) => name.StartsWith("scenes/", StringComparison.Ordinal) ? new(plain.Children) : new(plain);
}
