using System.Text;

namespace Engine;

/// <summary>Files that are whole at any time: a crash in the middle of a write leaves the old content. Only their owner can read them.</summary>
public static class SafeFile
{
    public static void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var aside = path + ".new";
        File.Delete(aside);
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var file = new FileStream(aside, options))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        File.Move(aside, path, overwrite: true);
    }

    /// <summary>Null where there is no file. One that cannot be understood is set aside, so that the next write does not destroy it.</summary>
    /// <exception cref="IOException">It cannot be read now, or what it needs is not there now. It stays as it is.</exception>
    /// <exception cref="UnauthorizedAccessException">The same.</exception>
    public static T? Read<T>(string path, Func<string, T> parse) where T : class
    {
        if (!File.Exists(path)) return null;
        var text = File.ReadAllText(path);
        try
        {
            return parse(text);
        }
        catch (Exception exception) when (exception is not IOException)
        {
            SetAside(path);
            Log.Warning($"{Path.GetFileName(path)} is damaged and was set aside: {exception.GetType().Name}");
            return null;
        }
    }

    /// <summary>Keeps a file under another name, beside those that were set aside before.</summary>
    public static void SetAside(string path)
    {
        var aside = path + ".aside";
        for (var number = 2; File.Exists(aside); number++) aside = $"{path}.aside{number}";
        File.Move(path, aside);
    }
}
