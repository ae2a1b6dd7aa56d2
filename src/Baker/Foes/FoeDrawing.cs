using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Baker.Models;
using Baker.Portraits;
using SkiaSharp;
using Curve = Baker.Portraits.Curve;

namespace Baker.Foes;

/// <summary>
/// Draws an enemy from its SVG file, in the style of the portraits. Each &lt;piece&gt; element is painted with light and shadow. Each group gets an outline,
/// and casts a shadow on the groups behind it.
/// </summary>
sealed partial class FoeDrawing
{
    const string Folder = "sprites/foes";

    /// <summary>Lines that have this color in the file are drawn in a dark shade of their shape's color instead.</summary>
    const string OutlineColor = "#2e1c2b";

    readonly XElement root;
    readonly XNamespace svg;

    FoeDrawing(SourceFile file)
    {
        root = file.ReadXml(LoadOptions.PreserveWhitespace);
        svg = root.Name.Namespace;
        // In some drawings, all groups are inside of one large group. Use the inner groups then.
        var parent = root;
        while (parent.Elements(svg + "g").ToArray() is [var only] && only.Attribute("id") is null) parent = only;
        AddOutlinesAndShadows(parent.Elements().ToArray());
        foreach (var inked in root.Descendants().Where(static element => element.Attribute("stroke")?.Value == OutlineColor && element.Attribute("fill")?.Value.StartsWith('#') == true))
            inked.SetAttributeValue("stroke", OutlineColorOf(ColorsOf(inked)));
        // Start with the innermost pieces. When a piece is painted, the pieces inside of it are copied, so they must be finished.
        foreach (var (i, piece) in root.Descendants(svg + "piece").Reverse().ToArray().Index()) PaintPiece(piece, new($"piece-{i}-"));
        root.AddFirst(Parse(new SvgPainter("").Definitions));
        root.SetAttributeValue("data-brush", "foe");
    }

    /// <summary>Returns the painted drawing of an enemy. Returns any other file as it is.</summary>
    /// <param name="code">Returns a hash of the code that paints enemies. If the hash changes, all enemies are painted again.</param>
    public static SourceFile Draw(SourceFile file, Func<string> code)
        => file.Folder != Folder ? file : new(file.Path, ContentFile.Of(Encoding.UTF8.GetBytes(file.Hash + code())).Name,
            () => Encoding.UTF8.GetBytes(new FoeDrawing(file).root.ToString(SaveOptions.DisableFormatting)));

    void AddOutlinesAndShadows(XElement[] parts)
    {
        var below = new List<XElement>();
        foreach (var part in parts)
        {
            XElement[] outlines = [.. FindOutlines(part, "")];
            if (outlines.Length == 0) continue;
            if (below.Count > 0)
            {
                var clip = $"below-{below.Count}";
                part.AddBeforeSelf(
                    new XElement(svg + "clipPath", new XAttribute("id", clip), below),
                    Group(new XAttribute("clip-path", $"url(#{clip})"),
                        Group(new XAttribute("transform", "translate(9 24)"), new XAttribute("fill", SvgPainter.ShadowColor), new XAttribute("opacity", 0.42),
                        new XAttribute("filter", "url(#soft5)"), new XAttribute("stroke-width", 0), outlines)));
            }
            part.AddBeforeSelf(Group(new XAttribute("stroke-width", 3), outlines));
            below.AddRange(outlines);
        }
    }

    /// <summary>Returns the outlines of all pieces in an element, with their positions on the artboard.</summary>
    IEnumerable<XElement> FindOutlines(XElement element, string transform)
    {
        transform = $"{transform} {element.Attribute("transform")?.Value}".Trim();
        return element.Name.LocalName switch
        {
            "piece" => [new XElement(svg + "path", new XAttribute("d", GetRequired(element, "d")), new XAttribute("transform", transform),
                new XAttribute("stroke", OutlineColorOf(ColorsOf(element))))],
            "use" => root.Descendants().Where(other => $"#{other.Attribute("id")?.Value}" == element.Attribute("href")?.Value).SelectMany(copied => FindOutlines(copied, transform)),
            "defs" => [],
            _ => element.Elements().SelectMany(inner => FindOutlines(inner, transform)),
        };
    }

