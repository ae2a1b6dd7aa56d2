using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// Encrypts short texts such as passwords before they are written to a file. The key is in the system's password store or, if there is none, in a file that
/// only its owner can read.
/// </summary>
public static class Secrets
{
    const string ServiceMark = "protected:system:";
    const string FileMark = "protected:file:";
    const int KeySize = 32;
    const int NonceSize = 12;
    const int TagSize = 16;

    public static bool IsProtected(string text) => text.StartsWith(ServiceMark, StringComparison.Ordinal) || text.StartsWith(FileMark, StringComparison.Ordinal);

    /// <summary>Returns the encrypted text. An empty text stays empty.</summary>
    public static string Protect(string text)
    {
        if (text == "") return "";
        Log.HideSecret(text);
        var key = ServiceKey(mayCreate: true);
        return key is not null ? ServiceMark + Encrypt(text, key) : FileMark + Encrypt(text, FileKey() ?? CreateFileKey());
    }

    /// <summary>
    /// Returns the decrypted text. Returns null if it is damaged, or if this computer does not have its key, for example because the file is from another
    /// computer. A text that was never encrypted is returned unchanged.
    /// </summary>
    /// <exception cref="IOException">The key cannot be read at the moment, for example because the password store is locked.</exception>
    public static string? Reveal(string text)
    {
        if (!IsProtected(text)) return text;
        var isFromService = text.StartsWith(ServiceMark, StringComparison.Ordinal);
        if ((isFromService ? ServiceKey(mayCreate: false) : FileKey()) is not { } key) return null;
        var revealed = Decrypt(text[(isFromService ? ServiceMark : FileMark).Length..], key);
        if (revealed is not null) Log.HideSecret(revealed);
        return revealed;
    }

    // Returns the key from the password store, which contains only the key of the default player. The folder of any other player has its own key file.
    static byte[]? ServiceKey(bool mayCreate)
    {
        if (!DataFolder.IsDefault || !SecretService.IsAvailable) return null;
        if (!SecretService.TryFind(DataFolder.ProgramName, out var found, out var isLocked))
            return mayCreate || !isLocked ? null : throw new IOException("The password store is locked.");
        if (found is not null) return Convert.FromBase64String(found);
        var key = RandomNumberGenerator.GetBytes(KeySize);
        return mayCreate && SecretService.TryStore(DataFolder.ProgramName, Convert.ToBase64String(key)) ? key : null;
    }

    static string KeyPath => Path.Combine(DataFolder.Path, "key");

    /// <summary>Returns the key from the key file; null if the file is missing or damaged. Everything that was encrypted with it is then lost.</summary>
    static byte[]? FileKey() => SafeFile.ReadOrSetAside(KeyPath,
        static text => Convert.FromBase64String(text) is { Length: KeySize } key ? key : throw new FormatException("The key has the wrong length."));

    static byte[] CreateFileKey()
    {
        var key = RandomNumberGenerator.GetBytes(KeySize);
        SafeFile.Write(KeyPath, Convert.ToBase64String(key));
        return key;
    }

    static string Encrypt(string text, byte[] key)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var sealedText = new byte[NonceSize + TagSize + plain.Length];
        var nonce = sealedText.AsSpan(0, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(key, TagSize);
        cipher.Encrypt(nonce, plain, sealedText.AsSpan(NonceSize + TagSize), sealedText.AsSpan(NonceSize, TagSize));
        return Convert.ToBase64String(sealedText);
    }

    static string? Decrypt(string text, byte[] key)
    {
        try
        {
            var sealedText = Convert.FromBase64String(text).AsSpan();
            var plain = new byte[sealedText.Length - NonceSize - TagSize];
            using var cipher = new AesGcm(key, TagSize);
            cipher.Decrypt(sealedText[..NonceSize], sealedText[(NonceSize + TagSize)..], sealedText.Slice(NonceSize, TagSize), plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception exception) when (exception is CryptographicException or FormatException or OverflowException)
        {
            return null;
        }
    }
}
