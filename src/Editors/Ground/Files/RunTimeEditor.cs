using System.IO.Enumeration;
using System.Runtime.CompilerServices;

namespace RTE;

/// <summary>
/// Through this the tools reach files, stored records, templates, what is chosen, questions and the choice of files.
/// Run from its source, the game lets them work on content/. In the form that players get, nothing is found and nothing changes.
/// </summary>
public static class RunTimeEditor
{
    const string Function = "請在Engine的Editor執行環境使用此函式";
    const string Property = "請在Engine的Editor執行環境使用此屬性";
    const string Method = "請在Engine的Editor執行環境使用此方法";
    const string SpacedMethod = "請在 Engine 的 Editor 執行環境使用此方法";

    static readonly string[] patterns = ["*.fbx", "*.prefab", "*.asset", "*.mat", "*.png", "*.png;*.jpg;*.jpeg", "*.mp3", "*.controller", "*.wav"];

    /// <summary>From a template's copy to the template.</summary>
    static readonly ConditionalWeakTable<SceneObject, SceneObject> origins = [];

    /// <summary>Whether there is nothing to work on.</summary>
    public static bool IsReleased => ContentSources.Folder is null;

    /// <summary>The object that is worked on at the moment.</summary>
    public static object? activeObject
    {
        get => Refuses(Property) ? null : ChangedRecords.Chosen;
        set
        {
            if (!Refuses(Property)) ChangedRecords.Chosen = value;
        }
    }

    public static SceneObject[]? SelectionGameObjects => Refuses(Method) ? null : ChangedRecords.Chosen is SceneObject { IsDestroyed: false } chosen ? [chosen] : [];

    public static async Task<T?> LoadAsset<T>(string path) where T : class => Refuses(Function) ? null : await Load<T>(path);

    public static async Task<T[]> LoadAllAssets<T>(string directory, FileExtension fileExtension, SearchScope searchOption) where T : class
        => IsReleased ? [] : await LoadAll<T>(Find(directory, GetFileExtension(fileExtension, false), searchOption));

    public static async Task<T[]?> LoadAllAssets<T>(string directory, string searchPattern, SearchScope searchOption) where T : class
        => Refuses(Function) ? null : await LoadAll<T>(Find(directory, searchPattern, searchOption));

    public static async Task<object[]?> LoadAllAssets(string directory)
    {
        if (Refuses(Function)) return null;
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
        return [.. AssetFolders.Files.Keys.Where(file => file.StartsWith(folder, StringComparison.Ordinal) && file.IndexOf('/', folder.Length) > 0)
            .Select(file => file[..file.IndexOf('/', folder.Length)]).Distinct().Order(StringComparer.Ordinal)];
    }

    public static bool FileExists(string path) => !Refuses(Method) && AssetFolders.Files.ContainsKey(CheckPathRoot(path));

    public static bool DirectoryExists(string path) => !Refuses(Method) && AssetFolders.Files.Keys.Any(file => file.StartsWith(CheckPathRoot(path) + "/", StringComparison.Ordinal));

    /// <summary>A folder is there as soon as something lies in it.</summary>
    public static string CreateFolder(string parentFolder, string newFolderName)
    {
        if (Refuses(Method)) return Method;
        return newFolderName == "" || newFolderName.Any(static letter => letter is '/' or '\\') || newFolderName.Contains("..") ? "" : $"{CheckPathRoot(parentFolder)}/{newFolderName}";
    }

    public static string? GetAssetPath(object asset)
    {
        if (Refuses(Method) || Assets.KeyOf(asset) is not { } key) return null;
        var kind = Assets.KindName(asset.GetType());
        return AssetFolders.Files.FirstOrDefault(file => file.Value.Kind == kind && file.Value.Key == key).Key;
    }

    public static T? CreateAssetMenuInstance<T>() where T : DataAsset, new() => Refuses(Method) ? null : new T();

    /// <summary>False where nothing was stored.</summary>
    public static async Task<bool> CreateAsset(DataAsset asset, string path)
    {
        if (Refuses(Method) || NewFile(path) is not { } file || !await file.Store(RecordText.Write(asset))) return false;
        asset.Name = Path.GetFileNameWithoutExtension(path);
        return true;
    }

    /// <summary>What is downloaded together is decided by its folder, so the group needs no word of its own.</summary>
    public static async Task<bool> CreateAsset(DataAsset i_asset, string i_path, string i_group, string i_address)
        => await CreateAsset(i_asset, i_path) && await AddKey(i_path, i_address);

    public static Task<bool> SaveAssets() => Refuses(Method) ? Task.FromResult(false) : ChangedRecords.Store();

