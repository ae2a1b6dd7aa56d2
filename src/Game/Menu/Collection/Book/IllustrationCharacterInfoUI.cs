namespace Kelto.MainScene;

/// <summary>
/// Details of a companion or an enemy: the portrait or a model on the left, and pages with information on the right.
/// An enemy has only the first page.
/// </summary>
public sealed class IllustrationCharacterInfoUI : Component
{
    const int ViewButtonWidth = 198, ViewButtonsPadding = 28;

    [Authored] public Button m_returnButton = null!, fullCGBtn = null!;
    [Authored] public Text nameText = null!;
    [Authored] public Image weaponTypeImage = null!, star = null!;

    /// <summary>Buttons that select what is displayed: the portrait, the battle model or the dormitory model.</summary>
    [Authored] public Toggle cgView = null!, battleView = null!, dormView = null!;
    [Authored] public RectTransform views = null!;

    /// <summary>Parent objects of the portrait and of the model. Only one of them is visible.</summary>
    [Authored] public SceneObject m_cgRoot = null!, modelRoot = null!;
    [Authored] public FullBodyPicture picture = null!;
    [Authored] public FigureView figure = null!;
    [Authored] public FullscreenPortrait fullCG = null!;

    /// <summary>Speech bubble for the companion's lines.</summary>
    [Authored] public VoiceBubble bubble = null!;

    /// <summary>Tabs and pages, both in the order of <see cref="InfoMode"/>.</summary>
    [Authored] public List<Toggle> bookmarks = [];
    [Authored] public List<IllustrationInfoPage> pages = [];

    readonly LatestLoad model = new();
    Rows<Image> stars = null!;

    public enum InfoMode
    {
        History, Voice, Plot, Skin,
    }

    /// <summary>The displayed companion; null if an enemy is displayed.</summary>
    public SabrelPreset? curSBPreset { get; private set; }

    public EnemyPreset? curEnemyPreset { get; private set; }

    /// <summary>The displayed skin; null for the default skin.</summary>
    public SkinPreset? curSkinPreset { get; private set; }

    public InfoMode curInfoMode { get; private set; }

    string CGName => curSkinPreset?.cg ?? curSBPreset?.cg ?? curEnemyPreset!.cg;

    /// <summary>Names of the models for battles and for the dormitory. A name is empty if the displayed skin has no such model.</summary>
    string BattleModel => curSkinPreset?.prefab ?? curSBPreset?.prefab ?? curEnemyPreset!.prefab;

    string DormModel => curSkinPreset?.dormPrefab ?? curSBPreset?.dormPrefab ?? "";

    /// <summary>Prepares the screen. It stays hidden until <see cref="ShowUI"/> is called.</summary>
    public Task Init()
    {
        stars = new Rows<Image>(star);
        picture.GetLayout = static record => (record.illustrationUIOffset, record.illustrationUIScale);
        m_returnButton.Clicked = HideUI;
        fullCGBtn.Clicked = () => fullCG.Open(CGName, curSBPreset?.rarity ?? 1, curSBPreset?.Element ?? curEnemyPreset!.Element);
        foreach (var view in (Toggle[])[cgView, battleView, dormView]) view.Changed = isOn =>
        {
            if (isOn) ShowPortraitOrModel();
        };
        foreach (var (mode, page) in pages.Index())
        {
            page.CharacterInfo = this;
            bookmarks[mode].Changed = isOn =>
            {
                if (isOn) ChangeMode((InfoMode)mode);
            };
        }
        HideUI();
        return Task.CompletedTask;
    }

    /// <summary>Opens the details of a companion or an enemy.</summary>
    /// <param name="isSB">True for a companion, false for an enemy.</param>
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
        foreach (var page in pages) page.Close();
        figure.Hide();
        fullCG.Close();
        Object.ActiveSelf = false;
    }

    /// <summary>Shows the companion in a skin, both as portrait and as model. Null selects the default skin.</summary>
    public void PreviewSkin(SkinPreset? preset)
    {
        if (curSkinPreset == preset) return;
        curSkinPreset = preset;
        picture.Show(CGName).Forget();
        UpdateViewButtons();
    }

    /// <summary>Shows the companion in the default skin again.</summary>
    public void SetCGModelBack() => PreviewSkin(null);

    void SetupInfo(InfoMode page)
    {
        nameText.Value = curSBPreset?.name ?? curEnemyPreset!.name;
        weaponTypeImage.Sprite = GameManager.GetInstance()!.UISystem.GetWeaponTypeSprite(curSBPreset?.Weapon ?? curEnemyPreset!.Weapon);
        stars.Clear();
        for (var i = 0; i < curSBPreset?.rarity; i++) stars.Add();
        foreach (var bookmark in bookmarks.Skip(1)) bookmark.Object.ActiveSelf = curSBPreset is not null;
        cgView.SetQuietly(true);
        UpdateViewButtons();
        ChangeMode(page);
    }

    void ChangeMode(InfoMode mode)
    {
        curInfoMode = mode;
        foreach (var (index, page) in pages.Index())
        {
            bookmarks[index].SetQuietly(index == (int)mode);
            if (index != (int)mode) page.Close();
        }
        pages[(int)mode].Show();
    }

    /// <summary>Hides the buttons for models that do not exist.</summary>
    void UpdateViewButtons()
    {
        (battleView.Object.ActiveSelf, dormView.Object.ActiveSelf) = (BattleModel != "", DormModel != "");
        views.Width = ViewButtonsPadding + ViewButtonWidth * ((Toggle[])[cgView, battleView, dormView]).Count(static view => view.Object.ActiveSelf);
        if (battleView.IsOn && BattleModel == "") SelectView(dormView);
        else if (dormView.IsOn && DormModel == "") SelectView(battleView);
        ShowPortraitOrModel();
    }

    /// <summary>Shows the selected portrait or model. The portrait stays visible until the model is loaded, or if there is no model.</summary>
    void ShowPortraitOrModel() => model.Run(figure.Show(cgView.IsOn ? null : battleView.IsOn ? BattleModel : DormModel, isHome: dormView.IsOn), isThere =>
    {
        if (!isThere) SelectView(cgView);
        m_cgRoot.ActiveSelf = !isThere;
        modelRoot.ActiveSelf = isThere;
    }).Forget();

    void SelectView(Toggle selected)
    {
        foreach (var view in (Toggle[])[cgView, battleView, dormView]) view.SetQuietly(view == selected);
    }
}
