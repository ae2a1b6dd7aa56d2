using System.Globalization;
using System.Text;
using System.Xml.Linq;
using Baker.Puppets;
using SkiaSharp;

namespace Baker.Ultimates;

/// <summary>A drawing as a cut-in takes it: a page of the kit, a letter of a name, or a person whose groups move by themselves.</summary>
sealed class CutPicture
{
    // What is closed or open only when a table says so.
    static readonly string[] hidden = ["eyes-closed", "mouth-open"];

    /// <summary>The area that is shown, in units of the drawing.</summary>
    public required SKRect Area { get; init; }

    /// <summary>Units of the interface for each of its own.</summary>
    public float Size { get; init; } = 1;

    public required Layer[] Layers { get; init; }

    /// <summary>The point that is placed and turned about where a table names no other: the eyes of a person, else the middle.</summary>
    public Vector2 Middle { get => field == default ? new Vector2(Area.MidX, Area.MidY) : field; init; }

    /// <summary>The sprite that shows it already; null where the cut-in has to make its own.</summary>
    public string? Sprite { get; init; }

    /// <summary>A page of the kit, or with a view the part of it that this shows.</summary>
    public static CutPicture? Whole(SourceFile file, string? view, string? sprite)
    {
        var root = XDocument.Parse(file.ReadText()).Root!;
        var box = root;
        if (view is not null && (box = root.Elements().FirstOrDefault(element => element.Name.LocalName == "view" && element.Attribute("id")?.Value == view)) is null) return null;
        var area = AreaOf(box);
        var width = root.Attribute("width") is { } written ? float.Parse(written.Value, CultureInfo.InvariantCulture) : AreaOf(root).Width;
        return new CutPicture { Area = area, Size = width / AreaOf(root).Width, Sprite = sprite, Layers = [new Layer(null, file, area)] };
    }

    /// <summary>Somebody, with the face of the fight. What a joint moves is a layer of its own, all else lies together.</summary>
    /// <param name="face">Has groups that take the place of those in the drawing.</param>
    /// <param name="known">The groups by which the drawing can be divided.</param>
    /// <param name="wanted">The groups that are seen; null for all.</param>
    public static CutPicture Person(SourceFile file, SourceFile? face, ICollection<string> known, ICollection<string> joints, ICollection<string>? wanted)
    {
        var root = XDocument.Parse(file.ReadText()).Root!;
        if (face is not null) PutOn(root, XDocument.Parse(face.ReadText()).Root!);

        var seen = new List<(XElement Piece, string? Joint)>();
        Collect(root, "", seen);
        var layers = new List<Layer>();
        for (var i = 0; i < seen.Count;)
        {
            var (first, joint) = (i, seen[i].Joint);
            while (i < seen.Count && seen[i].Joint == joint) i++;
            var source = new SourceFile(file.Path, Encoding.UTF8.GetBytes(Only(root, [.. seen[first..i].Select(static piece => piece.Piece)])));
            if (DrawingPart.FindEdges(source) is { } edges) layers.Add(new Layer(joint, source, edges));
        }
        return new CutPicture { Area = AreaOf(root), Layers = [.. layers], Middle = FindEyes() };

        Vector2 FindEyes()
        {
            var eyes = root.Descendants().FirstOrDefault(static element => element.Attribute("id")?.Value == "eyes-open")?.Descendants().Where(static element => element.Name.LocalName != "g");
            return eyes is not null && DrawingPart.FindEdges(new SourceFile(file.Path, Encoding.UTF8.GetBytes(Only(root, [.. eyes])))) is { } edges ? new Vector2(edges.MidX, edges.MidY) : default;
        }

        void Collect(XElement element, string group, List<(XElement, string?)> pieces)
        {
            foreach (var inner in element.Elements())
            {
                if (DrawingPart.IsReferredTo(inner) || inner.Name.LocalName is "title" or "desc" or "view") continue;
                var own = inner.Attribute("id") is { } id && known.Contains(id.Value) ? id.Value : group;
                if (inner.Name.LocalName == "g") Collect(inner, own, pieces);
                else if (wanted?.Contains(own) ?? (joints.Contains(own) || !hidden.Contains(own))) pieces.Add((inner, joints.Contains(own) ? own : null));
            }
        }
    }

    static void PutOn(XElement root, XElement face)
    {
        foreach (var group in face.Descendants().Where(static element => element.Name.LocalName == "g" && element.Attribute("id") is not (null or { Value: "head" })).ToArray())
            root.Descendants().FirstOrDefault(element => element.Attribute("id")?.Value == group.Attribute("id")!.Value)?.ReplaceWith(group);
    }

    /// <summary>The drawing with some of its pieces. What these use of the others stays.</summary>
    static string Only(XElement root, HashSet<XElement> pieces)
    {
        var copy = new XElement(root.Name, root.Attributes());
        var lent = new XElement(root.Name.Namespace + "defs");
        Copy(root, copy);
        copy.AddFirst(lent);
        return copy.ToString(SaveOptions.DisableFormatting);

        void Copy(XElement from, XElement to)
        {
            foreach (var inner in from.Elements())
            {
                if (inner.Name.LocalName == "g")
                {
                    var group = new XElement(inner.Name, inner.Attributes().Where(static attribute => attribute.Name.LocalName != "display"));
                    Copy(inner, group);
                    if (group.HasElements) to.Add(group);
                }
                else if (DrawingPart.IsReferredTo(inner) || pieces.Contains(inner)) to.Add(new XElement(inner));
                else if (inner.Attribute("id") is not null) lent.Add(new XElement(inner));
            }
        }
    }

    static SKRect AreaOf(XElement element)
        => Array.ConvertAll(element.Attribute("viewBox")!.Value.Split(' '), static text => float.Parse(text, CultureInfo.InvariantCulture)) is var box
            ? SKRect.Create(box[0], box[1], box[2], box[3]) : default;

    /// <summary>What moves together.</summary>
    public sealed record Layer(string? Joint, SourceFile Source, SKRect Edges);
}
