using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// Stores texts so that a crash or a damaged disk does not destroy them.
/// Each file has a copy, and each text has a checksum. If one file is damaged, the other one is read. Only the user who owns the files can read them.
/// </summary>
public static class SafeFile
{
    const string ChecksumMark = "\n//";
    const int ChecksumLength = 16;

    /// <summary>Replaces the file. If writing fails, the old file remains.</summary>
    public static void Write(string path, params IEnumerable<string> texts)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var content = Encoding.UTF8.GetBytes(string.Concat(texts.Select(AddChecksum)));
        Create(CopyOf(path) + ".new", content, flushesToDisk: false);
        Create(path + ".new", content, flushesToDisk: true);
        // Replace the copy first, then the file itself. If the program crashes between the two steps, the old file is still valid.
        File.Move(CopyOf(path) + ".new", CopyOf(path), overwrite: true);
        Replace(path, path + ".new");
    }

    /// <summary>Writes a text that people also read and edit, without checksum and copy. If writing fails, the old file remains.</summary>
    /// <param name="backup">Path to which the old file is moved. Null to delete the old file, or if there is none.</param>
    public static void WritePlain(string path, string text, string? backup = null)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        // Programs that list the folder ignore this file, because its name begins with a dot.
        var part = Path.Combine(Path.GetDirectoryName(path)!, $".{Path.GetFileName(path)}.new");
        try
        {
            using (var file = new FileStream(part, FileMode.Create, FileAccess.Write))
            {
                file.Write(Encoding.UTF8.GetBytes(text));
                file.Flush(flushToDisk: true);
            }
            Replace(path, part, backup);
        }
        catch
        {
            File.Delete(part);
            throw;
        }
    }

    /// <summary>Adds a text at the end of the file, without writing the earlier texts again. If writing fails, the file stays as it was.</summary>
    public static void Append(string path, string text)
    {
        var content = Encoding.UTF8.GetBytes(AddChecksum(text));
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

    /// <summary>
    /// Reads the first text of a file; null if the file does not exist. If only the file or only its copy is damaged, it is repaired from the other one.
    /// </summary>
    /// <exception cref="InvalidDataException">The file and its copy are damaged. Both are left unchanged.</exception>
    /// <exception cref="IOException">The file cannot be read at the moment. It is left unchanged.</exception>
    /// <exception cref="UnauthorizedAccessException">The file must not be read by this user. It is left unchanged.</exception>
    public static T? Read<T>(string path, Func<string, T> parse) where T : class => ReadAll(path, texts => parse(texts[0]));

    /// <summary>
    /// Reads all texts of a file: the first one and those that were appended later. Returns null if the file does not exist. If only the file or only its copy
    /// is damaged, it is repaired from the other one.
    /// </summary>
    /// <exception cref="InvalidDataException">The file and its copy are damaged. Both are left unchanged.</exception>
    /// <exception cref="IOException">The file cannot be read at the moment. It is left unchanged.</exception>
    /// <exception cref="UnauthorizedAccessException">The file must not be read by this user. It is left unchanged.</exception>
    public static T? ReadAll<T>(string path, Func<List<string>, T> parse) where T : class
    {
        var (file, copy) = (Load(path), Load(CopyOf(path)));
        if (file is null && copy is null) return null;
        foreach (var candidate in new[] { file, copy }.OfType<Content>().OrderByDescending(content => content.IsComplete).ThenByDescending(content => content.Texts.Count))
        {
            if (candidate.Texts.Count == 0) continue;
            T found;
            try
            {
                found = parse(candidate.Texts);
            }
            catch (Exception exception) when (exception is not (IOException or UnauthorizedAccessException))
            {
                // The text is damaged. Read the copy of the file instead, or the file itself if this was the copy.
                continue;
            }
            if (candidate != file || !candidate.IsComplete)
                Log.Warning($"{Path.GetFileName(path)} is damaged. {(candidate == file ? "Its readable part" : "Its copy")} was used.");
            if (!AreIntact(file, copy)) Repair(path, candidate.Texts);
            return found;
        }
        throw new InvalidDataException($"{Path.GetFileName(path)} and its copy are damaged.");
    }

    /// <summary>
    /// Reads a file whose content can be created again. Returns null if the file does not exist, or if it is damaged. A damaged file is renamed.
    /// </summary>
    /// <exception cref="IOException">The file cannot be read at the moment. It is left unchanged.</exception>
    /// <exception cref="UnauthorizedAccessException">The file must not be read by this user. It is left unchanged.</exception>
    public static T? ReadOrSetAside<T>(string path, Func<string, T> parse) where T : class
    {
        try
        {
            return Read(path, parse);
        }
        catch (InvalidDataException exception)
        {
            SetAside(path);
            Log.Warning($"{exception.Message} They were renamed.");
            return null;
        }
    }

    /// <summary>Renames a file and its copy. The new name contains ".aside", and a number if that name is taken.</summary>
    public static void SetAside(string path)
    {
        var backupPath = GetFreeBackupPath(path);
        if (File.Exists(CopyOf(path))) File.Move(CopyOf(path), CopyOf(backupPath));
        if (File.Exists(path)) File.Move(path, backupPath);
    }

    /// <summary>Copies a file before it is replaced. Like the names that <see cref="SetAside"/> gives, the name of the copy contains ".aside".</summary>
    public static void CopyAside(string path)
    {
        var backupPath = GetFreeBackupPath(path);
        if (File.Exists(CopyOf(path))) File.Copy(CopyOf(path), CopyOf(backupPath));
        if (File.Exists(path)) File.Copy(path, backupPath);
    }

    static string GetFreeBackupPath(string path)
    {
        var backupPath = path + ".aside";
        for (var number = 2; File.Exists(backupPath) || File.Exists(CopyOf(backupPath)); number++) backupPath = $"{path}.aside{number}";
        return backupPath;
    }

    /// <summary>Returns whether the file or its copy exists.</summary>
    /// <exception cref="UnauthorizedAccessException">The folder cannot be read, so it is unknown whether the file exists.</exception>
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

    static bool AreIntact(Content? file, Content? copy)
        => file is { HasChecksum: true, IsComplete: true } && copy is { HasChecksum: true, IsComplete: true } && file.Texts.SequenceEqual(copy.Texts);

    static void Repair(string path, List<string> texts)
    {
        try
        {
            Write(path, texts);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{Path.GetFileName(path)} cannot be repaired: {exception.Message}");
        }
    }

    /// <summary>Replaces a file with a new one. A later power cut does not undo this.</summary>
    /// <param name="backup">Path to which the old file is moved. Null to delete the old file, or if there is none.</param>
    static void Replace(string path, string newPath, string? backup = null)
    {
        if (backup is null) File.Move(newPath, path, overwrite: true);
        else File.Replace(newPath, path, backup);
        try
        {
            // The new name is on the disk only after the file was flushed once more.
            using var file = new FileStream(path, FileMode.Open, FileAccess.Write);
            file.Flush(flushToDisk: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Another program, such as a virus scanner, is reading the file. The file is already replaced, so writing has not failed.
            Log.Warning($"{Path.GetFileName(path)} was written, but not flushed: {exception.Message}");
        }
    }

    static string CopyOf(string path) => path + ".copy";

    static string AddChecksum(string text) => $"{text}{ChecksumMark}{GetChecksum(text)}\n";

    static string GetChecksum(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..ChecksumLength];

    static void Create(string path, byte[] content, bool flushesToDisk)
    {
        File.Delete(path);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(path, options);
        file.Write(content);
        file.Flush(flushesToDisk);
    }

    /// <summary>Returns null if the file does not exist. If it exists but cannot be read, an exception is thrown.</summary>
    static Content? Load(string path)
    {
        string fileText;
        try
        {
            fileText = File.ReadAllText(path);
        }
        catch (Exception exception) when (exception is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
        var texts = new List<string>();
        var start = 0;
        for (int end; (end = fileText.IndexOf(ChecksumMark, start, StringComparison.Ordinal)) >= 0; start = end + ChecksumMark.Length + ChecksumLength + 1)
        {
            var text = fileText[start..end];
            if (!fileText.AsSpan(end + ChecksumMark.Length).StartsWith(GetChecksum(text) + "\n")) break;
            texts.Add(text);
        }
        // A file of an older version, or one that was edited by hand, is a single text without a checksum.
        return texts.Count == 0 && fileText.TrimEnd() is [.., '}'] plain
            ? new Content([plain], HasChecksum: false, IsComplete: true)
            : new Content(texts, HasChecksum: texts.Count > 0, IsComplete: start == fileText.Length);
    }

    sealed record Content(List<string> Texts, bool HasChecksum, bool IsComplete);
}
