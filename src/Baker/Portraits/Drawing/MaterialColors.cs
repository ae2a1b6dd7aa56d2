using SkiaSharp;

namespace Baker.Portraits;

/// <summary>Colors of a material in a portrait.</summary>
/// <param name="Base">Color in normal light.</param>
/// <param name="Shade">Color in the shadow. For hair, this is the lighter color of its tips instead.</param>
/// <param name="Light">Color of highlights; empty for none.</param>
/// <param name="IsMetal">True for metal, which has reflections in bands.</param>
/// <param name="IsLeather">True for leather, which has a narrow highlight along its edge.</param>
sealed record MaterialColors(string Base, string Shade, string Light, bool IsMetal = false, bool IsLeather = false)
{
    public static readonly MaterialColors Ink = new(SvgPainter.OutlineColor, SvgPainter.OutlineColor, SvgPainter.OutlineColor),
        Gold = new(SvgPainter.Gold, "#8a4c1c", "#fff0b4", true);

    /// <summary>The same material without highlights.</summary>
    public MaterialColors WithoutHighlight => this with { Light = "" };

    /// <summary>
    /// Strength of shadows on the material, from 0.6 (white) to 1 (black). White cloth has weak shadows, because it reflects light into them.
    /// </summary>
    public double ShadowStrength
    {
        get
        {
            var (red, green, blue, _) = Engine.Color.Parse(Base);
            return 1 - 0.4 * Math.Pow(0.3 * red + 0.55 * green + 0.15 * blue, 3);
        }
    }

    /// <summary>
    /// Gradient for a round shape, from its lit side to its shadow side: warm light, the base color, and a cool shadow. Metal alternates between bright and
    /// dark bands.
    /// </summary>
    public (double At, string Color, double Opacity)[] RoundGradient
    {
        get
        {
            var light = Light == "" ? Base : Light;
            return IsMetal
                ? [(0, Mix(Base, light, 0.35), 1), (0.17, Mix(Base, light, 0.5), 1), (0.18, light, 1), (0.27, light, 1), (0.28, Base, 1),
                    (0.5, Mix(Base, Shade, 0.3), 1), (0.52, Shade, 1), (0.74, TowardViolet(Shade, 14), 1), (0.76, DarkestShadow, 1), (0.84, DarkestShadow, 1), (0.86, Base, 1),
                        (1, Mix(Base, Shade, 0.5), 1)]
                : [(0, Lit, 1), (0.4, Base, 1), (1, Mix(Base, TowardViolet(Shade, 16), 0.7 * ShadowStrength), 1)];
        }
    }

    /// <summary>The base color in bright light: lighter, but not paler.</summary>
    public string Lit
    {
        get
        {
            SKColor.Parse(Base).ToHsv(out var hue, out var saturation, out var value);
            return Mix(Text(hue, saturation, Math.Min(100, value * 1.2f)), Light == "" ? Base : Light, 0.16);
        }
    }

    /// <summary>Gradient for flat metal, such as a blade. Its reflections have sharp edges.</summary>
    public (double At, string Color, double Opacity)[] FlatMetalGradient
        => [(0, Mix(Base, Shade, 0.5), 1), (0.3, Base, 1), (0.31, Light, 1), (0.38, Light, 1), (0.39, Base, 1), (0.42, Base, 1), (0.43, Light, 1),
            (0.45, Light, 1), (0.46, Mix(Base, Shade, 0.2), 1), (0.7, Mix(Base, Shade, 0.45), 1), (0.71, Base, 1), (1, Mix(Base, TowardViolet(Shade, 16), 0.6), 1)];

    /// <summary>Color of the darkest shadow, shifted toward violet.</summary>
    public string DarkestShadow => TowardViolet(UnlitShadow, 22);

    /// <summary>Color of the line between the lit part and the shadow of a shape. It is more saturated than the colors on both sides.</summary>
    public string ShadowEdge
    {
        get
        {
            SKColor.Parse(Mix(Base, Shade, 0.4)).ToHsv(out var hue, out var saturation, out var value);
            return Mix(Text(hue, Math.Min(100, saturation * 1.35f), Math.Min(100, value * 1.06f)), "#ff5a32", 0.1);
        }
    }

    /// <summary>Reddish color of the line between light and shadow on skin.</summary>
    public string SkinShadowEdge => Mix(Shade, "#f0603c", 0.26);

    /// <summary>Color of skin on which another object casts a shadow.</summary>
    public string SkinCastShadow => Multiply(Base, "#dcb0a6");

    /// <summary>Color of the outline and of lines on the material: dark, but never black.</summary>
    public string Outline => Engine.Color.Mix(Engine.Color.Parse(Multiply(Shade, "#86586a")), Engine.Color.Parse(Base), 0.2f).ToText();

    /// <summary>Color of places that no light reaches, such as the bottom of a fold.</summary>
    public string UnlitShadow => Multiply(Shade, "#a88cb4");

    /// <summary>Color of thin lines on skin.</summary>
    public string SkinLine => Multiply(Shade, "#9e7078");

    /// <summary>Reads three colors: "#base #shade #highlight".</summary>
    public static MaterialColors Parse(string text)
        => text.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var color, var shade, var light] ? new(color, shade, light)
            : throw new FormatException($"\"{text}\" must contain three colors: \"#base #shade #highlight\"");

    /// <summary>Mixes a color with the light of a lantern.</summary>
    /// <param name="amount">Amount of lantern light, from 0 to 1.</param>
    public static string InLanternLight(string color, double amount = 0.45) => Mix(color, "#ffe8c8", amount);

    /// <summary>Moves a color on the color circle toward violet, by at most <paramref name="degrees"/>. Yellow becomes redder, green becomes bluer.</summary>
    public static string TowardViolet(string color, double degrees)
    {
        const float violet = 256;
        SKColor.Parse(color).ToHsv(out var hue, out var saturation, out var value);
        var difference = (violet - hue + 540) % 360 - 180;
        hue = saturation < 8 ? violet : hue + Math.Clamp(difference, (float)-degrees, (float)degrees);
        return Text((hue + 360) % 360, Math.Min(100, Math.Max(saturation * 1.12f, 9)), value);
    }

    static string Text(float hue, float saturation, float value) => "#" + SKColor.FromHsv(hue, saturation, value).ToString()[3..];

    public static string Mix(string a, string b, double fraction) => Engine.Color.Mix(Engine.Color.Parse(a), Engine.Color.Parse(b), (float)fraction).ToText();

    public static string Multiply(string a, string b) => (Engine.Color.Parse(a) * Engine.Color.Parse(b)).ToText();
}
