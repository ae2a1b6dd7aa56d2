namespace Kelto;

public static partial class AddressableTools
{
    const double SecondsBetweenReports = 0.3;
    const int LabelLength = 10;
    const string BakingFault = "遊戲內容沒有準備好。請修正這個檔案，再試一次：";
    const string DownloadFault = "下載沒有完成，請確認網路連線後再試一次。";

    /// <summary>What the player sees while something is loading.</summary>
    public enum LoadUIType
    {
        /// <summary>A small loading animation. The screen remains visible.</summary>
        Simple,

        /// <summary>A full loading screen with pictures and a progress bar.</summary>
        Full,
        Null,
    }

    /// <summary>Checks whether the server has newer content, and updates the catalog in that case.</summary>
    public static async Task UpdateAddressableCatalog()
    {
        if (await Content.FindUpdate()) await Content.Update();
    }

    /// <summary>Returns the label with which a unit's pictures are downloaded. It is the first 10 characters of the name of each of these pictures.</summary>
    public static string LabelOf(string picture) => picture[..Math.Min(picture.Length, LabelLength)];

    /// <summary>Returns the size of the content with these labels that is not downloaded yet, in bytes.</summary>
    public static long GetDownloadSize(params IEnumerable<string> i_labelList) => Content.BytesToDownload(i_labelList);

    public static Task DownloadLabelsAsync(string i_label, LoadUIType i_loadUIType) => DownloadLabelsAsync([i_label], i_loadUIType);

    /// <summary>Downloads all content with these labels, and waits until it is complete. After a failure, the player can try again.</summary>
    public static async Task DownloadLabelsAsync(List<string> i_labelList, LoadUIType i_loadUIType)
    {
        if (GetDownloadSize(i_labelList) > 0)
            await LoadUI.Cover(() => DownloadResourceAsync(i_labelList, LoadUI_ProgressAction(i_loadUIType)), i_loadUIType);
    }

    /// <summary>Deletes downloaded content. It is downloaded again when the game needs it.</summary>
    public static Task ClearCache() => Task.Run(static () =>
    {
        Content.Clear("Necessary");
        Content.Clear("default");
        Content.RemoveUnused();
    });

    /// <summary>
    /// Converts the progress of a download to the position of the progress bar, both as fractions (0 to 1).
    /// The bar moves faster toward the end, because this feels shorter to the player.
    /// </summary>
    public static float Map(float value) => value switch
    {
        < 0.94f => _Map(value, 0, 0.94f, 0, 0.1f),
        < 0.98f => _Map(value, 0.94f, 0.98f, 0.1f, 0.3f),
        _ => _Map(value, 0.99f, 1, 0.3f, 1),
    };

    static float _Map(float value, float min1, float max1, float min2, float max2) => (value - min1) * (max2 - min2) / (max1 - min1) + min2;

    static async Task DownloadResourceAsync(List<string> i_labelList, Action<float> i_progressAction)
    {
        var displayedProgress = 0f;
        await SystemUI.RunWithRetry(() => Content.WhenBaked(i_labelList, progress => i_progressAction(displayedProgress = Math.Max(displayedProgress, progress))), BakingFault, i_showsCause: true);
        await SystemUI.RunWithRetry(async () =>
        {
            try
            {
                await Download();
            }
            catch (ContentException)
            {
                // The download may have failed because the server has replaced these files: update the catalog and try again.
                if (!await Content.FindUpdate()) throw;
                await Content.Update();
                await Download();
            }
        }, DownloadFault);

        async Task Download()
        {
            var download = Content.Download(i_labelList);
            while (!download.Done.IsCompleted)
            {
                i_progressAction(displayedProgress = Math.Max(displayedProgress, Map(download.Progress)));
                await MainThread.Delay(SecondsBetweenReports);
            }
            await download.Done;
        }
    }

    internal static Action<float> LoadUI_ProgressAction(LoadUIType i_loadUIType)
        => i_loadUIType == LoadUIType.Full && LoadUI.GetInstance() is { } overlay ? overlay.loadingPanel_FullScreen.SetSliderValue : static _ => { };
}
