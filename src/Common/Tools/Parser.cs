using System.Globalization;

namespace Kelto;

/// <summary>Parses texts from tables. An invalid text returns 0 or the given default; it never throws.</summary>
public static class Parser
{
    static CultureInfo Culture => CultureInfo.InvariantCulture;

    public static int ToInt(string? data) => int.TryParse(data, NumberStyles.Integer, Culture, out var value) ? value : 0;

    public static int[] ToInts(string? data, char separator) => ToInts(Tools.StringSplit(data, separator));

    public static int[] ToInts(string[] data) => Array.ConvertAll(data, ToInt);

    public static float ToFloat(string? data)
        => float.TryParse(data, NumberStyles.Float | NumberStyles.AllowThousands, Culture, out var value) ? value : 0;

    public static float[] ToFloats(string? data, char separator) => Array.ConvertAll(Tools.StringSplit(data, separator), ToFloat);

    /// <summary>Parses the name of an enum member, in any case, or its number.</summary>
    public static T ToEnum<T>(string? data, T defaultValue) where T : struct, Enum
        => Enum.TryParse<T>(data, ignoreCase: true, out var value) ? value : defaultValue;

    public static T[] ToEnums<T>(string? data, char separator, T defaultValue) where T : struct, Enum
        => Array.ConvertAll(Tools.StringSplit(data, separator), part => ToEnum(part, defaultValue));

    /// <summary>Converts an integer, or a value of another enum, to the enum <typeparamref name="T"/>.</summary>
    public static T ToEnum<T>(object? obj, T defaultValue) where T : struct, Enum
        => Convert.GetTypeCode(obj) is >= TypeCode.SByte and <= TypeCode.UInt64 ? (T)Enum.ToObject(typeof(T), obj!) : defaultValue;

    public static Logic ToLogic(string data) => data.Trim() switch
    {
        ">" => Logic.Greater,
        ">=" => Logic.GreaterOrEquals,
        "=" => Logic.Equals,
        "!=" => Logic.NotEquals,
        "<=" => Logic.LessOrEquals,
        "<" => Logic.Less,
        _ => Logic.Null,
    };

    public static int ToInt32(object? obj) => Convert.ToInt32(obj, Culture);

    public static float ToFloat(object? obj) => Convert.ToSingle(obj, Culture);

    public static bool ToBoolean(object? obj) => Convert.ToBoolean(obj, Culture);
}
