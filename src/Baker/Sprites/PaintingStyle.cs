using System.Text.RegularExpressions;

namespace Baker.Sprites;

/// <summary>The painting style of a drawing. The attribute "data-brush" of the drawing names it.</summary>
/// <param name="Brushes">Width of each brush, length of its strokes, and distance between them, in drawing units.</param>
/// <param name="Variety">How much the colors of strokes differ within an area of one color. 1 is strong.</param>
/// <param name="Boldness">How far strokes go over the borders of areas. 1 is far.</param>
sealed partial record PaintingStyle((float Width, float Length, float Apart)[] Brushes, float Variety, float Boldness)
{
    static readonly PaintingStyle characters = new([(44, 200, 24), (20, 120, 15), (8, 60, 10)], 0.6f, 0.6f);

    /// <summary>Colors of bare skin in light and in shadow. Skin is not painted over. Null for a style without skin.</summary>
    (Vector3 Light, Vector3 Shade)? Skin { get; init; }

    /// <summary>Returns the painting style of a file; null if it is not painted.</summary>
    public static PaintingStyle? Of(SourceFile drawing)
        => BrushAttribute().Match(drawing.ReadText()) is { Success: true } found ? Of(found.Groups[1].Value, found.Groups[2].Value) : null;

    public static PaintingStyle? Of(SpriteDefinition sprite) => sprite.Brush is { } name ? Of(name, "") : null;

    static PaintingStyle Of(string name, string skin) => name switch
    {
        "place" => new([(64, 260, 32), (30, 160, 20), (12, 70, 12)], 0.6f, 0.6f),
        // Enemies have large areas of one color, so their strokes differ more.
        "foe" => characters with { Variety = 1.3f, Boldness = 1 },
        _ => characters with { Skin = skin.Split(' ') is [var light, var shade] ? (Parse(light), Parse(shade)) : null },
    };

    public bool IsSkin(Vector3 color)
    {
        if (Skin is not var (light, shade)) return false;
        var (difference, toShade) = (color - light, shade - light);
        return Vector3.Distance(difference, toShade * Math.Clamp(Vector3.Dot(difference, toShade) / toShade.LengthSquared(), -0.5f, 1.2f)) < 0.085f;
    }

    static Vector3 Parse(string color)
    {
        var (red, green, blue, _) = Engine.Color.Parse(color);
        return new Vector3(red, green, blue);
    }

    [GeneratedRegex("""<svg[^>]* data-brush="(\w+)"(?: data-skin="([^"]*)")?""")]
    private static partial Regex BrushAttribute();
}
