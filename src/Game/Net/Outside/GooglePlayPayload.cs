namespace Kelto.Networking;

/// <summary>The purchase as the store has signed it.</summary>
public sealed class GooglePlayPayload
{
    public string json = "", signature = "";
}
