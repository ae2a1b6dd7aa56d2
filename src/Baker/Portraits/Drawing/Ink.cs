using System.Globalization;
using System.Text;

namespace Baker.Portraits;

/// <summary>
/// Draws the parts of a portrait: washes from warm to cool colours, planes of shadow with a sharp warm edge,
/// and thin outlines in the colour of their part, which disappear toward the light.
/// </summary>
/// <param name="prefix">Of the names by which it refers to its own shapes.</param>
sealed class Ink(string prefix)
{
    public const string Line = "#1a1733", Gold = "#e8b440";

    /// <summary>What shadows are made of.</summary>
    public const string Dusk = "#25114a";

    /// <summary>The pattern of her cloth, in place of a colour.</summary>
    public const string Cloth = "url(#cloth)";

    /// <summary>How soft the edges of some things are. Every drawing has all, since others lend it their parts.</summary>
    static readonly int[] blurs = [1, 3, 5, 9, 20];

    readonly StringBuilder paper = new(), shared = new();

    /// <summary>The gradients of the group that is being drawn, by what they consist of.</summary>
    Dictionary<string, string> gradients = [];
    int names;

    /// <summary>How far what is being drawn is turned on the paper.</summary>
    double turned;

    /// <summary>Of what the piece is that is being drawn.</summary>
    public Lacquer Drawn { get; private set; } = Lacquer.Ink;

    /// <summary>From the side of the moon to the other one.</summary>
    string Across
    {
        get
        {
            var half = new V(0.5, 0.2).Turned(-turned);
            return FormattableString.Invariant($"x1=\"{0.5 - half.X:0.##}\" y1=\"{0.5 - half.Y:0.##}\" x2=\"{0.5 + half.X:0.##}\" y2=\"{0.5 + half.Y:0.##}\"");
        }
    }

    /// <summary>The way down from her face, on which all that she wears sinks into the same shadow.</summary>
    const string FromFace = "gradientUnits=\"userSpaceOnUse\" x1=\"330\" y1=\"400\" x2=\"760\" y2=\"1640\"";

    /// <summary>What has been drawn, as the text of a drawing.</summary>
    public string Text => $"{Tools}\n{paper}";

    /// <summary>What all that is drawn refers to.</summary>
    public string Tools => $"<defs>{shared}{string.Concat(blurs.Select(Blur))}</defs>";

    /// <summary>What has been drawn, without that.</summary>
    public string Paper => paper.ToString();

