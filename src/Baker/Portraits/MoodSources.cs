using System.Text;
using System.Xml.Linq;
using Baker.Sprites;

namespace Baker.Portraits;

/// <summary>
/// Bakes portrait cards for other moods than the usual one, such as "luo-hanting_card_worry". Portrait cards are the pictures in lists of characters.
/// </summary>
sealed class MoodSources() : SourceKind("puppets/faces", ".svg")
{
    const string Lists = "sprites/portraits";

    static readonly string[] moods = ["joy", "worry"];

    public override bool Takes(SourceFile file) => base.Takes(file) || file.Folder == Lists;

    public override IEnumerable<BakeJob> Plan(SourceFile[] files)
    {
        // Lists show all characters in their default outfit. So leave out the drawings of other outfits, whose names contain "_".
        foreach (var faces in files.Where(file => base.Takes(file) && !file.Name.Contains('_')))
            if (Array.Find(files, file => file.Folder == Lists && file.Name == faces.Name) is { } drawing)
                yield return new BakeJob([drawing, faces], () => moods.SelectMany(mood => Bake(drawing, faces, mood)));
    }

    static IEnumerable<Baked> Bake(SourceFile drawing, SourceFile faces, string mood)
    {
        var (root, face) = (drawing.ReadXml(), faces.ReadXml());
        foreach (var part in face.Descendants())
            if (IdOf(part).Split('.') is [var itsMoods, var group] && itsMoods.Split('-').Contains(mood))
                root.Descendants().FirstOrDefault(element => IdOf(element) == group)?.ReplaceNodes(part.Nodes());
        var file = new SourceFile(drawing.Path, Encoding.UTF8.GetBytes(root.ToString(SaveOptions.DisableFormatting)));
        var card = Drawing.Read(file).First(sprite => sprite.Key == $"{drawing.Name}_card");
        return DrawingSources.BakeLarge(card with { Key = $"{card.Key}_{mood}" }, Drawing.Draw(file, [card]).First());
    }

    static string IdOf(XElement element) => element.Attribute("id")?.Value ?? "";
}
