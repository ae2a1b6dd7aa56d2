using Baker.Furnishing;

namespace Baker.Models;

/// <summary>Bakes the definition files of characters, enemies, weapons and scenery. Each file becomes a template.</summary>
sealed class ModelSources() : SourceKind("models", ".xml")
{
    public override bool Takes(SourceFile file) => base.Takes(file) && !file.Path.StartsWith(FurnitureSources.Folder)
        || file.Path.EndsWith(".skeleton") || file.Path.StartsWith("sprites/foes/") || file.Path.StartsWith(Portraits.PortraitSources.Folder + "/");

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        var skeleton = Array.Find(files, file => file.Path.EndsWith(".skeleton"))!;
        var drawings = files.Where(file => file.Path.EndsWith(".svg")).ToDictionary(file => file.Name);
        var portraits = files.Where(file => file.Folder == Portraits.PortraitSources.Folder).ToDictionary(file => file.Name);
        var definitions = files.Where(file => base.Takes(file)).ToDictionary(file => file.Name);
        foreach (var file in definitions.Values)
            switch (file.ReadXml().Name.LocalName)
            {
                case "Part": break;
                case "Figure":
                    yield return Figure(file, null, file.Name);
                    yield return Figure(file, definitions["bathrobe"], file.Name + "_bath");
                    break;
                case "Dress":
                    // "luo-hanting_snow" is an outfit for one character only. Outfits without "_" are shared.
                    if (file.Name.Split('_') is [var wearer, _]) yield return Figure(definitions[wearer], file, file.Name);
                    break;
                default: yield return new BakeJob([.. FindSources(file, [.. definitions.Values, .. drawings.Values])], () => Bake(file, definitions, drawings)); break;
            }

        BakeJob Figure(SourceFile definition, SourceFile? dress, string name)
        {
            var portrait = portraits.GetValueOrDefault(definition.Name);
            return new([.. new[] { definition, skeleton, portrait, dress }.OfType<SourceFile>()], () => BakeFigure(definition, skeleton, portrait, dress, name));
        }
    }

    /// <summary>
    /// Returns the definition file and all files that it uses, directly or through other files. It uses a file if the file's name appears in its text in
    /// quotation marks.
    /// </summary>
    static List<SourceFile> FindSources(SourceFile definition, List<SourceFile> all)
    {
        var found = new List<SourceFile> { definition };
        for (var i = 0; i < found.Count; i++)
        {
            if (!found[i].Path.EndsWith(".xml")) continue;
            var text = found[i].ReadText();
            found.AddRange(all.Where(other => !found.Contains(other) && text.Contains($"\"{other.Name}\"")).ToArray());
        }
        return found;
    }

    static IEnumerable<Baked> Bake(SourceFile file, Dictionary<string, SourceFile> definitions, Dictionary<string, SourceFile> drawings)
    {
        var definition = file.ReadXml();
        var bundle = definition.Name.LocalName switch
        {
            "Thing" or "Weapon" or "Foe" => PropBaker.Bake(definition,
                name => definitions.GetValueOrDefault(name)?.ReadXml(),
                name => drawings.TryGetValue(name, out var drawing) ? drawing.ReadText() : throw new SourceError(definition, $"There is no drawing \"{name}\".")),
            _ => throw new SourceError(definition, $"<{definition.Name}> is not a model. Use Figure, Dress, Weapon, Foe, Thing or Part."),
        };
        var baked = bundle.Finish(file.Name);
        return bundle.TopTexture is { } painting ? baked.Append(Baked.Need(new AssetNeed("texture", painting, new SourceLine(file.Path, 1)))) : baked;
    }

    /// <summary>Bakes a character in the usual clothes or in another outfit.</summary>
    /// <param name="portrait">Definition file of the portrait, which describes the face. Null if there is none yet: the face is then an average one.</param>
    /// <param name="dress">Definition file of another outfit; null for the usual clothes.</param>
    static IEnumerable<Baked> BakeFigure(SourceFile character, SourceFile skeleton, SourceFile? portrait, SourceFile? dress, string name)
    {
        var face = new Portraits.Features();
        if (portrait?.ReadXml().Element("Face") is { } described) AttributeReader.SetProperties(face, described);
        // In the game, faces are small: long lashes would look like dark spots, and pale lips would be invisible. So make the lashes shorter and the lips
        // darker.
        face.Lashes = Math.Min(face.Lashes, 0.7);
        face.Liner *= 0.6;
        face.Rouge = 0.4 + 0.6 * face.Rouge;
        // Dark irises would merge with the lashes, so make the irises lighter.
        face.Iris = face.Iris with { Shade = Portraits.MaterialColors.Mix(face.Iris.Shade, face.Iris.Base, 0.25) };
        return CharacterBaker.Bake(character.ReadXml(), Skeleton.Read(skeleton), face, dress?.ReadXml()).Finish(name);
    }
}
