using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Server;

/// <summary>
/// Converts records to JSON for the client, and requests from JSON. Properties that are computed from other values are left out: the client computes them
/// itself.
/// </summary>
static class Records
{
    static readonly JsonSerializerSettings settings = new() { ContractResolver = new WritablePropertiesResolver() };
    static readonly JsonSerializer requests = JsonSerializer.Create(new() { NullValueHandling = NullValueHandling.Ignore });

    public static string Write(object? record) => JsonConvert.SerializeObject(record, settings);

    /// <summary>Reads a request. A value of null counts as missing, so that the default value stays.</summary>
    public static T Read<T>(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var request = JToken.ReadFrom(reader);
        if (request.Type == JTokenType.Null) throw new Rejection(Parameter_Null);
        foreach (var nullToken in request.SelectTokens("$..*").Where(token => token.Type == JTokenType.Null).ToList())
            (nullToken.Parent as JProperty ?? nullToken).Remove();
        try
        {
            // The result is null if the request is an empty text instead of a record.
            return requests.Deserialize<T>(request.CreateReader()) ?? throw new JsonException("The request is empty.");
        }
        catch (OverflowException exception)
        {
            throw new JsonException("A number in the request is too large.", exception);
        }
    }

    sealed class WritablePropertiesResolver : DefaultContractResolver
    {
        protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization)
            => [.. base.CreateProperties(type, memberSerialization)
                .Where(property => property.Writable || type.Assembly != typeof(Player).Assembly)];
    }
}
