using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Baker.Authoring;
using Baker.Furnishing;
using Baker.Portraits;
using Kelto;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Baker;

/// <summary>
/// Checks names in clips, furniture, materials and portraits that refer to other kinds of sources, the colors that all screens share, and the number of
/// positions in arenas. Bakes nothing.
/// </summary>
sealed class ContentChecks() : SourceKind("", "")
{
    const string Dormitory = "animators/Dorm.xml", Materials = "materials/", Shaders = "shaders/", Battles = "tables/Battlefield.json";

    static readonly string[] folders = ["animators", "models", "portraits", "puppets", "scenes", "templates"];

    static readonly Regex objectName = new("""(?:\b(?:name|id|joint|surface|group)=["']|<)([^"'\s>]+)"""), number = new(@"\{\}|\d");

    public override bool Takes(SourceFile file) => file.Path is AuthoredScreens.LookPath or Battles || file.Path.StartsWith(Materials) || file.Path.StartsWith(Shaders)
        || folders.Contains(file.Path.Split('/')[0]) && Path.GetExtension(file.Path) is ".clips" or ".skeleton" or ".xml";

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        SourceFile[] shaders = [.. files.Where(static file => file.Path.StartsWith(Shaders))];
        foreach (var material in files.Where(static file => file.Path.StartsWith(Materials)))
            yield return new BakeJob([material, .. shaders], () => CheckMaterial(material, shaders));
        foreach (var look in files.Where(static file => file.Path == AuthoredScreens.LookPath)) yield return new BakeJob([look], () => CheckColors(look));
        if (Array.Find(files, static file => file.Path == Battles) is { } battles)
            foreach (var job in CheckArenas([.. files.Where(static file => AuthoredScreens.IsScreenFile(file.Path))], battles)) yield return job;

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

    /// <summary>Returns a job for each arena that a battle uses.</summary>
    static IEnumerable<BakeJob> CheckArenas(SourceFile[] screenFiles, SourceFile battles)
    {
        var (screens, uses) = (new AuthoredScreens(screenFiles.Select(static file => (file.Path, file.ReadText()))), new TemplateUse(screenFiles));
        return screenFiles.Where(file => file.Folder == "templates/arenas" && battles.ReadText().Contains($"\"{file.Name}\""))
            .Select(arena => new BakeJob([arena, battles, .. uses.PartsOf(arena)], () => CheckPositions(arena, screens, battles)));
    }

    /// <summary>Checks that an arena has a position for each companion, and for each enemy of the battles that use it. Units without a position would be missing.</summary>
    static IEnumerable<Baked> CheckPositions(SourceFile arena, AuthoredScreens screens, SourceFile battles)
    {
        var expanded = XElement.Parse(Encoding.UTF8.GetString(screens.Bake(arena.Path)));
        Check("Heroines", Team.MAX_MEMBER_COUNT);
        Check("Foes", CountEnemies(arena.Name, battles));
        return [];

        void Check(string group, int needed)
        {
            var count = Find(expanded)?.Elements().Count() ?? 0;
            if (count < needed) throw new SourceError(Find(arena.ReadXml()) ?? arena.ReadXml(), $"\"{group}\" has {count} positions, but a battle in this arena needs {needed}.");

            XElement? Find(XElement page) => page.Elements().FirstOrDefault(child => child.Attribute("name")?.Value == group);
        }
    }

    /// <summary>Returns the largest number of enemies in the battles that use an arena.</summary>
    static int CountEnemies(string arena, SourceFile battles)
    {
        try
        {
            return JArray.Parse(battles.ReadText()).OfType<JObject>().Where(row => $"{row["prefabPath"]}" == arena).Max(static row => row["enemyPresetID"]?.Count()) ?? 0;
        }
        catch (JsonException)
        {
            // The baker reports this error when it bakes the tables.
            return 0;
        }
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
