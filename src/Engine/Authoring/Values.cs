using System.Globalization;

namespace Engine;

/// <summary>Reads the values of settings.</summary>
static class Values
{
    static readonly Dictionary<Type, (string Wanted, Func<string, object?> Read)> readers = new()
    {
        [typeof(string)] = ("a text", text => text),
        [typeof(bool)] = ("true or false", text => bool.TryParse(text, out var value) ? value : null),
        [typeof(Color)] = ("a colour such as #c8442f", text => text.StartsWith('#') && Color.TryParse(text, out var value) ? value : null),
        [typeof(Vector2)] = ("two numbers", text => Numbers(text, 2) is [var x, var y] ? new Vector2(x, y) : null),
        [typeof(Vector3)] = ("three numbers", text => Numbers(text, 3) is [var x, var y, var z] ? new Vector3(x, y, z) : null),
        [typeof(Vector4)] = ("four numbers", text => Numbers(text, 4) is [var x, var y, var z, var w] ? new Vector4(x, y, z, w) : null),
        [typeof(Rect)] = ("left, bottom, width and height", text => Numbers(text, 4) is [var x, var y, var w, var h] ? new Rect(x, y, w, h) : null),
        [typeof(Quaternion)] = ("three angles", text => Numbers(text, 3) is [var x, var y, var z] ? Angles.ToRotation(new Vector3(x, y, z)) : null),
        [typeof(int)] = Number<int>("a whole number"),
        [typeof(long)] = Number<long>("a whole number"),
        [typeof(short)] = Number<short>("a whole number"),
        [typeof(byte)] = Number<byte>("a number from 0 to 255"),
        [typeof(float)] = Number<float>("a number"),
        [typeof(double)] = Number<double>("a number"),
    };

    public static bool CanRead(Type type) => type.IsEnum || readers.ContainsKey(type) || Nullable.GetUnderlyingType(type) is { } inner && CanRead(inner);

    /// <returns>Null, and what was wanted, where the text says nothing of that type.</returns>
    public static object? Read(Type type, string text, out string wanted)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsEnum)
        {
            wanted = $"one of {string.Join(", ", Enum.GetNames(type))}";
            return ReadEnum(type, text);
        }
        (wanted, var read) = readers[type];
        return read(text);
    }

    /// <summary>Numbers with blanks between them; a single one stands for all.</summary>
    public static float[]? Numbers(string text, int count)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[count];
        if (parts.Length != 1 && parts.Length != count) return null;
        for (var i = 0; i < count; i++)
            if (!float.TryParse(parts[parts.Length == 1 ? 0 : i], CultureInfo.InvariantCulture, out numbers[i])) return null;
        return numbers;
    }

    static (string, Func<string, object?>) Number<T>(string wanted) where T : struct, INumber<T>
        => (wanted, text => T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : null);

    static object? ReadEnum(Type type, string text)
    {
        var value = 0L;
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (Enum.GetNames(type).FirstOrDefault(name => Spelling.Plain(name) == Spelling.Plain(word)) is not { } known) return null;
            value |= Convert.ToInt64(Enum.Parse(type, known), CultureInfo.InvariantCulture);
        }
        return Enum.ToObject(type, value);
    }
}
