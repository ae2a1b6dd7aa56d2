using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>Reads a <see cref="DataAsset"/> in two steps: first it finds the keys of other assets, then it reads the file again with these assets.</summary>
public sealed class DataAssetFile : JsonConverter
{
    /// <summary>Name of the JSON field that contains the type of a data asset.</summary>
    public const string TypeField = "record";

    static readonly JsonSerializerSettings settings = new() { MissingMemberHandling = MissingMemberHandling.Error };

    readonly Dictionary<(Type, string), object?> assets;
    readonly List<(Type Type, string Key, int Line)> named = [];

    DataAssetFile(Dictionary<(Type, string), object?> assets) => this.assets = assets;

    public override bool CanWrite => false;

    /// <summary>Checks the text of a data asset, and returns the assets that it names.</summary>
    /// <param name="type">Class of the data asset. The text can name a class that is derived from it.</param>
    /// <param name="file">Path of the file, for error messages.</param>
    /// <exception cref="ContentException">The text is not valid JSON, or a value does not fit its field.</exception>
    public static IEnumerable<AssetNeed> Check(string text, Type type, string file)
    {
        var converter = new DataAssetFile([]);
        try
        {
            if (Read(text, type, converter) is null) throw new ContentException($"{new SourceLine(file, 1)}: This is not {type.Name}. Check the value of \"{TypeField}\".");
        }
        catch (JsonException fault)
        {
            var line = (fault as JsonReaderException)?.LineNumber ?? (fault as JsonSerializationException)?.LineNumber ?? 0;
            throw new ContentException($"{new SourceLine(file, Math.Max(line, 1))}: {fault.Message}");
        }
        return converter.named.Select(asset => new AssetNeed(Assets.KindName(asset.Type), asset.Key, new SourceLine(file, asset.Line)));
    }

    internal static async Task<DataAsset?> Load(AssetSource source)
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
        try
        {
            var names = new DataAssetFile([]);
            Read(text, source.Type, names);
            var assets = new Dictionary<(Type, string), object?>();
            foreach (var (type, key, _) in names.named) assets[(type, key)] = assets.TryGetValue((type, key), out var known) ? known : await source.LoadPart(type, key);
            return Read(text, source.Type, new DataAssetFile(assets));
        }
        catch (JsonException fault)
        {
            throw new ContentException($"{source.Key}: {fault.Message}");
        }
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
        var line = (reader as IJsonLineInfo)?.LineNumber ?? 0;
        if (reader.Value is not string text) throw Wrong("a text");
        if (!IsAsset(type)) return Values.Read(type, text) ?? throw Wrong($"{Values.DescribeExpected(type)}, not \"{text}\"");
        named.Add((type, text, line));
        return assets.GetValueOrDefault((type, text));

        JsonSerializationException Wrong(string expected) => new($"{reader.Path} must be {expected}.", reader.Path, line, 0, null);
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => throw new NotSupportedException();

    static bool IsAsset(Type type) => type != typeof(string) && type != typeof(byte[]) && Assets.CanLoad(type);

    static DataAsset? Read(string text, Type type, DataAssetFile converter)
    {
        var serializer = JsonSerializer.Create(settings);
        serializer.Converters.Add(converter);
        using var reader = new JsonTextReader(new StringReader(text));
        return Fill(reader, type, serializer);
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
