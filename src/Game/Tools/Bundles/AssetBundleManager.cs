namespace Kelto.AssetBundles;

/// <summary>
/// The older way to content, by whole bundles. Whoever loads one holds it until <see cref="UnLoadAssetBundle"/>, and with it those that it depends on.
/// The files, their hashes and the place where they are kept are those of <see cref="Content"/>.
/// </summary>
public static class AssetBundleManager
{
    static readonly OrderedDictionary<string, AssetBundleDownload> m_Downloadings = [];
    static readonly Dictionary<string, AssetBundle> m_LoadedAssetBundles = [];
    static readonly Dictionary<string, string> m_DownloadingErrors = [];
    static readonly Dictionary<string, string[]> m_Dependenice = [];
    static readonly Dictionary<string, int> m_ReferenceCounts = [];
    static Task work = Task.CompletedTask;

    static AssetBundleManager() => Loop.Restarted += static () =>
    {
        m_Downloadings.Clear();
        m_LoadedAssetBundles.Clear();
        m_DownloadingErrors.Clear();
        m_Dependenice.Clear();
        m_ReferenceCounts.Clear();
        (IsPausingDownload, OnDownloadError, work) = (false, null, Task.CompletedTask);
    };

    /// <summary>Told which bundle could not be had.</summary>
    public static event Action<string>? OnDownloadError;

    /// <summary>What has begun goes on; nothing else begins.</summary>
    public static bool IsPausingDownload { get; set; }

    public static bool IsDownloading => m_Downloadings.Count > 0;

    public static AssetBundleDownload? CurrentAssetBundleDownload => IsDownloading ? m_Downloadings.GetAt(0).Value : null;

    public static int DownloadingOrErrorCount => m_Downloadings.Count + m_DownloadingErrors.Count;

    public static float GetDownloadProgess => CurrentAssetBundleDownload?.DownloadProgress ?? 1;

    /// <summary>Of the content as it is now.</summary>
    public static AssetBundleManifest Manifest => field = field?.Catalog == Content.Catalog ? field : new AssetBundleManifest(Content.Catalog);

    /// <summary>Null where it, or what it depends on, cannot be had; <see cref="GetLoadedAssetBundle"/> tells why. Asked for again, it is tried again.</summary>
    public static async Task<AssetBundle?> LoadAssetBundleAsync(string assetBundleName)
    {
        // Looked up once: the content may be another one when the bundle is let go.
        if (!m_Dependenice.TryGetValue(assetBundleName, out var others))
            m_Dependenice[assetBundleName] = others = Manifest.GetAllDependencies(assetBundleName);
        await Task.WhenAll([.. others.Append(assetBundleName).Select(static name => Hold(name, isDownloadOnly: false))]);
        var bundle = GetLoadedAssetBundle(assetBundleName, out _);
        if (bundle is null) UnLoadAssetBundle(assetBundleName);
        return bundle;
    }

    public static async Task<T?> LoadAssetAsync<T>(string assetBundleName, string assetName) where T : class
        => await LoadAssetBundleAsync(assetBundleName) is { } bundle ? await bundle.LoadAsset<T>(assetName) : null;

    /// <summary>Brings bundles to this machine for later.</summary>
    public static DownloadProgressData DownloadAllAssetBundles(IReadOnlyCollection<string> requireDownloadAssetBundleNames)
    {
        var progress = new DownloadProgressData(requireDownloadAssetBundleNames.Count);
        foreach (var name in requireDownloadAssetBundleNames) AddDownloadQueue(name);
        return progress;
    }

    public static void AddDownloadQueue(string assetBundleName) => Hold(assetBundleName, isDownloadOnly: true).Forget();

    /// <summary>In bytes, of all that is not on this machine yet.</summary>
    public static long CheckAllDownloadSize() => Content.BytesToDownload(Manifest.GetAllAssetBundles().SelectMany(Manifest.LabelsOf));

    /// <param name="error">Empty while it is only on its way.</param>
    public static AssetBundle? GetLoadedAssetBundle(string assetBundleName, out string error)
    {
        var needed = (m_Dependenice.GetValueOrDefault(assetBundleName) ?? Manifest.GetAllDependencies(assetBundleName)).Append(assetBundleName).ToArray();
        error = needed.Select(m_DownloadingErrors.GetValueOrDefault).OfType<string>().FirstOrDefault("");
        return needed.All(m_LoadedAssetBundles.ContainsKey) ? m_LoadedAssetBundles[assetBundleName] : null;
    }

    /// <summary>Gives back one load. What was taken from the bundle stays.</summary>
    public static void UnLoadAssetBundle(string assetBundleName)
    {
        if (!m_ReferenceCounts.ContainsKey(assetBundleName)) return;
        foreach (var name in m_Dependenice.GetValueOrDefault(assetBundleName, [])) Release(name);
        Release(assetBundleName);
        if (!m_ReferenceCounts.ContainsKey(assetBundleName)) m_Dependenice.Remove(assetBundleName);
    }

    public static void ClearDownloadingErrors() => m_DownloadingErrors.Clear();

    static Task Hold(string name, bool isDownloadOnly)
    {
        m_ReferenceCounts[name] = m_ReferenceCounts.GetValueOrDefault(name) + 1;
        if (m_LoadedAssetBundles.ContainsKey(name))
        {
            if (isDownloadOnly) Release(name);
            return Task.CompletedTask;
        }
        if (m_Downloadings.TryGetValue(name, out var known))
        {
            if (isDownloadOnly) Release(name);
            return known.Done;
        }
        m_DownloadingErrors.Remove(name);
        var download = m_Downloadings[name] = new AssetBundleDownload(name, isDownloadOnly);
        if (work.IsCompleted) (work = DownloadQueue()).Forget();
        return download.Done;
    }

    static void Release(string name)
    {
        if (!m_ReferenceCounts.TryGetValue(name, out var count)) return;
        if (count > 1) m_ReferenceCounts[name] = count - 1;
        else
        {
            m_ReferenceCounts.Remove(name);
            m_LoadedAssetBundles.Remove(name);
        }
    }

    /// <summary>One after the other, so that what was asked for first is there first.</summary>
    static async Task DownloadQueue()
    {
        while (CurrentAssetBundleDownload is { } download)
        {
            await MainThread.Until(static () => !IsPausingDownload);
            var (name, manifest) = (download.AssetBundleName, Manifest);
            var labels = manifest.LabelsOf(name);
            try
            {
                if (labels.Length == 0) throw new ContentException($"{name} is not exist AssetBundle");
                await download.Run(labels);
                // Whoever wanted it may have let it go meanwhile.
                if (m_ReferenceCounts.ContainsKey(name)) m_LoadedAssetBundles[name] = new AssetBundle(name, manifest.EntriesOf(name));
            }
            catch (ContentException exception)
            {
                Log.Warning(m_DownloadingErrors[name] = $"Fail downloading {name}. Error : {exception.Message}");
            }
            m_Downloadings.Remove(name);
            if (download.IsDownloadOnly) Release(name);
            if (m_DownloadingErrors.ContainsKey(name)) OnDownloadError?.Invoke(name);
            download.Finish();
        }
    }
}
