namespace Kelto.AssetBundles;

/// <summary>A bundle that waits for its turn or is on its way. What breaks off is tried again by the download itself.</summary>
public sealed class AssetBundleDownload
{
    readonly TaskCompletionSource done = new();
    Download? running;

    internal AssetBundleDownload(string assetBundleName, bool isDownloadOnly)
        => (AssetBundleName, IsDownloadOnly) = (assetBundleName, isDownloadOnly);

    public string AssetBundleName { get; }

    /// <summary>It is brought to this machine, but nobody holds it afterwards.</summary>
    public bool IsDownloadOnly { get; }

    public bool IsDownloadWaiting => running is null;

    public float DownloadProgress => running?.Share ?? 0;

    /// <summary>Ends however the download does.</summary>
    internal Task Done => done.Task;

    internal Task Run(string[] labels) => (running = Content.Download(labels)).Done;

    internal void Finish() => done.SetResult();
}
