namespace Kelto.Networking;

/// <summary>Receipt of a purchase.</summary>
public sealed class Reciept
{
    public string Store = "", TransactionID = "";

    /// <summary>A <see cref="GooglePlayPayload"/> as JSON.</summary>
    public string Payload = "";
}
