using System.Globalization;

namespace Engine;

/// <summary>
/// Writes the log to a file. When the file becomes too large, a new one starts. The older file keeps the beginning of the session, because the first error is often
/// the cause of the others.
/// </summary>
public sealed class LogFile : IDisposable
{
    const int MaxBytes = 256 * 1024;

    /// <summary>A message that repeats within this time is written only once, in milliseconds.</summary>
    const int RepeatTime = 10_000;

    readonly Lock gate = new();
    readonly string olderPath;

    /// <summary>The messages of the last <see cref="RepeatTime"/>, and when each of them occurred last.</summary>
    readonly Dictionary<string, long> recent = [];
    StreamWriter? file;
    bool hasOlderFile;

    /// <param name="greeting">First line of this session, with the version of the program and the system.</param>
    public LogFile(string folder, string greeting)
    {
        (FilePath, olderPath) = (Path.Combine(folder, "log.txt"), Path.Combine(folder, "log.older.txt"));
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
            if (IsRepeated(text)) return;
            try
            {
                if (file?.BaseStream.Length > MaxBytes)
                {
                    file.Dispose();
                    if (hasOlderFile) File.Delete(FilePath);
                    else File.Move(FilePath, olderPath, overwrite: true);
                    (file, hasOlderFile) = (null, true);
                }
                file ??= new StreamWriter(FilePath, append: true) { AutoFlush = true };
                file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {text}"));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ObjectDisposedException)
            {
                // If the disk is full, the game continues without a log.
            }
        }
    }

    /// <summary>Returns true for an error that occurs in every frame, except the first time. Several such errors can alternate.</summary>
    bool IsRepeated(string text)
    {
        var now = Environment.TickCount64;
        foreach (var (message, time) in recent)
            if (now - time > RepeatTime) recent.Remove(message);
        var isRepeated = recent.ContainsKey(text);
        recent[text] = now;
        return isRepeated;
    }
}
