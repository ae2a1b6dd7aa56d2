using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Baker.Portraits;

namespace Baker.Foes;

/// <summary>
/// The drawing of a foe, in the light of the heroines: each &lt;piece&gt; gets tones and a coloured line,
/// and each part of the drawing a heavier line round the whole and a shadow on what lies below it.
/// </summary>
sealed partial class FoeDrawing
{
    const string Folder = "sprites/foes", Soft = "soft";

    /// <summary>Files and folders of the code that decides how they look.</summary>
    public static readonly string[] Code = ["src/Baker/Foes", "src/Baker/Portraits/Drawing"];

    readonly SourceFile file;
    readonly XElement root;
    readonly XNamespace svg;

    FoeDrawing(SourceFile file)
    {
        this.file = file;
        root = XElement.Parse(file.ReadText(), LoadOptions.SetLineInfo | LoadOptions.PreserveWhitespace);
        svg = root.Name.Namespace;
        // Some are one large group, to be moved as a whole.
        var whole = root;
        while (whole.Elements(svg + "g").ToArray() is [var only] && only.Attribute("id") is null) whole = only;
        Layer(whole.Elements().ToArray());
        root.AddFirst(new XElement(svg + "filter", new XAttribute("id", Soft), new XElement(svg + "feGaussianBlur", new XAttribute("stdDeviation", 11))));
        // What lies on a piece comes before it.
        foreach (var (i, piece) in root.Descendants(svg + "piece").Reverse().ToArray().Index()) Paint(piece, $"piece-{i}");
    }

    /// <summary>Any other file stays as it is.</summary>
    /// <param name="code">Identifies the code that draws them.</param>
    public static SourceFile Light(SourceFile file, Func<string> code)
        => file.Folder != Folder ? file : new(file.Path, ContentFile.Of(Encoding.UTF8.GetBytes(file.Hash + code())).Name, () => Encoding.UTF8.GetBytes(new FoeDrawing(file).root.ToString(SaveOptions.DisableFormatting)));

    void Layer(XElement[] parts)
    {
        var below = new List<XElement>();
        foreach (var part in parts)
        {
            XElement[] outlines = [.. Outlines(part, "")];
            if (outlines.Length == 0) continue;
            if (below.Count > 0)
            {
                var clip = $"below-{below.Count}";
                part.AddBeforeSelf(
                    new XElement(svg + "clipPath", new XAttribute("id", clip), below),
                    Group(new XAttribute("clip-path", $"url(#{clip})"), Group(new XAttribute("transform", "translate(9 24)"), new XAttribute("fill", Ink.Dusk), new XAttribute("opacity", 0.36), new XAttribute("stroke-width", 0), outlines)));
            }
            part.AddBeforeSelf(Group(new XAttribute("stroke-width", 7), outlines));
            below.AddRange(outlines);
        }
    }

    /// <summary>Those of all pieces in a part, where they lie on the paper.</summary>
    IEnumerable<XElement> Outlines(XElement element, string place)
    {
        place = $"{place} {element.Attribute("transform")?.Value}".Trim();
        return element.Name.LocalName switch
        {
            "piece" => [new XElement(svg + "path", new XAttribute("d", Need(element, "d")), new XAttribute("transform", place), new XAttribute("stroke", LacquerOf(element).Line))],
            "use" => root.Descendants().Where(other => $"#{other.Attribute("id")?.Value}" == element.Attribute("href")?.Value).SelectMany(copied => Outlines(copied, place)),
            "defs" => [],
            _ => element.Elements().SelectMany(inner => Outlines(inner, place)),
        };
    }

    void Paint(XElement piece, string id)
    {
        var (area, fill, away, lacquer) = (Need(piece, "d"), Need(piece, "fill"), AwayFromMoon(piece), LacquerOf(piece));
        var glows = piece.Attribute("matter")?.Value == "glow";
        piece.Name = svg + "g";
        piece.ReplaceAttributes(piece.Attribute("id"), piece.Attribute("transform"));
        piece.ReplaceNodes(
            new XElement(svg + "clipPath", new XAttribute("id", $"{id}-clip"), new XElement(svg + "path", new XAttribute("id", id), new XAttribute("d", area))),
            new XElement(svg + "linearGradient", new XAttribute("id", $"{id}-tone"), Points(away), glows ? null : Tones(lacquer)),
            Copy(fill),
            Group(new XAttribute("clip-path", $"url(#{id}-clip)"), piece.Nodes(), Copy($"url(#{id}-tone)"), glows ? null : Round(), Edge(away * 4, lacquer.Light, 0.6 * lacquer.Depth), Edge(away * -5, "#a9c0ff", 0.4)),
            Copy("none", new XAttribute("stroke", lacquer.Line), new XAttribute("stroke-width", 3)));

        XElement Copy(string color, params XAttribute[] more) => new(svg + "use", new XAttribute("href", $"#{id}"), new XAttribute("fill", color), more);

        // It turns away softly on one side.
        XElement Round() => Copy("none", new XAttribute("transform", $"translate({away * -16})"), new XAttribute("stroke", lacquer.Deep), new XAttribute("stroke-width", 44), new XAttribute("opacity", 0.6 * lacquer.Depth), new XAttribute("filter", $"url(#{Soft})"));

        // What a moved copy leaves uncovered.
        XElement Edge(V moved, string color, double opacity) => new(svg + "path",
            new XAttribute("d", $"M-3000-3000H5000V5000H-3000Z{area}"), new XAttribute("transform", $"translate({moved})"), new XAttribute("fill", color), new XAttribute("fill-rule", "evenodd"), new XAttribute("opacity", opacity));
    }

    Lacquer LacquerOf(XElement piece)
    {
        var fill = Need(piece, "fill");
        return new(fill, Lacquer.Times(fill, "#93699f"), Engine.Color.Mix(Engine.Color.Parse(fill), Engine.Color.Parse("#fff0cf"), 0.55f).ToText(), piece.Attribute("matter")?.Value == "metal");
    }

    static XAttribute[] Points(V way) => [new("x1", 0.5 - way.X / 2), new("y1", 0.5 - way.Y / 2), new("x2", 0.5 + way.X / 2), new("y2", 0.5 + way.Y / 2)];

    IEnumerable<XElement> Tones(Lacquer lacquer) => lacquer.Tones.Select(stop
        => new XElement(svg + "stop", new XAttribute("offset", stop.At), new XAttribute("stop-color", stop.Color), new XAttribute("stop-opacity", stop.Opacity)));

    /// <summary>As seen by something that lies turned on the paper.</summary>
    static V AwayFromMoon(XElement piece)
    {
        var way = new V(0.9, 0.5);
        foreach (var transform in piece.AncestorsAndSelf().Reverse().Attributes("transform"))
            foreach (Match step in Step().Matches(transform.Value))
            {
                var amount = double.Parse(step.Groups[2].Value, CultureInfo.InvariantCulture);
                var (sine, cosine) = Math.SinCos(amount * Math.PI / 180);
                way = step.Groups[1].Value == "scale" ? new V(way.X * Math.Sign(amount), way.Y) : new V(way.X * cosine + way.Y * sine, way.Y * cosine - way.X * sine);
            }
        return way;
    }

    XElement Group(params object?[] inner) => new(svg + "g", inner);

    string Need(XElement piece, string name) => piece.Attribute(name)?.Value ?? throw new SourceError(file, ((IXmlLineInfo)piece).LineNumber, $"<piece> needs {name}.");

    [GeneratedRegex(@"(scale|rotate)\(([-.\d]+)")]
    private static partial Regex Step();
}
