namespace Kelto.MainScene;

/// <summary>The stories as books on a shelf, a kind of them at a time. Beside it one sees the country that the open book is about.</summary>
public sealed class IllustrationPagePlotUI : IllustrationPage
{
    [Authored] public ButtonGroupHandler types = null!;
    [Authored] public Button m_btnMainPlot = null!, m_btnSubPlot = null!, m_btnEventPlot = null!;
    [Authored] public ScrollView scroll = null!;

    /// <summary>Stands where the books go.</summary>
    [Authored] public IllustrationPlotBtnListUI plotBtnListPrefab = null!;

    [Authored] public Image country = null!;
    [Authored] public Text countryName = null!;

    readonly Latest picture = new();
    Rows<IllustrationPlotBtnListUI>? books;
    PlotType curPlotType;

    public override void Initialize(IllustrationMode mode, CollectionRate setRate)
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
        books ??= new(plotBtnListPrefab);
        books.Clear();
        var chapters = PlotPreset.Instance.GetChapterDictionary(type) ?? [];
        // Those without a number come last.
        foreach (var (_, plots) in chapters.OrderBy(static chapter => (uint)chapter.Key)) books.Add().SetupUI(plots, Open, ShowProgress);
        ShowProgress();
        if (books.Count > 0) ShowCountry(books[0]);
        scroll.Position = Vector2.UnitY;
    }

    /// <summary>Only one book is open at a time.</summary>
    void Open(IllustrationPlotBtnListUI opened)
    {
        for (var i = 0; i < books!.Count; i++)
            if (books[i] != opened) books[i].Expand(false);
        ShowCountry(opened);
    }

    /// <summary>How many stories she knows, and where one still waits to be heard.</summary>
    void ShowProgress()
    {
        var (read, all) = (0, 0);
        for (var i = 0; i < books!.Count; i++) (read, all) = (read + books[i].UnlockedCount, all + books[i].TotalCount);
        rate.SetCollectionText(read, all);
        foreach (var (button, type) in ((Button, PlotType)[])[(m_btnSubPlot, PlotType.Sub), (m_btnEventPlot, PlotType.Event)])
            button.Object.Child("New")!.ActiveSelf = Array.Exists(PlotPreset.Instance.Datas, plot => plot.plotType == type && BookNews.IsNew(plot));
        Seen?.Invoke();
    }

    void ShowCountry(IllustrationPlotBtnListUI book)
    {
        countryName.Value = book.ChapterName;
        picture.Take(book.LoadCountry(), sprite => country.Sprite = sprite).Forget();
    }
}
