using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Server;

/// <summary>
/// How records are written, on the disk and to the client: without what they only compute, which the client does from tables and
/// belongings that the server does not share.
/// </summary>
static class Records
{
    static readonly JsonSerializerSettings settings = new() { ContractResolver = new Given() };

    public static string Write(object? record) => JsonConvert.SerializeObject(record, settings);

    /// <summary>Lists and texts that a request gives as null stay empty.</summary>
    public static T? Read<T>(string text) => JsonConvert.DeserializeObject<T>(text, new JsonSerializerSettings { NullValueHandling = NullValueHandling.Ignore });

    sealed class Given : DefaultContractResolver
    {
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization)
            => [.. base.CreateProperties(type, memberSerialization).Where(property => property.Writable || type.Assembly != typeof(Player).Assembly)];
    }
}
