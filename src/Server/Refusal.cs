namespace Server;

/// <summary>Says no to the client, with the number that tells it why.</summary>
public sealed class Refusal(int error) : Exception($"Refused with error {error}.")
{
    public int Error => error;
}
