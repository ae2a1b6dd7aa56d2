using System.Text;

namespace Engine;

/// <summary>Everything that content provides, by key and type. A thing is read once for all who hold it.</summary>
public static class Assets
{
    static readonly Lock gate = new();
    static readonly Dictionary<Type, AssetKind> kinds = [];
    static readonly Dictionary<(Type Type, string Key), AssetSource> held = [];
    static readonly Dictionary<object, AssetSource> sources = new(ReferenceEqualityComparer.Instance);
    static int unpacking;

    // A room of the engine whose things are loaded by key has its line here.
    static Assets()
    {
        Register<byte[]>("bytes", async source => await source.Read());
        Register<string>("text", async source => Encoding.UTF8.GetString(await source.Read()));
        Register<Texture>("texture", TextureFile.Load);
        Register<Sprite>("sprite", SpriteEntry.Load);
        Register<Font>("font", Font.Load);
        Register<AudioClip>("sound", async source => new AudioClip(source.Key, await source.Read()));
        Register<Movie>("movie", async source => new Movie(source.Key, await source.Locate()));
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
    /// Says how things of a type are read; types that derive from it are read the same way.
    /// Readers run beside the main thread. They return null where the content is of another type than the one asked for.
    /// </summary>
    static void Register<T>(string kind, Func<AssetSource, Task<T?>> read) where T : class
        => kinds[typeof(T)] = new AssetKind(kind, async source => await read(source));

    /// <summary>Whether anything that was asked for is still on its way.</summary>
    public static bool IsLoading
    {
        get
        {
            lock (gate) return unpacking > 0 || held.Values.Any(static source => !source.Loading.IsCompleted);
        }
    }

    /// <summary>By which key something was loaded; null where it was made otherwise.</summary>
    public static string? KeyOf(object? asset)
    {
        lock (gate) return asset is not null && sources.TryGetValue(asset, out var source) ? source.Key : null;
    }

    /// <summary>What is held now.</summary>
    internal static string[] Held
    {
        get
        {
            lock (gate) return [.. held.Keys.Select(static asset => $"{asset.Type.Name} {asset.Key}")];
        }
    }

    public static bool Has<T>(string key) where T : class => Has(typeof(T), key);

    /// <summary>Whether things of that type are loaded by key.</summary>
    internal static bool Knows(Type type) => FindKind(type) is not null;

    internal static bool Has(Type type, string key) => Content.Catalog.Find(KindOf(type).Name, key) is not null;

    /// <summary>
    /// Null where there is nothing of that key and type; content that cannot be read is an error.
    /// What is loaded stays until it has been released as often as it was loaded.
    /// </summary>
    public static async Task<T?> Load<T>(string key) where T : class
    {
        var asset = await Hold(typeof(T), key);
        if (asset is not null) await Unpack(asset);
        return (T?)asset;
    }

    /// <summary>The same for what is seen later, if at all: until <see cref="Unpack"/>, or until they are seen, its pictures take a tenth of the memory.</summary>
    public static async Task<T?> LoadPacked<T>(string key) where T : class => (T?)await Hold(typeof(T), key);

    /// <summary>Gets all pictures of something ready, beside the main thread.</summary>
    public static Task Unpack(object asset) => Device.IsOpen ? Unpack(TexturesOf(asset)) : Task.CompletedTask;

    internal static async Task Unpack(HashSet<Texture> textures)
    {
        textures.RemoveWhere(static texture => !texture.IsPacked);
        if (textures.Count == 0) return;
        Interlocked.Increment(ref unpacking);
        try
        {
            // Whoever asked may be gone with her run by then, and what is ready must not count as on its way.
            await Task.WhenAll(textures.Select(static texture => Task.Run(texture.Prepare))).ConfigureAwait(false);
        }
        finally
        {
            Interlocked.Decrement(ref unpacking);
        }
    }

    /// <summary>Keeps its pictures only as they lie in the content. Where one is still shown, it is unpacked once more.</summary>
    public static void Pack(object asset)
    {
        foreach (var texture in TexturesOf(asset)) texture.Pack();
    }

    /// <summary>Gives back one load. After the last one the thing is destroyed: whoever still shows it shows nothing.</summary>
    public static void Release(object? asset)
    {
        AssetSource? source;
        lock (gate)
        {
            if (asset is null || !sources.TryGetValue(asset, out source) || --source.Holders > 0) return;
            sources.Remove(asset);
            Forget(source);
        }
        (asset as EngineObject)?.Free();
        source.ReleaseParts();
    }

    /// <summary>Whoever holds something that the content has no longer keeps it; who asks next gets the new one.</summary>
    internal static void ForgetOutdated()
    {
        lock (gate)
        {
            var outdated = new Dictionary<AssetSource, bool>();
            foreach (var source in held.Values.ToList())
                if (IsOutdated(source)) Forget(source);

            bool IsOutdated(AssetSource source)
            {
                if (outdated.TryGetValue(source, out var known)) return known;
                return outdated[source] = source.IsOutdated(KindOf(source.Type).Name, part => sources.TryGetValue(part, out var of) && IsOutdated(of));
            }
        }
    }

    internal static void Reset()
    {
        object[] loaded;
        lock (gate)
        {
            loaded = [.. sources.Keys];
            foreach (var source in held.Values) source.Holders = 0;
            held.Clear();
            sources.Clear();
        }
        // The graphics card would keep them until the collector has passed.
        foreach (var asset in loaded) (asset as EngineObject)?.Free();
    }

    /// <summary>What the catalog calls things of that type.</summary>
    internal static string KindName(Type type) => KindOf(type).Name;

    static AssetKind KindOf(Type type) => FindKind(type) ?? throw new ArgumentException($"Nothing tells how to load a {type.Name}.");

    static AssetKind? FindKind(Type type)
    {
        for (var level = type; level is not null; level = level.BaseType)
            if (kinds.TryGetValue(level, out var kind)) return kind;
        return null;
    }

    static HashSet<Texture> TexturesOf(object asset)
    {
        var (found, seen) = (new HashSet<Texture>(), new HashSet<object>(ReferenceEqualityComparer.Instance));
        lock (gate) Add(asset);
        return found;

        void Add(object part)
        {
            if (!seen.Add(part)) return;
            if (part is Texture texture) found.Add(texture);
            foreach (var inner in sources.GetValueOrDefault(part)?.Parts ?? []) Add(inner);
        }
    }

    internal static Task<object?> Hold(Type type, string key)
    {
        lock (gate)
        {
            if (!held.TryGetValue((type, key), out var source))
            {
                var kind = KindOf(type);
                if (Content.Catalog.Find(kind.Name, key) is not { } entry) return Content.Catalog.Expects(kind.Name, key) ? HoldWhenBaked(type, key) : Task.FromResult<object?>(null);
                source = held[(type, key)] = new AssetSource(type, entry);
                source.Loading = Task.Run(() => Load(kind, source));
            }
            source.Holders++;
            return source.Loading;
        }
    }

    /// <summary>Waits until everything is baked, and then loads the asset.</summary>
    static async Task<object?> HoldWhenBaked(Type type, string key)
    {
        Log.Error($"The {KindName(type)} \"{key}\" is needed before it is baked. Add its source to an earlier label in content/labels.txt.");
        await Content.WhenBaked([]);
        return await Hold(type, key);
    }

    static void Forget(AssetSource source)
    {
        if (held.GetValueOrDefault((source.Type, source.Key)) == source) held.Remove((source.Type, source.Key));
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
                // A new run may have begun in the meantime.
                isHeld = asset is not null && source.Holders > 0;
                if (isHeld) sources[asset!] = source;
                else Forget(source);
            }
            if (!isHeld) source.ReleaseParts();
        }
    }

    sealed record AssetKind(string Name, Func<AssetSource, Task<object?>> Read);
}
