namespace Kelto;

/// <summary>
/// Writes log messages. A message can begin with its category and the first letter of its color, for example "[Sound:r]" for red. Nothing in the game uses it.
/// </summary>
public static class MyLog
{
    public enum ColorTag
    {
        White, Green, Blue, Cyan, Yellow, Orange, Red, Magenta,
    }

    public static void Log(object i_message) => Engine.Log.Info($"{i_message}");

    public static void LogFormat(string i_format, params object[] i_args) => Engine.Log.Info(string.Format(i_format, i_args));

    public static void LogWarning(string msg, params object[] args) => Engine.Log.Warning(args.Length == 0 ? msg : string.Format(msg, args));

    public static void LogError(string msg, params object[] args) => Engine.Log.Error(args.Length == 0 ? msg : string.Format(msg, args));

    public static void Log(string category, ColorTag ctag, string msg) => Engine.Log.Info(Line(category, ctag, msg));

    public static void LogWarning(string category, ColorTag ctag, string msg) => Engine.Log.Warning(Line(category, ctag, msg));

    public static void LogError(string category, ColorTag ctag, string msg) => Engine.Log.Error(Line(category, ctag, msg));

    static string Line(string category, ColorTag ctag, string msg)
        => $"[{category}:{(ctag == ColorTag.White ? "" : ctag.ToString()[..1].ToLowerInvariant())}]{msg}";
}
