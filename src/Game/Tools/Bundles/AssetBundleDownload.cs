namespace Kelto.AssetBundles;

/// <summary>Download of a bundle that is waiting or running. After an interruption, it continues automatically.</summary>
public sealed class AssetBundleDownload
{
    readonly TaskCompletionSource done = new();
    Download? running;

    internal AssetBundleDownload(string assetBundleName, bool isDownloadOnly)
        => (AssetBundleName, IsDownloadOnly) = (assetBundleName, isDownloadOnly);

    public string AssetBundleName { get; }

    /// <summary>True if the bundle is only downloaded for later use and not loaded.</summary>
    public bool IsDownloadOnly { get; }

    public bool IsDownloadWaiting => running is null;

    public float DownloadProgress => running?.Progress ?? 0;

    /// <summary>Completes when the download ends, also after an error.</summary>
    internal Task Done => done.Task;

    internal Task Run(string[] labels) => (running = Content.Download(labels)).Done;

    internal void Finish() => done.SetResult();
}