    public static async Task<bool> SaveAssets(string i_assetPath, string i_group, string i_address) => await SaveAssets() && await AddKey(i_assetPath, i_address);

    public static void SetDirty(object asset)
    {
        if (!IsReleased) ChangedRecords.Mark(asset);
    }

    public static bool IsDirty(object obj) => !IsReleased && ChangedRecords.Has(obj);

    public static async Task Refresh(ImportAssetOptions options)
    {
        if (Refuses(Method)) return;
        foreach (var problem in await ContentSources.TakeUp()) Log.Error(problem);
    }

    public static async Task<bool> DeleteAsset(string path) => !Refuses(Method) && OpenFile(path) is { } file && await file.Delete();

    public static async Task<T?> CopyAsset<T>(string path, string newPath) where T : class
        => !Refuses(Method) && OpenFile(path) is { } file && NewFile(newPath) is { } copy && await copy.Store(file.Text) ? await Load<T>(newPath) : null;

    public static async Task<T?> CopyAsset<T>(T asset, string newPath) where T : class => Refuses(Method) || GetAssetPath(asset) is not { } path ? null : await CopyAsset<T>(path, newPath);

    /// <summary>Nothing to say means that it has worked.</summary>
    public static async Task<string> MoveAsset(string oldPath, string newPath)
    {
        if (Refuses(Method)) return Method;
        if (OpenFile(oldPath) is not { } file) return $"找不到 {oldPath}";
        if (NewFile(newPath) is not { } moved) return $"不能放到 {newPath}";
        return await SourceText.StoreAll((moved, file.Text), (file, null)) ? "" : "沒有儲存";
    }

    public static async Task<string> MoveAsset(object asset, string newPath)
        => Refuses(Method) ? Method : GetAssetPath(asset) is { } path ? await MoveAsset(path, newPath) : "沒有檔案";

    public static async Task RenameGameObject(string path, string name)
    {
        if (Refuses(Method)) return;
        path = CheckPathRoot(path);
        if (await MoveAsset(path, $"{path[..(path.LastIndexOf('/') + 1)]}{name}{Path.GetExtension(path)}") is { Length: > 0 } problem) Log.Error(problem);
    }

    public static async Task RenameGameObjects(string[] pathes, string[] names)
    {
        if (Refuses(Method)) return;
        foreach (var (path, name) in pathes.Zip(names)) await RenameGameObject(path, name);
    }

    public static async Task<object?> CreateEmptyPrefab(string path)
        => Refuses(Method) || NewFile(path) is not { } file || !await file.Store("<Object/>\n") ? null : await Load<SceneObject>(path);

    public static async Task<SceneObject?> SaveAsPrefabAsset(SceneObject instanceGO, string assetPath)
    {
        if (Refuses(SpacedMethod) || (OpenFile(assetPath) ?? NewFile(assetPath)) is not { } file) return null;
        try
        {
            return await file.Store(TemplateText.Write(instanceGO)) ? await Load<SceneObject>(assetPath) : null;
        }
        catch (NotSupportedException exception)
        {
            await Questions.Tell("沒有儲存", exception.Message);
            return null;
        }
    }

    public static async Task<SceneObject?> SaveAsPrefabAssetAndConnect(SceneObject instanceGO, string assetPath)
    {
        var template = await SaveAsPrefabAsset(instanceGO, assetPath);
        if (template is not null) origins.AddOrUpdate(instanceGO, template);
        return template;
    }

    /// <summary>Writes a template that was changed itself.</summary>
    public static async Task<(SceneObject? Template, bool SavedSuccessfully)> SavePrefabAsset(SceneObject asset)
    {
        if (IsReleased || GetAssetPath(asset) is not { } path) return (null, false);
        var saved = await SaveAsPrefabAsset(asset, path);
        return (saved, saved is not null);
    }

    public static SceneObject? InstantiatePrefab(SceneObject prefab) => InstantiatePrefab(prefab, null);

    public static SceneObject? InstantiatePrefab(SceneObject prefab, Transform? parent)
    {
        if (Refuses(SpacedMethod)) return null;
        var copy = prefab.Copy(parent?.Object);
        origins.Add(copy, prefab);
        return copy;
    }

    internal static SceneObject? FindOrigin(SceneObject copy) => origins.TryGetValue(copy, out var origin) ? origin : null;

