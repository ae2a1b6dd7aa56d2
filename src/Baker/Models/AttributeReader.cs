using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Xml.Linq;

namespace Baker.Models;

/// <summary>
/// Reads the attributes of elements in definition files. An attribute sets the property with the same name: "fringe-end" sets <c>FringeEnd</c>.
/// </summary>
static class AttributeReader
{
    /// <summary>Sets a property of the target for each attribute of the element.</summary>
    /// <param name="known">Names of attributes that the caller reads itself.</param>
    /// <exception cref="SourceError">An attribute is unknown or has an invalid value, or a required one is missing.</exception>
    public static T SetProperties<T>(T target, XElement element, params string[] known) where T : notnull
    {
        var missing = target.GetType().GetProperties().Where(static property => property.IsDefined(typeof(RequiredMemberAttribute))).ToHashSet();
        foreach (var attribute in element.Attributes())
        {
            if (known.Contains(attribute.Name.LocalName)) continue;
            var name = attribute.Name.LocalName.Replace("-", "");
            if (target.GetType().GetProperty(name, BindingFlags.IgnoreCase | BindingFlags.Instance | BindingFlags.Public) is not { CanWrite: true } property)
                throw new SourceError(element, $"<{element.Name}> has no attribute \"{attribute.Name}\".");
            property.SetValue(target, Read(attribute, property.PropertyType));
            missing.Remove(property);
        }
        return missing.Count == 0 ? target : throw new SourceError(element, $"<{element.Name}> needs the attribute \"{missing.First().Name.ToLowerInvariant()}\".");
    }

    /// <summary>Converts the text of an attribute to a value.</summary>
    /// <exception cref="SourceError">The text is no valid value of this type.</exception>
    public static T Read<T>(XAttribute attribute) => (T)Read(attribute, typeof(T));

    /// <summary>Returns the value of an attribute that the element must have.</summary>
    /// <exception cref="SourceError">The attribute is missing or has an invalid value.</exception>
    public static T ReadRequired<T>(XElement element, string name)
        => Read<T>(element.Attribute(name) ?? throw new SourceError(element, $"<{element.Name.LocalName}> needs the attribute \"{name}\"."));

    /// <summary>Converts text to a number. The decimal separator is always a point.</summary>
    /// <exception cref="FormatException">The text is not a number.</exception>
    public static float ParseNumber(string text)
        => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{text}\" is not a number.");

    /// <summary>Reads numbers that are separated by spaces.</summary>
    /// <param name="count">Required count of numbers; 0 for any count.</param>
    /// <exception cref="FormatException">A word is not a number, or the count is wrong.</exception>
    public static float[] ParseNumbers(string text, int count = 0)
    {
        var numbers = Array.ConvertAll(text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries), ParseNumber);
        return count == 0 || numbers.Length == count ? numbers : throw new FormatException($"\"{text.Trim()}\" must be {count} numbers.");
    }

    /// <summary>Reads rows of numbers that are separated by commas: "1 2, 3 4".</summary>
    /// <param name="count">Required count of numbers in each row; 0 for any count.</param>
    /// <exception cref="FormatException">A word is not a number, or a count is wrong.</exception>
    public static float[][] ParseRows(string text, int count = 0) => Array.ConvertAll(text.Split(','), row => ParseNumbers(row, count));

    public static Vector3 ParseColor(string text)
    {
        var color = Engine.Color.Parse(text);
        return new Vector3(color.R, color.G, color.B);
    }

    static object Read(XAttribute attribute, Type type)
    {
        try
        {
            return Read(attribute.Value, Nullable.GetUnderlyingType(type) ?? type);
        }
        catch (FormatException)
        {
            throw new SourceError(attribute.Parent!, $"\"{attribute.Value}\" is not a valid value for \"{attribute.Name}\".");
        }
    }

    static object Read(string text, Type type)
    {
        if (type == typeof(string)) return text;
        if (type == typeof(bool)) return bool.Parse(text);
        if (type == typeof(int)) return int.Parse(text, CultureInfo.InvariantCulture);
        if (type == typeof(double)) return double.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
        if (type == typeof(float)) return ParseNumber(text);
        if (type == typeof(Vector2)) return new Vector2(ParseNumbers(text, 2));
        if (type == typeof(Vector3) && text.StartsWith('#')) return ParseColor(text);
        if (type == typeof(Vector3)) return ParseNumbers(text) switch { [var all] => new Vector3(all), [var x, var y, var z] => new Vector3(x, y, z), _ => throw new FormatException() };
        if (type == typeof(float[])) return ParseNumbers(text);
        if (type.IsEnum && Enum.TryParse(type, text, ignoreCase: true, out var value)) return value;
        if (type.IsArray) return ReadAll(text.Split(';', StringSplitOptions.RemoveEmptyEntries), type.GetElementType()!);
        if (type.GetMethod("Parse", [typeof(string)]) is { } parse) return parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null)!;
        throw new FormatException();
    }

    static Array ReadAll(string[] texts, Type type)
    {
        var all = Array.CreateInstance(type, texts.Length);
        for (var i = 0; i < texts.Length; i++) all.SetValue(Read(texts[i], type), i);
        return all;
    }
}
