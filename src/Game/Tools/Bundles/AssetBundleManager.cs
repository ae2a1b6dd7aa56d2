namespace Kelto.AssetBundles;

/// <summary>
/// The older way to the content, by bundles: they are brought one after the other, each after those that it needs, and stay until they were
/// given back as often as they were asked for. Files, checks, retries and cache are those of <see cref="Content"/>.
/// </summary>
public static class AssetBundleManager
{
    static readonly Dictionary<string, Holding> holdings = [];
    static readonly Dictionary<string, string> errors = [];
    static readonly HashSet<string> downloadings = [];
    static SemaphoreSlim turn = new(1);
    static (string Name, Download Download)? current;

    static AssetBundleManager() => Loop.Restarted += Reset;

    /// <summary>Hears which bundle could not be had.</summary>
    public static event Action<string>? OnDownloadError;

    /// <summary>What waits goes on waiting.</summary>
    public static bool IsPausingDownload { get; set; }

    public static bool IsDownloading => downloadings.Count > 0;

    public static string? CurrentAssetBundleDownload => current?.Name;

    public static AssetBundleManifest Manifest => new(Content.Catalog);

    /// <summary>From 0 to 1, of the bundle that comes now.</summary>
    public static float GetDownloadProgess() => IsDownloading ? current?.Download.Share ?? 0 : 1;

    /// <summary>Whether it is still to come, or could not be had.</summary>
    public static bool IsMissing(string assetBundleName) => downloadings.Contains(assetBundleName) || errors.ContainsKey(assetBundleName);

    /// <summary>Null where it cannot be had now. <see cref="GetLoadedAssetBundle"/> tells why, and whoever asks next tries again.</summary>
    public static async Task<AssetBundle?> LoadAssetBundle(string assetBundleName)
    {
        if (!holdings.TryGetValue(assetBundleName, out var holding))
        {
            holding = holdings[assetBundleName] = new Holding();
            holding.Load = Fetch(assetBundleName, holding);
        }
        holding.Count++;
        return await holding.Load;
    }

    /// <summary>Null while it is not here, with the error if it has failed.</summary>
    public static AssetBundle? GetLoadedAssetBundle(string assetBundleName, out string? error)
    {
        error = errors.GetValueOrDefault(assetBundleName);
        return holdings.TryGetValue(assetBundleName, out var holding) && holding.Load.IsCompletedSuccessfully ? holding.Load.Result : null;
    }

    /// <summary>Gives it back once. With the last one go those that it has needed; what was taken from them stays.</summary>
    public static void UnLoadAssetBundle(string assetBundleName)
    {
        if (!holdings.TryGetValue(assetBundleName, out var holding) || --holding.Count > 0) return;
        holdings.Remove(assetBundleName);
        if (holding.Load.IsCompleted) holding.Needed.ForEach(UnLoadAssetBundle);
    }

    /// <summary>Brings bundles into the cache, without keeping them.</summary>
    public static DownloadProgressData DownloadAllAssetBundles(IReadOnlyCollection<string> requireDownloadAssetBundleNames)
    {
        foreach (var name in requireDownloadAssetBundleNames) Bring(name).Forget();
        return new DownloadProgressData(requireDownloadAssetBundleNames);

        static async Task Bring(string name)
        {
            if (await LoadAssetBundle(name) is not null) UnLoadAssetBundle(name);
        }
    }

    /// <summary>In bytes, of everything that is not here yet.</summary>
    public static long CheckAllDownloadSize() => Content.BytesToDownload(Manifest.GetAllAssetBundles());

    public static void ClearAllDownloadedAssetBundle()
    {
        holdings.Clear();
        foreach (var name in Manifest.GetAllAssetBundles()) Content.Clear(name);
    }

    static async Task<AssetBundle?> Fetch(string name, Holding holding)
    {
        errors.Remove(name);
        downloadings.Add(name);
        var error = await Download(name, holding);
        downloadings.Remove(name);
        var isWanted = holdings.GetValueOrDefault(name) == holding;
        if (error is null && isWanted) return new AssetBundle(name);

        if (isWanted) holdings.Remove(name);
        holding.Needed.ForEach(UnLoadAssetBundle);
        if (error is null) return null;
        errors[name] = error;
        OnDownloadError?.Invoke(name);
        return null;
    }

    /// <summary>Returns what was in the way.</summary>
    static async Task<string?> Download(string name, Holding holding)
    {
        if (!Manifest.GetAllAssetBundles().Contains(name)) return $"{name} is not exist AssetBundle";
        foreach (var other in Manifest.GetDependencies(name))
        {
            if (await LoadAssetBundle(other) is null) return "No Loaded AssetBundle Dependence";
            holding.Needed.Add(other);
        }
        var own = turn;
        await own.WaitAsync();
        try
        {
            await MainThread.Until(static () => !IsPausingDownload);
            var download = Content.Download(name);
            current = (name, download);
            await download.Done;
            return null;
        }
        catch (ContentException exception)
        {
            return $"Fail downloading {name}. Error : {exception.Message}";
        }
        finally
        {
            current = null;
            own.Release();
        }
    }

    static void Reset()
    {
        holdings.Clear();
        errors.Clear();
        downloadings.Clear();
        (turn, current, IsPausingDownload, OnDownloadError) = (new SemaphoreSlim(1), null, false, null);
    }

    sealed class Holding
    {
        public Task<AssetBundle?> Load = Task.FromResult<AssetBundle?>(null);
        public int Count;

        /// <summary>Those that it holds itself.</summary>
        public readonly List<string> Needed = [];
    }
}
