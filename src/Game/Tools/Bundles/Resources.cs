namespace Kelto.AssetBundles;

/// <summary>Loads assets by their path, together with their bundle. Loaded assets stay in a cache. Nothing in the game uses it.</summary>
public static class Resources
{
    const string Root = "Assets/Resources/";

    static readonly Dictionary<string, object> assets = [];

    /// <summary>Paths of the assets that are released at the next scene change.</summary>
    static readonly HashSet<string> releasedAssetOnSceneChanged = [];
    static readonly List<string> releasedAssetBundleOnSceneChange = [];

    static Resources()
    {
        Scenes.SceneLoaded += ReleaseForSceneChange;
        Loop.Restarted += static () =>
        {
            assets.Clear();
            releasedAssetOnSceneChanged.Clear();
            releasedAssetBundleOnSceneChange.Clear();
            Scenes.SceneLoaded += ReleaseForSceneChange;
        };
    }

    public static string GetAssetName(string assetPath) => Root + assetPath;

    /// <summary>Loads an asset. Returns null after an error.</summary>
    /// <param name="autoReleaseOnSceneChange">True to release the asset at the next scene change.</param>
    /// <param name="isAssetBundleRelease">True to unload its bundle at once, false to unload it at the next scene change.</param>
    public static async Task<T?> Load<T>(string assetPath, bool autoReleaseOnSceneChange = true, bool isAssetBundleRelease = true) where T : class
    {
        if (assets.TryGetValue(assetPath, out var cached) && cached is T same) return same;
        if (await GetOrLoadAssetBundle(assetPath) is not { } bundle) return null;
        var asset = await bundle.LoadAsset<T>(GetAssetName(assetPath));
        if (asset is null) Log.Error($"無法取得Asset : {bundle.Name} : {GetAssetName(assetPath)}");
        else
        {
            assets[assetPath] = asset;
            if (autoReleaseOnSceneChange) releasedAssetOnSceneChanged.Add(assetPath);
        }
        if (isAssetBundleRelease || asset is null) AssetBundleManager.UnLoadAssetBundle(bundle.Name);
        else releasedAssetBundleOnSceneChange.Add(bundle.Name);
        return asset;
    }

    /// <summary>Loads all assets of the bundle to which a path belongs.</summary>
    public static async Task<T[]> LoadAll<T>(string path) where T : class
    {
        if (await GetOrLoadAssetBundle(path) is not { } bundle) return [];
        var loadedAssets = await bundle.LoadAllAssets<T>();
        AssetBundleManager.UnLoadAssetBundle(bundle.Name);
        return loadedAssets;
    }

    public static void ClearCache()
    {
        foreach (var path in assets.Keys.ToArray()) ClearCache(path);
    }

    public static void ClearCache(string assetPath)
    {
        if (assets.Remove(assetPath, out var asset)) Assets.Release(asset);
    }

    static async Task<AssetBundle?> GetOrLoadAssetBundle(string path)
    {
        if (AssetBundlePath.GetAssetBundleNameFromAssetName(path) is not { } name)
        {
            Log.Error($"The asset : \"{path}\" no have AssetBundle.");
            return null;
        }
        if (await AssetBundleManager.LoadAssetBundleAsync(name) is { } bundle) return bundle;
        AssetBundleManager.GetLoadedAssetBundle(name, out var error);
        Log.Error($"無法取得AssetBundle : {error}");
        return null;
    }

    static void ReleaseForSceneChange(Scene scene)
    {
        foreach (var path in releasedAssetOnSceneChanged) ClearCache(path);
        foreach (var name in releasedAssetBundleOnSceneChange) AssetBundleManager.UnLoadAssetBundle(name);
        releasedAssetOnSceneChanged.Clear();
        releasedAssetBundleOnSceneChange.Clear();
    }
}
