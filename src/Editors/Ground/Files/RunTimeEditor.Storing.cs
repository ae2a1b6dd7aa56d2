namespace RTE;

// This part creates, saves, copies, moves and deletes files of the content.
public static partial class RunTimeEditor
{
    /// <summary>Returns the path of a new folder, or an empty text if the name is not valid. The folder exists as soon as it contains a file.</summary>
    public static string CreateFolder(string parentFolder, string newFolderName)
    {
        if (Refuses(Method)) return Method;
        return newFolderName == "" || newFolderName.Any(static letter => letter is '/' or '\\') || newFolderName.Contains("..") ? "" : $"{CheckPathRoot(parentFolder)}/{newFolderName}";
    }

    public static T? CreateAssetMenuInstance<T>() where T : DataAsset, new() => Refuses(Method) ? null : new T();

    /// <summary>Saves a new data asset. Returns false if nothing was saved.</summary>
    public static async Task<bool> CreateAsset(DataAsset asset, string path)
    {
        if (Refuses(Method) || NewFile(path) is not { } file || !await file.Store(RecordText.Write(asset))) return false;
        asset.Name = Path.GetFileNameWithoutExtension(path);
        return true;
    }

    /// <summary>Saves a new data asset with an additional key. The group is ignored, because the folder decides which assets are downloaded together.</summary>
    /// <param name="i_address">Key with which the game can load the asset.</param>
    public static async Task<bool> CreateAsset(DataAsset i_asset, string i_path, string i_group, string i_address)
        => await CreateAsset(i_asset, i_path) && await AddKey(i_path, i_address);

    public static Task<bool> SaveAssets() => Refuses(Method) ? Task.FromResult(false) : ChangedRecords.Store();

    public static async Task<bool> SaveAssets(string i_assetPath, string i_group, string i_address)
        => await SaveAssets() && await AddKey(i_assetPath, i_address);

    public static async Task Refresh(ImportAssetOptions options)
    {
        if (Refuses(Method)) return;
        foreach (var problem in await ContentSources.TakeUp()) Log.Error(problem);
    }

    public static async Task<bool> DeleteAsset(string path) => !Refuses(Method) && OpenFile(path) is { } file && await file.Delete();

    public static async Task<T?> CopyAsset<T>(string path, string newPath) where T : class
        => !Refuses(Method) && OpenFile(path) is { } file && NewFile(newPath) is { } copy && await copy.Store(file.Text) ? await Load<T>(newPath) : null;

    public static async Task<T?> CopyAsset<T>(T asset, string newPath) where T : class
        => Refuses(Method) || GetAssetPath(asset) is not { } path ? null : await CopyAsset<T>(path, newPath);

    /// <summary>Moves a file. Returns an empty text; if the file cannot be moved, returns the reason.</summary>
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
        if (await MoveAsset(path, $"{path[..(path.LastIndexOf('/') + 1)]}{name}{Path.GetExtension(path)}") is { Length: > 0 } problem)
            Log.Error(problem);
    }

    public static async Task RenameGameObjects(string[] pathes, string[] names)
    {
        if (Refuses(Method)) return;
        foreach (var (path, name) in pathes.Zip(names)) await RenameGameObject(path, name);
    }

    static SourceText? OpenFile(string path) => AssetFolders.FindSource(path) is { } source ? SourceText.Open(source) : null;

    /// <summary>Returns a new source file for a path; null if the file already exists, or if the folder cannot contain files of this type.</summary>
    static SourceText? NewFile(string path)
    {
        if (!FileExists(path) && AssetFolders.FindSource(path) is { } source) return SourceText.New(source);
        Log.Error($"不能新增 {path}：已經有這個檔案，或那裡不能放這種檔案。");
        return null;
    }

    /// <summary>Adds another key with which the game can load the asset.</summary>
    static async Task<bool> AddKey(string path, string address)
    {
        var name = Path.GetFileName(path);
        if (address == name || address == "" || AssetFolders.FindSource(path) is not { } source) return true;
        var list = Path.GetDirectoryName(source)!.Replace('\\', '/') + "/keys.txt";
        var file = SourceText.Open(list) ?? SourceText.New(list);
        var row = $"{name}: {address}";
        return file.Text.Split('\n').Contains(row) || await file.Store($"{file.Text}{(file.Text is "" or [.., '\n'] ? "" : "\n")}{row}\n");
    }
}
