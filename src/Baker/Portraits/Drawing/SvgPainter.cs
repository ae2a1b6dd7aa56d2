using System.Globalization;
using System.Text;

namespace Baker.Portraits;

/// <summary>
/// Draws the shapes of a portrait as SVG. The light comes from the upper left. Shapes get gradients from warm to cool colors, shadows with a warm line at their
/// edge, and thin outlines that fade toward the light.
/// </summary>
/// <param name="prefix">Prefix for the IDs of gradients and clip paths, so that several drawings can be combined.</param>
sealed class SvgPainter(string prefix)
{
    public const string OutlineColor = "#1a1733", Gold = "#e8b440";

    /// <summary>Color of cast shadows.</summary>
    public const string ShadowColor = "#25114a";

    /// <summary>Fill with the cloth pattern, used in place of a color.</summary>
    public const string ClothPattern = "url(#cloth)";

    /// <summary>
    /// Available blur radii, in drawing units. Every drawing contains a filter for each of them, because parts of other drawings that use them can be added
    /// later.
    /// </summary>
    static readonly int[] blurRadii = [1, 3, 5, 9, 20];

    readonly StringBuilder shapes = new(), definitions = new();

    /// <summary>IDs of the gradients in the current group. The keys are the SVG texts that define the gradients.</summary>
    Dictionary<string, string> gradients = [];
    int idCount;

    /// <summary>
    /// Rotation of the shapes that are being drawn, in degrees clockwise. The light must not rotate with them, so its direction is corrected by this angle.
    /// </summary>
    double rotation;

    /// <summary>Colors of the shape that is being drawn.</summary>
    public MaterialColors Material { get; private set; } = MaterialColors.Ink;

    /// <summary>Line from the lit side of a shape to its shadow side, as SVG attributes for gradients.</summary>
    string LightToShadow
    {
        get
        {
            var half = new V(0.5, 0.2).Rotated(-rotation);
            return FormattableString.Invariant($"x1=\"{0.5 - half.X:0.##}\" y1=\"{0.5 - half.Y:0.##}\" x2=\"{0.5 + half.X:0.##}\" y2=\"{0.5 + half.Y:0.##}\"");
        }
    }

    /// <summary>Line from the face to the feet, as SVG attributes for gradients. Clothes near the face are brighter.</summary>
    const string FaceToFeet = "gradientUnits=\"userSpaceOnUse\" x1=\"330\" y1=\"400\" x2=\"760\" y2=\"1640\"";

    /// <summary>The definitions and shapes, as SVG text.</summary>
    public string Svg => $"{Definitions}\n{shapes}";

    /// <summary>The definitions that shapes refer to, such as patterns and blur filters.</summary>
    public string Definitions => $"<defs>{definitions}{string.Concat(blurRadii.Select(BlurFilter))}</defs>";

    /// <summary>The shapes without the definitions, as SVG text.</summary>
    public string Shapes => shapes.ToString();

