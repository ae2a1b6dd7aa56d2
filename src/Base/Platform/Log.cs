using System.Collections.Concurrent;

namespace Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>Log of the program. Warnings and errors also appear on the console. Listeners receive every message.</summary>
public static class Log
{
    const int ShortestSecret = 6;

    static readonly ConcurrentDictionary<string, bool> secrets = new();

    /// <summary>False to write nothing to the console.</summary>
    public static bool ToConsole { get; set; } = true;

    public static event Action<LogLevel, string>? Written;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Error(Exception exception) => Write(LogLevel.Error, exception.ToString());

    /// <summary>Hides a text in all later messages. Very short texts are ignored, because they could be parts of other words.</summary>
    public static void HideSecret(string text)
    {
        if (text.Length >= ShortestSecret) secrets[text] = true;
    }

    internal static string ReplaceSecrets(string text)
    {
        foreach (var (secret, _) in secrets) text = text.Replace(secret, "•••");
        return text;
    }

    static void Write(LogLevel level, string text)
    {
        text = ReplaceSecrets(text);
        if (ToConsole && level > LogLevel.Info) Console.Error.WriteLine($"{level}: {text}");
        Written?.Invoke(level, text);
    }
}
