namespace Kelto.AssetBundles;

/// <summary>Loads by path, from whichever bundle has it: <c>await Resources.Load&lt;AudioClip>("Audio/music/spa.ogg")</c>.</summary>
public static class Resources
{
    /// <summary>Null where it cannot be had, which the log explains.</summary>
    public static async Task<T?> Load<T>(string assetPath) where T : class
    {
        if (await Open(assetPath) is not { } bundle) return null;
        var asset = await bundle.LoadAsset<T>(Path.GetFileNameWithoutExtension(assetPath));
        AssetBundleManager.UnLoadAssetBundle(bundle.Name);
        if (asset is null) Log.Error($"無法取得Asset : {bundle.Name} : {assetPath}");
        return asset;
    }

    /// <summary>Everything of a type in the bundle to which the path leads.</summary>
    public static async Task<T[]> LoadAll<T>(string path) where T : class
    {
        if (await Open(path) is not { } bundle) return [];
        var assets = await bundle.LoadAllAssets<T>();
        AssetBundleManager.UnLoadAssetBundle(bundle.Name);
        return assets;
    }

    static async Task<AssetBundle?> Open(string path)
    {
        if (AssetBundlePath.GetAssetBundleNameFromAssetName(path) is not { } name)
        {
            Log.Error($"The asset : \"{path}\" no have AssetBundle.");
            return null;
        }
        if (await AssetBundleManager.LoadAssetBundle(name) is { } bundle) return bundle;
        AssetBundleManager.GetLoadedAssetBundle(name, out var error);
        Log.Error($"無法取得AssetBundle : {error}");
        return null;
    }
}
