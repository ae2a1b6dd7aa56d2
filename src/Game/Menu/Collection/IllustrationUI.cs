namespace Kelto.MainScene;

/// <summary>The collection screen: the tabs and the open page.</summary>
public sealed class IllustrationUI : UIView<IllustrationUIControl>
{
    [Authored] public Button m_returnButton = null!;

    /// <summary>Tabs and pages, both in the order of <see cref="IllustrationMode"/>.</summary>
    [Authored] public ButtonGroupHandler bookmarks = null!;
    [Authored] public IllustrationPage[] pages = [];

    [Authored] public CollectionProgress progress = null!;
    [Authored] public IllustrationCharacterInfoUI illustrationInfoUI = null!;

    public IllustrationMode currentMode { get; private set; }

    public override void Initialize(SceneObject? setRootUI, IllustrationUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_returnButton.Clicked = static () =>
        {
            if (!GameManager.GetInstance()!.ReturnToOpenScreen()) ButtonFunctionTools.BackToMain();
        };
        foreach (var (mode, bookmark) in bookmarks.GetAllBelow<Button>().Index()) bookmark.Clicked += () => ChangeMode((IllustrationMode)mode);
        foreach (var (mode, page) in pages.Index())
        {
            page.Initialize((IllustrationMode)mode, progress);
            page.NewEntriesSeen = UpdateBadges;
        }
        HideUIEvent();
    }

    public Task PreloadUI() => illustrationInfoUI.Init();

    /// <summary>Opens the collection. The page of the companions is always displayed first.</summary>
    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        illustrationInfoUI.HideUI();
        bookmarks.SetActiveButton(0);
        ChangeMode(IllustrationMode.Sabrel);
    }

    /// <summary>Opens a page. If the page is already open, it is loaded again.</summary>
    public void ChangeMode(IllustrationMode mode)
    {
        foreach (var page in pages) page.Object.ActiveSelf = false;
        currentMode = mode;
        pages[(int)mode].Object.ActiveSelf = true;
        pages[(int)mode].OpenUI();
        UpdateBadges();
    }

    void UpdateBadges()
    {
        foreach (var (mode, bookmark) in bookmarks.GetAllBelow<Button>().Index())
            bookmark.Object.Child("New")!.ActiveSelf = NewCollectionEntries.Find((IllustrationMode)mode).Count > 0;
    }
}
