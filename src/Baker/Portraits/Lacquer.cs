namespace Baker.Portraits;

/// <summary>A colour with its tone in the shadow and on the edge toward the moon.</summary>
sealed record Lacquer(string Color, string Shade, string Light)
{
    public static readonly Lacquer Ink = new(Portraits.Ink.Line, Portraits.Ink.Line, Portraits.Ink.Line), Gold = new(Portraits.Ink.Gold, "#9a6a35", "#fbe7a6");

    /// <summary>Without the light on its edge.</summary>
    public Lacquer Dull => this with { Light = "" };

    /// <summary>Around skin, as dark as it asks for, and on it.</summary>
    public string Line => Times(Shade, "#66476d");

    public string SoftLine => Times(Shade, "#9e7078");

    /// <summary>"#colour #shade #light".</summary>
    public static Lacquer Parse(string text)
        => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var color, var shade, var light] ? new(color, shade, light) : throw new FormatException($"\"{text}\" is not a colour, its shade and its light");

    public static string Times(string a, string b) => (Engine.Color.Parse(a) * Engine.Color.Parse(b)).ToText();
}
