namespace Kelto;

/// <summary>Loads assets from the content. The <see cref="ReleaseMode"/> of an asset defines how long it stays in memory.</summary>
public static partial class AddressableTools
{
    static readonly Dictionary<(Type Type, string Key), Task<object?>>[] loads = [.. Enum.GetValues<ReleaseMode>().Select(_ => new Dictionary<(Type, string), Task<object?>>())];

    // Assets that were to be released while they were still loading. They stay in memory until the next release, because the code that loads them still needs
    // them.
    static readonly List<Task<object?>>[] released = [.. loads.Select(static _ => new List<Task<object?>>())];

    static AddressableTools() => Loop.Restarted += Reset;

    /// <summary>True to log successful loads, too. Failed loads are always logged.</summary>
    public static bool m_showLog { get; set; }

    /// <summary>Loads an asset. Returns null if it does not exist, has another type or cannot be loaded now.</summary>
    /// <param name="i_isPacked">True to leave its textures compressed until <see cref="Engine.Assets.Unpack"/>.</param>
    public static async Task<T?> LoadAssetAsync<T>(string? i_key, ReleaseMode i_downloadMode = ReleaseMode.Default, bool i_isPacked = false) where T : class
    {
        if (string.IsNullOrEmpty(i_key)) return null;
        var modeLoads = loads[(int)i_downloadMode];
        var name = (typeof(T), i_key.Replace('/', '_'));
        var isFirst = !modeLoads.TryGetValue(name, out var load);
        if (isFirst) modeLoads[name] = load = Load<T>(name.Item2, i_isPacked);
        var asset = (T?)await load!;
        // The asset may have been released while it was loading. If it was not, but the load has failed, remove the load so that the next call tries again.
        var isHeld = modeLoads.GetValueOrDefault(name) == load;
        if (isHeld && asset is null) modeLoads.Remove(name);
        return isFirst || isHeld ? asset : null;
    }

    public static Task<Sprite?> LoadAssetSpriteAsync(string? i_key, ReleaseMode i_downloadMode = ReleaseMode.Default) => LoadAssetAsync<Sprite>(i_key, i_downloadMode);

    /// <summary>Releases the assets that were loaded for a story.</summary>
    public static void ReleaseTalkPlotDict() => Release(ReleaseMode.TalkPlot);

    /// <summary>Forgets the assets with <see cref="ReleaseMode.DontRelease"/> after an update of the content. The next call loads the new version.</summary>
    public static void ForgetPermanent() => loads[(int)ReleaseMode.DontRelease].Clear();

    static async Task<object?> Load<T>(string key, bool isPacked) where T : class
    {
        try
        {
            var asset = await (isPacked ? Engine.Assets.LoadCompressed<T>(key) : Engine.Assets.Load<T>(key));
            if (asset is null) Log.Warning($"The content has no {typeof(T).Name} with the key \"{key}\".");
            else if (m_showLog) Log.Info($"Loaded {typeof(T).Name} \"{key}\".");
            return asset;
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            return null;
        }
    }

    internal static void Release(ReleaseMode mode)
    {
        released[(int)mode].AddRange(loads[(int)mode].Values);
        loads[(int)mode].Clear();
        foreach (var load in released[(int)mode].Where(static load => load.IsCompleted)) Engine.Assets.Release(load.Result);
        released[(int)mode].RemoveAll(static load => load.IsCompleted);
    }

    static void Reset()
    {
        foreach (var modeLoads in loads) modeLoads.Clear();
        foreach (var modeLoads in released) modeLoads.Clear();
        m_showLog = false;
    }
}
