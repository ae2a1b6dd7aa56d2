using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// Texts that are whole at any time and outlive damage. Each file has a copy beside it, and in both a line with its checksum follows each text:
/// what a crash or a bad disk has left is recognised, and the other one read. Only their owner can read them.
/// </summary>
public static class SafeFile
{
    const string SumMark = "\n//";
    const int SumLength = 16;

    /// <summary>Replaces whatever was there. If that fails, it is still there.</summary>
    public static void Write(string path, params IEnumerable<string> texts)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var content = Encoding.UTF8.GetBytes(string.Concat(texts.Select(Seal)));
        Create(CopyOf(path) + ".new", content, isLasting: false);
        Create(path + ".new", content, isLasting: true);
        // The last step is the one that counts.
        File.Move(CopyOf(path) + ".new", CopyOf(path), overwrite: true);
        File.Move(path + ".new", path, overwrite: true);
    }

    /// <summary>For texts that people read and edit, too: whole at any time, but nothing is added to them and no copy lies beside them.</summary>
    public static void WritePlain(string path, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        // What begins with a point counts as no file of the folder yet.
        var part = Path.Combine(Path.GetDirectoryName(path)!, $".{Path.GetFileName(path)}.new");
        using (var file = new FileStream(part, FileMode.Create, FileAccess.Write))
        {
            file.Write(Encoding.UTF8.GetBytes(text));
            file.Flush(flushToDisk: true);
        }
        File.Move(part, path, overwrite: true);
    }

    /// <summary>Adds a text to those that stand in a file, at the cost of that text alone. If that fails, it is not there.</summary>
    public static void Add(string path, string text)
    {
        var content = Encoding.UTF8.GetBytes(Seal(text));
        using var copy = new FileStream(CopyOf(path), FileMode.Open, FileAccess.Write, FileShare.Read, bufferSize: 0);
        using var file = new FileStream(path, FileMode.Open, FileAccess.Write, FileShare.Read, bufferSize: 0);
        var (copyEnd, end) = (copy.Seek(0, SeekOrigin.End), file.Seek(0, SeekOrigin.End));
        try
        {
            copy.Write(content);
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        catch
        {
            copy.SetLength(copyEnd);
            file.SetLength(end);
            throw;
        }
    }

    /// <summary>Null where there is no file. What only one of the two still has is written to both again.</summary>
    /// <exception cref="InvalidDataException">The file is damaged, and so is its copy. Both stay as they are.</exception>
    /// <exception cref="IOException">It cannot be read now, or what it needs is not there now. It stays as it is.</exception>
    /// <exception cref="UnauthorizedAccessException">The same.</exception>
    public static T? Read<T>(string path, Func<string, T> parse) where T : class => ReadAll(path, texts => parse(texts[0]));

    /// <summary>Reads a file that texts were added to.</summary>
    /// <inheritdoc cref="Read"/>
    public static T? ReadAll<T>(string path, Func<List<string>, T> parse) where T : class
    {
        var (file, copy) = (Load(path), Load(CopyOf(path)));
        if (file is null && copy is null) return null;
        foreach (var candidate in new[] { file, copy }.OfType<Content>().OrderByDescending(one => one.IsWhole).ThenByDescending(one => one.Texts.Count))
        {
            if (candidate.Texts.Count == 0) continue;
            T found;
            try
            {
                found = parse(candidate.Texts);
            }
            catch (Exception exception) when (exception is not (IOException or UnauthorizedAccessException))
            {
                // The other one may be better.
                continue;
            }
            if (candidate != file || !candidate.IsWhole)
                Log.Warning($"{Path.GetFileName(path)} is not whole. Read was {(candidate == file ? "what there is" : "its copy")}.");
            if (!AreGood(file, copy)) Mend(path, candidate.Texts);
            return found;
        }
        throw new InvalidDataException($"{Path.GetFileName(path)} is damaged, and so is its copy.");
    }

    /// <summary>For what can be begun anew: a damaged file is set aside, so that the next write does not destroy it, and counts as none.</summary>
    /// <inheritdoc cref="Read"/>
    public static T? ReadOrSetAside<T>(string path, Func<string, T> parse) where T : class
    {
        try
        {
            return Read(path, parse);
        }
        catch (InvalidDataException exception)
        {
            SetAside(path);
            Log.Warning($"{exception.Message} They were set aside.");
            return null;
        }
    }

    /// <summary>Keeps a file under another name, beside those that were set aside before.</summary>
    public static void SetAside(string path)
    {
        var aside = path + ".aside";
        for (var number = 2; File.Exists(aside) || File.Exists(CopyOf(aside)); number++) aside = $"{path}.aside{number}";
        if (File.Exists(CopyOf(path))) File.Move(CopyOf(path), CopyOf(aside));
        if (File.Exists(path)) File.Move(path, aside);
    }

    /// <exception cref="UnauthorizedAccessException">Whether it is there cannot be told: that is no answer to begin anew by.</exception>
    public static bool Exists(string path)
    {
        return IsThere(path) || IsThere(CopyOf(path));

        static bool IsThere(string path)
        {
            try
            {
                return File.GetAttributes(path) >= 0;
            }
            catch (Exception exception) when (exception is FileNotFoundException or DirectoryNotFoundException)
            {
                return false;
            }
        }
    }

    public static void Delete(string path)
    {
        if (!Exists(path)) return;
        File.Delete(CopyOf(path));
        File.Delete(path);
    }

    static bool AreGood(Content? file, Content? copy)
        => file is { IsSealed: true, IsWhole: true } && copy is { IsSealed: true, IsWhole: true } && file.Texts.SequenceEqual(copy.Texts);

    static void Mend(string path, List<string> texts)
    {
        try
        {
            Write(path, texts);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{Path.GetFileName(path)} has no good copy: {exception.Message}");
        }
    }

    static string CopyOf(string path) => path + ".copy";

    static string Seal(string text) => $"{text}{SumMark}{Sum(text)}\n";

    static string Sum(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..SumLength];

    static void Create(string path, byte[] content, bool isLasting)
    {
        File.Delete(path);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(path, options);
        file.Write(content);
        file.Flush(isLasting);
    }

    /// <summary>Null where there is no file. One that may not be read is no missing one.</summary>
    static Content? Load(string path)
    {
        string rest;
        try
        {
            rest = File.ReadAllText(path);
        }
        catch (Exception exception) when (exception is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
        var texts = new List<string>();
        var start = 0;
        for (int end; (end = rest.IndexOf(SumMark, start, StringComparison.Ordinal)) >= 0; start = end + SumMark.Length + SumLength + 1)
        {
            var text = rest[start..end];
            if (!rest.AsSpan(end + SumMark.Length).StartsWith(Sum(text) + "\n")) break;
            texts.Add(text);
        }
        // Files of older versions, and those that somebody has edited by hand, are one record without a checksum.
        return texts.Count == 0 && rest.TrimEnd() is [.., '}'] plain
            ? new Content([plain], IsSealed: false, IsWhole: true)
            : new Content(texts, IsSealed: texts.Count > 0, IsWhole: start == rest.Length);
    }

    sealed record Content(List<string> Texts, bool IsSealed, bool IsWhole);
}
