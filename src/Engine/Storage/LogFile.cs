using System.Globalization;

namespace Engine;

/// <summary>
/// Writes the log to a file. When the file becomes too large, messages from the middle of the session are removed. Its beginning stays, because the first error is
/// often the cause of the others.
/// </summary>
public sealed class LogFile : IDisposable
{
    /// <summary>
    /// Maximum length of each part of the file that always stays, in bytes: the end of earlier sessions, the beginning of this session, and its latest messages.
    /// </summary>
    const int PartBytes = 128 * 1024;

    /// <summary>A message that repeats within this time is written only once, in milliseconds.</summary>
    const int RepeatTime = 10_000;

    readonly Lock gate = new();

    /// <summary>Messages since the file was last shortened, and when each of them occurred last.</summary>
    readonly Dictionary<string, long> written = [];

    /// <summary>Length of the earlier sessions and of the beginning of this session, in bytes; 0 before the first message.</summary>
    int firstBytes;

    /// <param name="greeting">First line of this session, with the version of the program and the system.</param>
    public LogFile(string folder, string greeting)
    {
        FilePath = Path.Combine(folder, "log.txt");
        Write(greeting);
        Log.Written += WriteMessage;
        AppDomain.CurrentDomain.UnhandledException += WriteUnhandledException;
    }

    public string FilePath { get; }

    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= WriteUnhandledException;
        Log.Written -= WriteMessage;
    }

    void WriteMessage(LogLevel level, string text) => Write($"{level}: {text}");

    void WriteUnhandledException(object sender, UnhandledExceptionEventArgs end) => Write(Log.ReplaceSecrets($"The program ended: {end.ExceptionObject}"));

    void Write(string text)
    {
        lock (gate)
        {
            var now = Environment.TickCount64;
            // An error can occur in every frame, and several such errors can alternate.
            if (!written.TryGetValue(text, out var last) || now - last > RepeatTime) Append(text);
            written[text] = now;
        }
    }

    void Append(string text)
    {
        try
        {
            Shorten();
            File.AppendAllText(FilePath, string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {text}\n"));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // If the disk is full, the game continues without a log.
        }
    }

    /// <summary>Removes old messages if the file is too long.</summary>
    void Shorten()
    {
        var length = File.Exists(FilePath) ? (int)new FileInfo(FilePath).Length : 0;
        if (length > (firstBytes == 0 ? PartBytes : firstBytes + 2 * PartBytes))
        {
            var content = File.ReadAllBytes(FilePath);
            File.WriteAllBytes(FilePath, [.. content[..firstBytes], .. "\n(Older messages were removed.)\n"u8, .. content[^PartBytes..]]);
            written.Clear();
        }
        if (firstBytes == 0) firstBytes = Math.Min(length, PartBytes) + PartBytes;
    }
}
