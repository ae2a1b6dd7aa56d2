namespace Kelto.MainScene;

/// <summary>A chapter in the list. An open chapter shows its stories, and a button that plays them from the beginning.</summary>
public sealed class IllustrationPlotBtnListUI : Component
{
    const float StoryHeight = 138, SecondsPerStory = 0.1f, MaxSeconds = 0.5f;

    [Authored] public Button mainButton = null!, playButton = null!;
    [Authored] public Image cover = null!, scenery = null!;
    [Authored] public Sprite wholeCover = null!, darkCover = null!;
    [Authored] public Text titleText = null!, countText = null!;

    /// <summary>Contains the stories. Its height changes while the chapter opens or closes.</summary>
    [Authored] public RectTransform list = null!;

    /// <summary>Template for the stories.</summary>
    [Authored] public IllustrationInfoPlotUI plotBtnPrefab = null!;

    readonly LatestLoad picture = new();
    Rows<IllustrationInfoPlotUI>? stories;
    List<PlotPreset> plots = [];
    Action changed = null!;
    bool isExpand;

    public int UnlockedCount => plots.Count(static plot => IllustrationCharInfoPlotUI.GetState(plot) != PlotState.Locked);

    public int TotalCount => plots.Count;

    public string ChapterName => plots[0].chapterName.Split('-')[^1];

    /// <summary>The map that has the same name as the chapter; null if there is none.</summary>
    MapPreset? Map => Array.Find(MapPreset.Instance.Datas, map => map.name == ChapterName);

    /// <param name="setChanged">Called after a story was played, because it may have unlocked others.</param>
    public void SetupUI(List<PlotPreset> plotList, Action<IllustrationPlotBtnListUI> opened, Action setChanged)
    {
        (plots, changed) = (plotList, setChanged);
        Object.Name = ChapterName;
        titleText.Value = $"{plots[0].chapter.Split('-')[0]} {ChapterName}";
        mainButton.Clicked = () =>
        {
            Expand(!isExpand);
            if (isExpand) opened(this);
        };
        playButton.Clicked = () => PlayStories(plots).Forget();
        picture.Run(LoadScenery("strip"), sprite => scenery.Sprite = sprite).Forget();
        isExpand = list.Object.ActiveSelf = false;
        Refresh();
    }

    public void Expand(bool bExpand)
    {
        if (bExpand == isExpand) return;
        isExpand = bExpand;
        Refresh();
        Tweens.Stop(this);
        var from = list.Object.ActiveSelf ? list.Height : 0;
        list.Object.ActiveSelf = true;
        Tweens.Value(from, bExpand ? plots.Count * StoryHeight : 0, MathF.Min(plots.Count * SecondsPerStory, MaxSeconds), height => list.Height = height)
            .With(Ease.OutCubic).Then(() => list.Object.ActiveSelf = isExpand).For(this);
    }

    /// <summary>Loads a picture of the chapter's region. If the chapter has no map, loads the first background of its first story.</summary>
    public Task<Sprite?> LoadRegionPicture() => LoadScenery("region");

    void Refresh()
    {
        var unlocked = UnlockedCount;
        cover.Sprite = unlocked == TotalCount ? wholeCover : darkCover;
        countText.Value = $"{unlocked}/{TotalCount}";
        countText.Object.ActiveSelf = !isExpand;
        playButton.Object.ActiveSelf = isExpand && IllustrationCharInfoPlotUI.GetState(plots[0]) != PlotState.Locked;
        if (isExpand) ShowStories();
    }

    void ShowStories()
    {
        stories ??= new(plotBtnPrefab);
        stories.Clear();
        foreach (var plot in plots)
        {
            var (row, state) = (stories.Add(), IllustrationCharInfoPlotUI.GetState(plot));
            row.Object.Name = plot.plotName;
            row.SetupUI(plot, state, () => OnStoryTapped(plot, state));
            foreach (var title in row.titleText) title.Value = $"{plot.chapter} {plot.plotName}";
        }
    }

    void OnStoryTapped(PlotPreset plot, PlotState state)
    {
        if (state != PlotState.Locked) PlayStories([plot]).Forget();
    }

    /// <summary>Plays stories one after another. Stops at a locked story, or when the player leaves a story.</summary>
    async Task PlayStories(List<PlotPreset> plotsToPlay)
    {
        foreach (var plot in plotsToPlay)
            if (IllustrationCharInfoPlotUI.GetState(plot) == PlotState.Locked || !await PlotReplay.Play(plot)) break;
        if (IsDestroyed) return;
        Refresh();
        changed();
    }

    Task<Sprite?> LoadScenery(string view)
        => Map is { } map ? AddressableTools.LoadAssetSpriteAsync(map.MapBtnBg.Replace("region", view)) : IllustrationInfoPlotUI.LoadFirstBackground(plots[0]);
}
