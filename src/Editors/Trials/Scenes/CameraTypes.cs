namespace Kelto.Editors;

/// <summary>The camera effects of ultimates, by the files that they are written in. Where there are no such files, there is only none.</summary>
public static class CameraTypes
{
    const string CAMERAEFFECT_PATH = "Script/GameCode/ImageEffect/UltimateSkill";

    static readonly string[] cameraTypes = ["None", .. Find(Path.Combine(AppContext.BaseDirectory, CAMERAEFFECT_PATH))];

    public static int Count => cameraTypes.Length;

    public static string[] GetAll() => cameraTypes;

    public static string? Get(int index) => cameraTypes.ElementAtOrDefault(index);

    /// <summary>What is not there counts as none.</summary>
    public static int GetIndex(string name) => Math.Max(0, Array.IndexOf(cameraTypes, name));

    static IEnumerable<string> Find(string folder) => !Directory.Exists(folder) ? []
        : Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace($"{Path.DirectorySeparatorChar}", "")).Order(StringComparer.Ordinal);
}
