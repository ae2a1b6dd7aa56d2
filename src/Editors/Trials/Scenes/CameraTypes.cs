namespace Kelto.Editors;

/// <summary>
/// Names of the camera effects for ultimates, taken from the names of their source files. Without these files, the only name is "None". Nothing in the game
/// uses it.
/// </summary>
public static class CameraTypes
{
    const string CAMERAEFFECT_PATH = "Script/GameCode/ImageEffect/UltimateSkill";

    static readonly string[] cameraTypes = ["None", .. Find(Path.Combine(AppContext.BaseDirectory, CAMERAEFFECT_PATH))];

    public static int Count => cameraTypes.Length;

    public static string[] GetAll() => cameraTypes;

    public static string? Get(int index) => cameraTypes.ElementAtOrDefault(index);

    /// <summary>Returns the index of a camera effect; 0 ("None") if it does not exist.</summary>
    public static int GetIndex(string name) => Math.Max(0, Array.IndexOf(cameraTypes, name));

    static IEnumerable<string> Find(string folder) => !Directory.Exists(folder) ? []
        : Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace($"{Path.DirectorySeparatorChar}", "")).Order(StringComparer.Ordinal);
}
