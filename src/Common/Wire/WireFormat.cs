using Newtonsoft.Json;

namespace Kelto.Networking;

/// <summary>How records look on their way between client and server: as JSON, their members by the names that they have here.</summary>
public static class WireFormat
{
    /// <summary>Reads so that what is missing or null keeps its first value, and that a text which looks like a date stays one.</summary>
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
