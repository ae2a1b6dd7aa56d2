using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Baker.Portraits;
using SkiaSharp;

namespace Baker.Foes;

/// <summary>
/// The drawing of a foe, by the hand that draws the heroines: it paints each &lt;piece&gt;,
/// and gives each part of the drawing a line round the whole and a shadow on what lies below it.
/// </summary>
sealed partial class FoeDrawing
{
    const string Folder = "sprites/foes";

    /// <summary>Lines in it take the colour of what they bound.</summary>
    const string Pen = "#2e1c2b";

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
        foreach (var inked in root.Descendants().Where(static element => element.Attribute("stroke")?.Value == Pen && element.Attribute("fill")?.Value.StartsWith('#') == true))
            inked.SetAttributeValue("stroke", LineOf(LacquerOf(inked)));
        // What lies on a piece comes before it.
        foreach (var (i, piece) in root.Descendants(svg + "piece").Reverse().ToArray().Index()) Paint(piece, new($"piece-{i}-"));
        root.AddFirst(Parse(new Ink("").Tools));
        root.SetAttributeValue("data-brush", "foe");
    }

    /// <summary>Any other file stays as it is.</summary>
    /// <param name="code">Identifies the code that draws them.</param>
    public static SourceFile Light(SourceFile file, Func<string> code)
        => file.Folder != Folder ? file : new(file.Path, ContentFile.Of(Encoding.UTF8.GetBytes(file.Hash + code())).Name,
            () => Encoding.UTF8.GetBytes(new FoeDrawing(file).root.ToString(SaveOptions.DisableFormatting)));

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
                    Group(new XAttribute("clip-path", $"url(#{clip})"),
                        Group(new XAttribute("transform", "translate(9 24)"), new XAttribute("fill", Ink.Dusk), new XAttribute("opacity", 0.42),
                        new XAttribute("filter", "url(#soft5)"), new XAttribute("stroke-width", 0), outlines)));
            }
            part.AddBeforeSelf(Group(new XAttribute("stroke-width", 3), outlines));
            below.AddRange(outlines);
        }
    }

    /// <summary>Those of all pieces in a part, where they lie on the paper.</summary>
    IEnumerable<XElement> Outlines(XElement element, string place)
    {
        place = $"{place} {element.Attribute("transform")?.Value}".Trim();
        return element.Name.LocalName switch
        {
            "piece" => [new XElement(svg + "path", new XAttribute("d", Need(element, "d")), new XAttribute("transform", place), new XAttribute("stroke", LineOf(LacquerOf(element))))],
            "use" => root.Descendants().Where(other => $"#{other.Attribute("id")?.Value}" == element.Attribute("href")?.Value).SelectMany(copied => Outlines(copied, place)),
            "defs" => [],
            _ => element.Elements().SelectMany(inner => Outlines(inner, place)),
        };
    }

    /// <summary>On the paper itself, wherever the piece lies on it: light and lines are the same everywhere.</summary>
    void Paint(XElement piece, Ink ink)
    {
        var place = PlaceOf(piece);
        if (!place.TryInvert(out var back)) throw Wrong(piece, "<piece> has no size.");
        var (area, lacquer) = (CurveOf(Need(piece, "d"), place), LacquerOf(piece));
        var (low, high) = area.Bounds;
        var deep = lacquer.Light == "" ? 0 : Math.Clamp(0.16 * Math.Min(high.X - low.X, high.Y - low.Y), 4.5, 34);
        ink.Piece(area, lacquer, deep, line: 3.5, on: () => ink.Group("", () => ink.Raw($"{string.Concat(piece.Nodes())}"), Matrix(place)), around: LineOf(lacquer));
        piece.ReplaceWith(new XElement(svg + "g", piece.Attribute("id"), new XAttribute("transform", $"{piece.Attribute("transform")?.Value} {Matrix(back)}".Trim()), Parse(ink.Paper)));
    }

    IEnumerable<XElement> Parse(string drawn) => XElement.Parse($"<g xmlns=\"{svg}\">{drawn}</g>").Elements();

    static string Matrix(SKMatrix place)
        => FormattableString.Invariant($"matrix({place.ScaleX} {place.SkewY} {place.SkewX} {place.ScaleY} {place.TransX} {place.TransY})");

    /// <summary>With all its corners.</summary>
    static Curve CurveOf(string path, SKMatrix place)
    {
        using var outline = SKPath.ParseSvgPathData(path);
        outline.Transform(place);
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

    Lacquer LacquerOf(XElement piece)
    {
        var fill = Need(piece, "fill");
        var light = Lacquer.Mix(fill, "#fff0cf", 0.55);
        return piece.Attribute("matter")?.Value switch
        {
            "glow" => new(fill, fill, ""),
            // It mirrors itself: gold grows redder in the shadow, not duller.
            "metal" => new(fill, Lacquer.Times(Lacquer.Times(fill, fill), "#c8a8a8"), light, IsMetal: true),
            _ => new(fill, Lacquer.Times(fill, "#93699f"), light),
        };
    }

    /// <summary>Fire has no dark edge.</summary>
    static string LineOf(Lacquer lacquer) => lacquer.Light == "" ? Lacquer.Times(lacquer.Color, "#c88a80") : lacquer.Line;

    static SKMatrix PlaceOf(XElement piece)
    {
        var place = SKMatrix.Identity;
        foreach (var transform in piece.AncestorsAndSelf().Reverse().Attributes("transform"))
            foreach (Match step in Step().Matches(transform.Value))
            {
                float[] by = [.. step.Groups[2].Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(static number => float.Parse(number, CultureInfo.InvariantCulture))];
                place = place.PreConcat(step.Groups[1].Value switch
                {
                    "translate" => SKMatrix.CreateTranslation(by[0], by.ElementAtOrDefault(1)),
                    "scale" => SKMatrix.CreateScale(by[0], by[^1]),
                    _ => SKMatrix.CreateRotationDegrees(by[0], by.ElementAtOrDefault(1), by.ElementAtOrDefault(2)),
                });
            }
        return place;
    }

    XElement Group(params object?[] inner) => new(svg + "g", inner);

    string Need(XElement piece, string name) => piece.Attribute(name)?.Value ?? throw Wrong(piece, $"<piece> needs {name}.");

    SourceError Wrong(XElement piece, string why) => new(file, ((IXmlLineInfo)piece).LineNumber, why);

    [GeneratedRegex(@"(translate|scale|rotate)\(([^)]+)\)")]
    private static partial Regex Step();
}