    /// <summary>
    /// Replaces a piece with its painted version. It is painted in the coordinates of the artboard, so that light and line widths are the same in all pieces.
    /// </summary>
    void PaintPiece(XElement piece, SvgPainter painter)
    {
        var transform = TransformOf(piece);
        if (!transform.TryInvert(out var back)) throw new SourceError(piece, "A transform scales this <piece> to 0.");
        var (area, colors) = (ParseCurve(GetRequired(piece, "d"), transform), ColorsOf(piece));
        var (low, high) = area.Bounds;
        var shadowWidth = colors.Light == "" ? 0 : Math.Clamp(0.16 * Math.Min(high.X - low.X, high.Y - low.Y), 4.5, 34);
        painter.Shape(area, colors, shadowWidth, outlineWidth: 3.5, below: () => painter.Group("", () => painter.Append($"{string.Concat(piece.Nodes())}"), Matrix(transform)),
            outlineColor: OutlineColorOf(colors));
        piece.ReplaceWith(new XElement(svg + "g", piece.Attribute("id"), new XAttribute("transform", $"{piece.Attribute("transform")?.Value} {Matrix(back)}".Trim()), Parse(painter.Shapes)));
    }

    IEnumerable<XElement> Parse(string drawn) => XElement.Parse($"<g xmlns=\"{svg}\">{drawn}</g>").Elements();

    static string Matrix(SKMatrix transform)
        => FormattableString.Invariant($"matrix({transform.ScaleX} {transform.SkewY} {transform.SkewX} {transform.ScaleY} {transform.TransX} {transform.TransY})");

    /// <summary>Converts an SVG path into a curve through many points.</summary>
    static Curve ParseCurve(string path, SKMatrix transform)
    {
        using var outline = SKPath.ParseSvgPathData(path);
        outline.Transform(transform);
        using var steps = outline.CreateRawIterator();
        var (points, round) = (new SKPoint[4], new List<V>());
        for (var step = steps.Next(points); step != SKPathVerb.Done; step = steps.Next(points))
        {
            V[] by = Array.ConvertAll(points, static point => new V(point.X, point.Y));
            switch (step)
            {
                case SKPathVerb.Move: round.Add(by[0]); break;
                case SKPathVerb.Line: round.Add(by[1]); break;
                case SKPathVerb.Quad or SKPathVerb.Conic: Bend(t => V.Mix(V.Mix(by[0], by[1], t), V.Mix(by[1], by[2], t), t)); break;
                case SKPathVerb.Cubic: Bend(t => V.Mix(V.Mix(V.Mix(by[0], by[1], t), V.Mix(by[1], by[2], t), t), V.Mix(V.Mix(by[1], by[2], t), V.Mix(by[2], by[3], t), t), t)); break;
            }
        }
        return new(round.Append(round[0]));

        void Bend(Func<double, V> at) => round.AddRange(Enumerable.Range(1, 12).Select(i => at(i / 12.0)));
    }

    MaterialColors ColorsOf(XElement piece)
    {
        var fill = GetRequired(piece, "fill");
        var light = MaterialColors.Mix(fill, "#fff0cf", 0.55);
        return piece.Attribute("matter")?.Value switch
        {
            "glow" => new(fill, fill, ""),
            // Metal reflects its own color: gold becomes redder in the shadow, not darker.
            "metal" => new(fill, MaterialColors.Multiply(MaterialColors.Multiply(fill, fill), "#c8a8a8"), light, IsMetal: true),
            _ => new(fill, MaterialColors.Multiply(fill, "#93699f"), light),
        };
    }

    /// <summary>Returns the color of the outline. Fire has a bright outline, all other materials have a dark one.</summary>
    static string OutlineColorOf(MaterialColors colors) => colors.Light == "" ? MaterialColors.Multiply(colors.Base, "#c88a80") : colors.Outline;

    static SKMatrix TransformOf(XElement piece)
    {
        var transform = SKMatrix.Identity;
        foreach (var attribute in piece.AncestorsAndSelf().Reverse().Attributes("transform"))
            foreach (Match step in Step().Matches(attribute.Value))
            {
                float[] by = [];
                SourceError.Locate(attribute.Parent!, () => by = AttributeReader.ParseNumbers(step.Groups[2].Value.Replace(',', ' ')));
                transform = transform.PreConcat(step.Groups[1].Value switch
                {
                    "translate" => SKMatrix.CreateTranslation(by[0], by.ElementAtOrDefault(1)),
                    "scale" => SKMatrix.CreateScale(by[0], by[^1]),
                    _ => SKMatrix.CreateRotationDegrees(by[0], by.ElementAtOrDefault(1), by.ElementAtOrDefault(2)),
                });
            }
        return transform;
    }

    XElement Group(params object?[] inner) => new(svg + "g", inner);

    static string GetRequired(XElement piece, string name) => piece.Attribute(name)?.Value ?? throw new SourceError(piece, $"<piece> needs {name}.");

    [GeneratedRegex(@"(translate|scale|rotate)\(([^)]+)\)")]
    private static partial Regex Step();
}
