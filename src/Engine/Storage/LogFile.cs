using System.Globalization;

namespace Engine;

/// <summary>
/// Writes the log to a file. When the file becomes too large, messages from the middle of the session are removed. Its beginning stays, because the first error is
/// often the cause of the others.
/// </summary>
public sealed class LogFile : IDisposable
{
    /// <summary>Length of the end of earlier sessions, of the beginning of this session, and of its latest messages. These three parts always stay.</summary>
    const int PartBytes = 128 * 1024;

    /// <summary>A message that repeats within this time is written only once, in milliseconds.</summary>
    const int RepeatTime = 10_000;

    readonly Lock gate = new();

    /// <summary>Messages since the file was last shortened, and when each of them occurred last.</summary>
    readonly Dictionary<string, long> written = [];
    StreamWriter? file;

    /// <summary>Length of the earlier sessions and of the beginning of this session; 0 before the file is opened.</summary>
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
        lock (gate) file?.Dispose();
    }

    void WriteMessage(LogLevel level, string text) => Write($"{level}: {text}");

    void WriteUnhandledException(object sender, UnhandledExceptionEventArgs end) => Write(Log.ReplaceSecrets($"The program ended: {end.ExceptionObject}"));

    void Write(string text)
    {
        lock (gate)
        {
            try
            {
                if (file is null || file.BaseStream.Length > firstBytes + 2 * PartBytes) Open();
                var now = Environment.TickCount64;
                // An error can occur in every frame, and several such errors can alternate.
                if (!written.TryGetValue(text, out var last) || now - last > RepeatTime)
                    file!.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {text}"));
                written[text] = now;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ObjectDisposedException)
            {
                // If the disk is full, the game continues without a log.
            }
        }
    }

    /// <summary>Opens the file. If it is too long, it is shortened before.</summary>
    void Open()
    {
        using (file) file = null;
        var content = File.Exists(FilePath) ? File.ReadAllBytes(FilePath) : [];
        if (content.Length > firstBytes + PartBytes)
        {
            content = [.. content[..firstBytes], .. "\n(Older messages were removed.)\n"u8, .. content[^PartBytes..]];
            File.WriteAllBytes(FilePath, content);
        }
        if (firstBytes == 0) firstBytes = content.Length + PartBytes;
        written.Clear();
        file = new StreamWriter(FilePath, append: true) { AutoFlush = true };
    }
}
