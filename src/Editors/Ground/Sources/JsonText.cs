using System.Globalization;
using System.Text;
using System.Text.Json;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Kelto.Editors;

/// <summary>Changes values in a JSON text and keeps its format. Unchanged values, spaces and line ends stay as the author has written them.</summary>
public static class JsonText
{
    /// <summary>Returns the old text with the new values. Everything else in the text stays unchanged.</summary>
    /// <param name="before">The old text; empty for a new file.</param>
    public static string Write(string before, JToken wanted)
    {
        if (before.Trim() == "") return Say(wanted) + "\n";
        var old = Read(before);
        return before[..old.ValueStart] + Merge(before, old, wanted) + before[old.End..];
    }

    /// <summary>
    /// Sets one value: <c>JsonText.Set(text, "landing.distance", 12.5)</c>. Rows of a table are counted from 0, so "[3].price" is the price in the fourth row.
    /// </summary>
    public static string Set(string before, string path, JToken value)
    {
        var all = Parse(before);
        if (all.SelectToken(path) is { } found) found.Replace(value);
        else
        {
            var end = path.LastIndexOf('.');
            ((JObject)all.SelectToken(end < 0 ? "" : path[..end], errorWhenNoMatch: true)!)[path[(end + 1)..]] = value;
        }
        return Write(before, all);
    }

    /// <summary>Reads a JSON text. Dates stay text, so that they are written back unchanged.</summary>
    public static JToken Parse(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        return JToken.ReadFrom(reader);
    }

    static string Merge(string text, Part old, JToken wanted)
    {
        if (IsSame(old.Value, wanted)) return text[old.ValueStart..old.End];
        return (old.Value, wanted) switch
        {
            (JObject, JObject fields) => Join(text, old, MergeFields(text, old, fields)),
            (JArray, JArray items) => Join(text, old, MergeItems(text, old, items)),
            _ => Say(wanted),
        };
    }

    static IEnumerable<(Part? Old, string Text)> MergeFields(string text, Part old, JObject wanted)
    {
        foreach (var part in old.Parts)
            if (wanted.Property(part.Name) is { } field) yield return (part, text[part.Start..part.ValueStart] + Merge(text, part, field.Value));
        foreach (var field in wanted.Properties())
            if (!old.Parts.Exists(part => part.Name == field.Name)) yield return (null, Say(field));
    }

    /// <summary>
    /// Returns the text of each item in the new list. Items that are equal at the start or at the end of the old and the new list keep their old text, so that
    /// an added or removed item does not change the others.
    /// </summary>
    static IEnumerable<(Part? Old, string Text)> MergeItems(string text, Part old, JArray wanted)
    {
        var (parts, shorter) = (old.Parts, Math.Min(old.Parts.Count, wanted.Count));
        var (first, last) = (0, 0);
        while (first < shorter && IsSame(parts[first].Value, wanted[first])) first++;
        while (last < shorter - first && IsSame(parts[^(last + 1)].Value, wanted[wanted.Count - 1 - last])) last++;
        var changed = parts.Count - last - first;
        for (var i = 0; i < wanted.Count; i++)
        {
            var part = i < first + changed && i < wanted.Count - last ? parts[i] : i >= wanted.Count - last ? parts[i - wanted.Count + parts.Count] : null;
            yield return (part, part is null ? Say(wanted[i]) : Merge(text, part, wanted[i]));
        }
    }

    /// <summary>
    /// Joins the items of a list into one text. Two items that were neighbours in the old text keep the line break and spaces between them. Other neighbours
    /// get those between the first two old items.
    /// </summary>
    static string Join(string text, Part old, IEnumerable<(Part? Old, string Text)> items)
    {
        var parts = old.Parts;
        if (parts.Count == 0) return $"{text[old.ValueStart]}{string.Join(", ", items.Select(static item => item.Text))}{text[old.End - 1]}";
        var lead = text[(old.ValueStart + 1)..parts[0].Start];
        var gap = parts.Count > 1 ? text[parts[0].End..parts[1].Start] : lead.Contains('\n') ? "," + lead : ", ";
        var joined = new StringBuilder().Append(text[old.ValueStart]).Append(lead);
        var before = -1;
        foreach (var (place, (item, made)) in items.Index())
        {
            var index = item is null ? -1 : parts.IndexOf(item);
            if (place > 0) joined.Append(before >= 0 && index == before + 1 ? text[parts[before].End..parts[index].Start] : gap);
            joined.Append(made);
            before = index;
        }
        return joined.Append(text[parts[^1].End..old.End]).ToString();
    }

    static bool IsSame(JToken a, JToken b) => (a, b) switch
    {
        (JObject x, JObject y) => x.Count == y.Count && x.Properties().All(field => y.ContainsKey(field.Name) && IsSame(field.Value, y[field.Name]!)),
        (JArray x, JArray y) => x.Count == y.Count && x.Zip(y).All(static pair => IsSame(pair.First!, pair.Second!)),
        _ when IsNumber(a) && IsNumber(b) => Say(a) == Say(b),
        _ => JToken.DeepEquals(a, b),
    };

    static bool IsNumber(JToken token) => token.Type is JTokenType.Integer or JTokenType.Float;

    static string Say(JToken token) => token switch
    {
        JObject { Count: 0 } => "{}",
        JObject fields => $"{{ {string.Join(", ", fields.Properties().Select(Say))} }}",
        JArray items => $"[{string.Join(", ", items.Select(Say))}]",
        JProperty field => $"{JsonConvert.ToString(field.Name)}: {Say(field.Value)}",
        JValue { Value: float number } => number.ToString(CultureInfo.InvariantCulture),
        // The game reads these numbers as float, so more digits would be useless.
        JValue { Value: double number } => ((float)number).ToString(CultureInfo.InvariantCulture),
        _ => token.ToString(Formatting.None),
    };

    static Part Read(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(bytes, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip });
        // The reader counts bytes, but positions in the text are counted in characters.
        var (counted, characters) = (0, 0);
        reader.Read();
        return ReadPart(ref reader, "", -1);

        int Place(long at)
        {
            characters += Encoding.UTF8.GetCharCount(bytes, counted, (int)at - counted);
            counted = (int)at;
            return characters;
        }

        Part ReadPart(ref Utf8JsonReader reader, string name, int nameStart)
        {
            var start = Place(reader.TokenStartIndex);
            var parts = new List<Part>();
            if (reader.TokenType == JsonTokenType.StartArray)
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray) parts.Add(ReadPart(ref reader, "", -1));
            else if (reader.TokenType == JsonTokenType.StartObject)
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    var (field, fieldStart) = (reader.GetString()!, Place(reader.TokenStartIndex));
                    reader.Read();
                    parts.Add(ReadPart(ref reader, field, fieldStart));
                }
            var end = Place(reader.BytesConsumed);
            return new Part(name, nameStart < 0 ? start : nameStart, start, end, Parse(text[start..end]), parts);
        }
    }

    /// <summary>A value with its position in the text, and the values inside it. The name is empty if the value is an item of a list.</summary>
    sealed record Part(string Name, int Start, int ValueStart, int End, JToken Value, List<Part> Parts);
}
