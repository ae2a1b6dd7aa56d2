using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Xml.Linq;

namespace Baker.Models;

/// <summary>Reads attributes of a definition file and sets the properties with the same names.</summary>
static class AttributeReader
{
    /// <summary>Sets a property of the target for each attribute of the element.</summary>
    /// <param name="known">Names of attributes that other code reads.</param>
    /// <exception cref="DefinitionError">An attribute is unknown or has an invalid value, or a required one is missing.</exception>
    public static T SetProperties<T>(T target, XElement element, params string[] known) where T : notnull
    {
        var missing = target.GetType().GetProperties().Where(static property => property.IsDefined(typeof(RequiredMemberAttribute))).ToHashSet();
        foreach (var attribute in element.Attributes())
        {
            if (known.Contains(attribute.Name.LocalName)) continue;
            var name = attribute.Name.LocalName.Replace("-", "");
            if (target.GetType().GetProperty(name, BindingFlags.IgnoreCase | BindingFlags.Instance | BindingFlags.Public) is not { CanWrite: true } property)
                throw new DefinitionError(element, $"<{element.Name}> has no attribute \"{attribute.Name}\"");
            property.SetValue(target, Read(attribute, property.PropertyType));
            missing.Remove(property);
        }
        return missing.Count == 0 ? target : throw new DefinitionError(element, $"<{element.Name}> needs the attribute \"{missing.First().Name.ToLowerInvariant()}\"");
    }

    public static T Read<T>(XAttribute attribute) => (T)Read(attribute, typeof(T));

    /// <summary>Reads numbers that are separated by spaces.</summary>
    public static float[] ParseNumbers(string text)
        => [.. text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(word => float.Parse(word, CultureInfo.InvariantCulture))];

    /// <summary>Reads rows of numbers that are separated by commas: "1 2, 3 4".</summary>
    public static float[][] ParseRows(string text) => Array.ConvertAll(text.Split(','), ParseNumbers);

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
            throw new DefinitionError(attribute.Parent!, $"\"{attribute.Value}\" is not a valid value for \"{attribute.Name}\"");
        }
    }

    static object Read(string text, Type type)
    {
        if (type == typeof(string)) return text;
        if (type == typeof(bool)) return bool.Parse(text);
        if (type == typeof(int)) return int.Parse(text, CultureInfo.InvariantCulture);
        if (type == typeof(double)) return double.Parse(text, CultureInfo.InvariantCulture);
        if (type == typeof(float)) return float.Parse(text, CultureInfo.InvariantCulture);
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
