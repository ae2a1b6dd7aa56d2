/*
 * Derives a batch's progress from the shared queue and error list of AssetBundleManager at each
 * read, so it needs no updates.
 */
namespace Kelto.AssetBundles;

/// <summary>Progress of several downloads, as numbers and as text.</summary>
public sealed class DownloadProgressData
{
    /// <summary>
    /// Runs before the batch is queued, because clearing later could erase its errors.
    /// </summary>
    internal DownloadProgressData(int maxAssetCount)
    {
        MaxAssetCount = maxAssetCount;
        AssetBundleManager.ClearDownloadingErrors();
    }

    public int MaxAssetCount { get; }

    /// <summary>
    /// Failures do not count as done: 4 requested, 1 waiting and 1 failed give 2.
    /// </summary>
    public int CurrentAssetCount => MaxAssetCount - AssetBundleManager.DownloadingOrErrorCount;

    public double AssetBundleProgress => MaxAssetCount == 0 ? 1 : Math.Round((double)CurrentAssetCount / MaxAssetCount, 2);

    public string AssetsDownloadInfoText => $"{CurrentAssetCount}/{MaxAssetCount}({AssetBundleProgress * 100:0}%)";

    public string CurrentDownloadInfoText
        => AssetBundleManager.CurrentAssetBundleDownload is { } download ? $"{download.AssetBundleName}({Math.Round(download.DownloadProgress, 2) * 100:0}%)" : "";

    /// <summary>
    /// Also true if downloads failed.
    /// </summary>
    public bool IsFinish => !AssetBundleManager.IsDownloading;

    public override string ToString() => $"下載總數 {AssetsDownloadInfoText}";
}
