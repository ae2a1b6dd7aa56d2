using System.Runtime.CompilerServices;

namespace Engine.Tests;

/// <summary>Stores the temporary files of the tests in memory, if the system supports that. On a busy disk, they would take most of the time.</summary>
static class MemoryFiles
{
    const string MemoryFolder = "/dev/shm", Prefix = "tests-";

    [ModuleInitializer]
    internal static void SetTemporaryFolder()
    {
        if (!Directory.Exists(MemoryFolder) || Path.GetTempPath().StartsWith(MemoryFolder)) return;
        var folder = Directory.CreateDirectory(Path.Combine(MemoryFolder, Prefix + Environment.ProcessId)).FullName;
        Environment.SetEnvironmentVariable("TMPDIR", folder);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
        foreach (var other in Directory.EnumerateDirectories(MemoryFolder, Prefix + "*")) DeleteIfAbandoned(other);
    }

    /// <summary>Deletes the folder of a test run that was killed.</summary>
    static void DeleteIfAbandoned(string folder)
    {
        if (Directory.Exists("/proc/" + folder.Split('-')[^1])) return;
        try
        {
            Directory.Delete(folder, recursive: true);
        }
        catch (IOException)
        {
            // Another test run has already deleted it.
        }
    }
}
