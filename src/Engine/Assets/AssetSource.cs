namespace Engine;

/// <summary>The data from which an asset is loaded: its catalog entry, its file, and other assets that it uses.</summary>
sealed class AssetSource
{
    readonly List<object> parts = [];
    readonly CatalogEntry entry;

    internal AssetSource(Type type, CatalogEntry entry)
    {
        Type = type;
        this.entry = entry;
    }

    /// <summary>The requested type of the asset.</summary>
    public Type Type { get; }

    public string Key => entry.Key;

    /// <summary>Additional data in the catalog entry. Its format depends on the kind of asset.</summary>
    public string Details => entry.Details;

    internal int HolderCount { get; set; }

    internal Task<object?> Loading { get; set; } = null!;

    /// <summary>True if the file is installed with the program. It may be damaged.</summary>
    public bool IsShipped => Content.IsShipped(entry.File);

    public Task<byte[]> Read() => Content.Read(entry.File);

    /// <summary>Loads another asset that this one uses. It is released together with this one.</summary>
    public async Task<T?> LoadPart<T>(string key) where T : class => (T?)await LoadPart(typeof(T), key);

    internal async Task<object?> LoadPart(Type type, string key)
    {
        var part = await Assets.Acquire(type, key);
        if (part is null) return null;
        lock (parts) parts.Add(part);
        return part;
    }

    /// <summary>Returns whether the content has a newer version of the asset, or of an asset that it uses.</summary>
    /// <param name="isOutdated">Checks an asset that this one uses.</param>
    internal bool IsOutdated(string kind, Func<object, bool> isOutdated)
    {
        var latest = Content.Catalog.Find(kind, Key);
        lock (parts) return latest is null || (latest.File, latest.Details) != (entry.File, entry.Details) || parts.Exists(part => isOutdated(part));
    }

    internal object[] Parts
    {
        get
        {
            lock (parts) return [.. parts];
        }
    }

    internal void ReleaseParts()
    {
        foreach (var part in parts) Assets.Release(part);
    }
}
