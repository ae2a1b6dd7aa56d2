namespace Kelto.Networking;

/// <summary>What a store attaches to a purchase.</summary>
public sealed class Reciept
{
    public string Store = "", TransactionID = "";

    /// <summary>A <see cref="GooglePlayPayload"/> as a text.</summary>
    public string Payload = "";
}
