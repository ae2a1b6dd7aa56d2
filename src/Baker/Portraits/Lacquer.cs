namespace Baker.Portraits;

/// <summary>A colour with its tone in the shadow and on the edge toward the moon.</summary>
sealed record Lacquer(string Color, string Shade, string Light)
{
    public static readonly Lacquer Ink = new("#1a1733", "#1a1733", "#1a1733"), Gold = new("#dcae57", "#9a6a35", "#fbe7a6");

    /// <summary>"#colour #shade #light".</summary>
    public static Lacquer Parse(string text)
        => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var color, var shade, var light] ? new(color, shade, light) : throw new FormatException($"\"{text}\" is not a colour, its shade and its light");
}
