using System.Text;

namespace Engine;

/// <summary>Loads assets by key and type. All callers share one object, which is loaded once.</summary>
public static class Assets
{
    static readonly Lock gate = new();
    static readonly Dictionary<Type, AssetKind> kinds = [];
    static readonly Dictionary<(Type Type, string Key), AssetSource> loaded = [];
    static readonly Dictionary<object, AssetSource> sources = new(ReferenceEqualityComparer.Instance);
    static int decoding;

    // Each type of asset that can be loaded by key needs a line here.
    static Assets()
    {
        Register<byte[]>("bytes", async source => await source.Read());
        Register<string>("text", async source => Encoding.UTF8.GetString(await source.Read()));
        Register<Texture>("texture", TextureFile.Load);
        Register<Sprite>("sprite", SpriteEntry.Load);
        Register<Font>("font", Font.Load);
        Register<AudioClip>("sound", AudioClip.Load);
        Register<Movie>("movie", async source => Movie.Read(await source.Read()));
        Register<Shader>("shader", async source => new Shader(source.Key, Encoding.UTF8.GetString(await source.Read())));
        Register<Material>("material", MaterialFile.Load);
        Register<Mesh>("mesh", ModelFile.LoadMesh);
        Register<SceneObject>("template", TemplateFile.Load);
        Register<Element>("scene", TemplateFile.Read);
        Register<DataAsset>("record", DataAssetFile.Load);
        Register<AnimatorController>("controller", AnimationFile.LoadController);
        Register<AnimationClip>("clip", AnimationFile.LoadClip);
    }

    /// <summary>
    /// Registers the function that loads assets of a type. Derived types are loaded in the same way.
    /// The function runs on a background thread. It returns null if the file contains another type than the requested one.
    /// </summary>
    static void Register<T>(string kind, Func<AssetSource, Task<T?>> read) where T : class
        => kinds[typeof(T)] = new AssetKind(kind, async source => await read(source));

    /// <summary>True while a load is running.</summary>
    public static bool IsLoading
    {
        get
        {
            lock (gate) return decoding > 0 || loaded.Values.Any(static source => !source.Loading.IsCompleted);
        }
    }

    /// <summary>Returns the key with which an asset was loaded; null if it was not loaded from content.</summary>
    public static string? GetKey(object? asset)
    {
        lock (gate) return asset is not null && sources.TryGetValue(asset, out var source) ? source.Key : null;
    }

    /// <summary>Types and keys of all loaded assets.</summary>
    internal static string[] LoadedAssets
    {
        get
        {
            lock (gate) return [.. loaded.Keys.Select(static asset => $"{asset.Type.Name} {asset.Key}")];
        }
    }

    public static bool Has<T>(string key) where T : class => Has(typeof(T), key);

    /// <summary>Returns whether assets of this type are loaded by key.</summary>
    internal static bool CanLoad(Type type) => FindKind(type) is not null;

    internal static bool Has(Type type, string key) => Content.Catalog.Find(KindOf(type).Name, key) is not null;

    /// <summary>
    /// Loads an asset. Returns null if there is none with this key and type, and throws if its file is damaged.
    /// The asset stays loaded until <see cref="Release"/> was called as often as this method.
    /// </summary>
    public static async Task<T?> Load<T>(string key) where T : class
    {
        var asset = await Acquire(typeof(T), key);
        if (asset is not null) await DecodeTextures(asset);
        return (T?)asset;
    }

    /// <summary>
    /// Loads an asset without decoding its textures, which saves nine tenths of their memory. They are decoded by <see cref="DecodeTextures"/>, or when they become
    /// visible.
    /// </summary>
    public static async Task<T?> LoadCompressed<T>(string key) where T : class => (T?)await Acquire(typeof(T), key);

    /// <summary>Decodes all textures of an asset on background threads.</summary>
    public static Task DecodeTextures(object asset) => Device.IsOpen ? DecodeTextures(TexturesOf(asset)) : Task.CompletedTask;

    internal static async Task DecodeTextures(HashSet<Texture> textures)
    {
        textures.RemoveWhere(static texture => !texture.IsCompressed);
        if (textures.Count == 0) return;
        Interlocked.Increment(ref decoding);
        try
        {
            // Continue on any thread, not on the main thread. If the engine is reset during the decoding, no code continues on the main thread, and the number
            // of running decodings would never decrease.
            await Task.WhenAll(textures.Select(static texture => Task.Run(texture.DecodeAndUpload))).ConfigureAwait(false);
        }
        finally
        {
            Interlocked.Decrement(ref decoding);
        }
    }

