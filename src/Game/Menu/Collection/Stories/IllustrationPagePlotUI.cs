namespace Kelto.MainScene;

/// <summary>The story page of the collection. It lists the chapters of one story type, and shows a picture of the selected chapter's region.</summary>
public sealed class IllustrationPagePlotUI : IllustrationPage
{
    [Authored] public ButtonGroupHandler types = null!;
    [Authored] public Button m_btnMainPlot = null!, m_btnSubPlot = null!, m_btnEventPlot = null!;
    [Authored] public ScrollView scroll = null!;

    /// <summary>Template for the chapters.</summary>
    [Authored] public IllustrationPlotBtnListUI plotBtnListPrefab = null!;

    [Authored] public Image regionImage = null!;
    [Authored] public Text regionName = null!;

    readonly LatestLoad picture = new();
    Rows<IllustrationPlotBtnListUI>? chapterRows;
    PlotType curPlotType;

    public override void Initialize(IllustrationMode mode, CollectionProgress setRate)
    {
        base.Initialize(mode, setRate);
        m_btnMainPlot.Clicked += () => OnPlotTypeBtnClick(PlotType.Main);
        m_btnSubPlot.Clicked += () => OnPlotTypeBtnClick(PlotType.Sub);
        m_btnEventPlot.Clicked += () => OnPlotTypeBtnClick(PlotType.Event);
    }

    public override void OpenUI() => OnPlotTypeBtnClick(curPlotType);

    void OnPlotTypeBtnClick(PlotType type)
    {
        curPlotType = type;
        chapterRows ??= new(plotBtnListPrefab);
        chapterRows.Clear();
        var chapters = PlotPreset.Instance.GetChapterDictionary(type) ?? [];
        // Chapters without a number have a negative key. The cast turns it into a very large number, so that these chapters come last.
        foreach (var (_, plots) in chapters.OrderBy(static chapter => (uint)chapter.Key)) chapterRows.Add().SetupUI(plots, OnChapterOpened, ShowProgress);
        ShowProgress();
        if (chapterRows.Count > 0) ShowRegion(chapterRows[0]);
        scroll.Position = Vector2.UnitY;
    }

    /// <summary>Closes all other chapters, because only one can be open, and shows the region of the opened chapter.</summary>
    void OnChapterOpened(IllustrationPlotBtnListUI opened)
    {
        for (var i = 0; i < chapterRows!.Count; i++)
            if (chapterRows[i] != opened) chapterRows[i].Expand(false);
        ShowRegion(opened);
    }

    /// <summary>Updates the number of unlocked stories, and the badges for story types with new stories.</summary>
    void ShowProgress()
    {
        var (read, all) = (0, 0);
        for (var i = 0; i < chapterRows!.Count; i++) (read, all) = (read + chapterRows[i].UnlockedCount, all + chapterRows[i].TotalCount);
        progress.SetCollectionText(read, all);
        foreach (var (button, type) in ((Button, PlotType)[])[(m_btnSubPlot, PlotType.Sub), (m_btnEventPlot, PlotType.Event)])
            button.Object.Child("New")!.ActiveSelf = Array.Exists(PlotPreset.Instance.Datas, plot => plot.plotType == type && NewCollectionEntries.IsNew(plot));
        NewEntriesSeen?.Invoke();
    }

    void ShowRegion(IllustrationPlotBtnListUI book)
    {
        regionName.Value = book.ChapterName;
        picture.Run(book.LoadRegionPicture(), sprite => regionImage.Sprite = sprite).Forget();
    }
}
