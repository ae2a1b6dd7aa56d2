using System.Text.RegularExpressions;

namespace Baker.Sprites;

/// <summary>How a kind of drawing is painted. Drawings name theirs as "data-brush".</summary>
/// <param name="Brushes">How wide each is, how far it is pulled and how far apart its strokes begin, in units of the drawing.</param>
/// <param name="Variety">How much the strokes on a plane of one colour differ.</param>
/// <param name="Boldness">How far they go over the edges of planes.</param>
sealed partial record Manner((float Width, float Length, float Apart)[] Brushes, float Variety, float Boldness)
{
    static readonly Manner people = new([(44, 200, 24), (20, 120, 15), (8, 60, 10)], 0.6f, 0.6f);

    /// <summary>How bare skin looks in the light and in the shadow. It stays as it is drawn.</summary>
    (Vector3 Light, Vector3 Shade)? Skin { get; init; }

    /// <summary>Null for those that are not painted.</summary>
    public static Manner? Of(SourceFile drawing)
        => Named().Match(drawing.ReadText()) is { Success: true } found ? Of(found.Groups[1].Value, found.Groups[2].Value) : null;

    public static Manner? Of(Picture picture) => picture.Brush is { } name ? Of(name, "") : null;

    static Manner Of(string name, string skin) => name switch
    {
        "place" => new([(64, 260, 32), (30, 160, 20), (12, 70, 12)], 0.6f, 0.6f),
        // Large planes need broken colour.
        "foe" => people with { Variety = 1.3f, Boldness = 1 },
        _ => people with { Skin = skin.Split(' ') is [var light, var shade] ? (Parse(light), Parse(shade)) : null },
    };

    public bool IsSkin(Vector3 color)
    {
        if (Skin is not var (light, shade)) return false;
        var (off, toShade) = (color - light, shade - light);
        return Vector3.Distance(off, toShade * Math.Clamp(Vector3.Dot(off, toShade) / toShade.LengthSquared(), -0.5f, 1.2f)) < 0.085f;
    }

    static Vector3 Parse(string color)
    {
        var (red, green, blue, _) = Engine.Color.Parse(color);
        return new Vector3(red, green, blue);
    }

    [GeneratedRegex("""<svg[^>]* data-brush="(\w+)"(?: data-skin="([^"]*)")?""")]
    private static partial Regex Named();
}
