using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>Reads a <see cref="DataAsset"/> in two steps: first it finds the keys of other assets, then it reads the file again with these assets.</summary>
sealed class DataAssetFile(Dictionary<(Type, string), object?> assets) : JsonConverter
{
    /// <summary>Name of the JSON field that contains the type of a data asset.</summary>
    public const string TypeField = "record";

    static readonly JsonSerializerSettings settings = new() { MissingMemberHandling = MissingMemberHandling.Error };

    public override bool CanWrite => false;

    public static async Task<DataAsset?> Load(AssetSource source)
    {
        var name = Path.GetFileNameWithoutExtension(source.Key);
        if (await (source.Details == RecordPage.Details ? Make(source, name) : Read(source)) is not { } record) return null;
        record.Name = name;
        return record;
    }

    static async Task<DataAsset?> Make(AssetSource source, string name)
    {
        var template = await source.LoadPart<SceneObject>(name + ".prefab");
        var record = await MainThread.Run(() => template?.Get<RecordPage>()?.MakeRecord());
        return source.Type.IsInstanceOfType(record) ? record : null;
    }

    static async Task<DataAsset?> Read(AssetSource source)
    {
        var text = Encoding.UTF8.GetString(await source.Read());
        var namedAssets = new Dictionary<(Type Type, string Key), object?>();
        Read(text, source, namedAssets);
        foreach (var (type, key) in namedAssets.Keys.ToArray()) namedAssets[(type, key)] = await source.LoadPart(type, key);
        return Read(text, source, namedAssets);
    }

    public override bool CanConvert(Type type)
    {
        // The JSON library converts these types itself.
        var isPlain = (Nullable.GetUnderlyingType(type) ?? type).IsPrimitive || type.IsEnum || type == typeof(string);
        return IsAsset(type) || !isPlain && Values.CanRead(type);
    }

    public override object? ReadJson(JsonReader reader, Type type, object? existing, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null) return existing;
        if (reader.TokenType == JsonToken.StartObject && type.IsSubclassOf(typeof(DataAsset))) return Fill(reader, type, serializer);
        if (reader.Value is not string text) throw new JsonSerializationException($"{reader.Path} must be a text.");
        if (!IsAsset(type)) return Values.Read(type, text) ?? throw new JsonSerializationException($"{reader.Path} must be {Values.DescribeExpected(type)}, not \"{text}\".");
        if (assets.TryGetValue((type, text), out var asset)) return asset;
        assets[(type, text)] = null;
        return null;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();

    static bool IsAsset(Type type) => type != typeof(string) && type != typeof(byte[]) && Assets.CanLoad(type);

    static DataAsset? Read(string text, AssetSource source, Dictionary<(Type, string), object?> assets)
    {
        var serializer = JsonSerializer.Create(settings);
        serializer.Converters.Add(new DataAssetFile(assets));
        try
        {
            using var reader = new JsonTextReader(new StringReader(text));
            return Fill(reader, source.Type, serializer);
        }
        catch (JsonException fault)
        {
            throw new ContentException($"{source.Key}: {fault.Message}");
        }
    }

    /// <summary>Creates a data asset from JSON. Returns null if the file contains another type than the wanted one.</summary>
    static DataAsset? Fill(JsonReader reader, Type wanted, JsonSerializer serializer)
    {
        var fields = JObject.Load(reader);
        var type = wanted;
        if (fields.Property(TypeField) is { } typeField)
        {
            type = Array.Find(wanted.Assembly.GetTypes(), type => type.Name == $"{typeField.Value}" && type.IsAssignableTo(wanted));
            if (type is null) return null;
            typeField.Remove();
        }
        if (type.IsAbstract) return null;
        var record = (DataAsset)Activator.CreateInstance(type)!;
        using var values = fields.CreateReader();
        serializer.Populate(values, record);
        return record;
    }
}
