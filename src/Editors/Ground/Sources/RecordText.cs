using System.Collections;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Kelto.Editors;

/// <summary>Writes a data asset as JSON text, in the format that the engine reads.</summary>
public static class RecordText
{
    static readonly DefaultContractResolver fields = new();

    /// <param name="before">Current text of the file. Unchanged values stay as they are written there.</param>
    public static string Write(DataAsset record, string before = "")
    {
        var old = before.Trim() == "" ? null : JsonText.Parse(before);
        var wanted = SayFields(record, old as JObject);
        // If the data asset is one of several subclasses, the text begins with the name of its type.
        if (old?[DataAssetFile.TypeField] is { } type || record.GetType().BaseType != typeof(DataAsset) && (type = record.GetType().Name) is not null)
            wanted.AddFirst(new JProperty(DataAssetFile.TypeField, type));
        return JsonText.Write(before, wanted);
    }

    static JToken Say(object? value, JToken? old) => value switch
    {
        null => JValue.CreateNull(),
        Enum choice => old?.Type == JTokenType.Integer ? Convert.ToInt64(choice) : $"{choice}",
        string or bool => new JValue(value),
        _ when value.GetType().IsPrimitive => new JValue(value),
        _ when Values.CanRead(value.GetType()) => Values.Write(value),
        _ when Assets.GetKey(value) is { } key => key,
        IDictionary all => new JObject(all.Keys.Cast<object>().Select(key => new JProperty($"{key}", Say(all[key], old is JObject known ? known[$"{key}"] : null)))),
        IEnumerable items => new JArray(items.Cast<object?>().Select((item, place) => Say(item, old is JArray known && place < known.Count ? known[place] : null))),
        EngineObject => throw new NotSupportedException($"有一個 {value.GetType().Name} 不是 content/ 裡的檔案，不能儲存。"),
        _ => SayFields(value, old as JObject),
    };

    /// <summary>
    /// Writes the fields that differ from their default values, and those that the file already contains. If the author has emptied a field, it is removed from
    /// the file.
    /// </summary>
    static JObject SayFields(object record, JObject? old)
    {
        var plain = Activator.CreateInstance(record.GetType())!;
        var said = new JObject();
        foreach (var field in ((JsonObjectContract)fields.ResolveContract(record.GetType())).Properties)
        {
            if (field.Ignored || !field.Readable || !field.Writable) continue;
            var known = old?[field.PropertyName!];
            var value = Say(field.ValueProvider!.GetValue(record), known);
            var isEmptied = value.Type == JTokenType.Null && known is { Type: not JTokenType.Null };
            if (known is not null && !isEmptied || !JToken.DeepEquals(value, Say(field.ValueProvider.GetValue(plain), null))) said[field.PropertyName!] = value;
        }
        return said;
    }
}
