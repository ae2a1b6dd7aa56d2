using System.Runtime.CompilerServices;

namespace Engine.Tests;

/// <summary>Keeps the files of tests in memory, where the system has a place for that. On a busy disk they would take most of the time.</summary>
static class MemoryFiles
{
    const string Place = "/dev/shm", Name = "tests-";

    [ModuleInitializer]
    internal static void Use()
    {
        if (!Directory.Exists(Place) || Path.GetTempPath().StartsWith(Place)) return;
        var own = Directory.CreateDirectory(Path.Combine(Place, Name + Environment.ProcessId)).FullName;
        Environment.SetEnvironmentVariable("TMPDIR", own);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(own, recursive: true);
        foreach (var other in Directory.EnumerateDirectories(Place, Name + "*")) DeleteIfLeft(other);
    }

    /// <summary>A run that was killed could not do it itself.</summary>
    static void DeleteIfLeft(string folder)
    {
        if (Directory.Exists("/proc/" + folder.Split('-')[^1])) return;
        try
        {
            Directory.Delete(folder, recursive: true);
        }
        catch (IOException)
        {
            // Another run has been faster.
        }
    }
}
