namespace Engine;

/// <summary>Where the program keeps what belongs to its player on this machine.</summary>
public static class DataFolder
{
    /// <summary>Another one, set before anything is read from it, is another player.</summary>
    public static string Path { get; set; } = Own;

    internal static string ProgramName => Assembly.GetEntryAssembly()?.GetName().Name ?? "Engine";

    internal static bool IsOwn => Path == Own;

    static string Own => System.IO.Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), ProgramName);

    internal static void Reset() => Path = Own;
}
