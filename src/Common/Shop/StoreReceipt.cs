using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace Kelto.Networking;

/// <summary>Receipt of the local store implementation. No real money is paid there, so the signature only proves that the text was not changed.</summary>
public sealed record StoreReceipt(string TransactionID, string ProductID, long Buyer)
{
    public (string Json, string Signature) Write()
    {
        var json = JsonConvert.SerializeObject(this);
        return (json, Sign(json));
    }

    /// <summary>Returns the receipt. Null if the signature does not match the text.</summary>
    public static StoreReceipt? Read(string json, string signature)
        => signature == Sign(json) ? JsonConvert.DeserializeObject<StoreReceipt>(json) : null;

    static string Sign(string json) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(json)));
}
