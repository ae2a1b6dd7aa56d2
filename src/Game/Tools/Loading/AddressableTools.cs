namespace Kelto;

/// <summary>The one road from the game to its content. What is loaded stays as long as its <see cref="ReleaseMode"/> says.</summary>
public static partial class AddressableTools
{
    static readonly Dictionary<(Type Type, string Key), Task<object?>>[] loads = [.. Enum.GetValues<ReleaseMode>().Select(_ => new Dictionary<(Type, string), Task<object?>>())];

    // What is released while it is still on its way goes with the next release: until then, whoever asked for it has it.
    static readonly List<Task<object?>>[] released = [.. loads.Select(static _ => new List<Task<object?>>())];

    static AddressableTools() => Loop.Restarted += Reset;

    /// <summary>Whether the log tells of what was loaded, too, and not only of what could not be.</summary>
    public static bool m_showLog { get; set; }

    /// <summary>Null where there is nothing of that key and type, and where it cannot be had now.</summary>
    /// <param name="i_isPacked">Leaves its pictures packed until <see cref="Engine.Assets.Unpack"/>.</param>
    public static async Task<T?> LoadAssetAsync<T>(string? i_key, ReleaseMode i_downloadMode = ReleaseMode.Default, bool i_isPacked = false) where T : class
    {
        if (string.IsNullOrEmpty(i_key)) return null;
        var own = loads[(int)i_downloadMode];
        var name = (typeof(T), i_key.Replace('/', '_'));
        var isFirst = !own.TryGetValue(name, out var load);
        if (isFirst) own[name] = load = Load<T>(name.Item2, i_isPacked);
        var asset = (T?)await load!;
        // It may have been released while it was waited for. What could not be had is tried again by the next who wants it.
        var isHeld = own.GetValueOrDefault(name) == load;
        if (isHeld && asset is null) own.Remove(name);
        return isFirst || isHeld ? asset : null;
    }

    public static Task<Sprite?> LoadAssetSpriteAsync(string? i_key, ReleaseMode i_downloadMode = ReleaseMode.Default) => LoadAssetAsync<Sprite>(i_key, i_downloadMode);

    /// <summary>Releases what was loaded for a story.</summary>
    public static void ReleaseTalkPlotDict() => Release(ReleaseMode.TalkPlot);

    /// <summary>After the content has changed, what was to last is loaded anew by whoever asks next. Those who have it keep it.</summary>
    public static void ForgetLasting() => loads[(int)ReleaseMode.DontRelease].Clear();

    static async Task<object?> Load<T>(string key, bool isPacked) where T : class
    {
        try
        {
            var asset = await (isPacked ? Engine.Assets.LoadCompressed<T>(key) : Engine.Assets.Load<T>(key));
            if (asset is null) Log.Warning($"There is no {typeof(T).Name} \"{key}\".");
            else if (m_showLog) Log.Info($"{typeof(T).Name} \"{key}\" is loaded.");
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
        foreach (var own in loads) own.Clear();
        foreach (var own in released) own.Clear();
        m_showLog = false;
    }
}
