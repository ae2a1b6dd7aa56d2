/*
 * Converts between attribute text and typed values, using one table that pairs each supported type
 * with its parser and the wording for error messages. Reading and describing a type first strip a
 * nullable wrapper, then handle enums by their names and look up everything else in the table.
 * Text that does not fit gives null, and the caller reports the error. Numbers are parsed and
 * written in the invariant culture, so a file means the same on every machine.
 */
using System.Globalization;

namespace Engine;

/// <summary>Converts attribute values to objects and back.</summary>
static class Values
{
    /// <summary>
    /// The list patterns also check the count: "1 2" is no Vector3, and a null from Numbers matches
    /// none of them. A Cell takes "3 4" but not "3 4.5", because the cast to int changes 4.5 to 4.
    /// A Spread takes "2" as the range from 2 to 2.
    /// </summary>
    static readonly Dictionary<Type, (string Wanted, Func<string, object?> Read)> readers = new()
    {
        [typeof(string)] = ("a text", text => text),
        [typeof(bool)] = ("true or false", text => bool.TryParse(text, out var value) ? value : null),
        [typeof(Color)] = ("a color such as #c8442f", text => text.StartsWith('#') && Color.TryParse(text, out var value) ? value : null),
        [typeof(Vector2)] = ("two numbers", text => Numbers(text) is [var x, var y] ? new Vector2(x, y) : null),
        [typeof(Vector3)] = ("three numbers", text => Numbers(text) is [var x, var y, var z] ? new Vector3(x, y, z) : null),
        [typeof(Vector4)] = ("four numbers", text => Numbers(text) is [var x, var y, var z, var w] ? new Vector4(x, y, z, w) : null),
        [typeof(Cell)] = ("two whole numbers", text => Numbers(text) is [var x, var y] && x == (int)x && y == (int)y ? new Cell((int)x, (int)y) : null),
        [typeof(Rect)] = ("left, bottom, width and height", text => Numbers(text) is [var x, var y, var w, var h] ? new Rect(x, y, w, h) : null),
        [typeof(Quaternion)] = ("three angles", text => Numbers(text) is [var x, var y, var z] ? Angles.ToRotation(new Vector3(x, y, z)) : null),
        [typeof(Spread)] = ("one or two numbers", text => Numbers(text) switch { [var value] => new Spread(value, value), [var least, var most] => new Spread(least, most), _ => null }),
        [typeof(Gradient)] = ("a color, or times and colors such as 0 #ffffff, 1 #c8442f", Gradient.Parse),
        [typeof(Graph)] = ("a number, or times and numbers such as 0 1, 1 0", Graph.Parse),
        [typeof(int)] = Number<int>("a whole number"),
        [typeof(long)] = Number<long>("a whole number"),
        [typeof(short)] = Number<short>("a whole number"),
        [typeof(byte)] = Number<byte>("a number from 0 to 255"),
        [typeof(float)] = Number<float>("a number", NumberStyles.Float),
        [typeof(double)] = Number<double>("a number", NumberStyles.Float),
    };

    /// <summary>
    /// Calls itself for the inner type of a nullable, so int? is readable because int is, and a
    /// nullable enum because its enum is.
    /// </summary>
    public static bool CanRead(Type type) => type.IsEnum || readers.ContainsKey(type) || Nullable.GetUnderlyingType(type) is { } inner && CanRead(inner);

    /// <summary>Returns null if the text is not a valid value of the type.</summary>
    public static object? Read(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // The lookup throws for a type that is neither an enum nor in the table, so ask CanRead
        // first. Null is kept for invalid text.
        return type.IsEnum ? ReadEnum(type, text) : readers[type].Read(text);
    }

    /// <summary>Converts a value to a text from which <see cref="Read"/> can create the same value again.</summary>
    public static string Write(object value) => value switch
    {
        bool isTrue => isTrue ? "true" : "false",
        Color color => color.ToText(),
        Vector2 v => Join(v.X, v.Y),
        Vector3 v => Join(v.X, v.Y, v.Z),
        Vector4 v => Join(v.X, v.Y, v.Z, v.W),
        Cell cell => Join(cell.X, cell.Y),
        Rect rect => Join(rect.Min.X, rect.Min.Y, rect.Width, rect.Height),
        Quaternion rotation when Angles.FromRotation(rotation) is var angles => Join(MathF.Round(angles.X, 2), MathF.Round(angles.Y, 2), MathF.Round(angles.Z, 2)),
        Spread spread => spread.Min == spread.Max ? Join(spread.Min) : Join(spread.Min, spread.Max),
        Enum choice => $"{choice}".Replace(",", ""),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture)!,
    };

    /// <summary>Describes which texts are valid for a type, for error messages.</summary>
    public static string DescribeExpected(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return type.IsEnum ? $"one of {string.Join(", ", Enum.GetNames(type))}" : readers[type].Wanted;
    }

    /// <summary>Parses numbers that are separated by blanks. Returns null if a part is not a number.</summary>
    public static float[]? Numbers(string text)
    {
        // Repeated blanks count as one separator. Empty text gives an empty array, not null, and
        // callers reject it by its length.
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) return null;
        return numbers;
    }

    static string Join(params float[] numbers) => string.Join(' ', numbers.Select(static number => number.ToString(CultureInfo.InvariantCulture)));

    /// <summary>
    /// The integer style allows a sign but no decimal point or exponent. A number outside the range
    /// of T fails too: "256" is null for a byte.
    /// </summary>
    static (string, Func<string, object?>) Number<T>(string wanted, NumberStyles style = NumberStyles.Integer) where T : struct, INumber<T>
        => (wanted, text => T.TryParse(text, style, CultureInfo.InvariantCulture, out var value) ? value : null);

    /// <summary>
    /// Combines the named values with a bitwise or: in a flags enum, two names with the values 1
    /// and 4 give 5.
    /// </summary>
    static object? ReadEnum(Type type, string text)
    {
        var value = 0L;
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Several words are valid only for a flags enum; empty text is valid for no enum.
        if (words.Length == 0 || words.Length > 1 && !type.IsDefined(typeof(FlagsAttribute))) return null;
        foreach (var word in words)
        {
            // Both sides are normalized, so the spelling in the file may differ from the declared
            // name. Parsing then uses the declared name.
            if (Enum.GetNames(type).FirstOrDefault(name => Spelling.Normalize(name) == Spelling.Normalize(word)) is not { } known) return null;
            value |= Convert.ToInt64(Enum.Parse(type, known), CultureInfo.InvariantCulture);
        }
        // Turns the collected number back into a boxed value of the enum type, whatever its
        // underlying integer type is.
        return Enum.ToObject(type, value);
    }
}
