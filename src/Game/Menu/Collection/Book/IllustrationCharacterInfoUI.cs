namespace Kelto.MainScene;

/// <summary>
/// The book about one companion: on the left she is painted, or stands as a figure, on the right lie the pages that tell of her.
/// Of a foe there is the first page only.
/// </summary>
public sealed class IllustrationCharacterInfoUI : Component
{
    const int WidthOfView = 198, WidthOfTrack = 28;

    [Authored] public Button m_returnButton = null!, fullCGBtn = null!;
    [Authored] public Text nameText = null!;
    [Authored] public Image weaponTypeImage = null!, star = null!;

    /// <summary>She as a picture, ready to fight, and at home.</summary>
    [Authored] public Toggle cgView = null!, battleView = null!, dormView = null!;
    [Authored] public RectTransform views = null!;

    /// <summary>What is seen with her picture, and with her figure.</summary>
    [Authored] public SceneObject m_cgRoot = null!, modelRoot = null!;
    [Authored] public FullBodyPicture picture = null!;
    [Authored] public FigureView figure = null!;
    [Authored] public WidePicture fullCG = null!;

    /// <summary>What she says.</summary>
    [Authored] public VoiceBubble bubble = null!;

    /// <summary>In the order of <see cref="InfoMode"/>.</summary>
    [Authored] public List<Toggle> bookmarks = [];
    [Authored] public List<IllustrationInfoPage> pages = [];

    readonly Latest model = new();
    Rows<Image> stars = null!;

    public enum InfoMode
    {
        History, Voice, Plot, Skin,
    }

    /// <summary>Of whom the book tells; null while it tells of a foe.</summary>
    public SabrelPreset? curSBPreset { get; private set; }

    public EnemyPreset? curEnemyPreset { get; private set; }

    /// <summary>The outfit that is looked at; null for the one in which she came.</summary>
    public SkinPreset? curSkinPreset { get; private set; }

    public InfoMode curInfoMode { get; private set; }

    string CGName => curSkinPreset?.cg ?? curSBPreset?.cg ?? curEnemyPreset!.cg;

    /// <summary>The records of her figures. Some outfits are for the battle alone, some for all else.</summary>
    string BattleModel => curSkinPreset?.prefab ?? curSBPreset?.prefab ?? curEnemyPreset!.prefab;

    string DormModel => curSkinPreset?.dormPrefab ?? curSBPreset?.dormPrefab ?? "";

    /// <summary>Prepares the book, closed.</summary>
    public Task Init()
    {
        stars = new Rows<Image>(star);
        picture.Place = static record => (record.illustrationUIOffset, record.illustrationUIScale);
        m_returnButton.Clicked = HideUI;
        fullCGBtn.Clicked = () => fullCG.Open(CGName, curSBPreset?.rarity ?? 1, curSBPreset?.Element ?? curEnemyPreset!.Element);
        foreach (var view in (Toggle[])[cgView, battleView, dormView]) view.Changed = isOn =>
        {
            if (isOn) ShowLook();
        };
        foreach (var (mode, page) in pages.Index())
        {
            page.Book = this;
            bookmarks[mode].Changed = isOn =>
            {
                if (isOn) ChangeMode((InfoMode)mode);
            };
        }
        HideUI();
        return Task.CompletedTask;
    }

    /// <summary>Opens the book about a unit, or about a foe.</summary>
    public void ShowUI(int setPresetID, bool isSB, InfoMode page) => LoadUI.Cover(async () =>
    {
        (curSBPreset, curEnemyPreset, curSkinPreset) = isSB ? (SabrelPreset.Instance.DictID[setPresetID], null, null)
            : ((SabrelPreset?)null, EnemyPreset.Instance.DictID[setPresetID], (SkinPreset?)null);
        await picture.Show(CGName);
        if (IsDestroyed) return;
        SetupInfo(page);
        Object.ActiveSelf = true;
    }).Forget();

    public void HideUI()
    {
        foreach (var page in pages) page.Leave();
        figure.Hide();
        fullCG.Close();
        Object.ActiveSelf = false;
    }

    /// <summary>Lets her wear an outfit, in her picture and as a figure.</summary>
    public void PreviewSkin(SkinPreset? preset)
    {
        if (curSkinPreset == preset) return;
        curSkinPreset = preset;
        picture.Show(CGName).Forget();
        ShowViews();
    }

    /// <summary>She wears again what she came in.</summary>
    public void SetCGModelBack() => PreviewSkin(null);

    void SetupInfo(InfoMode page)
    {
        nameText.Value = curSBPreset?.name ?? curEnemyPreset!.name;
        weaponTypeImage.Sprite = GameManager.GetInstance()!.UISystem.GetWeaponTypeSprite(curSBPreset?.Weapon ?? curEnemyPreset!.Weapon);
        stars.Clear();
        for (var i = 0; i < curSBPreset?.rarity; i++) stars.Add();
        foreach (var bookmark in bookmarks.Skip(1)) bookmark.Object.ActiveSelf = curSBPreset is not null;
        cgView.SetQuietly(true);
        ShowViews();
        ChangeMode(page);
    }

    void ChangeMode(InfoMode mode)
    {
        curInfoMode = mode;
        foreach (var (index, page) in pages.Index())
        {
            bookmarks[index].SetQuietly(index == (int)mode);
            if (index != (int)mode) page.Leave();
        }
        pages[(int)mode].Show();
    }

    /// <summary>Offers only the figures that there are.</summary>
    void ShowViews()
    {
        (battleView.Object.ActiveSelf, dormView.Object.ActiveSelf) = (BattleModel != "", DormModel != "");
        views.Width = WidthOfTrack + WidthOfView * ((Toggle[])[cgView, battleView, dormView]).Count(static view => view.Object.ActiveSelf);
        if (battleView.IsOn && BattleModel == "") SelectView(dormView);
        else if (dormView.IsOn && DormModel == "") SelectView(battleView);
        ShowLook();
    }

    /// <summary>Her picture stays until her figure has come, and for good where there is none.</summary>
    void ShowLook() => model.Take(figure.Show(cgView.IsOn ? null : battleView.IsOn ? BattleModel : DormModel, isHome: dormView.IsOn), isThere =>
    {
        if (!isThere) SelectView(cgView);
        m_cgRoot.ActiveSelf = !isThere;
        modelRoot.ActiveSelf = isThere;
    }).Forget();

    void SelectView(Toggle chosen)
    {
        foreach (var view in (Toggle[])[cgView, battleView, dormView]) view.SetQuietly(view == chosen);
    }
}
