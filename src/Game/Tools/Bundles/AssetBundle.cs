namespace Kelto.AssetBundles;

/// <summary>A part of the content that is on this machine as a whole.</summary>
public sealed class AssetBundle
{
    readonly HashSet<string> keys;

    internal AssetBundle(string name, IEnumerable<CatalogEntry> entries) => (Name, keys) = (name, [.. entries.Select(static entry => entry.Key)]);

    public string Name { get; }

    /// <summary>By its path, or by its key alone. Null where the bundle has nothing of that name and type.</summary>
    public async Task<T?> LoadAsset<T>(string assetName) where T : class
    {
        foreach (var key in (string[])[Path.GetFileName(assetName), Path.GetFileNameWithoutExtension(assetName)])
            if (keys.Contains(key) && Assets.Has<T>(key)) return await Assets.Load<T>(key);
        return null;
    }

    public async Task<T[]> LoadAllAssets<T>() where T : class
        => [.. (await Task.WhenAll(keys.Where(Assets.Has<T>).Select(Assets.Load<T>))).OfType<T>()];
}