    /// <summary>What in the template a copy, or something below it, was made from.</summary>
    public static object? GetCorrespondingObjectFromOriginalSource(object componentOrGameObject)
    {
        if (IsReleased) return null;
        var component = componentOrGameObject as Component;
        var way = new Stack<int>();
        for (var place = component?.Object ?? componentOrGameObject as SceneObject; place is not null; place = place.Parent)
        {
            if (!origins.TryGetValue(place, out var found))
            {
                way.Push(place.Transform.SiblingIndex);
                continue;
            }
            foreach (var index in way)
            {
                if (index >= found.Transform.Children.Count) return null;
                found = found.Transform.Children[index].Object;
            }
            return component is null ? found : found.Components.FirstOrDefault(other => other.GetType() == component.GetType());
        }
        return null;
    }

    /// <summary>There is one that everybody knows: what a thing without a material of its own looks like.</summary>
    public static T? GetBuiltinExtraResource<T>(string path) where T : class
        => IsReleased || typeof(T) != typeof(Material) ? null : new Material(Shader.BuiltIn("Lit"), Path.GetFileNameWithoutExtension(path)) as T;

    /// <summary>True when the first button is chosen.</summary>
    public static Task<bool> DisplayDialog(string title, string message, string ok, string cancel)
        => Refuses(Method) ? Task.FromResult(false) : Questions.Ask(title, message, ok, cancel);

    /// <summary>The path of the file; nothing where none is chosen.</summary>
    public static async Task<string> OpenFilePanel(string title, string directory, FileExtension extensionType)
        => Refuses(Method) ? Method
            : await Questions.Choose(title, [.. Find("", GetFileExtension(extensionType, false), SearchScope.Recursive)], CheckPathRoot(directory)) ?? "";

    public static void ClearLog()
    {
        if (!IsReleased && !Console.IsErrorRedirected) Console.Clear();
    }

    internal static string GetFileExtension(FileExtension fileExtension, bool withoutDot)
    {
        var pattern = "";
        if ((uint)fileExtension < patterns.Length) pattern = patterns[(int)fileExtension];
        else Log.Error("無此副檔名類型.");
        return withoutDot ? pattern.Replace(".", "") : pattern;
    }

    internal static string CheckPathRoot(string path) => Refuses(Method) ? path : AssetFolders.FromRoot(path);

    static bool Refuses(string message)
    {
        if (IsReleased) Log.Error(message);
        return IsReleased;
    }

    static IEnumerable<string> Find(string directory, string pattern, SearchScope scope)
    {
        var folder = CheckPathRoot(directory).TrimEnd('/') + "/";
        var names = pattern.Split(';');
        return AssetFolders.Files.Keys.Where(path => path.StartsWith(folder, StringComparison.Ordinal)
            && (scope == SearchScope.Recursive || path.IndexOf('/', folder.Length) < 0)
            && Array.Exists(names, one => FileSystemName.MatchesSimpleExpression(one, path.AsSpan(path.LastIndexOf('/') + 1), ignoreCase: false)))
            .Order(StringComparer.Ordinal);
    }

    static async Task<T?> Load<T>(string path) where T : class
    {
        foreach (var key in AssetFolders.KeysOf(path))
            if (Assets.Has<T>(key)) return await Assets.Load<T>(key);
        return null;
    }

    static async Task<T[]> LoadAll<T>(IEnumerable<string> paths) where T : class
    {
        var kind = Assets.KindName(typeof(T));
        return [.. (await Task.WhenAll(paths.Select(static path => AssetFolders.Files[path]).Where(thing => thing.Kind == kind).Select(static thing => TryLoad(thing.Key)))).OfType<T>()];

        static async Task<T?> TryLoad(string key)
        {
            try
            {
                return await Assets.Load<T>(key);
            }
            catch (ContentException)
            {
                // Most records do not say their type, and cannot be read as another one.
                return null;
            }
        }
    }

    static SourceText? OpenFile(string path) => AssetFolders.FindSource(path) is { } source ? SourceText.Open(source) : null;

    /// <summary>Null where something is there already, or where nothing can be stored.</summary>
    static SourceText? NewFile(string path)
    {
        if (!FileExists(path) && AssetFolders.FindSource(path) is { } source) return SourceText.New(source);
        Log.Error($"Nothing new can be stored as {path}.");
        return null;
    }

    /// <summary>A further name, by which the game may ask for it.</summary>
    static async Task<bool> AddKey(string path, string address)
    {
        var name = Path.GetFileName(path);
        if (address == name || address == "" || AssetFolders.FindSource(path) is not { } source) return true;
        var list = Path.GetDirectoryName(source)!.Replace('\\', '/') + "/keys.txt";
        var file = SourceText.Open(list) ?? SourceText.New(list);
        return await file.Store($"{file.Text}{(file.Text is "" or [.., '\n'] ? "" : "\n")}{name}: {address}\n");
    }
}
