using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Baker.Furnishing;
using Baker.Portraits;

namespace Baker;

/// <summary>
/// Checks names in clips, furniture, materials and portraits that refer to other kinds of sources, and the colors that all screens share. Bakes nothing.
/// </summary>
sealed class ContentChecks() : SourceKind("", "")
{
    const string Dormitory = "animators/Dorm.xml", Materials = "materials/", Shaders = "shaders/";

    static readonly string[] folders = ["animators", "models", "portraits", "puppets", "scenes", "templates"];

    static readonly Regex objectName = new("""(?:\b(?:name|id|joint|surface|group)=["']|<)([^"'\s>]+)"""), number = new(@"\{\}|\d");

    public override bool Takes(SourceFile file) => file.Path == AuthoredScreens.LookPath || file.Path.StartsWith(Materials) || file.Path.StartsWith(Shaders)
        || folders.Contains(file.Path.Split('/')[0]) && Path.GetExtension(file.Path) is ".clips" or ".skeleton" or ".xml";

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        SourceFile[] shaders = [.. files.Where(static file => file.Path.StartsWith(Shaders))];
        foreach (var material in files.Where(static file => file.Path.StartsWith(Materials)))
            yield return new BakeJob([material, .. shaders], () => CheckMaterial(material, shaders));
        foreach (var look in files.Where(static file => file.Path == AuthoredScreens.LookPath)) yield return new BakeJob([look], () => CheckColors(look));

        files = [.. files.Where(static file => folders.Contains(file.Path.Split('/')[0]))];
        SourceFile[] pages = [.. files.Where(static file => !file.Path.EndsWith(".clips"))];
        var names = new Lazy<HashSet<string>>(() => [.. pages.AsParallel().SelectMany(NamesIn)]);
        foreach (var clips in files.Except(pages)) yield return new BakeJob([clips, .. pages], () => FindUnknownParts(clips, names.Value));

        if (Array.Find(files, static file => file.Path == Dormitory) is { } dormitory)
            foreach (var furniture in files.Where(static file => file.Path.StartsWith(FurnitureSources.Folder)))
                yield return new BakeJob([furniture, dormitory], () => FindUnknownAnimations(furniture, dormitory));

        // Before each job, the baker checks that its first source does not include itself, see EndlessSources. So these jobs have nothing else to do.
        SourceFile[] portraits = [.. files.Where(static file => file.Path.StartsWith(PortraitSources.Folder + "/"))];
        foreach (var portrait in portraits) yield return new BakeJob([portrait, .. portraits], static () => []);
    }

    static IEnumerable<Baked> CheckMaterial(SourceFile material, SourceFile[] shaders)
        => MaterialFile.Check(material.ReadText(), $"content/{material.Path}", name => Array.Find(shaders, shader => shader.Name == name)?.ReadText()).Select(Baked.Need);

    /// <summary>Reports a wrong color where it is defined. The screens that use it only know their own lines.</summary>
    static IEnumerable<Baked> CheckColors(SourceFile look)
    {
        foreach (var values in look.ReadXml().Elements("Values"))
            foreach (var color in values.Attributes().Where(static value => value.Value.StartsWith('#'))) SourceError.Locate(values, () => Color.Parse(color.Value));
        return [];
    }

    /// <summary>
    /// Finds parts in a clip file that no model, scene, template or puppet has. A clip can be used for several models, so the part may belong to any of them.
    /// </summary>
    static IEnumerable<Baked> FindUnknownParts(SourceFile clips, HashSet<string> known)
        => from part in AnimationFile.FindParts(clips.ReadText()) from name in part.Part.Split('/') where name != "." && !known.Contains(Simplify(name))
            select Baked.Need("object", name, $"content/{clips.Path}({part.Line})");

    static IEnumerable<string> NamesIn(SourceFile file) => file.Path.EndsWith(".skeleton")
        ? file.ReadText().Split('\n').Select(static line => Simplify(line.Split(' ')[0]))
        : objectName.Matches(file.ReadText()).SelectMany(static match => match.Groups[1].Value.Split('/', ' ')).Append(file.Name).Select(Simplify);

    /// <summary>Removes numbers and sides from a name: "Ash{}" in a template becomes "Ash1" and "Ash2", and a mirrored "Hand_R" becomes "Hand_L".</summary>
    static string Simplify(string name) => number.Replace(name, "").Replace("_L", "_R");

    static IEnumerable<Baked> FindUnknownAnimations(SourceFile furniture, SourceFile dormitory)
    {
        var known = dormitory.ReadXml().Elements("State").Select(static state => state.Attribute("name")?.Value).Append("Null").ToHashSet();
        return from spot in furniture.ReadXml().Elements("Spot") from names in (XAttribute?[])[spot.Attribute("does"), spot.Attribute("together")]
            from name in names?.Value.Split(',', StringSplitOptions.TrimEntries) ?? [] where !known.Contains(name)
            select Baked.Need("animation", name, $"content/{furniture.Path}({((IXmlLineInfo)spot).LineNumber})");
    }
}
