using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Kelto.Networking;

/// <summary>
/// What the local stand-in for a store attaches to a purchase. No money changes hands there, so that its signature only proves that the text
/// arrived as it was written.
/// </summary>
public sealed record StoreReceipt(string TransactionID, string ProductID, long Buyer)
{
    public (string Json, string Signature) Write()
    {
        var json = JsonConvert.SerializeObject(this);
        return (json, Sign(json));
    }

    /// <summary>Null where the text is not what was signed.</summary>
    public static StoreReceipt? Read(string json, string signature)
        => signature == Sign(json) ? JsonConvert.DeserializeObject<StoreReceipt>(json) : null;

    static string Sign(string json) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(json)));
}
