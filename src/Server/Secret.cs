using System.Security.Cryptography;
using System.Text;

namespace Server;

/// <summary>Creates passwords and codes for players, and compares them. The account file contains only their hashes.</summary>
static class Secret
{
    const string Letters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    public static string New(int length = 32) => RandomNumberGenerator.GetString(Letters, length);

    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    /// <summary>Returns true if the hash was created from this secret. Always false for an empty hash.</summary>
    public static bool Matches(string? secret, string hash)
        => hash != ""
            && CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(Hash(secret ?? "")), Encoding.ASCII.GetBytes(hash));
}
