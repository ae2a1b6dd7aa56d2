using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>Names letters of one family and weight. Those that it lacks come from other fonts of the system.</summary>
public sealed class Font : EngineObject
{
    public const int BoldWeight = 700;

    FontFace? face;
    FontFace? boldFace;

    /// <summary>The system is asked for the family when its first letter is needed.</summary>
    public Font(string name, string family, int weight = 400)
    {
        Name = name;
        Family = family;
        Weight = weight;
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

    internal Letter Find(int character, bool isBold = false)
        => (isBold ? boldFace ??= FontFace.Of(Family, Math.Max(Weight, BoldWeight)) : face ??= FontFace.Of(Family, Weight)).Find(character);
}
