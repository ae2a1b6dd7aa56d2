namespace Kelto.AssetBundles;

/// <summary>A group of assets that is here as a whole.</summary>
public sealed class AssetBundle(string name)
{
    public string Name => name;

    /// <summary>Null where the bundle has nothing of that key and type. It stays as long as what the scene has loaded.</summary>
    public async Task<T?> LoadAsset<T>(string key) where T : class
        => Keys.Contains(key) && Engine.Assets.Has<T>(key) ? await AddressableTools.LoadAssetAsync<T>(key, ReleaseMode.Default) : null;

    public async Task<T[]> LoadAllAssets<T>() where T : class => [.. (await Task.WhenAll(Keys.Distinct().Select(LoadAsset<T>))).OfType<T>()];

    IEnumerable<string> Keys => Content.Catalog.Entries.Where(entry => entry.Labels.Contains(name)).Select(static entry => entry.Key);
}
