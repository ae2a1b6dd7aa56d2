using System.Diagnostics;

namespace Engine;

/// <summary>The player's web browser. Until the game connects it, it only remembers what it was asked for.</summary>
public static class Browser
{
    static Action<Uri> show = static _ => { };

    /// <summary>What was opened last.</summary>
    public static Uri? Address { get; private set; }

    /// <summary>Opens a web page; whatever is no address of one is refused, as it could start anything.</summary>
    public static void Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("http" or "https"))
        {
            Log.Warning($"\"{address}\" is no web address.");
            return;
        }
        Address = page;
        show(page);
    }

    public static void Connect() => show = static page =>
    {
        try
        {
            using var _ = OperatingSystem.IsWindows()
                ? Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })
                : Process.Start(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [page.AbsoluteUri]);
        }
        catch (Exception exception) when (exception is System.ComponentModel.Win32Exception or FileNotFoundException)
        {
            Log.Warning($"There is no browser: {exception.Message}");
        }
    };

    internal static void Reset()
    {
        Address = null;
        show = static _ => { };
    }
}