    /// <summary>Returns a blur filter as SVG text. A larger radius needs a larger margin around the shape.</summary>
    /// <param name="radius">Blur radius, in drawing units.</param>
    static string BlurFilter(int radius)
    {
        var margin = Math.Max(0.5, radius / 10.0);
        return FormattableString.Invariant($"<filter id=\"soft{radius}\" x=\"{-margin}\" y=\"{-margin}\" width=\"{1 + 2 * margin}\" height=\"{
            1 + 2 * margin}\" color-interpolation-filters=\"sRGB\"><feGaussianBlur stdDeviation=\"{radius}\"/></filter>");
    }

    /// <summary>Returns how far a direction points away from the light: 1 is directly away from it, -1 directly toward it.</summary>
    /// <param name="direction">A unit vector.</param>
    public static double Darkness(V direction) => direction.X * 0.55 + direction.Y * 0.83;

    public void Group(string id, Action draw, string transform = "", bool isHidden = false)
    {
        shapes.Append($"<g{(id == "" ? "" : $" id=\"{id}\"")}{(transform == "" ? "" : $" transform=\"{transform}\"")}{(isHidden ? " display=\"none\"" : "")}>");
        // A group with an ID can be copied to another drawing. So it must contain its own gradients and can't use those of other groups.
        var outer = gradients;
        if (id != "") gradients = [];
        draw();
        gradients = outer;
        shapes.Append("</g>\n");
    }

    /// <summary>Draws transparent shapes.</summary>
    /// <param name="transparency">Transparency from 0 (opaque) to 1 (invisible).</param>
    public void Transparent(double transparency, Action draw)
    {
        Append($"<g opacity=\"{1 - transparency}\">");
        draw();
        Append($"</g>");
    }

    /// <summary>Draws shapes with blurred edges.</summary>
    /// <param name="radius">Blur radius, one of <see cref="blurRadii"/>.</param>
    public void Blurred(int radius, Action draw)
    {
        Append($"<g filter=\"url(#soft{radius})\">");
        draw();
        Append($"</g>");
    }

    /// <summary>
    /// Draws shapes at another position, with a rotation. Their points are not moved by <see cref="Warp"/>. The light still comes from the upper left.
    /// </summary>
    /// <param name="degrees">Rotation in degrees clockwise.</param>
    public void Transformed(V at, double degrees, Action draw, double scale = 1, bool mirror = false)
    {
        var (bend, before) = (Warp, rotation);
        (Warp, rotation) = (static point => point, rotation + degrees);
        Group("", draw, FormattableString.Invariant($"translate({at}) rotate({degrees}) scale({(mirror ? -scale : scale)} {scale})"));
        (Warp, rotation) = (bend, before);
    }

    /// <summary>Moves each point of the curves that are drawn, for example to the posture of the body.</summary>
    public Func<V, V> Warp { get; set; } = static point => point;

    public void Append(FormattableString svg)
        => shapes.AppendFormat(CultureInfo.InvariantCulture, svg.Format, Array.ConvertAll(svg.GetArguments(), part => part is Curve curve ? curve.Map(Warp) : part));

    /// <summary>Adds a definition that shapes can refer to, such as a clip path.</summary>
    public void Define(FormattableString svg) => definitions.Append(svg.ToString(CultureInfo.InvariantCulture));

    public void Fill(Curve area, string color, double opacity = 1)
    {
        if (opacity < 1) Append($"<path d=\"{area}\" fill=\"{color}\" fill-opacity=\"{opacity:0.##}\"/>");
        else Append($"<path d=\"{area}\" fill=\"{color}\"/>");
    }

    /// <summary>Draws the shadow of a shape. The greater the distance between shape and shadow, the softer the shadow.</summary>
    /// <param name="right">Distance to the right of the shape, in drawing units.</param>
    /// <param name="down">Distance below the shape, in drawing units.</param>
    public void CastShadow(Curve area, double right, double down, string color, double opacity = 1)
    {
        var way = new V(right, down).Rotated(-rotation);
        Blurred(NearestBlurRadius(way.Length * 0.08), () => Fill(area.Map(point => point + way), color, opacity));
    }

    static int NearestBlurRadius(double far) => blurRadii.MinBy(blur => Math.Abs(blur - far));

    /// <summary>Draws shapes that are visible only inside an area.</summary>
    public void Clipped(Curve area, Action draw) => Clipped(DefineClip(area), draw);

    /// <summary>Draws shapes that are visible only inside a clip path.</summary>
    /// <param name="clip">Id of the clip path, as returned by <see cref="DefineClip"/>.</param>
    public void Clipped(string clip, Action draw)
    {
        Append($"<g clip-path=\"url(#{clip})\">");
        draw();
        Append($"</g>");
    }

    /// <summary>Defines a clip path from several areas, and returns its id.</summary>
    public string DefineClip(params IEnumerable<Curve> areas)
    {
        var name = $"{prefix}{idCount++}";
        Append($"<clipPath id=\"{name}\">{PathOf(areas)}</clipPath>");
        return name;
    }

    /// <summary>
    /// Returns an SVG path element that contains all areas. All outlines go clockwise, so that SVG also fills the parts where the areas overlap.
    /// </summary>
    public string PathOf(IEnumerable<Curve> areas) => $"<path d=\"{string.Concat(areas.Select(area => (area.IsClockwise ? area : area.Reversed()).Map(Warp)))}\"/>";

    /// <summary>Draws a stroke that is wide in the middle and thin at its ends.</summary>
    /// <param name="color">Color of the stroke; empty to use the outline color of the current shape.</param>
    /// <param name="widest">Position of the widest point, from 0 (start) to 1 (end).</param>
    /// <param name="start">Width at the start, as a fraction of the full width.</param>
    /// <param name="end">Width at the end, as a fraction of the full width.</param>
    public void Brush(Curve line, double width, string color = "", double widest = 0.4, double start = 0, double end = 0, double opacity = 1)
        => Fill(BrushShape(line, width, widest, start, end), color == "" ? Material.Outline : color, opacity);

    /// <summary>Returns the outline of a stroke that is wide in the middle and thin at its ends.</summary>
    /// <param name="widest">Position of the widest point, from 0 (start) to 1 (end).</param>
    /// <param name="start">Width at the start, as a fraction of the full width.</param>
    /// <param name="end">Width at the end, as a fraction of the full width.</param>
    public static Curve BrushShape(Curve line, double width, double widest, double start = 0, double end = 0)
        => StripShape(line, t => width * (t < widest
            ? start + (1 - start) * Math.Sin(t / widest * Math.PI / 2)
            : end + (1 - end) * Math.Cos((t - widest) / (1 - widest) * Math.PI / 2)));

    /// <summary>Draws a stroke of constant width. A golden stroke gets random bright and dark spots, as metal thread has.</summary>
    public void Band(Curve line, double width, string color)
    {
        Brush(line, width, color, 0.5, 1, 1);
        if (color != Gold || width < 3 || line.Length < 30) return;
        var random = new Random((int)line.Length);
        var (light, shade) = (new List<Curve>(), new List<Curve>());
        for (var position = 0.0; position < line.Length - 20; position += 2 * width + 36 * random.NextDouble())
            (random.Next(5) < 3 ? light : shade).Add(BrushShape(line.Part(position / line.Length, Math.Min(1, (position + 2 * width + 34 * random.NextDouble()) / line.Length), 8), width * 0.5, 0.4));
        FillAll(shade, MaterialColors.Gold.Shade, 0.6);
        FillAll(light, MaterialColors.Gold.Light, 0.9);
    }

    public static Curve StripShape(Curve line, Func<double, double> width) => line.Beside(t => width(t) / 2).Then(line.Beside(t => -width(t) / 2).Reversed());

    /// <summary>Draws a fold in cloth: a sharp edge with a shadow on one side and light on the other.</summary>
    /// <param name="width">
    /// Width of the shadow, in drawing units. Positive values are on the left of the edge, seen from its start; negative values on the right.
    /// </param>
    /// <param name="isOpen">True if the fold gets wider until its end, as at a hem. False if it ends in a point.</param>
    public void Fold(Curve edge, double width, MaterialColors cloth, double strength = 1, bool isOpen = false)
    {
        var full = isOpen ? 0.85 : 0.5;
        var (middle, across) = (edge.At(full), edge.Normal(full) * width);
        double Open(double t) => width * (isOpen ? Math.Pow(t, 0.8) : Math.Sin(Math.PI * t));
        Fill(Beside(t => 0.95 * Open(t)), cloth.ShadowEdge, 0.6 * strength);
        Fill(Beside(t => 0.78 * Open(t)), LinearGradient(middle, middle + across * 0.78,
            (0, MaterialColors.Mix(cloth.Shade, cloth.DarkestShadow, cloth.ShadowStrength * cloth.ShadowStrength), 0.9 * strength), (1, cloth.Shade, 0.8 * strength)));
        if (cloth.Light != "") Fill(Beside(t => -0.4 * Open(t)), cloth.Lit, 0.6 * strength);
        Brush(edge, Math.Min(2.2, 0.8 + Math.Abs(width) * 0.04), cloth.Outline, 0.3, 0, 0.3, 0.2 + 0.55 * Math.Min(1, strength));

        Curve Beside(Func<double, double> distance) => edge.Then(edge.Beside(distance).Reversed());
    }

    /// <summary>Draws a highlight across the ridges between folds or strands. On each ridge, it ends in a point.</summary>
    /// <param name="ridge">Returns the line of a ridge. 0 is the first ridge, 1 the last one.</param>
    /// <param name="ridges">Number of ridges.</param>
    /// <param name="at">Position of the highlight on the ridges, from 0 (start) to 1 (end).</param>
    /// <param name="isWool">True for the wide, soft highlight of wool; false for the narrow one of silk.</param>
    public void Highlight(Func<double, Curve> ridge, int ridges, double at, double width, MaterialColors cloth, bool isWool = false)
    {
        if (cloth.Light == "" || cloth.IsMetal) return;
        Blurred(isWool ? 9 : 1, () => FillAll(Enumerable.Range(0, ridges).Select(i =>
        {
            var reach = 0.05 + 0.08 * Math.Abs(Math.Sin(i * 2.3));
            return BrushShape(ridge((i + 0.5) / ridges).Part(at - reach, at + reach, 16), isWool ? 2 * width : width, 0.5);
        }), MaterialColors.Mix(cloth.Lit, cloth.Light, 0.2), 0.75));
    }

    /// <summary>Draws an outline that is thin on the lit side and thick on the shadow side.</summary>
    /// <param name="fade">Fraction of the length over which the line fades in at its start and out at its end.</param>
    public void Outline(Curve line, double width, string color = OutlineColor, double fade = 0)
        => VaryingLine(line, away => width * (0.05 + 1.1 * Math.Pow(Math.Max(0, Darkness(away)), 1.3)), 0.6, color, 1, fade);

    /// <summary>Draws light on those edges of an area that face the light.</summary>
    /// <param name="from">Direction toward the light, as a unit vector.</param>
    /// <param name="fade">Fraction of the outline over which the light fades in at its start and out at its end.</param>
    public void EdgeLight(Curve area, V from, double width, string color, double opacity, double fade = 0)
        => VaryingLine(area, away => width * Math.Pow(Math.Max(0, away.X * from.X + away.Y * from.Y), 1.6), 0, color, opacity, fade);

    /// <summary>Draws a line along the outline of a shape. Its width varies.</summary>
    /// <param name="widthOf">Returns the width at a point of the outline. It gets the direction that leads out of the shape there, as a unit vector.</param>
    /// <param name="outside">Fraction of the line's width that lies outside of the shape.</param>
    void VaryingLine(Curve line, Func<V, double> widthOf, double outside, string color, double opacity, double fade = 0)
    {
        var steps = Math.Clamp((int)(line.Length / 6), 24, 260);
        var side = line.IsClockwise ? 1 : -1;
        var ways = Enumerable.Range(0, steps + 1).Select(i => line.Normal((double)i / steps) * side).ToArray();
        var widths = Array.ConvertAll(ways, away => widthOf(away.Rotated(rotation)));
        Append($"<path d=\"{Edge(outside)}{Edge(outside - 1)}\" fill=\"{color}\" fill-rule=\"evenodd\" fill-opacity=\"{opacity}\"/>");

        Curve Edge(double share) => new(ways.Select((away, i) => line.At((double)i / steps) + away * (WidthAt(i) * share)));

        // Returns the width at a point of the outline. It is the average of nearby widths, so that it changes slowly.
        double WidthAt(int i) => (fade == 0 ? 1 : Math.Clamp(Math.Min(i, steps - i) / (steps * fade), 0, 1)) * (0.8 + 0.3 * Math.Sin(i * 0.19 + steps)) * Enumerable.Range(-4, 9)
            .Average(k => widths[((i + k) % steps + steps) % steps]);
    }

    /// <summary>Draws a shape with its color, light, shadow, details and outline.</summary>
    /// <param name="shadowWidth">Width of the shadow, in drawing units. Up to 4, the shape looks flat.</param>
    /// <param name="outlineWidth">Width of the outline, in drawing units; 0 for none.</param>
    /// <param name="lightWidth">Width of the light on the edge, in drawing units.</param>
    /// <param name="below">Draws details below the shadow.</param>
    /// <param name="above">Draws details above the shadow.</param>
    /// <param name="outlineColor">Color of the outline; empty to use the outline color of the material.</param>
    /// <param name="fade">Fraction of the outline over which it fades in at its start and out at its end.</param>
    public void Shape(Curve area, MaterialColors material, double shadowWidth = 0, double outlineWidth = 5, double lightWidth = 3, Action? below = null, Action? above = null,
        string outlineColor = "", double fade = 0)
    {
        if (outlineColor == "") outlineColor = material.Outline;
        var before = Material;
        Material = material;
        var isRound = shadowWidth > 4;
        var (low, high) = area.Bounds;
        Fill(area, isRound ? Gradient(LightToShadow, material.RoundGradient) : material.IsMetal && material.Light != "" ? LinearGradient(low, high, material.FlatMetalGradient) : material.Base);
        Clipped(area, () =>
        {
            // Make clothes brighter near the face.
            if (isRound && !material.IsMetal) Fill(area, Gradient(FaceToFeet, [(0, material.Lit, 0.6), (0.26, material.Lit, 0)]));
            below?.Invoke();
            if (isRound && !material.IsMetal) ShadeVolume(area, material, shadowWidth);
            else if (shadowWidth > 0) ShadeEdge(area, new V(-0.7, -0.45) * shadowWidth, material.Shade, 0.85 * material.ShadowStrength);
            if (material.IsLeather && shadowWidth > 4) LeatherHighlight(area, material.Light);
            above?.Invoke();
            if (isRound) Fill(area, Gradient(FaceToFeet, [(0.32, material.DarkestShadow, 0), (1, material.DarkestShadow, 0.42 * material.ShadowStrength)]));
            if (material.Light != "") EdgeLight(area, new(-0.72, -0.7), lightWidth * 1.8, MaterialColors.InLanternLight(material.Light, 0.2), 0.8, fade);
        });
        Material = before;
        if (outlineWidth > 0)
        {
            // The outline of varying width ends before sharp corners, so also draw a thin line, which reaches them.
            if (fade == 0)
                Append($"<path d=\"{area}\" fill=\"none\" stroke=\"{Gradient(LightToShadow, [(0, material.Base, 1), (0.4, outlineColor, 1)])}\" stroke-width=\"{outlineWidth * 0.3:0.#}\"/>");
            Outline(area, outlineWidth * 0.75, outlineColor, fade);
        }
        if (material.IsMetal && shadowWidth > 0) MetalStar(area);
    }

    /// <summary>Draws a narrow highlight along the lit edge, a little inside of the shape, as on worn leather.</summary>
    void LeatherHighlight(Curve area, string light)
    {
        var (low, high) = area.Bounds;
        var far = new V(0.6, 0.8).Rotated(-rotation) * Math.Min(14, 0.2 * Math.Min(high.X - low.X, high.Y - low.Y));
        EdgeLight(area.Map(point => point + far), new(-0.72, -0.7), 9, light, 0.8);
    }

    /// <summary>Draws a star-shaped reflection on a large piece of metal. Does nothing for a small one.</summary>
    void MetalStar(Curve area)
    {
        var (low, high) = area.Bounds;
        var size = Math.Min(high.X - low.X, high.Y - low.Y);
        if (size < 74) return;
        var at = V.Mix(Enumerable.Range(0, 40).Select(i => area.At(i / 40.0)).MinBy(point => Darkness(point.Rotated(rotation))), V.Mix(low, high, 0.5), 0.22);
        Star(at, Math.Min(size * 0.32, 16));
    }

    /// <summary>Draws a star with eight rays.</summary>
    /// <param name="longestRay">Length of the longest rays, in drawing units.</param>
    public void Star(V at, double longestRay)
        => Fill(new(Enumerable.Range(0, 9).Select(i => at + V.FromDirection(45 * i, i % 2 > 0 ? longestRay * 0.16 : i % 4 > 0 ? longestRay * 0.7 : longestRay))), "#fffdf2");

    /// <summary>Draws a shadow in two steps on the side that is away from the light, with a narrow warm line at its edge.</summary>
    void ShadeVolume(Curve area, MaterialColors material, double shadowWidth)
    {
        var (low, high) = area.Bounds;
        var across = Math.Min(high.X - low.X, high.Y - low.Y);
        // Give a large shape one more shadow, which connects the shadows of its folds. On the largest shapes, it is very soft, because a sharp edge would be
        // too visible.
        if (across > 120)
            Blurred(across < 240 ? 1 : 20, () => ShadeEdge(area, new V(-0.9, -0.3) * (0.34 * across), MaterialColors.Mix(material.Shade, material.DarkestShadow, 0.3),
                0.5 * material.ShadowStrength * material.ShadowStrength));
        shadowWidth = Math.Min(shadowWidth * 2, 0.34 * across);
        foreach (var (widthFactor, color, opacity) in new[] { (1.2, material.ShadowEdge, 0.6), (1, material.Shade, 0.72), (0.36, material.DarkestShadow, 0.6) })
            ShadeEdge(area, new V(-0.85, -0.5) * (shadowWidth * widthFactor), color, opacity * material.ShadowStrength);
    }

    /// <summary>Fills several shapes with one color. Where transparent shapes overlap, the color doesn't become darker.</summary>
    public void FillAll(IEnumerable<Curve> strokes, string color, double opacity)
    {
        var all = string.Concat(strokes.Select(stroke => (stroke.IsClockwise ? stroke : stroke.Reversed()).Map(Warp)));
        if (all != "") Append($"<path d=\"{all}\" fill=\"{color}\" fill-opacity=\"{opacity:0.##}\"/>");
    }

    /// <summary>
    /// Draws a shadow along those edges of an area that are away from the light. Imagine a copy of the area that is moved by <paramref name="offset"/>: the
    /// shadow is the part of the area that the copy does not cover.
    /// </summary>
    /// <param name="offset">Vector from the area to its copy, in drawing units.</param>
    public void ShadeEdge(Curve area, V offset, string color, double opacity)
    {
        offset = offset.Rotated(-rotation);
        var (low, high) = area.Map(Warp).Bounds;
        var margin = new V(1, 1) * (3 * offset.Length);
        var (from, to) = (low - margin, high + margin);
        Append($"<path d=\"M{from}H{to.X:0.#}V{to.Y:0.#}H{from.X:0.#}Z{
            area.Map(point => point + offset * (0.9 + 0.25 * Math.Sin(point.X * 0.016 + point.Y * 0.026)))}\" fill=\"{color}\" fill-rule=\"evenodd\" fill-opacity=\"{opacity:0.##}\"/>");
    }

    /// <summary>Draws a shadow on skin, along those edges of an area that are away from the light. The shadow has a red line at its edge.</summary>
    /// <param name="offset">Direction and width of the shadow, as for <see cref="ShadeEdge"/>.</param>
    /// <param name="fade">Converts each color to a fill, such as a gradient. Null for plain colors.</param>
    public void ShadeSkin(Curve area, V offset, MaterialColors skin, Func<string, string>? fade = null)
    {
        fade ??= static color => color;
        ShadeEdge(area, offset * 1.35, fade(skin.ShadowEdge), 0.5);
        ShadeEdge(area, offset, fade(skin.Shade), 0.8);
    }

    /// <summary>Draws an ellipse whose color fades toward its edge.</summary>
    public void Glow(V at, double across, double down, string color, double opacity)
        => Fill(Curve.Ellipse(at, across, down), Gradient("", [(0, color, opacity), (0.4, color, opacity * 0.65), (0.75, color, opacity * 0.16), (1, color, 0)], "radial"));

    /// <summary>Returns a fill with a gradient between two points.</summary>
    public string LinearGradient(V from, V to, params (double At, string Color, double Opacity)[] stops)
    {
        var (start, end) = (Warp(from), Warp(to));
        return Gradient(FormattableString.Invariant($"gradientUnits=\"userSpaceOnUse\" x1=\"{start.X:0}\" y1=\"{start.Y:0}\" x2=\"{end.X:0}\" y2=\"{end.Y:0}\""), stops);
    }

    string Gradient(string line, (double At, string Color, double Opacity)[] stops, string kind = "linear")
    {
        var text = $"{line}>{string.Concat(stops.Select(static stop => FormattableString.Invariant($"<stop offset=\"{stop.At}\" stop-color=\"{stop.Color}\" stop-opacity=\"{stop.Opacity:0.##}\"/>")))}";
        if (!gradients.TryGetValue(kind + text, out var name))
        {
            gradients[kind + text] = name = $"{prefix}{idCount++}";
            Append($"<{kind}Gradient id=\"{name}\" {text}</{kind}Gradient>");
        }
        return $"url(#{name})";
    }
}
