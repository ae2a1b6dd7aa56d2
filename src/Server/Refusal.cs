namespace Server;

/// <summary>Says no to the client, with the number that tells it why. Some refusals have news for the client all the same.</summary>
public sealed class Refusal(SBErrorCode error, object? news = null) : Exception($"Refused with error {error}.")
{
    public SBErrorCode Error => error;

    public object? News => news;
}
