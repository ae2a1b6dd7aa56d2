using System.Xml.Linq;
using Baker.Authoring;
using Baker.Figures;

namespace Baker.Furnishing;

/// <summary>
/// Pages of furniture and of parts of rooms. Its shapes become one mesh, which all pieces draw with the same material;
/// all else on the page becomes the template around it.
/// </summary>
sealed class FurnitureSources() : SourceKind("models", ".xml")
{
    public const string Folder = "models/furniture/";

    public override bool Takes(SourceFile file) => base.Takes(file) || AuthoredScreens.Takes(file.Path);

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        var others = files.Where(file => AuthoredScreens.Takes(file.Path)).ToArray();
        var uses = new TemplateUse(others);
        var pages = files.Except(others).ToDictionary(file => file.Name);
        foreach (var file in pages.Values.Where(file => file.Path.StartsWith(Folder)))
        {
            var page = Parse(file);
            if (page.Name.LocalName == "Part") continue;
            yield return new BakeJob([file, .. PartsOf(page, pages).Distinct()], () => Shape(file, pages));
            if (page.Name.LocalName == "Shape") continue;
            var templates = uses.PartsOf(file, FurniturePage.Templates);
            yield return new BakeJob([file, .. templates], () => Furnish(file, templates));
        }
    }

    /// <summary>All that it takes in, and what that takes in.</summary>
    static IEnumerable<SourceFile> PartsOf(XElement page, Dictionary<string, SourceFile> pages)
        => page.Descendants("Include").SelectMany(include => pages.TryGetValue(include.Attribute("page")?.Value ?? "", out var part) ? PartsOf(Parse(part), pages).Prepend(part) : []);

    static Baked[] Shape(SourceFile file, Dictionary<string, SourceFile> pages)
    {
        var page = Parse(file);
        try
        {
            return [.. PropBaker.BakeFurniture(page, name => pages.TryGetValue(name, out var other) ? Parse(other) : null)
                .Select(shape => new Baked("mesh", shape.Surface == "Body" ? file.Name : $"{file.Name}_{shape.Surface.ToLowerInvariant()}", ModelFile.Write(shape.Mesh)))];
        }
        catch (DefinitionError error)
        {
            throw new SourceError(file, error.Line, error.Message);
        }
    }

    static IEnumerable<Baked> Furnish(SourceFile file, SourceFile[] templates)
    {
        var screens = new AuthoredScreens([.. templates.Select(static other => (other.Path, other.ReadText())), (file.Path, FurniturePage.ToTemplate(file))]);
        var needs = new List<AssetNeed>();
        yield return new Baked("template", file.Name + ".prefab", screens.Bake(file.Path, needs));
        foreach (var need in needs) yield return Baked.Need(need);
    }

    static XElement Parse(SourceFile file) => XDocument.Parse(file.ReadText(), LoadOptions.SetLineInfo).Root!;
}
