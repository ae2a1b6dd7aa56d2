using System.Globalization;

namespace Engine;

/// <summary>Keeps what is logged in a folder, so that one can look afterwards why something failed. The file stays small: it begins anew, and the one before it is kept.</summary>
public sealed class LogFile : IDisposable
{
    const int MostBytes = 256 * 1024;

    readonly Lock gate = new();
    readonly string path, olderPath;
    StreamWriter? file;
    string last = "";

    /// <param name="greeting">The first line of this run: what is running, and where.</param>
    public LogFile(string folder, string greeting)
    {
        (path, olderPath) = (Path.Combine(folder, "log.txt"), Path.Combine(folder, "log.older.txt"));
        Write(greeting);
        Log.Written += Listen;
        AppDomain.CurrentDomain.UnhandledException += ListenToTheEnd;
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.UnhandledException -= ListenToTheEnd;
        Log.Written -= Listen;
        lock (gate) file?.Dispose();
    }

    void Listen(LogLevel level, string text) => Write($"{level}: {text}");

    void ListenToTheEnd(object sender, UnhandledExceptionEventArgs end) => Write(Log.Conceal($"The program ended: {end.ExceptionObject}"));

    void Write(string text)
    {
        lock (gate)
        {
            // What fails in every frame is told once.
            if (text == last) return;
            last = text;
            try
            {
                if (file?.BaseStream.Length > MostBytes)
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
                // Whoever plays on a full disk has other worries.
            }
        }
    }
}
