using System.Globalization;
using System.Security.Cryptography;

namespace Engine;

/// <summary>
/// A file of the baked content. Its name is the hash of its bytes.
/// So a catalog cannot refer to a file outside the content folder, and a wrong or damaged file is detected.
/// </summary>
public readonly record struct ContentFile
{
    /// <summary>Name of the file that says which catalog is the current one.</summary>
    public const string LatestName = "latest";

    ContentFile(string name, long size) => (Name, Size) = (name, size);

    public string Name { get; }

    public long Size { get; }

    public static ContentFile Of(ReadOnlySpan<byte> bytes) => new(Convert.ToHexStringLower(SHA256.HashData(bytes)), bytes.Length);

    public static ContentFile Parse(string text)
    {
        var space = text.IndexOf(' ');
        if (space < 0 || !IsName(text[..space]) || !long.TryParse(text[space..], CultureInfo.InvariantCulture, out var size) || size < 0)
            throw new ContentException($"\"{text}\" is no file of the content.");
        return new ContentFile(text[..space], size);
    }

    public static bool IsName(string text) => text.Length == 64 && text.All(char.IsAsciiHexDigitLower);

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name} {Size}");
}
