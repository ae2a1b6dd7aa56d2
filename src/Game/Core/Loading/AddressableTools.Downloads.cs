namespace Kelto;

public static partial class AddressableTools
{
    const double SecondsBetweenReports = 0.3;
    const int LabelLength = 10;
    const string BakingFault = "遊戲內容沒有準備完成。請修正這個檔案，再試一次：";
    const string DownloadFault = "下載沒有完成，請確認網路連線後再試一次。";

    /// <summary>What covers the screen meanwhile.</summary>
    public enum LoadUIType
    {
        /// <summary>A small sign that something is going on.</summary>
        Simple,

        /// <summary>A page with pictures, and how far it is.</summary>
        Full,
        Null,
    }

    /// <summary>Takes up what the server has that is newer.</summary>
    public static async Task UpdateAddressableCatalog()
    {
        if (await Content.FindUpdate()) await Content.Update();
    }

    /// <summary>The label under which a unit's pictures are downloaded: the beginning of any of their keys.</summary>
    public static string LabelOf(string picture) => picture[..Math.Min(picture.Length, LabelLength)];

    /// <summary>In bytes.</summary>
    public static long GetDownloadSize(params IEnumerable<string> i_labelList) => Content.BytesToDownload(i_labelList);

    public static Task DownloadLabelsAsync(string i_label, LoadUIType i_loadUIType) => DownloadLabelsAsync([i_label], i_loadUIType);

    /// <summary>Fetches everything that carries one of the labels. It ends only when all is there.</summary>
    public static async Task DownloadLabelsAsync(List<string> i_labelList, LoadUIType i_loadUIType)
    {
        if (GetDownloadSize(i_labelList) > 0)
            await LoadUI.Cover(() => DownloadResourceAsync(i_labelList, LoadUI_ProgressAction(i_loadUIType)), i_loadUIType);
    }

    /// <summary>Drops what was downloaded, to be fetched again when it is needed.</summary>
    public static Task ClearCache() => Task.Run(static () =>
    {
        Content.Clear("Necessary");
        Content.Clear("default");
        Content.RemoveUnused();
    });

    /// <summary>Where the bar stands when a share of a download is there. It speeds up toward the end, which feels shorter than one that slows down.</summary>
    public static float Map(float value) => value switch
    {
        < 0.94f => _Map(value, 0, 0.94f, 0, 0.1f),
        < 0.98f => _Map(value, 0.94f, 0.98f, 0.1f, 0.3f),
        _ => _Map(value, 0.99f, 1, 0.3f, 1),
    };

    static float _Map(float value, float min1, float max1, float min2, float max2) => (value - min1) * (max2 - min2) / (max1 - min1) + min2;

    static async Task DownloadResourceAsync(List<string> i_labelList, Action<float> i_progressAction)
    {
        var shown = 0f;
        await SystemUI.Insist(() => Content.WhenBaked(i_labelList, share => i_progressAction(shown = Math.Max(shown, share))), BakingFault, i_showsCause: true);
        await SystemUI.Insist(async () =>
        {
            try
            {
                await Fetch();
            }
            catch (ContentException)
            {
                // The server has no longer what it has replaced.
                if (!await Content.FindUpdate()) throw;
                await Content.Update();
                await Fetch();
            }
        }, DownloadFault);

        async Task Fetch()
        {
            var download = Content.Download(i_labelList);
            while (!download.Done.IsCompleted)
            {
                i_progressAction(shown = Math.Max(shown, Map(download.Share)));
                await MainThread.Delay(SecondsBetweenReports);
            }
            await download.Done;
        }
    }

    internal static Action<float> LoadUI_ProgressAction(LoadUIType i_loadUIType)
        => i_loadUIType == LoadUIType.Full && LoadUI.GetInstance() is { } overlay ? overlay.loadingPanel_FullScreen.SetSliderValue : static _ => { };
}
