namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>Where the program says what happened. Listeners hear everything; the console is silent while switched off.</summary>
public static class Log
{
    public static bool ToConsole { get; set; } = true;

    public static event Action<LogLevel, string>? Written;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Error(Exception exception) => Write(LogLevel.Error, exception.ToString());

    static void Write(LogLevel level, string text)
    {
        if (ToConsole) Console.Error.WriteLine($"{level}: {text}");
        Written?.Invoke(level, text);
    }
}
