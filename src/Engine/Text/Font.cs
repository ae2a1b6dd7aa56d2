using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>A font family in one weight. Characters that it lacks come from other installed fonts.</summary>
public sealed class Font : EngineObject
{
    public const int BoldWeight = 700;

    FontFace? face;
    FontFace? boldFace;

    /// <summary>The font is loaded when its first character is needed.</summary>
    public Font(string name, string family, int weight = 400)
    {
        Name = name;
        Family = family;
        Weight = weight;
    }

    /// <summary>The font of all texts that do not name another one.</summary>
    public static Font Default { get; } = new("text", "Noto Sans CJK TC");

    public string Family { get; }

    /// <summary>From 100 (thin) to 900 (heavy). 400 is regular, 700 is bold.</summary>
    public int Weight { get; }

    /// <summary>Reads a font from a text such as "Noto Serif CJK TC, 700".</summary>
    internal static async Task<Font?> Load(AssetSource source)
    {
        var parts = Encoding.UTF8.GetString(await source.Read()).Split(',', StringSplitOptions.TrimEntries);
        return new Font(source.Key, parts[0], int.Parse(parts[1], CultureInfo.InvariantCulture));
    }

    internal Letter Find(int character, bool isBold = false)
        => (isBold ? boldFace ??= FontFace.Of(Family, Math.Max(Weight, BoldWeight)) : face ??= FontFace.Of(Family, Weight)).Find(character);
}
