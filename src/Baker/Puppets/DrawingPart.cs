using System.Xml.Linq;
using Baker.Models;
using Baker.Sprites;
using SkiaSharp;

namespace Baker.Puppets;

/// <summary>Helpers for showing only a part of an SVG drawing.</summary>
static class DrawingPart
{
    // Precision of the rectangle that FindBounds returns, in drawing units.
    const int Precision = 4;

    // How far a ponytail or a spear can reach beyond the artboard, in drawing units.
    const int Overhang = 160;

    /// <summary>
    /// Returns true for elements that are invisible themselves, such as gradients. Visible elements anywhere in the drawing can refer to them.
    /// </summary>
    public static bool IsDefinition(XElement element) => element.Name.LocalName is "defs" or "clipPath" or "linearGradient" or "radialGradient";

    /// <summary>Returns the area that the attribute "viewBox" of a drawing or view describes, in drawing units.</summary>
    public static SKRect AreaOf(XElement element) => AttributeReader.ReadRequired<float[]>(element, "viewBox") is [var x, var y, var width, var height]
        ? SKRect.Create(x, y, width, height) : throw new SourceError(element, "The viewBox must have four numbers.");

    /// <summary>Returns the smallest rectangle around everything that is visible in a drawing, in drawing units. Null if nothing is visible.</summary>
    public static SKRect? FindBounds(SourceFile file)
    {
        var searched = SKRect.Inflate(AreaOf(file.ReadXml()), Overhang, Overhang);
        // Sprites have two pixels per unit, so divide the width by 2.
        var small = new SpriteDefinition(file, "", searched, searched.Width / Precision / 2, SKRect.Empty);
        var pixels = Drawing.Draw(file, [small]).Single();
        var (left, top, right, bottom) = (int.MaxValue, int.MaxValue, -1, -1);
        for (var i = 3; i < pixels.Length; i += 4)
        {
            if (pixels[i] == 0) continue;
            var (x, y) = (i / 4 % small.PixelWidth, i / 4 / small.PixelWidth);
            (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x), Math.Max(bottom, y));
        }
        if (right < 0) return null;
        return new SKRect(searched.Left + (left - 1) * Precision, searched.Top + (top - 1) * Precision, searched.Left + (right + 2) * Precision, searched.Top + (bottom + 2) * Precision);
    }
}
