using System.Security.Cryptography;
using System.Text;

namespace Server;

/// <summary>What the server gives out for a player to prove herself with. It keeps only hashes of it.</summary>
static class Secret
{
    const string Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    public static string New(int length = 32) => RandomNumberGenerator.GetString(Letters, length);

    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    /// <summary>Nothing matches where no hash is kept.</summary>
    public static bool Matches(string? secret, string hash)
        => hash != ""
            && CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(Hash(secret ?? "")), Encoding.ASCII.GetBytes(hash));
}
