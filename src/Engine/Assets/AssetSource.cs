namespace Engine;

/// <summary>What a reader makes an asset of: its place in the catalog, its file, and the other assets that it needs.</summary>
sealed class AssetSource
{
    readonly List<object> parts = [];
    readonly CatalogEntry entry;

    internal AssetSource(Type type, CatalogEntry entry)
    {
        Type = type;
        this.entry = entry;
    }

    /// <summary>The type that was asked for.</summary>
    public Type Type { get; }

    public string Key => entry.Key;

    /// <summary>What the catalog itself says of the asset, in words that only its kind understands.</summary>
    public string Details => entry.Details;

    internal int Holders { get; set; }

    internal Task<object?> Loading { get; set; } = null!;

    public Task<byte[]> Read() => Content.Read(entry.File);

    /// <summary>The path of its file, for what only another program can read.</summary>
    public Task<string> Locate() => Content.Locate(entry.File);

    /// <summary>Loads another asset, which stays as long as this one.</summary>
    public async Task<T?> Use<T>(string key) where T : class => (T?)await Use(typeof(T), key);

    internal async Task<object?> Use(Type type, string key)
    {
        var part = await Assets.Hold(type, key);
        if (part is null) return null;
        lock (parts) parts.Add(part);
        return part;
    }

    /// <summary>Whether it is no longer what the content has, or was made with something that is not.</summary>
    /// <param name="isOutdated">Tells it of a part.</param>
    internal bool IsOutdated(string kind, Func<object, bool> isOutdated)
    {
        var now = Content.Catalog.Find(kind, Key);
        lock (parts) return now is null || (now.File, now.Details) != (entry.File, entry.Details) || parts.Exists(part => isOutdated(part));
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
