namespace Engine;

/// <summary>Where the program keeps what belongs to its player on this machine.</summary>
public static class DataFolder
{
    /// <summary>Another one, set before anything is read from it, is another player.</summary>
    public static string Path { get; set; } = Own;

    /// <summary>
    /// Makes a folder the player's own, and keeps other processes out of it until the result is disposed: what two of them write there would
    /// get lost. Null if another one has it.
    /// </summary>
    public static IDisposable? Claim(string folder)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else
        {
            const UnixFileMode ownerAlone = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
            Directory.CreateDirectory(folder, ownerAlone);
            // Another folder may have been chosen that is also for other things.
            if (folder == Own) File.SetUnixFileMode(folder, ownerAlone);
        }
        try
        {
            return new FileStream(System.IO.Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException fault) when (fault.HResult is 11 or 35 or unchecked((int)0x80070020))
        {
            // So Linux, macOS and Windows say that it is in use.
            return null;
        }
    }

    internal static string ProgramName => Assembly.GetEntryAssembly()?.GetName().Name ?? "Engine";

    internal static bool IsOwn => Path == Own;

    static string Own => System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), ProgramName);

    internal static void Reset() => Path = Own;
}
