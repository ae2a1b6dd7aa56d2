using System.Diagnostics;

namespace Engine;

/// <summary>Opens web pages in the player's browser. Before <see cref="Connect"/> is called, as in tests, it only stores the address.</summary>
public static class Browser
{
    static Func<Uri, bool> show = static _ => true;

    /// <summary>The last page that was opened; null if there is none.</summary>
    public static Uri? Address { get; private set; }

    /// <summary>Opens a web page. Other addresses are rejected, because the system could start any program for them. Returns false if the page could not be opened.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("http" or "https"))
        {
            Log.Warning($"\"{address}\" is not a web address.");
            return false;
        }
        Address = page;
        return show(page);
    }

    public static void Connect() => show = static page =>
    {
        try
        {
            using var _ = OperatingSystem.IsWindows()
                ? Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })
                : Process.Start(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [page.AbsoluteUri]);
            return true;
        }
        catch (Exception exception) when (exception is System.ComponentModel.Win32Exception or FileNotFoundException)
        {
            Log.Warning($"The browser cannot be opened: {exception.Message}");
            return false;
        }
    };

    internal static void Reset()
    {
        Address = null;
        show = static _ => true;
    }
}
