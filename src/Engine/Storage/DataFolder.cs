namespace Engine;

/// <summary>The folder with the player's files on this computer.</summary>
public static class DataFolder
{
    /// <summary>Path of the folder. To play as another player, set another path before any file is read.</summary>
    public static string Path { get; set; } = DefaultPath;

    /// <summary>
    /// Reserves a folder for this process until the result is disposed, because two processes would overwrite each other's files. Creates the folder if
    /// necessary.
    /// Returns null if another process has reserved it.
    /// </summary>
    public static IDisposable? Claim(string folder)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(folder);
        else
        {
            const UnixFileMode ownerAlone = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
            Directory.CreateDirectory(folder, ownerAlone);
            // Do not change the rights of a folder that the player has chosen, because it may contain other files.
            if (folder == DefaultPath) File.SetUnixFileMode(folder, ownerAlone);
        }
        try
        {
            return new FileStream(System.IO.Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException fault) when (fault.HResult is 11 or 35 or unchecked((int)0x80070020))
        {
            // Another process has reserved the folder. The error numbers above mean this on Linux, macOS and Windows.
            return null;
        }
    }

    internal static string ProgramName => Assembly.GetEntryAssembly()?.GetName().Name ?? "Engine";

    internal static bool IsDefault => Path == DefaultPath;

    static string DefaultPath => System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), ProgramName);

    internal static void Reset() => Path = DefaultPath;
}
