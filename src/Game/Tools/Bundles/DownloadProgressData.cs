namespace Kelto.AssetBundles;

/// <summary>How far a download of several bundles is, in words.</summary>
public sealed class DownloadProgressData(IReadOnlyCollection<string> names)
{
    public int MaxAssetCount => names.Count;

    public int CurrentAssetCount => names.Count(static name => !AssetBundleManager.IsMissing(name));

    public double AssetBundleProgress => MaxAssetCount == 0 ? 1 : Math.Round((double)CurrentAssetCount / MaxAssetCount, 2);

    public string AssetsDownloadInfoText => $"{CurrentAssetCount}/{MaxAssetCount}({AssetBundleProgress * 100}%)";

    public string CurrentDownloadInfoText
        => AssetBundleManager.CurrentAssetBundleDownload is { } name ? $"{name}({Math.Round(AssetBundleManager.GetDownloadProgess(), 2) * 100}%)" : "";

    public bool IsFinish => !AssetBundleManager.IsDownloading;

    public override string ToString() => $"下載總數 {AssetsDownloadInfoText}";
}
