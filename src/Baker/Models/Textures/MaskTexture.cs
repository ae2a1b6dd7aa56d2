using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Baker.Models;

/// <summary>
/// Paints the face texture of an enemy's mask from its SVG drawing. It has 4 × 4 expressions like those of companions, but a carved face only opens and closes
/// its eyes.
/// </summary>
static class MaskTexture
{
    const int cell = 256;

    /// <summary>Expressions in which companions close their eyes.</summary>
    static readonly Expression[] closedEyes = [Expression.Glad, Expression.Blinking, Expression.Hurt, Expression.Grieving, Expression.Asleep];

    static readonly string[] definitions = ["defs", "clipPath", "linearGradient", "radialGradient", "pattern", "style"];

    public static ModelBundle.TextureImage Paint(Mask mask, string drawing)
    {
        using var canvas = new Canvas(cell * 4, cell * 4);
        using var open = Read(drawing, mask.Groups.Split(' '), eyesClosed: false);
        using var closed = Read(drawing, mask.Groups.Split(' '), eyesClosed: true);
        for (var i = 0; i < 16; i++)
        {
            canvas.Skia.Save();
            canvas.Skia.Translate(i % 4 * cell, i / 4 * cell);
            canvas.Skia.ClipRect(new SKRect(0, 0, cell, cell));
            canvas.Skia.Scale(cell / mask.Area[2], cell / mask.Area[3]);
            canvas.Skia.Translate(-mask.Area[0], -mask.Area[1]);
            canvas.Skia.DrawPicture((closedEyes.Contains((Expression)i) ? closed : open).Picture);
            canvas.Skia.Restore();
        }
        return new ModelBundle.TextureImage(cell * 4, cell * 4, canvas.Finish());
    }

    /// <summary>Loads only the given groups of a drawing, with open or closed eyes.</summary>
    static SKSvg Read(string drawing, string[] groups, bool eyesClosed)
    {
        var root = XElement.Parse(drawing);
        ShowOnly(root, groups);
        foreach (var element in root.Descendants())
        {
            var id = element.Attribute("id")?.Value ?? "";
            if (id.StartsWith("eyes-")) element.SetAttributeValue("display", id.StartsWith("eyes-closed") == eyesClosed ? null : "none");
        }
        return Canvas.Read(root.ToString(SaveOptions.DisableFormatting));
    }

    /// <summary>Hides all elements outside of the given groups. They are not removed, because visible elements can refer to them.</summary>
    internal static void ShowOnly(XElement parent, string[] groups)
    {
        foreach (var element in parent.Elements())
        {
            if (definitions.Contains(element.Name.LocalName) || IsOne(element)) continue;
            if (element.Descendants().Any(IsOne)) ShowOnly(element, groups);
            else element.SetAttributeValue("display", "none");
        }

        bool IsOne(XElement element) => groups.Contains(element.Attribute("id")?.Value);
    }
}
