namespace Kelto.Networking;

/// <summary>A purchase as text, with the signature of the store.</summary>
public sealed class GooglePlayPayload
{
    public string json = "", signature = "";
}