    /// <summary>Keeps the textures of an asset only in their compressed form. Those that are still visible are decoded again.</summary>
    public static void DropDecodedTextures(object asset)
    {
        foreach (var texture in TexturesOf(asset)) texture.DropDecoded();
    }

    /// <summary>Releases an asset that was loaded. After the last release it is destroyed, and code that still shows it shows nothing.</summary>
    public static void Release(object? asset)
    {
        AssetSource? source;
        lock (gate)
        {
            if (asset is null || !sources.TryGetValue(asset, out source) || --source.HolderCount > 0) return;
            sources.Remove(asset);
            Forget(source);
        }
        (asset as EngineObject)?.Free();
        source.ReleaseParts();
    }

    /// <summary>Forgets assets of which the content has a newer version. Code that uses an old one keeps it; the next load returns the new one.</summary>
    internal static void ForgetOutdated()
    {
        lock (gate)
        {
            var outdated = new Dictionary<AssetSource, bool>();
            foreach (var source in loaded.Values.ToList())
                if (IsOutdated(source)) Forget(source);

            bool IsOutdated(AssetSource source)
            {
                if (outdated.TryGetValue(source, out var result)) return result;
                return outdated[source] = source.IsOutdated(KindOf(source.Type).Name, part => sources.TryGetValue(part, out var partSource) && IsOutdated(partSource));
            }
        }
    }

    internal static void Reset()
    {
        object[] loaded;
        lock (gate)
        {
            loaded = [.. sources.Keys];
            foreach (var source in Assets.loaded.Values) source.HolderCount = 0;
            Assets.loaded.Clear();
            sources.Clear();
        }
        // Free the GPU memory now. The textures would otherwise stay there until the next garbage collection.
        foreach (var asset in loaded) (asset as EngineObject)?.Free();
    }

    /// <summary>Returns the name of an asset type in the catalog, such as "movie".</summary>
    internal static string KindName(Type type) => KindOf(type).Name;

    static AssetKind KindOf(Type type) => FindKind(type) ?? throw new ArgumentException($"{type.Name} is not a kind of asset.");

    static AssetKind? FindKind(Type type)
    {
        for (var level = type; level is not null; level = level.BaseType)
            if (kinds.TryGetValue(level, out var kind)) return kind;
        return null;
    }

    static HashSet<Texture> TexturesOf(object asset)
    {
        var (found, visited) = (new HashSet<Texture>(), new HashSet<object>(ReferenceEqualityComparer.Instance));
        lock (gate) Add(asset);
        return found;

        void Add(object part)
        {
            if (!visited.Add(part)) return;
            if (part is Texture texture) found.Add(texture);
            foreach (var inner in sources.GetValueOrDefault(part)?.Parts ?? []) Add(inner);
        }
    }

    internal static Task<object?> Acquire(Type type, string key)
    {
        lock (gate)
        {
            if (!loaded.TryGetValue((type, key), out var source))
            {
                var kind = KindOf(type);
                if (Content.Catalog.Find(kind.Name, key) is not { } entry) return Content.Catalog.Expects(kind.Name, key) ? AcquireWhenBaked(type, key) : Task.FromResult<object?>(null);
                source = loaded[(type, key)] = new AssetSource(type, entry);
                source.Loading = MainThread.InBackground(() => Load(kind, source));
            }
            source.HolderCount++;
            return source.Loading;
        }
    }

    /// <summary>Waits until the baker has converted all content, and then loads the asset.</summary>
    static async Task<object?> AcquireWhenBaked(Type type, string key)
    {
        Log.Error($"The {KindName(type)} \"{key}\" is needed before it is baked. Add its source to an earlier label in content/labels.txt.");
        await Content.WhenBaked([]);
        return await Acquire(type, key);
    }

    static void Forget(AssetSource source)
    {
        if (loaded.GetValueOrDefault((source.Type, source.Key)) == source) loaded.Remove((source.Type, source.Key));
    }

    static async Task<object?> Load(AssetKind kind, AssetSource source)
    {
        object? asset = null;
        try
        {
            return asset = await kind.Read(source);
        }
        finally
        {
            bool isHeld;
            lock (gate)
            {
                // If the engine was reset during the load, nothing uses the asset any more.
                isHeld = asset is not null && source.HolderCount > 0;
                if (isHeld) sources[asset!] = source;
                else Forget(source);
            }
            if (!isHeld) source.ReleaseParts();
        }
    }

    sealed record AssetKind(string Name, Func<AssetSource, Task<object?>> Read);
}
