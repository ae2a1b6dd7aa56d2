using Newtonsoft.Json;

namespace Kelto.Networking;

/// <summary>JSON format of all requests and responses.</summary>
public static class WireFormat
{
    /// <summary>Members that are missing or null keep their default value. Texts that look like a date stay texts.</summary>
    public static JsonSerializer Reader { get; } = JsonSerializer.Create(new()
    {
        NullValueHandling = NullValueHandling.Ignore, DateParseHandling = DateParseHandling.None, CheckAdditionalContent = true,
    });

    public static string Write(object? record) => JsonConvert.SerializeObject(record, new VectorWriter());

    public static T? Read<T>(TextReader text)
    {
        using var reader = new JsonTextReader(text);
        return Reader.Deserialize<T>(reader);
    }

    sealed class VectorWriter : JsonConverter<Vector3>
    {
        public override bool CanRead => false;

        public override void WriteJson(JsonWriter writer, Vector3 value, JsonSerializer serializer)
            => serializer.Serialize(writer, new { x = value.X, y = value.Y, z = value.Z });

        public override Vector3 ReadJson(JsonReader reader, Type objectType, Vector3 existingValue, bool hasExistingValue, JsonSerializer serializer)
            => throw new NotSupportedException();
    }
}
