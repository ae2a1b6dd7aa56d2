using Baker.Authoring;
using Baker.Models;

namespace Baker.Furnishing;

/// <summary>
/// Bakes the definition files of furniture and rooms. The shapes in a file become one mesh; all pieces of furniture use the same material. All other elements
/// in the file become objects in the template that shows the mesh.
/// </summary>
sealed class FurnitureSources() : SourceKind("models", ".xml")
{
    public const string Folder = "models/furniture/";

    public override bool Takes(SourceFile file) => base.Takes(file) || AuthoredScreens.IsScreenFile(file.Path);

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        var others = files.Where(file => AuthoredScreens.IsScreenFile(file.Path)).ToArray();
        var uses = new TemplateUse(others);
        var definitions = files.Except(others).ToDictionary(file => file.Name);
        foreach (var file in definitions.Values.Where(file => file.Path.StartsWith(Folder)))
        {
            var definition = file.ReadXml();
            if (definition.Name.LocalName == "Part") continue;
            yield return new BakeJob([.. FindIncludes(file, definitions)], () => BakeMeshes(file, definitions));
            if (definition.Name.LocalName == "Shape") continue;
            var templates = uses.PartsOf(file, FurnitureTemplate.Templates);
            yield return new BakeJob([file, .. templates], () => BakeTemplate(file, templates));
        }
    }

    /// <summary>Returns the file and all files that it includes, directly or through other files.</summary>
    static List<SourceFile> FindIncludes(SourceFile file, Dictionary<string, SourceFile> definitions)
    {
        var found = new List<SourceFile> { file };
        for (var i = 0; i < found.Count; i++)
            found.AddRange([.. found[i].ReadXml().Descendants("Include").Select(include => definitions.GetValueOrDefault(include.Attribute("page")?.Value ?? "")).OfType<SourceFile>().Distinct().Except(found)]);
        return found;
    }

    static Baked[] BakeMeshes(SourceFile file, Dictionary<string, SourceFile> definitions)
    {
        return [.. PropBaker.BakeFurniture(file.ReadXml(), name => definitions.GetValueOrDefault(name)?.ReadXml())
            .Select(shape => new Baked("mesh", shape.Surface == "Body" ? file.Name : $"{file.Name}_{shape.Surface.ToLowerInvariant()}", ModelFile.Write(shape.Mesh)))];
    }

    static IEnumerable<Baked> BakeTemplate(SourceFile file, SourceFile[] templates)
    {
        var screens = new AuthoredScreens([.. templates.Select(static other => (other.Path, other.ReadText())), (file.Path, FurnitureTemplate.Convert(file))]);
        var needs = new List<AssetNeed>();
        yield return new Baked("template", file.Name + ".prefab", screens.Bake(file.Path, needs));
        foreach (var need in needs) yield return Baked.Need(need);
    }
}
