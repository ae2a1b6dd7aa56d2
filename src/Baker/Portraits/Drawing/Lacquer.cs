using SkiaSharp;

namespace Baker.Portraits;

/// <summary>A colour with its tone in the shadow and on the edge toward the moon.</summary>
/// <param name="IsMetal">Whether light lies on it in bands.</param>
/// <param name="IsLeather">Whether it is polished by use.</param>
sealed record Lacquer(string Color, string Shade, string Light, bool IsMetal = false, bool IsLeather = false)
{
    public static readonly Lacquer Ink = new(Portraits.Ink.Line, Portraits.Ink.Line, Portraits.Ink.Line), Gold = new(Portraits.Ink.Gold, "#8a4c1c", "#fff0b4", true);

    /// <summary>Without the light on its edge.</summary>
    public Lacquer Dull => this with { Light = "" };

    /// <summary>How deep its shadows are: what is white throws the light about.</summary>
    public double Depth
    {
        get
        {
            var (red, green, blue, _) = Engine.Color.Parse(Color);
            return 1 - 0.4 * Math.Pow(0.3 * red + 0.55 * green + 0.15 * blue, 3);
        }
    }

    /// <summary>It itself, from the side of the moon to the other: warm light, pure colour where it turns away, and the cool of the sky; on metal light lies in bands.</summary>
    public (double At, string Color, double Opacity)[] Wash
    {
        get
        {
            var light = Light == "" ? Color : Light;
            return IsMetal
                ? [(0, Mix(Color, light, 0.35), 1), (0.17, Mix(Color, light, 0.5), 1), (0.18, light, 1), (0.27, light, 1), (0.28, Color, 1),
                    (0.5, Mix(Color, Shade, 0.3), 1), (0.52, Shade, 1), (0.74, Toward(Shade, 14), 1), (0.76, Night, 1), (0.84, Night, 1), (0.86, Color, 1), (1, Mix(Color, Shade, 0.5), 1)]
                : [(0, Lit, 1), (0.4, Color, 1), (1, Mix(Color, Toward(Shade, 16), 0.7 * Depth), 1)];
        }
    }

    /// <summary>It in full light: brighter, but as pure as it is.</summary>
    public string Lit
    {
        get
        {
            SKColor.Parse(Color).ToHsv(out var hue, out var saturation, out var value);
            return Mix(Text(hue, saturation, Math.Min(100, value * 1.2f)), Light == "" ? Color : Light, 0.16);
        }
    }

    /// <summary>A flat blade from end to end: what it mirrors has clear edges.</summary>
    public (double At, string Color, double Opacity)[] Sheen
        => [(0, Mix(Color, Shade, 0.5), 1), (0.3, Color, 1), (0.31, Light, 1), (0.38, Light, 1), (0.39, Color, 1), (0.42, Color, 1), (0.43, Light, 1),
            (0.45, Light, 1), (0.46, Mix(Color, Shade, 0.2), 1), (0.7, Mix(Color, Shade, 0.45), 1), (0.71, Color, 1), (1, Mix(Color, Toward(Shade, 16), 0.6), 1)];

    /// <summary>Its shadow under the open sky.</summary>
    public string Night => Toward(Deep, 22);

    /// <summary>Where light ends on it: purer than in the light or in the shadow.</summary>
    public string Ember
    {
        get
        {
            SKColor.Parse(Mix(Color, Shade, 0.4)).ToHsv(out var hue, out var saturation, out var value);
            return Mix(Text(hue, Math.Min(100, saturation * 1.35f), Math.Min(100, value * 1.06f)), "#ff5a32", 0.1);
        }
    }

    /// <summary>Skin where light ends on it and blood shines through, and where something keeps the light from it.</summary>
    public string Blood => Mix(Shade, "#f0603c", 0.26);
    public string Hollow => Times(Color, "#dcb0a6");

    /// <summary>Around it and for what is drawn on it: deep, but never black.</summary>
    public string Line => Engine.Color.Mix(Engine.Color.Parse(Times(Shade, "#86586a")), Engine.Color.Parse(Color), 0.2f).ToText();

    /// <summary>Its shadow where no light comes.</summary>
    public string Deep => Times(Shade, "#a88cb4");

    public string SoftLine => Times(Shade, "#9e7078");

    /// <summary>"#colour #shade #light".</summary>
    public static Lacquer Parse(string text)
        => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var color, var shade, var light] ? new(color, shade, light)
            : throw new FormatException($"\"{text}\" is not a colour, its shade and its light");

    /// <summary>A colour in the light of a lantern.</summary>
    public static string Warm(string color, double share = 0.45) => Mix(color, "#ffe8c8", share);

    /// <summary>So many degrees round the circle of colours toward the violet of the sky: yellow turns red there, and green blue, but nothing grey.</summary>
    public static string Toward(string color, double degrees)
    {
        const float violet = 256;
        SKColor.Parse(color).ToHsv(out var hue, out var saturation, out var value);
        var way = (violet - hue + 540) % 360 - 180;
        hue = saturation < 8 ? violet : hue + Math.Clamp(way, (float)-degrees, (float)degrees);
        return Text((hue + 360) % 360, Math.Min(100, Math.Max(saturation * 1.12f, 9)), value);
    }

    static string Text(float hue, float saturation, float value) => "#" + SKColor.FromHsv(hue, saturation, value).ToString()[3..];

    public static string Mix(string a, string b, double share) => Engine.Color.Mix(Engine.Color.Parse(a), Engine.Color.Parse(b), (float)share).ToText();

    public static string Times(string a, string b) => (Engine.Color.Parse(a) * Engine.Color.Parse(b)).ToText();
}
