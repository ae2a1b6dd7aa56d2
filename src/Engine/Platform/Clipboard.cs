namespace Engine;

/// <summary>The clipboard. Without a window, the text stays within the program.</summary>
public static class Clipboard
{
    static string text = "";
    static Func<string> read = () => text;
    static Action<string> write = value => text = value;

    public static string Text
    {
        get => read();
        set => write(value);
    }

    internal static void Connect(Func<string> readSystem, Action<string> writeSystem) => (read, write) = (readSystem, writeSystem);
}
