using System.Globalization;
using System.Xml.Linq;
using Baker.Sprites;
using SkiaSharp;

namespace Baker.Puppets;

/// <summary>What those need who show some of a drawing by itself.</summary>
static class DrawingPart
{
    // How many units of the drawing lie between two looks for the edges of a part.
    const int Coarseness = 4;

    // So far a ponytail or a spear may reach beyond the paper.
    const int Overhang = 160;

    /// <summary>Whether it is not seen itself but used by others, wherever they stand.</summary>
    public static bool IsReferredTo(XElement element) => element.Name.LocalName is "defs" or "clipPath" or "linearGradient" or "radialGradient";

    /// <summary>Around all that is seen of a drawing; null where that is nothing.</summary>
    public static SKRect? FindEdges(SourceFile file)
    {
        var area = Array.ConvertAll(XDocument.Parse(file.ReadText()).Root!.Attribute("viewBox")!.Value.Split(' '), static text => float.Parse(text, CultureInfo.InvariantCulture));
        var searched = SKRect.Inflate(SKRect.Create(area[0], area[1], area[2], area[3]), Overhang, Overhang);
        // A picture has two pixels for each of its units.
        var small = new Picture(file, "", searched, searched.Width / Coarseness / 2, SKRect.Empty);
        var pixels = Drawing.Draw(file, [small]).Single();
        var (left, top, right, bottom) = (int.MaxValue, int.MaxValue, -1, -1);
        for (var i = 3; i < pixels.Length; i += 4)
        {
            if (pixels[i] == 0) continue;
            var (x, y) = (i / 4 % small.PixelWidth, i / 4 / small.PixelWidth);
            (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x), Math.Max(bottom, y));
        }
        if (right < 0) return null;
        return new SKRect(searched.Left + (left - 1) * Coarseness, searched.Top + (top - 1) * Coarseness, searched.Left + (right + 2) * Coarseness, searched.Top + (bottom + 2) * Coarseness);
    }
}
