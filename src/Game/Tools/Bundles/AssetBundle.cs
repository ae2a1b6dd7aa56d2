namespace Kelto.AssetBundles;

/// <summary>A group of content files that is completely on this device. Assets can be loaded from it.</summary>
public sealed class AssetBundle
{
    readonly HashSet<string> keys;

    internal AssetBundle(string name, IEnumerable<CatalogEntry> entries) => (Name, keys) = (name, [.. entries.Select(static entry => entry.Key)]);

    public string Name { get; }

    /// <summary>Loads an asset by its path or by its key. Returns null if the bundle has no such asset of this type.</summary>
    public async Task<T?> LoadAsset<T>(string assetName) where T : class
    {
        foreach (var key in (string[])[Path.GetFileName(assetName), Path.GetFileNameWithoutExtension(assetName)])
            if (keys.Contains(key) && Assets.Has<T>(key)) return await Assets.Load<T>(key);
        return null;
    }

    public async Task<T[]> LoadAllAssets<T>() where T : class
        => [.. (await Task.WhenAll(keys.Where(Assets.Has<T>).Select(Assets.Load<T>))).OfType<T>()];
}
