using System.Globalization;

namespace Engine;

/// <summary>Red, green, blue and opacity as fractions (0 to 1).</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public static Color FromBytes(byte r, byte g, byte b, byte a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Reads "#RGB", "#RRGGBB" or "#RRGGBBAA". The number sign may be missing. Returns false for any other text; the color is then white.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = White;
        text = text.TrimStart('#');
        if (text.Length is not (3 or 6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
            return false;
        color = text.Length switch
        {
            3 => FromBytes((byte)((bits >> 8 & 15) * 17), (byte)((bits >> 4 & 15) * 17), (byte)((bits & 15) * 17)),
            6 => FromBytes((byte)(bits >> 16), (byte)(bits >> 8), (byte)bits),
            _ => FromBytes((byte)(bits >> 24), (byte)(bits >> 16), (byte)(bits >> 8), (byte)bits),
        };
        return true;
    }

    public static Color Parse(string text) => TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is no color.");

    /// <summary>Returns "#rrggbb", or "#rrggbbaa" for a transparent color.</summary>
    public string ToText() => $"#{ToByte(R):x2}{ToByte(G):x2}{ToByte(B):x2}{(ToByte(A) < 255 ? $"{ToByte(A):x2}" : "")}";

    public static Color Mix(Color a, Color b, float t) => new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Returns the color in the format of vertices: one byte each for red (the lowest byte), green, blue and opacity.</summary>
    public uint ToBytes() => ToByte(R) | (uint)ToByte(G) << 8 | (uint)ToByte(B) << 16 | (uint)ToByte(A) << 24;

    /// <summary>Multiplies two colors in the byte format of vertices.</summary>
    public static uint Multiply(uint a, uint b)
    {
        return MultiplyChannel(0) | MultiplyChannel(8) | MultiplyChannel(16) | MultiplyChannel(24);

        uint MultiplyChannel(int shift) => ((a >> shift & 255) * (b >> shift & 255) + 127) / 255 << shift;
    }

    static byte ToByte(float value) => (byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
