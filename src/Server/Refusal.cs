namespace Server;

/// <summary>Rejects a request with an error code, and optionally with data for the client.</summary>
public sealed class Refusal(SBErrorCode error, object? news = null) : Exception($"Refused with error {error}.")
{
    public SBErrorCode Error => error;

    public object? News => news;
}
