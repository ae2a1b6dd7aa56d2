/*
 * Looks up content by virtual path in AssetFolders.Files and loads it by catalog key. Find turns a
 * directory, a wildcard pattern and a scope into sorted paths; the listing methods return these as
 * text, and LoadAll loads those of the matching kind. Loading goes through ChangedRecords, so that
 * data assets with a file of their own can be saved later. In a released game the public methods
 * return null, false or an empty array, and some of them also log an error.
 */
using System.IO.Enumeration;

namespace RTE;

// This part finds and loads files of the content.
public static partial class RunTimeEditor
{
    /// <summary>
    /// Indexed by the value of FileExtension, so both must keep the same order. A semicolon
    /// separates alternatives, which Find splits.
    /// </summary>
    static readonly string[] patterns = ["*.fbx", "*.prefab", "*.asset", "*.mat", "*.png", "*.png;*.jpg;*.jpeg", "*.mp3", "*.controller", "*.wav"];

    public static async Task<T?> LoadAsset<T>(string path) where T : class => Refuses(Function) ? null : await Load<T>(path);

    public static async Task<T[]> LoadAllAssets<T>(string directory, FileExtension fileExtension, SearchScope searchOption) where T : class
        => IsReleased ? [] : await LoadAll<T>(Find(directory, GetFileExtension(fileExtension, false), searchOption));

    public static async Task<T[]?> LoadAllAssets<T>(string directory, string searchPattern, SearchScope searchOption) where T : class
        => Refuses(Function) ? null : await LoadAll<T>(Find(directory, searchPattern, searchOption));

    public static async Task<object[]?> LoadAllAssets(string directory)
    {
        if (Refuses(Function)) return null;
        // The array makes Find run once, although six passes read it. Each pass takes only the
        // paths of its own kind, so the result is grouped by type and sorted by path within a
        // type.
        var found = Find(directory, "*", SearchScope.Recursive).ToArray();
        return [.. await LoadAll<SceneObject>(found), .. await LoadAll<DataAsset>(found), .. await LoadAll<Sprite>(found), .. await LoadAll<Material>(found),
            .. await LoadAll<AudioClip>(found), .. await LoadAll<AnimatorController>(found)];
    }

    public static string[]? GetFilePaths(string directory, FileExtension fileExtension, SearchScope searchOption, bool withExtension)
        => IsReleased ? null : GetFilePaths(directory, GetFileExtension(fileExtension, false), searchOption, withExtension);

    public static string[]? GetFilePaths(string directory, string searchPattern, SearchScope searchOption, bool withExtension)
        => Refuses(Function) ? null : [.. Find(directory, searchPattern, searchOption).Select(path => withExtension ? path : path[..^Path.GetExtension(path).Length])];

    public static string[]? GetFileNames(string directory, FileExtension fileExtension, SearchScope searchOption, bool withExtension)
        => IsReleased ? null : GetFileNames(directory, GetFileExtension(fileExtension, false), searchOption, withExtension);

    public static string[]? GetFileNames(string directory, string searchPattern, SearchScope searchOption, bool withExtension)
        => GetFilePaths(directory, searchPattern, searchOption, withExtension)?.Select(static path => path[(path.LastIndexOf('/') + 1)..]).ToArray();

    public static string[]? GetSubFolders(string path)
    {
        if (IsReleased) return null;
        var folder = CheckPathRoot(path) + "/";
        // Cuts each path after the first folder below the given one: for "Assets/aa", the file
        // "Assets/aa/UI/0006/x.jpg" gives "Assets/aa/UI". Files directly in the folder have no
        // further slash and are left out.
        return [.. AssetFolders.Files.Keys.Where(file => file.StartsWith(folder, StringComparison.Ordinal) && file.IndexOf('/', folder.Length) > 0)
            .Select(file => file[..file.IndexOf('/', folder.Length)]).Distinct().Order(StringComparer.Ordinal)];
    }

    public static bool FileExists(string path) => !Refuses(Method) && AssetFolders.Files.ContainsKey(CheckPathRoot(path));

    public static bool DirectoryExists(string path)
        => !Refuses(Method) && AssetFolders.Files.Keys.Any(file => file.StartsWith(CheckPathRoot(path) + "/", StringComparison.Ordinal));

    public static string? GetAssetPath(object asset)
    {
        if (Refuses(Method) || Assets.GetKey(asset) is not { } key) return null;
        var kind = Assets.KindName(asset.GetType());
        // If no file matches, FirstOrDefault gives a default pair, whose Key is null.
        return AssetFolders.Files.FirstOrDefault(file => file.Value.Kind == kind && file.Value.Key == key).Key;
    }

    internal static string GetFileExtension(FileExtension fileExtension, bool withoutDot)
    {
        var pattern = "";
        // The cast turns negative values into large ones, so one comparison checks both bounds.
        if ((uint)fileExtension < patterns.Length) pattern = patterns[(int)fileExtension];
        else Log.Error("無此副檔名類型.");
        return withoutDot ? pattern.Replace(".", "") : pattern;
    }

    internal static string CheckPathRoot(string path) => Refuses(Method) ? path : AssetFolders.FromRoot(path);

    static IEnumerable<string> Find(string directory, string pattern, SearchScope scope)
    {
        // FromRoot turns an empty directory into "Assets/", so the slash is trimmed before one is
        // added. A double slash would match no path.
        var folder = CheckPathRoot(directory).TrimEnd('/') + "/";
        var names = pattern.Split(';');
        return AssetFolders.Files.Keys.Where(path => path.StartsWith(folder, StringComparison.Ordinal)
            && (scope == SearchScope.Recursive || path.IndexOf('/', folder.Length) < 0)
            && Array.Exists(names, one => FileSystemName.MatchesSimpleExpression(one, path.AsSpan(path.LastIndexOf('/') + 1), ignoreCase: false)))
            .Order(StringComparer.Ordinal);
    }

    /// <summary>
    /// A listed path gives one key; any other path is tried by its file name, first with and then
    /// without the extension. A ContentException reaches the caller here, unlike in LoadAll.
    /// </summary>
    static async Task<T?> Load<T>(string path) where T : class
    {
        foreach (var key in AssetFolders.KeysOf(path))
            if (Assets.Has<T>(key)) return await ChangedRecords.Load<T>(key);
        return null;
    }

    /// <summary>
    /// The paths must be keys of AssetFolders.Files, because the indexer throws for others. WhenAll
    /// keeps their order, and OfType drops the failed loads.
    /// </summary>
    static async Task<T[]> LoadAll<T>(IEnumerable<string> paths) where T : class
    {
        var kind = Assets.KindName(typeof(T));
        return [.. (await Task.WhenAll(paths.Select(static path => AssetFolders.Files[path]).Where(thing => thing.Kind == kind).Select(static thing => TryLoad(thing.Key)))).OfType<T>()];

        static async Task<T?> TryLoad(string key)
        {
            try
            {
                return await ChangedRecords.Load<T>(key);
            }
            catch (ContentException)
            {
                // The file cannot be loaded as this type, for example because it is a data asset of another type. Leave it out of the result.
                return null;
            }
        }
    }
}