    /// <summary>The farther it reaches, the more room it needs beside what is drawn.</summary>
    static string Blur(int far)
    {
        var room = Math.Max(0.5, far / 10.0);
        return FormattableString.Invariant($"<filter id=\"soft{far}\" x=\"{-room}\" y=\"{-room}\" width=\"{1 + 2 * room}\" height=\"{
            1 + 2 * room}\" color-interpolation-filters=\"sRGB\"><feGaussianBlur stdDeviation=\"{far}\"/></filter>");
    }

    /// <summary>How far a way leads away from the moon, from 1 to -1.</summary>
    public static double Darkness(V way) => way.X * 0.55 + way.Y * 0.83;

    public void Group(string id, Action draw, string transform = "", bool isHidden = false)
    {
        paper.Append($"<g{(id == "" ? "" : $" id=\"{id}\"")}{(transform == "" ? "" : $" transform=\"{transform}\"")}{(isHidden ? " display=\"none\"" : "")}>");
        // Groups that have names are cut out, and need all that they refer to.
        var outer = gradients;
        if (id != "") gradients = [];
        draw();
        gradients = outer;
        paper.Append("</g>\n");
    }

    /// <summary>Draws something as thin silk, which lets through so much of what lies behind.</summary>
    public void Veil(double sheer, Action draw)
    {
        Raw($"<g opacity=\"{1 - sheer}\">");
        draw();
        Raw($"</g>");
    }

    /// <summary>Draws something whose edges melt into what lies below it.</summary>
    /// <param name="blur">How far they reach: one of <see cref="blurs"/>.</param>
    public void Soft(int blur, Action draw)
    {
        Raw($"<g filter=\"url(#soft{blur})\">");
        draw();
        Raw($"</g>");
    }

    /// <summary>Draws something somewhere else and turned, which is therefore not bent. Light still falls on it from the moon.</summary>
    /// <param name="turn">Like the hand of a clock.</param>
    public void Apart(V at, double turn, Action draw, double scale = 1, bool mirror = false)
    {
        var (bend, before) = (Bend, turned);
        (Bend, turned) = (static point => point, turned + turn);
        Group("", draw, FormattableString.Invariant($"translate({at}) rotate({turn}) scale({(mirror ? -scale : scale)} {scale})"));
        (Bend, turned) = (bend, before);
    }

    /// <summary>Where the points of all curves that are drawn come to lie.</summary>
    public Func<V, V> Bend { get; set; } = static point => point;

    public void Raw(FormattableString svg)
        => paper.AppendFormat(CultureInfo.InvariantCulture, svg.Format, Array.ConvertAll(svg.GetArguments(), part => part is Curve curve ? curve.Map(Bend) : part));

    /// <summary>What others refer to.</summary>
    public void Share(FormattableString svg) => shared.Append(svg.ToString(CultureInfo.InvariantCulture));

    public void Fill(Curve area, string color, double opacity = 1)
    {
        if (opacity < 1) Raw($"<path d=\"{area}\" fill=\"{color}\" fill-opacity=\"{opacity:0.##}\"/>");
        else Raw($"<path d=\"{area}\" fill=\"{color}\"/>");
    }

    /// <summary>The shadow of what hangs above, moved away from the moon. The farther it falls, the softer it is.</summary>
    public void Cast(Curve area, double right, double down, string shade, double opacity = 1)
    {
        var way = new V(right, down).Turned(-turned);
        Soft(SoftnessOf(way.Length * 0.08), () => Fill(area.Map(point => point + way), shade, opacity));
    }

    static int SoftnessOf(double far) => blurs.MinBy(blur => Math.Abs(blur - far));

    /// <summary>What is drawn shows only inside the area, or in one of several.</summary>
    public void Inside(Curve area, Action draw) => Inside(Clip(area), draw);

    public void Inside(string clip, Action draw)
    {
        Raw($"<g clip-path=\"url(#{clip})\">");
        draw();
        Raw($"</g>");
    }

    /// <summary>What lies in any of the areas, by the name under which <see cref="Inside(string, Action)"/> knows it.</summary>
    public string Clip(params IEnumerable<Curve> areas)
    {
        var name = $"{prefix}{names++}";
        Raw($"<clipPath id=\"{name}\">{Areas(areas)}</clipPath>");
        return name;
    }

    /// <summary>All of them as one.</summary>
    public string Areas(IEnumerable<Curve> areas) => $"<path d=\"{string.Concat(areas.Select(area => (area.IsClockwise ? area : area.Back()).Map(Bend)))}\"/>";

    /// <summary>A stroke that swells and ends in points.</summary>
    /// <param name="color">As it is, the one of lines on what is being drawn.</param>
    public void Brush(Curve line, double width, string color = "", double full = 0.4, double start = 0, double end = 0, double opacity = 1)
        => Fill(Swell(line, width, full, start, end), color == "" ? Drawn.Line : color, opacity);

    /// <summary>What such a stroke covers.</summary>
    /// <param name="full">Where it is widest, from 0 to 1.</param>
    /// <param name="start">How much of its width it has there.</param>
    public static Curve Swell(Curve line, double width, double full, double start = 0, double end = 0)
        => Stroke(line, t => width * (t < full
            ? start + (1 - start) * Math.Sin(t / full * Math.PI / 2)
            : end + (1 - end) * Math.Cos((t - full) / (1 - full) * Math.PI / 2)));

    /// <summary>A stroke of the same width all along. Thread of gold glitters on its way.</summary>
    public void Band(Curve line, double width, string color)
    {
        Brush(line, width, color, 0.5, 1, 1);
        if (color != Gold || width < 3 || line.Length < 30) return;
        var dice = new Random((int)line.Length);
        var (light, shade) = (new List<Curve>(), new List<Curve>());
        for (var far = 0.0; far < line.Length - 20; far += 2 * width + 36 * dice.NextDouble())
            (dice.Next(5) < 3 ? light : shade).Add(Swell(line.Part(far / line.Length, Math.Min(1, (far + 2 * width + 34 * dice.NextDouble()) / line.Length), 8), width * 0.5, 0.4));
        Strokes(shade, Lacquer.Gold.Shade, 0.6);
        Strokes(light, Lacquer.Gold.Light, 0.9);
    }

    public static Curve Stroke(Curve line, Func<double, double> width) => line.Beside(t => width(t) / 2).Then(line.Beside(t => -width(t) / 2).Back());

    /// <summary>A fold: a clear edge, behind which the cloth turns away into a stroke of shadow and comes back unseen, and light before it.</summary>
    /// <param name="wide">How far the shadow reaches: to the right of an edge that leads down; less than 0 for the other side.</param>
    /// <param name="isOpen">Whether it opens all along its way, as folds do that end at a hem.</param>
    public void Pleat(Curve edge, double wide, Lacquer cloth, double strength = 1, bool isOpen = false)
    {
        var full = isOpen ? 0.85 : 0.5;
        var (middle, across) = (edge.At(full), edge.Normal(full) * wide);
        double Open(double t) => wide * (isOpen ? Math.Pow(t, 0.8) : Math.Sin(Math.PI * t));
        Fill(Beside(t => 0.95 * Open(t)), cloth.Ember, 0.6 * strength);
        Fill(Beside(t => 0.78 * Open(t)), Along(middle, middle + across * 0.78,
            (0, Lacquer.Mix(cloth.Shade, cloth.Night, cloth.Depth * cloth.Depth), 0.9 * strength), (1, cloth.Shade, 0.8 * strength)));
        if (cloth.Light != "") Fill(Beside(t => -0.4 * Open(t)), cloth.Lit, 0.6 * strength);
        Brush(edge, Math.Min(2.2, 0.8 + Math.Abs(wide) * 0.04), cloth.Line, 0.3, 0, 0.3, 0.2 + 0.55 * Math.Min(1, strength));

        Curve Beside(Func<double, double> far) => edge.Then(edge.Beside(far).Back());
    }

    /// <summary>The band of light that lies across the ridges between folds, and runs out along them as on hair.</summary>
    /// <param name="ridge">By its share of the way across.</param>
    /// <param name="at">Where on their way the light lies.</param>
    /// <param name="isWool">Whether it is broad and soft, and not the narrow gloss of silk.</param>
    public void Shine(Func<double, Curve> ridge, int ridges, double at, double width, Lacquer cloth, bool isWool = false)
    {
        if (cloth.Light == "" || cloth.IsMetal) return;
        Soft(isWool ? 9 : 1, () => Strokes(Enumerable.Range(0, ridges).Select(i =>
        {
            var reach = 0.05 + 0.08 * Math.Abs(Math.Sin(i * 2.3));
            return Swell(ridge((i + 0.5) / ridges).Part(at - reach, at + reach, 16), isWool ? 2 * width : width, 0.5);
        }), Lacquer.Mix(cloth.Lit, cloth.Light, 0.2), 0.75));
    }

    /// <summary>An outline that is lost toward the light and heavy away from it.</summary>
    /// <param name="root">Over how much of its length it fades where it begins and ends.</param>
    public void Outline(Curve line, double width, string color = Line, double root = 0)
        => Trace(line, away => width * (0.05 + 1.1 * Math.Pow(Math.Max(0, Darkness(away)), 1.3)), 0.6, color, 1, root);

    /// <summary>Light on the edge of an area, where that looks the way from which it comes.</summary>
    public void Rim(Curve area, V from, double width, string color, double opacity, double root = 0)
        => Trace(area, away => width * Math.Pow(Math.Max(0, away.X * from.X + away.Y * from.Y), 1.6), 0, color, opacity, root);

    /// <summary>Goes along a line with a brush that presses harder here and there.</summary>
    /// <param name="widthOf">By the way that leads out of what the line goes round.</param>
    /// <param name="outside">How much of the width lies outside of the line.</param>
    void Trace(Curve line, Func<V, double> widthOf, double outside, string color, double opacity, double root = 0)
    {
        var steps = Math.Clamp((int)(line.Length / 6), 24, 260);
        var side = line.IsClockwise ? 1 : -1;
        var ways = Enumerable.Range(0, steps + 1).Select(i => line.Normal((double)i / steps) * side).ToArray();
        var widths = Array.ConvertAll(ways, away => widthOf(away.Turned(turned)));
        Raw($"<path d=\"{Edge(outside)}{Edge(outside - 1)}\" fill=\"{color}\" fill-rule=\"evenodd\" fill-opacity=\"{opacity}\"/>");

        Curve Edge(double share) => new(ways.Select((away, i) => line.At((double)i / steps) + away * (WidthAt(i) * share)));

        // It swells slowly.
        double WidthAt(int i) => (root == 0 ? 1 : Math.Clamp(Math.Min(i, steps - i) / (steps * root), 0, 1)) * (0.8 + 0.3 * Math.Sin(i * 0.19 + steps)) * Enumerable.Range(-4, 9)
            .Average(k => widths[((i + k) % steps + steps) % steps]);
    }

    /// <summary>A piece of anything: colour, what lies on it, light and shadow, and its outline.</summary>
    /// <param name="on">Lies in the shadow, too.</param>
    /// <param name="over">Does not.</param>
    /// <param name="deep">How far the shadow reaches in. What has none worth speaking of is flat.</param>
    /// <param name="edge">How wide the light is.</param>
    /// <param name="root">Over how much of its length the outline fades where it begins and ends.</param>
    public void Piece(Curve area, Lacquer lacquer, double deep = 0, double line = 5, double edge = 3, Action? on = null, Action? over = null, string around = "", double root = 0)
    {
        if (around == "") around = lacquer.Line;
        var before = Drawn;
        Drawn = lacquer;
        var isRound = deep > 4;
        var (low, high) = area.Bounds;
        Fill(area, isRound ? Gradient(Across, lacquer.Wash) : lacquer.IsMetal && lacquer.Light != "" ? Along(low, high, lacquer.Sheen) : lacquer.Color);
        Inside(area, () =>
        {
            // The nearer to her face, the more light lies on it.
            if (isRound && !lacquer.IsMetal) Fill(area, Gradient(FromFace, [(0, lacquer.Lit, 0.6), (0.26, lacquer.Lit, 0)]));
            on?.Invoke();
            if (isRound && !lacquer.IsMetal) Model(area, lacquer, deep);
            else if (deep > 0) Turn(area, new V(-0.7, -0.45) * deep, lacquer.Shade, 0.85 * lacquer.Depth);
            if (lacquer.IsLeather && deep > 4) Polish(area, lacquer.Light);
            over?.Invoke();
            if (isRound) Fill(area, Gradient(FromFace, [(0.32, lacquer.Night, 0), (1, lacquer.Night, 0.42 * lacquer.Depth)]));
            if (lacquer.Light != "") Rim(area, new(-0.72, -0.7), edge * 1.8, Lacquer.Warm(lacquer.Light, 0.2), 0.8, root);
        });
        Drawn = before;
        if (line > 0)
        {
            // The brush cuts corners; a pen goes to their very end. In the light the line is lost.
            if (root == 0) Raw($"<path d=\"{area}\" fill=\"none\" stroke=\"{Gradient(Across, [(0, lacquer.Color, 1), (0.4, around, 1)])}\" stroke-width=\"{line * 0.3:0.#}\"/>");
            Outline(area, line * 0.75, around, root);
        }
        if (lacquer.IsMetal && deep > 0) Glint(area);
    }

    /// <summary>A narrow light a little inside of the edge toward the moon, as on leather that many hands have touched. It breaks off where the edge turns away.</summary>
    void Polish(Curve area, string light)
    {
        var (low, high) = area.Bounds;
        var far = new V(0.6, 0.8).Turned(-turned) * Math.Min(14, 0.2 * Math.Min(high.X - low.X, high.Y - low.Y));
        Rim(area.Map(point => point + far), new(-0.72, -0.7), 9, light, 0.8);
    }

    /// <summary>A spark where polished metal mirrors the moon.</summary>
    void Glint(Curve area)
    {
        var (low, high) = area.Bounds;
        var size = Math.Min(high.X - low.X, high.Y - low.Y);
        if (size < 74) return;
        var at = V.Mix(Enumerable.Range(0, 40).Select(i => area.At(i / 40.0)).MinBy(point => Darkness(point.Turned(turned))), V.Mix(low, high, 0.5), 0.22);
        Star(at, Math.Min(size * 0.32, 16));
    }

    /// <param name="far">How far its long rays reach.</param>
    public void Star(V at, double far)
        => Fill(new(Enumerable.Range(0, 9).Select(i => at + V.Toward(45 * i, i % 2 > 0 ? far * 0.16 : i % 4 > 0 ? far * 0.7 : far))), "#fffdf2");

    /// <summary>Two firm shapes of shadow on the side that is turned away from the moon, and before them a narrow warm one where the light turns.</summary>
    void Model(Curve area, Lacquer lacquer, double deep)
    {
        var (low, high) = area.Bounds;
        var across = Math.Min(high.X - low.X, high.Y - low.Y);
        // On what is large, one more plane holds all its folds together; on a skirt or a monster's face its edge would be a shape of its own.
        if (across > 120)
            Soft(across < 240 ? 1 : 20, () => Turn(area, new V(-0.9, -0.3) * (0.34 * across), Lacquer.Mix(lacquer.Shade, lacquer.Night, 0.3), 0.5 * lacquer.Depth * lacquer.Depth));
        deep = Math.Min(deep * 2, 0.34 * across);
        foreach (var (far, color, opacity) in new[] { (1.2, lacquer.Ember, 0.6), (1, lacquer.Shade, 0.72), (0.36, lacquer.Night, 0.6) })
            Turn(area, new V(-0.85, -0.5) * (deep * far), color, opacity * lacquer.Depth);
    }

    /// <summary>All of one colour, which lie over each other as one.</summary>
    public void Strokes(IEnumerable<Curve> strokes, string color, double opacity)
    {
        var all = string.Concat(strokes.Select(stroke => (stroke.IsClockwise ? stroke : stroke.Back()).Map(Bend)));
        if (all != "") Raw($"<path d=\"{all}\" fill=\"{color}\" fill-opacity=\"{opacity:0.##}\"/>");
    }

    /// <summary>Lets an edge turn away into shadow: what a moved copy of the area leaves uncovered, which the brush makes broader here and there.</summary>
    public void Turn(Curve area, V moved, string color, double opacity)
    {
        moved = moved.Turned(-turned);
        var (low, high) = area.Map(Bend).Bounds;
        var room = new V(1, 1) * (3 * moved.Length);
        var (from, to) = (low - room, high + room);
        Raw($"<path d=\"M{from}H{to.X:0.#}V{to.Y:0.#}H{from.X:0.#}Z{
            area.Map(point => point + moved * (0.9 + 0.25 * Math.Sin(point.X * 0.016 + point.Y * 0.026)))}\" fill=\"{color}\" fill-rule=\"evenodd\" fill-opacity=\"{opacity:0.##}\"/>");
    }

    /// <summary>Skin that turns away from the light: where that ends, blood shines through.</summary>
    /// <param name="fade">What becomes of its colours along the way.</param>
    public void TurnSkin(Curve area, V moved, Lacquer skin, Func<string, string>? fade = null)
    {
        fade ??= static color => color;
        Turn(area, moved * 1.35, fade(skin.Ember), 0.5);
        Turn(area, moved, fade(skin.Shade), 0.8);
    }

    /// <summary>A round spot of colour that fades toward its edge.</summary>
    public void Glow(V at, double across, double down, string color, double opacity)
        => Fill(Curve.Disc(at, across, down), Gradient("", [(0, color, opacity), (0.4, color, opacity * 0.65), (0.75, color, opacity * 0.16), (1, color, 0)], "radial"));

    /// <summary>In place of a colour: it changes on the way from one point to the other.</summary>
    public string Along(V from, V to, params (double At, string Color, double Opacity)[] stops)
    {
        var (start, end) = (Bend(from), Bend(to));
        return Gradient(FormattableString.Invariant($"gradientUnits=\"userSpaceOnUse\" x1=\"{start.X:0}\" y1=\"{start.Y:0}\" x2=\"{end.X:0}\" y2=\"{end.Y:0}\""), stops);
    }

    string Gradient(string way, (double At, string Color, double Opacity)[] stops, string kind = "linear")
    {
        var text = $"{way}>{string.Concat(stops.Select(static stop => FormattableString.Invariant($"<stop offset=\"{stop.At}\" stop-color=\"{stop.Color}\" stop-opacity=\"{stop.Opacity:0.##}\"/>")))}";
        if (!gradients.TryGetValue(kind + text, out var name))
        {
            gradients[kind + text] = name = $"{prefix}{names++}";
            Raw($"<{kind}Gradient id=\"{name}\" {text}</{kind}Gradient>");
        }
        return $"url(#{name})";
    }
}
