using SkiaSharp;

namespace Engine;

/// <summary>The characters of a font family in one weight. All fonts with this family and weight share them.</summary>
sealed class FontFace
{
    static readonly Dictionary<(string Family, int Weight), FontFace> faces = [];
    static readonly string[] languages = ["zh-TW"];

    readonly Dictionary<int, Letter> letters = [];
    readonly string family;
    readonly SKFontStyle style;
    readonly SKTypeface typeface;

    FontFace(string family, int weight)
    {
        this.family = family;
        style = new SKFontStyle(weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);
        typeface = SKFontManager.Default.MatchFamily(family, style) ?? FindShipped(family, weight) ?? SKFontManager.Default.MatchCharacter(null, style, languages, '霧') ?? SKTypeface.Default;
    }

    public static FontFace Of(string family, int weight)
        => faces.TryGetValue((family, weight), out var face) ? face : faces[(family, weight)] = new FontFace(family, weight);

    /// <summary>
    /// Loads a font from the folder "fonts" next to the program, which only a release for another system has. Returns null if this family is not there.
    /// </summary>
    static SKTypeface? FindShipped(string family, int weight)
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "fonts");
        if (!Directory.Exists(folder)) return null;
        return Directory.GetFiles(folder).SelectMany(ReadAll).Where(face => face.FamilyName == family).MinBy(face => Math.Abs(face.FontWeight - weight));

        static IEnumerable<SKTypeface> ReadAll(string path)
        {
            for (var i = 0; SKTypeface.FromFile(path, i) is { } face; i++) yield return face;
        }
    }

    public Letter Find(int character)
    {
        if (letters.TryGetValue(character, out var letter)) return letter;
        var typeface = Has(character) ? this.typeface : SKFontManager.Default.MatchCharacter(family, style, languages, character) ?? this.typeface;
        return letters[character] = new Letter(typeface, character, isThickened: style.Weight >= Font.BoldWeight && typeface.FontWeight < 600);
    }

    bool Has(int character)
    {
        using var font = new SKFont(typeface);
        return font.ContainsGlyph(character);
    }
}
