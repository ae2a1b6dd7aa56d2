using System.Collections.Concurrent;

namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>Where the program says what happened. Listeners hear everything; the console is silent while switched off.</summary>
public static class Log
{
    const int ShortestSecret = 6;

    static readonly ConcurrentDictionary<string, bool> secrets = new();

    public static bool ToConsole { get; set; } = true;

    public static event Action<LogLevel, string>? Written;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Error(Exception exception) => Write(LogLevel.Error, exception.ToString());

    /// <summary>From now on this text is blacked out wherever it is said. Shorter ones are not: they stand in other words.</summary>
    public static void KeepSecret(string text)
    {
        if (text.Length >= ShortestSecret) secrets[text] = true;
    }

    internal static string Conceal(string text)
    {
        foreach (var (secret, _) in secrets) text = text.Replace(secret, "•••");
        return text;
    }

    static void Write(LogLevel level, string text)
    {
        text = Conceal(text);
        if (ToConsole) Console.Error.WriteLine($"{level}: {text}");
        Written?.Invoke(level, text);
    }
}
