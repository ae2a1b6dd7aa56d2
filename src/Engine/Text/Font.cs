using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>Letters of one family and weight. Those that it lacks come from other fonts of the system.</summary>
public sealed class Font : EngineObject
{
    const int BoldWeight = 700;

    static readonly string[] languages = ["zh-Hant"];

    readonly Dictionary<int, Letter> letters = [];
    readonly Lazy<SKTypeface> face;
    Font? bold;

    /// <summary>The system is asked for the family when its first letter is needed.</summary>
    public Font(string name, string family, int weight = 400)
    {
        Name = name;
        Family = family;
        Weight = weight;
        face = new Lazy<SKTypeface>(Open);
    }

    /// <summary>That of every text which names no other.</summary>
    public static Font Default { get; } = new("text", "Noto Sans CJK TC");

    public string Family { get; }

    /// <summary>From 100, thin, over 400, regular, and 700, bold, to 900.</summary>
    public int Weight { get; }

    /// <summary>From a text such as "Noto Serif CJK TC, 700".</summary>
    internal static async Task<Font?> Load(AssetSource source)
    {
        var parts = Encoding.UTF8.GetString(await source.Read()).Split(',', StringSplitOptions.TrimEntries);
        return new Font(source.Key, parts[0], int.Parse(parts[1], CultureInfo.InvariantCulture));
    }

    internal Font Bold => Weight >= BoldWeight ? this : bold ??= new Font(Name, Family, BoldWeight);

    internal Letter Find(int character)
    {
        if (letters.TryGetValue(character, out var letter)) return letter;
        var drawnBy = face.Value;
        if (!Has(drawnBy, character)) drawnBy = SKFontManager.Default.MatchCharacter(Family, Style, languages, character) ?? drawnBy;
        return letters[character] = new Letter(drawnBy, character, isThickened: Weight >= BoldWeight && drawnBy.FontWeight < 600);
    }

    SKFontStyle Style => new(Weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);

    static bool Has(SKTypeface face, int character)
    {
        using var font = new SKFont(face);
        return font.ContainsGlyph(character);
    }

    SKTypeface Open()
        => SKFontManager.Default.MatchFamily(Family, Style)
            ?? SKFontManager.Default.MatchCharacter(null, Style, languages, '霧')
            ?? SKTypeface.Default;
}
