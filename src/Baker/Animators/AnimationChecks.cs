using System.Text.RegularExpressions;
using System.Xml.Linq;
using Baker.Furnishing;

namespace Baker.Animators;

/// <summary>Checks that the objects in clips and the animations of furniture exist. Bakes nothing.</summary>
sealed class AnimationChecks() : SourceKind("", "")
{
    const string Dormitory = "animators/Dorm.xml";

    static readonly Regex objectName = new("""(?:\b(?:name|id|joint|surface|group)=["']|<)([^"'\s>]+)"""), number = new(@"\{\}|\d");

    static readonly string[] folders = ["animators", "models", "puppets", "scenes", "templates"];

    public override bool Takes(SourceFile file) => folders.Contains(file.Path.Split('/')[0]) && Path.GetExtension(file.Path) is ".clips" or ".skeleton" or ".xml";

    public override IEnumerable<BakeJob> Plan(SourceFile[] files) => [new BakeJob(files, () => Check(files))];

    static IEnumerable<Baked> Check(SourceFile[] files)
    {
        SourceError[] errors = [.. FindUnknownParts(files), .. FindUnknownAnimations(files)];
        return errors.Length == 0 ? [] : throw new AggregateException(errors);
    }

    /// <summary>
    /// Finds parts in clips that no model, scene, template or puppet has. A clip can be used for several models, so the part may belong to any of them.
    /// </summary>
    static IEnumerable<SourceError> FindUnknownParts(SourceFile[] files)
    {
        var known = files.Where(static file => !file.Path.EndsWith(".clips")).AsParallel().SelectMany(NamesIn).ToHashSet();
        foreach (var file in files.Where(static file => file.Path.EndsWith(".clips")))
            foreach (var (path, line) in AnimationFile.FindParts(file.ReadText()))
                foreach (var part in path.Split('/'))
                    if (part != "." && !known.Contains(Simplify(part))) yield return new SourceError(file, line, $"There is no object \"{part}\"{Spelling.Hint(part, known)}.");
    }

    static IEnumerable<string> NamesIn(SourceFile file) => file.Path.EndsWith(".skeleton")
        ? file.ReadText().Split('\n').Select(static line => Simplify(line.Split(' ')[0]))
        : objectName.Matches(file.ReadText()).SelectMany(static match => match.Groups[1].Value.Split('/', ' ')).Append(file.Name).Select(Simplify);

    /// <summary>Removes numbers and sides from a name: "Ash{}" in a template becomes "Ash1" and "Ash2", and a mirrored "Hand_R" becomes "Hand_L".</summary>
    static string Simplify(string name) => number.Replace(name, "").Replace("_L", "_R");

    static IEnumerable<SourceError> FindUnknownAnimations(SourceFile[] files)
    {
        if (Array.Find(files, static file => file.Path == Dormitory) is not { } dormitory) yield break;
        string[] known = ["Null", .. dormitory.ReadXml().Elements("State").Select(static state => state.Attribute("name")!.Value)];
        foreach (var furniture in files.Where(static file => file.Path.StartsWith(FurnitureSources.Folder)))
            foreach (var spot in furniture.ReadXml().Elements("Spot"))
                foreach (var name in ((XAttribute?[])[spot.Attribute("does"), spot.Attribute("together")]).SelectMany(static names => names?.Value.Split(',', StringSplitOptions.TrimEntries) ?? []))
                    if (!known.Contains(name)) yield return new SourceError(spot, $"There is no animation \"{name}\" in {Dormitory}{Spelling.Hint(name, known)}.");
    }
}
