/*
 * Turns pages of XML into models. Plan sorts the files into skeleton, drawings and pages, and
 * yields a job for each page that is no part or dress, one more for each figure in the bathrobe,
 * and one for each dress whose name begins with a figure's. A job names its sources at once; Bake
 * or BakeDressed does the work when its delegate runs, through FigureBaker or ThingModel. Both
 * turn a PageError into a SourceError, which adds the file to the line.
 */
using System.Xml.Linq;
using Baker.Furnishing;

namespace Baker.Figures;

/// <summary>Pages of text that describe figures, foes, weapons and places, made to templates that the game copies.</summary>
sealed class ModelSources() : SourceKind("models", ".xml")
{
    public override string[] Code =>
        ["src/Baker/Figures", "src/Engine/Assets/TextureFile.cs", .. new[] { "MeshVertex", "ModelDraft", "ModelFile" }.Select(name => $"src/Engine/Graphics/World/{name}.cs")];

    /// <summary>
    /// The folder of furniture is excluded only from what the base class takes; skeletons and
    /// anything under "sprites/foes/" come in regardless.
    /// </summary>
    public override bool Takes(SourceFile file) => base.Takes(file) && !file.Path.StartsWith(FurnitureSources.Folder) || file.Path.EndsWith(".skeleton") || file.Path.StartsWith("sprites/foes/");

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        var skeleton = Array.Find(files, file => file.Path.EndsWith(".skeleton"))!;
        // Drawings and pages are found by name alone, so two of a kind with the same name in
        // different folders stop the plan with an exception.
        var drawings = files.Where(file => file.Path.EndsWith(".svg")).ToDictionary(file => file.Name);
        var pages = files.Where(file => file.Path.EndsWith(".xml")).ToDictionary(file => file.Name);
        foreach (var file in pages.Values.Where(file => Parse(file).Name.LocalName is not ("Part" or "Dress")))
        {
            yield return new BakeJob([.. FindSources(file, [.. pages.Values, .. drawings.Values]), skeleton], () => Bake(file, skeleton, pages, drawings));
            if (Parse(file).Name == "Figure") yield return Dress(file, pages["bathrobe"], file.Name + "_bath");
        }
        // "luo-hanting_snow" is a dress of hers alone.
        foreach (var dress in pages.Values.Where(file => file.Name.Contains('_') && Parse(file).Name == "Dress"))
            yield return Dress(pages[dress.Name[..dress.Name.IndexOf('_')]], dress, dress.Name);

        BakeJob Dress(SourceFile figure, SourceFile dress, string name) => new([figure, skeleton, dress], () => BakeDressed(figure, skeleton, dress, name));
    }

    /// <summary>A page may take in parts and drawings, and these others: whatever name one of them holds is a source of the page.</summary>
    static List<SourceFile> FindSources(SourceFile page, List<SourceFile> all)
    {
        var found = new List<SourceFile> { page };
        // The list grows while it is walked, so pages named by an included page are searched in
        // turn.
        for (var i = 0; i < found.Count; i++)
        {
            if (!found[i].Path.EndsWith(".xml")) continue;
            var text = found[i].ReadText();
            // The quotes make the whole name count: "wheel" does not find a page called "wheels".
            // Any attribute with that value counts as a reference.
            found.AddRange(all.Where(other => !found.Contains(other) && text.Contains($"\"{other.Name}\"")).ToArray());
        }
        return found;
    }

    static IEnumerable<Baked> Bake(SourceFile file, SourceFile skeleton, Dictionary<string, SourceFile> pages, Dictionary<string, SourceFile> drawings)
    {
        var page = Parse(file);
        try
        {
            var bundle = page.Name.LocalName switch
            {
                "Figure" => FigureBaker.Bake(page, Skeleton.Read(skeleton.ReadText())),
                "Thing" or "Weapon" or "Foe" => ThingModel.Bake(page,
                    name => pages.TryGetValue(name, out var other) ? Parse(other) : null,
                    name => drawings.TryGetValue(name, out var drawing) ? drawing.ReadText() : throw new PageError(page, $"There is no drawing \"{name}\"")),
                _ => throw new PageError(page, $"Nothing is known of a <{page.Name}>"),
            };
            var baked = bundle.Finish(file.Name);
            return bundle.Painting is { } painting ? baked.Append(Baked.Need(new AssetNeed("texture", painting, new Place(file.Path, 1)))) : baked;
        }
        catch (PageError error)
        {
            throw new SourceError(file, error.Line, error.Message);
        }
    }

    /// <summary>A woman in something else than her page says: "luo-hanting_bath.prefab".</summary>
    static IEnumerable<Baked> BakeDressed(SourceFile figure, SourceFile skeleton, SourceFile dress, string name)
    {
        try
        {
            // Figure, skeleton and dress are read anew for each bake, because FigureBaker changes
            // what it gets: it removes loose ends from the skeleton and writes the figure's robe
            // colour into the dress.
            return FigureBaker.Bake(Parse(figure), Skeleton.Read(skeleton.ReadText()), Parse(dress)).Finish(name);
        }
        catch (PageError error)
        {
            throw new SourceError(dress, error.Line, error.Message);
        }
    }

    static XElement Parse(SourceFile file) => XDocument.Parse(file.ReadText(), LoadOptions.SetLineInfo).Root!;
}
