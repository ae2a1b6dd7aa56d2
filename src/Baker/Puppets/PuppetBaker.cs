using System.Globalization;
using System.Text;
using System.Xml.Linq;
using Baker.Models;
using Baker.Sprites;
using SkiaSharp;

namespace Baker.Puppets;

/// <summary>Cuts an SVG drawing into parts that can move, as described in a definition file.</summary>
/// <param name="moodFiles">
/// Drawings of other moods. Each mood of a part is a group such as "smile.mouth"; "anger-resolve.free-arm" is for two moods. If several files have the same
/// mood, the first one is used.
/// </param>
/// <param name="definition">Root element of the definition file. It contains an element for each part.</param>
sealed class PuppetBaker(SourceFile drawing, SourceFile[] moodFiles, XElement definition)
{
    readonly XElement root = drawing.ReadXml();
    readonly XElement[] moodDrawings = Array.ConvertAll(moodFiles, static file => file.ReadXml());
    readonly Dictionary<string, (SourceFile File, SKRect? Edges)> cuts = [];
    readonly List<SpriteDefinition> sprites = [];

    // IDs of the groups that become parts, from back to front. A group that is the first element inside of another one, such as a cape inside of the body, is
    // drawn behind that group.
    List<string?> order = [];

    // Size of the sprites, as a fraction of the size of the drawing. The template enlarges the sprites again, so that the puppet (the character with movable
    // parts) is as large as the drawing.
    float scale = 0.6f;

    string Name => AttributeReader.ReadRequired<string>(definition, "makes").Replace("{}", drawing.Name);

    public IEnumerable<Baked> Bake()
    {
        var groups = definition.Descendants("Part").Select(GroupOf).ToHashSet();
        order = [.. root.Descendants().Where(static element => !element.HasElements)
            .Select(element => element.AncestorsAndSelf().Select(static ancestor => ancestor.Attribute("id")?.Value).FirstOrDefault(id => id is not null && groups.Contains(id))).Distinct()];
        var area = DrawingPart.AreaOf(root);
        var middle = new Vector2(area.MidX, area.MidY);
        var template = CreateTemplate(middle, groups);
        // A puppet (a character with movable parts) is rendered in one draw call, so all its sprites must fit into one texture. Make the sprites smaller until
        // they do.
        while (!SpriteAtlas.FitInOne(sprites))
        {
            scale *= 0.97f;
            sprites.Clear();
            template = CreateTemplate(middle, groups);
        }
        return [.. SpriteAtlas.BakeAll($"{drawing.Name}.parts", [.. sprites]), new Baked("template", Name, Encoding.UTF8.GetBytes(template.ToString(SaveOptions.DisableFormatting)))];
    }

    XElement CreateTemplate(Vector2 middle, HashSet<string> groups)
    {
        var scale = AttributeReader.ReadRequired<float>(definition, "scale") / this.scale;
        return new XElement("Object", new XAttribute("name", Name),
            new XElement("Puppet", new XAttribute("with", "PuppetRenderer"), new XAttribute("name", "Root"), new XAttribute("scale", Text(scale)),
                new XAttribute("moves", AttributeReader.ReadRequired<string>(definition, "moves")), new XAttribute("first", AttributeReader.ReadRequired<string>(definition, "first")),
                definition.Elements("Part").SelectMany(part => CreatePart(part, middle, groups))));
    }

    /// <summary>
    /// Returns the object of a part. Its position is the point around which the part turns. If the drawing has no group for the part, the result is empty, and
    /// the parts attached to it are missing too.
    /// </summary>
    IEnumerable<XElement> CreatePart(XElement part, Vector2 parentPivot, HashSet<string> groups)
    {
        var group = GroupOf(part);
        var pivot = PivotOf(part);
        if (part.Attribute("empty") is not null)
            return [new XElement("Object", new XAttribute("name", group), new XAttribute("at", $"{FormatPosition(pivot - parentPivot)} 0"),
                part.Elements("Part").SelectMany(inner => CreatePart(inner, pivot, groups)))];
        var (sprite, moods) = (CreateSprite(root, group, groups), CreateMoods(group, pivot, groups).ToArray());
        if (sprite is null && moods.Length == 0) return [];

        return [new XElement("PuppetPart",
            new XAttribute("name", group),
            new XAttribute("at", $"{FormatPosition(pivot - parentPivot)} 0"),
            CreateSpriteAttributes(sprite, pivot),
            new XAttribute("order", order.IndexOf(group)),
            new XAttribute("PuppetPart.enabled", part.Attribute("hidden") is null ? "true" : "false"),
            moods,
            part.Elements("Part").SelectMany(inner => CreatePart(inner, pivot, groups)))];
    }

