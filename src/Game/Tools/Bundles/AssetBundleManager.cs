namespace Kelto.AssetBundles;

/// <summary>
/// Older interface to the content, which loads whole bundles. A loaded bundle and its dependencies stay until <see cref="UnLoadAssetBundle"/>. The files are
/// the same as those of <see cref="Content"/>. Nothing in the game uses it.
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

    /// <summary>Raised after a failed download, with the name of the bundle.</summary>
    public static event Action<string>? OnDownloadError;

    /// <summary>True to start no further downloads. The current one continues.</summary>
    public static bool IsPausingDownload { get; set; }

    public static bool IsDownloading => m_Downloadings.Count > 0;

    public static AssetBundleDownload? CurrentAssetBundleDownload => IsDownloading ? m_Downloadings.GetAt(0).Value : null;

    public static int DownloadingOrErrorCount => m_Downloadings.Count + m_DownloadingErrors.Count;

    public static float GetDownloadProgess => CurrentAssetBundleDownload?.DownloadProgress ?? 1;

    /// <summary>Bundles of the current content.</summary>
    public static AssetBundleManifest Manifest => field = field?.Catalog == Content.Catalog ? field : new AssetBundleManifest(Content.Catalog);

    /// <summary>
    /// Loads a bundle and its dependencies. Returns null after an error; <see cref="GetLoadedAssetBundle"/> then returns the message. A new call tries again.
    /// </summary>
    public static async Task<AssetBundle?> LoadAssetBundleAsync(string assetBundleName)
    {
        // Save the dependencies: the content may have changed when the bundle is unloaded.
        if (!m_Dependenice.TryGetValue(assetBundleName, out var others))
            m_Dependenice[assetBundleName] = others = Manifest.GetAllDependencies(assetBundleName);
        await Task.WhenAll([.. others.Append(assetBundleName).Select(static name => AddUse(name, isDownloadOnly: false))]);
        var bundle = GetLoadedAssetBundle(assetBundleName, out _);
        if (bundle is null) UnLoadAssetBundle(assetBundleName);
        return bundle;
    }

    public static async Task<T?> LoadAssetAsync<T>(string assetBundleName, string assetName) where T : class
        => await LoadAssetBundleAsync(assetBundleName) is { } bundle ? await bundle.LoadAsset<T>(assetName) : null;

    /// <summary>Downloads bundles for later use, without loading them. Returns the progress of the downloads.</summary>
    public static DownloadProgressData DownloadAllAssetBundles(IReadOnlyCollection<string> requireDownloadAssetBundleNames)
    {
        var progress = new DownloadProgressData(requireDownloadAssetBundleNames.Count);
        foreach (var name in requireDownloadAssetBundleNames) AddDownloadQueue(name);
        return progress;
    }

    public static void AddDownloadQueue(string assetBundleName) => AddUse(assetBundleName, isDownloadOnly: true).Forget();

    /// <summary>Returns the size of all bundles that are not on this device, in bytes.</summary>
    public static long CheckAllDownloadSize() => Content.BytesToDownload(Manifest.GetAllAssetBundles().SelectMany(Manifest.LabelsOf));

    /// <summary>Returns a loaded bundle; null if it or one of its dependencies is not loaded.</summary>
    /// <param name="error">Message of a failed download; empty if there was no error.</param>
    public static AssetBundle? GetLoadedAssetBundle(string assetBundleName, out string error)
    {
        var neededBundles = (m_Dependenice.GetValueOrDefault(assetBundleName) ?? Manifest.GetAllDependencies(assetBundleName)).Append(assetBundleName).ToArray();
        error = neededBundles.Select(m_DownloadingErrors.GetValueOrDefault).OfType<string>().FirstOrDefault("");
        return neededBundles.All(m_LoadedAssetBundles.ContainsKey) ? m_LoadedAssetBundles[assetBundleName] : null;
    }

    /// <summary>
    /// Tells the manager that a caller no longer needs a bundle. The bundle is unloaded when no other caller needs it. Assets that were loaded from it stay in
    /// memory.
    /// </summary>
    public static void UnLoadAssetBundle(string assetBundleName)
    {
        if (!m_ReferenceCounts.ContainsKey(assetBundleName)) return;
        foreach (var name in m_Dependenice.GetValueOrDefault(assetBundleName, [])) Release(name);
        Release(assetBundleName);
        if (!m_ReferenceCounts.ContainsKey(assetBundleName)) m_Dependenice.Remove(assetBundleName);
    }

    public static void ClearDownloadingErrors() => m_DownloadingErrors.Clear();

    static Task AddUse(string name, bool isDownloadOnly)
    {
        m_ReferenceCounts[name] = m_ReferenceCounts.GetValueOrDefault(name) + 1;
        if (m_LoadedAssetBundles.ContainsKey(name))
        {
            if (isDownloadOnly) Release(name);
            return Task.CompletedTask;
        }
        if (m_Downloadings.TryGetValue(name, out var current))
        {
            if (isDownloadOnly) Release(name);
            return current.Done;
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

    /// <summary>Downloads the bundles one after the other, in the order of the requests.</summary>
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
                // Keep the bundle only if it is still needed: it may have been unloaded during the download.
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
