/*
 * Turns SVG files into sprites in two steps. Read validates the XML and describes each sprite
 * without rendering it; Draw later takes such descriptions and yields their pixels in the same
 * order. Both start from the file's text, but only Read checks references and attributes, so Draw
 * relies on definitions that Read made from the same file. Draw runs lazily: each picture is
 * rendered when the caller asks for it.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Baker.Models;
using SkiaSharp;
using Svg;
using Svg.Skia;

namespace Baker.Sprites;

/// <summary>
/// Reads and renders SVG files. Each &lt;view&gt; element in a file becomes a sprite. The whole drawing becomes a sprite, too, if it has no views or if its
/// root element has a width.
/// </summary>
static partial class Drawing
{
    public static SpriteDefinition[] Read(SourceFile file)
    {
        var root = file.ReadXml();
        CheckReferences(root);

        var sprites = root.Elements().Where(element => element.Name.LocalName == "view")
            .Select(view => CreateSprite(file, view, $"{file.Name}_{view.Attribute("id")?.Value}", "data-width")).ToList();
        // Without views, the root must have a width, because CreateSprite throws if the attribute
        // is missing.
        if (sprites.Count == 0 || root.Attribute("width") is not null) sprites.Add(CreateSprite(file, root, file.Name, "width"));
        return [.. sprites];
    }

    /// <summary>Renders sprites from one file. Pixels have four bytes: red, green, blue and alpha. The colors are multiplied by alpha.</summary>
    public static IEnumerable<byte[]> Draw(SourceFile file, IEnumerable<SpriteDefinition> pictures)
    {
        var (all, viewBox) = Open(file, null);
        using var closing = all;
        var style = PaintingStyle.Of(file);
        foreach (var sprite in pictures)
        {
            // Hidden groups need a separate rendering of the file. Sprites without a group list
            // share the drawing opened above.
            using var visibleGroups = sprite.Groups is null ? null : Open(file, sprite.Groups).Drawing;
            using var bitmap = new SKBitmap(new SKImageInfo(sprite.PixelWidth, sprite.PixelHeight, SKColorType.Rgba8888, SKAlphaType.Premul));
            using var canvas = new SKCanvas(bitmap);
            canvas.Clear(SKColors.Transparent);
            // The canvas applies the translation to points first, then the scale. The picture has
            // the corner of the view box at 0. With MinX -50 and an area from 10 to 110, x = 10
            // lies at 60 in the picture; the translation of -60 moves it to 0, and 300 pixels for
            // 100 units scale it by 3.
            canvas.Scale(sprite.PixelWidth / sprite.Area.Width, sprite.PixelHeight / sprite.Area.Height);
            canvas.Translate(viewBox.MinX - sprite.Area.Left, viewBox.MinY - sprite.Area.Top);
            canvas.DrawPicture((visibleGroups ?? all).Picture);
            canvas.Flush();
            if (SoftLight.AppliesTo(file)) SoftLight.Apply(bitmap);
            // A style for the file wins over one for the sprite; with neither, the brushes are
            // skipped. They come after the soft light because they take their colors from the
            // finished bitmap.
            if ((style ?? PaintingStyle.Of(sprite)) is { } painting) Brushwork.Paint(bitmap, sprite.PixelWidth / sprite.Area.Width, painting);
            yield return bitmap.Bytes;
        }
    }

    /// <summary>Opens a drawing at the size of its view box.</summary>
    /// <param name="groups">IDs of the visible groups, separated by spaces; null for all.</param>
    static (SKSvg Drawing, SvgViewBox Area) Open(SourceFile file, string? groups)
    {
        var text = SoftLight.AppliesTo(file) ? SoftLight.ThinOutline(file.ReadText()) : file.ReadText();
        if (groups is not null)
        {
            var root = XElement.Parse(text);
            MaskTexture.ShowOnly(root, groups.Split(' '));
            // Formatting would add white space between elements, which can show up inside SVG
            // text.
            text = root.ToString(SaveOptions.DisableFormatting);
        }
        // One drawing unit must be one unit of the picture, because Draw calculates its scale from
        // view box units. A width on the root, which Read uses as the sprite's width, would
        // otherwise change the size here.
        var document = SvgDocument.FromSvg<SvgDocument>(text);
        (document.Width, document.Height) = (document.ViewBox.Width, document.ViewBox.Height);
        var drawing = new SKSvg();
        if (drawing.FromSvgDocument(document) is null) throw new SourceError(file, 0, "This SVG file cannot be rendered.");
        return (drawing, document.ViewBox);
    }

    static SpriteDefinition CreateSprite(SourceFile file, XElement element, string key, string widthName)
    {
        var area = Numbers("viewBox", 4);
        // The negated comparison also rejects NaN, which float.TryParse accepts.
        if (!(area[2] > 0 && area[3] > 0)) throw Wrong("viewBox", "an area");
        var width = Numbers(widthName, 1)[0];
        if (!(width > 0)) throw Wrong(widthName, "a width");
        var slices = element.Attribute("data-slices") is null ? new float[4] : Numbers("data-slices", 4);
        return new SpriteDefinition(file, key, SKRect.Create(area[0], area[1], area[2], area[3]), width,
            new SKRect(slices[0], slices[1], slices[2], slices[3])) { Groups = element.Attribute("data-groups")?.Value, Brush = element.Attribute("data-brush")?.Value };

        // Reads exactly the given count of numbers, separated by spaces: "0 0 64 32" gives four. A
        // missing attribute gives zero words and so fails the count. The invariant culture keeps
        // the dot as decimal separator on every computer.
        float[] Numbers(string name, int count)
        {
            var words = element.Attribute(name)?.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
            var numbers = new float[words.Length];
            for (var i = 0; i < words.Length; i++)
                if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) throw Wrong(name, $"{count} numbers");
            return numbers.Length == count ? numbers : throw Wrong(name, $"{count} numbers");
        }

        SourceError Wrong(string name, string expected) => new(element, $"<{element.Name.LocalName}> needs {expected} as {name}.");
    }

    /// <summary>Checks that all referenced IDs exist. Without this check, the elements would just be missing in the sprite.</summary>
    static void CheckReferences(XElement root)
    {
        // Collect all IDs first, since an element can refer to one that comes later in the file.
        var ids = root.DescendantsAndSelf().Select(element => element.Attribute("id")?.Value).ToHashSet();
        foreach (var element in root.DescendantsAndSelf())
            foreach (var attribute in element.Attributes())
                if (Reference().Match($"{attribute.Name.LocalName}={attribute.Value}") is { Success: true } match && !ids.Contains(match.Groups[1].Value))
                    throw new SourceError(element, $"There is no \"{match.Groups[1].Value}\" in this drawing.");
    }

    /// <summary>
    /// Matches text built as name=value: "fill=url(#sky)" gives "sky". The href part must be at the
    /// start, so it fits only an attribute with that local name, with or without a namespace
    /// prefix; url( can be anywhere, such as within a style. Links without # are not checked.
    /// </summary>
    [GeneratedRegex(@"(?:^href=|url\()#([^)]+)")]
    private static partial Regex Reference();
}