    /// <summary>Returns the attributes that make a part show a sprite. Empty if the part is invisible.</summary>
    IEnumerable<XAttribute> CreateSpriteAttributes(SpriteDefinition? picture, Vector2 pivot)
    {
        if (picture is null) yield break;
        sprites.Add(picture);
        yield return new XAttribute("sprite", picture.Key);
        yield return new XAttribute("offset", FormatPosition(new Vector2(picture.Area.MidX, picture.Area.MidY) - pivot));
    }

    /// <summary>Returns an XML element for each mood in which the part looks different.</summary>
    IEnumerable<XElement> CreateMoods(string group, Vector2 pivot, HashSet<string> groups)
    {
        var knownMoods = new HashSet<string>();
        foreach (var face in moodDrawings)
            foreach (var id in face.Descendants().Select(static element => element.Attribute("id")?.Value).OfType<string>().Where(id => id.EndsWith('.' + group)))
            {
                var moods = id[..^(group.Length + 1)].Split('-').Where(knownMoods.Add).ToArray();
                var shown = moods.Length == 0 ? [] : CreateSpriteAttributes(CreateSprite(face, id, groups), pivot).ToArray();
                foreach (var mood in moods) yield return new XElement("looks", new XAttribute("name", mood), shown);
            }
    }

    /// <summary>Returns the sprite of a group without the inner groups that are parts themselves. Null if the group is missing or invisible.</summary>
    SpriteDefinition? CreateSprite(XElement from, string group, HashSet<string> groups)
    {
        if (!cuts.TryGetValue(group, out var cut)) cuts[group] = cut = Extract(from, group, groups);
        return cut.Edges is { } edges ? new SpriteDefinition(cut.File, $"{drawing.Name}.{group}", edges, edges.Width * scale, SKRect.Empty) : null;
    }

    (SourceFile File, SKRect? Edges) Extract(XElement from, string group, HashSet<string> groups)
    {
        var copy = new XElement(from);
        var wanted = copy.Descendants().FirstOrDefault(element => element.Attribute("id")?.Value == group);
        if (wanted is null) return (drawing, null);
        for (var kept = wanted; kept.Parent is { } parent; kept = parent)
            foreach (var other in parent.Elements().Where(element => element != kept && !DrawingPart.IsDefinition(element)).ToArray()) other.Remove();
        foreach (var inner in wanted.Descendants().Where(element => element.Attribute("id") is { } id && groups.Contains(id.Value)).ToArray()) inner.Remove();
        wanted.Attribute("display")?.Remove();

        var file = new SourceFile(drawing.Path, Encoding.UTF8.GetBytes(copy.ToString(SaveOptions.DisableFormatting)));
        return (file, DrawingPart.FindBounds(file));
    }

    /// <summary>Returns the ID of the group in the drawing from which a part is made.</summary>
    public static string GroupOf(XElement part) => AttributeReader.ReadRequired<string>(part, "group");

    /// <summary>Returns the point around which a part turns, in drawing units.</summary>
    public static Vector2 PivotOf(XElement part) => AttributeReader.ReadRequired<Vector2>(part, "about");

    // In SVG, y points down, but in templates it points up.
    string FormatPosition(Vector2 offset) => $"{Text(offset.X * scale)} {Text(-offset.Y * scale)}";

    static string Text(float number) => number.ToString("0.###", CultureInfo.InvariantCulture);
}
