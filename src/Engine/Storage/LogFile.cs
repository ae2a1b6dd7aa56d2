using System.Globalization;

namespace Engine;

/// <summary>Writes the log to a file. When the file becomes too large, a new one starts, and the previous one is kept.</summary>
public sealed class LogFile : IDisposable
{
    const int MaxBytes = 256 * 1024;

    readonly Lock gate = new();
    readonly string path, olderPath;
    StreamWriter? file;
    string last = "";

    /// <param name="greeting">First line of this session, with the version of the program and the system.</param>
    public LogFile(string folder, string greeting)
    {
        (path, olderPath) = (Path.Combine(folder, "log.txt"), Path.Combine(folder, "log.older.txt"));
        Write(greeting);
        Log.Written += WriteMessage;
        AppDomain.CurrentDomain.UnhandledException += WriteUnhandledException;
    }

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
            // An error that occurs in every frame is written only once.
            if (text == last) return;
            last = text;
            try
            {
                if (file?.BaseStream.Length > MaxBytes)
                {
                    file.Dispose();
                    File.Move(path, olderPath, overwrite: true);
                    file = null;
                }
                file ??= new StreamWriter(path, append: true) { AutoFlush = true };
                file.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {text}"));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ObjectDisposedException)
            {
                // If the disk is full, the game continues without a log.
            }
        }
    }
}
