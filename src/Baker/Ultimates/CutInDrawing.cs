using System.Text;
using System.Xml.Linq;
using Baker.Models;
using Baker.Puppets;
using SkiaSharp;

namespace Baker.Ultimates;

/// <summary>
/// A drawing for a cut-in, the full-screen animation before a strong attack. It is a letter of a name, a character whose groups can move, or a drawing from the
/// kit: a folder with drawings that all cut-ins can use.
/// </summary>
sealed class CutInDrawing
{
    // Groups in the SVG drawing of a character that stay hidden unless the animation's table names them.
    static readonly string[] hiddenByDefault = ["eyes-closed", "mouth-open"];

    /// <summary>Visible area of the drawing, in drawing units.</summary>
    public required SKRect Area { get; init; }

    /// <summary>UI units per drawing unit.</summary>
    public float Size { get; init; } = 1;

    public required Layer[] Layers { get; init; }

    /// <summary>
    /// Point of the drawing that is placed at the position from the animation's table, and around which the drawing turns. By default, this is the point
    /// between the eyes of a character, or the center of any other drawing.
    /// </summary>
    public Vector2 Pivot { get => field == default ? new Vector2(Area.MidX, Area.MidY) : field; init; }

    /// <summary>Key of an existing sprite with this drawing. Null if a new sprite must be made for the full-screen animation.</summary>
    public string? Sprite { get; init; }

    /// <summary>
    /// Loads a drawing from the folder that all full-screen animations share, or only one of its views. Returns null if the drawing does not have this view.
    /// </summary>
    /// <param name="view">ID of the view; null for the whole drawing.</param>
    /// <param name="sprite">Key of an existing sprite with this drawing; null for none.</param>
    public static CutInDrawing? LoadFromKit(SourceFile file, string? view, string? sprite)
    {
        var root = file.ReadXml();
        var box = root;
        if (view is not null && (box = root.Elements().FirstOrDefault(element => element.Name.LocalName == "view" && element.Attribute("id")?.Value == view)) is null) return null;
        var area = DrawingPart.AreaOf(box);
        var width = root.Attribute("width") is { } written ? AttributeReader.Read<float>(written) : DrawingPart.AreaOf(root).Width;
        return new CutInDrawing { Area = area, Size = width / DrawingPart.AreaOf(root).Width, Sprite = sprite, Layers = [new Layer(null, file, area)] };
    }

    /// <summary>
    /// Loads the drawing of a character, with the face for battles. Each group that moves by itself becomes a layer; everything between them becomes one layer.
    /// </summary>
    /// <param name="face">Drawing with groups that replace those with the same names. Null for no change.</param>
    /// <param name="groups">Names of the groups by which the drawing can be divided.</param>
    /// <param name="joints">Names of the groups that move by themselves.</param>
    /// <param name="visibleGroups">Names of the visible groups; null for all.</param>
    public static CutInDrawing LoadCharacter(SourceFile file, SourceFile? face, ICollection<string> groups, ICollection<string> joints, ICollection<string>? visibleGroups)
    {
        var root = file.ReadXml();
        if (face is not null) ReplaceGroups(root, face.ReadXml());

        var visible = new List<(XElement Piece, string? Joint)>();
        Collect(root, "", visible);
        var layers = new List<Layer>();
        for (var i = 0; i < visible.Count;)
        {
            var (first, joint) = (i, visible[i].Joint);
            while (i < visible.Count && visible[i].Joint == joint) i++;
            var source = new SourceFile(file.Path, Encoding.UTF8.GetBytes(KeepOnly(root, [.. visible[first..i].Select(static piece => piece.Piece)])));
            if (DrawingPart.FindBounds(source) is { } edges) layers.Add(new Layer(joint, source, edges));
        }
        return new CutInDrawing { Area = DrawingPart.AreaOf(root), Layers = [.. layers], Pivot = FindEyes() };

        Vector2 FindEyes()
        {
            var eyes = root.Descendants().FirstOrDefault(static element => element.Attribute("id")?.Value == "eyes-open")?.Descendants().Where(static element => element.Name.LocalName != "g");
            return eyes is not null && DrawingPart.FindBounds(new SourceFile(file.Path, Encoding.UTF8.GetBytes(KeepOnly(root, [.. eyes])))) is { } edges
                ? new Vector2(edges.MidX, edges.MidY) : default;
        }

        void Collect(XElement element, string group, List<(XElement, string?)> pieces)
        {
            foreach (var inner in element.Elements())
            {
                if (DrawingPart.IsDefinition(inner) || inner.Name.LocalName is "title" or "desc" or "view") continue;
                var ownGroup = inner.Attribute("id") is { } id && groups.Contains(id.Value) ? id.Value : group;
                if (inner.Name.LocalName == "g") Collect(inner, ownGroup, pieces);
                else if (visibleGroups?.Contains(ownGroup) ?? (joints.Contains(ownGroup) || !hiddenByDefault.Contains(ownGroup))) pieces.Add((inner, joints.Contains(ownGroup) ? ownGroup : null));
            }
        }
    }

    static void ReplaceGroups(XElement root, XElement face)
    {
        foreach (var group in face.Descendants().Where(static element => element.Name.LocalName == "g" && element.Attribute("id") is not (null or { Value: "head" })).ToArray())
            root.Descendants().FirstOrDefault(element => element.Attribute("id")?.Value == group.Attribute("id")!.Value)?.ReplaceWith(group);
    }

    /// <summary>
    /// Returns the text of the drawing with only some of its elements. Other elements stay as invisible definitions if they have an ID, because the visible
    /// ones can refer to them.
    /// </summary>
    static string KeepOnly(XElement root, HashSet<XElement> pieces)
    {
        var copy = new XElement(root.Name, root.Attributes());
        var definitions = new XElement(root.Name.Namespace + "defs");
        Copy(root, copy);
        copy.AddFirst(definitions);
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
                else if (DrawingPart.IsDefinition(inner) || pieces.Contains(inner)) to.Add(new XElement(inner));
                else if (inner.Attribute("id") is not null) definitions.Add(new XElement(inner));
            }
        }
    }

    /// <summary>A part of the drawing that moves as a whole, such as an arm.</summary>
    /// <param name="Joint">Name of the group in the drawing that this layer contains; null if the layer does not move by itself.</param>
    /// <param name="Source">SVG text with only the elements of this layer.</param>
    /// <param name="Edges">Area of these elements, in drawing units.</param>
    public sealed record Layer(string? Joint, SourceFile Source, SKRect Edges);
}
