namespace Kelto.MainScene;

/// <summary>The page of a unit: its picture on the left, and tabs with details.</summary>
public sealed partial class CharacterToolUI : UIView<CharacterToolUIControl>
{
    const float MinSwipeDistance = 200, SlideDistance = 60, SlideSeconds = 0.18f;

    [Authored] public Text m_titleText = null!, m_characterNameText = null!, m_powerText = null!;
    [Authored] public Button m_returnButton = null!, m_nextSbBtn = null!, m_prevSbBtn = null!;

    /// <summary>The background. The plum tree in the window has more blossoms for a higher rarity.</summary>
    [Authored] public Image m_backGroundImg = null!;
    [Authored] public Image m_fiveElementTypeImage = null!, m_weaponTypeImage = null!;
    [Authored] public RectTransform m_rarityStarGroup = null!;
    [Authored] public SceneObject power = null!, m_accessary = null!;
    [Authored] public EquipSlotUI[] m_accessorySlots = null!;

    [Authored] public FullBodyPicture picture = null!;
    [Authored] public FigureView figure = null!;

    /// <summary>The 3D model and its pedestal.</summary>
    [Authored] public SceneObject modelRoot = null!;

    /// <summary>Area in which the player can swipe to the next unit.</summary>
    [Authored] public PointerEvents m_slideArea = null!;
    [Authored] public Button m_modelBtn = null!, m_closetBtn = null!, m_plotBtn = null!;
    [Authored] public Image m_modelBtnImage = null!;
    [Authored] public Text m_modelBtnText = null!;
    [Authored] public Sprite m_modelButtonSprite_2D = null!, m_modelButtonSprite_3D = null!;

    [Authored] public List<Toggle> bookmarks = [];
    [Authored] public List<UnitPage> pages = [];
    [Authored] public Group panel = null!;
    /// <summary>Material of the light behind the unit in its growth animations. It has the colour of the unit's element.</summary>
    [Authored] public Material elementLight = null!;

    /// <summary>The unit's picture on the whole screen.</summary>
    [Authored] public FullView fullView = null!;
    [Authored] public Button m_cgBtn = null!;

    readonly LatestLoad background = new(), modelLoad = new();
    CharacterToolUISabrelInfo? unit;
    bool m_isModelBtnOn;
    float pictureX;

    public enum Tab
    {
        Null, Info, SBStrengthen, Skill, Reform, SoulFusion, Bio,
    }

    /// <summary>The open tab.</summary>
    public Tab lastTab { get; private set; } = Tab.Info;

    public override void Initialize(SceneObject? setRootUI, CharacterToolUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_returnButton.Clicked = uiControl.ReturnEvent;
        PrepareGrowth();
        m_cgBtn.Clicked = () => fullView.Open(unit!.cgName, m_backGroundImg.Sprite);
        pictureX = picture.Object.Rect.AnchoredPosition.X;
        m_nextSbBtn.Clicked = () => uiControl.SwitchUnit(1);
        m_prevSbBtn.Clicked = () => uiControl.SwitchUnit(-1);
        m_slideArea.DragEnded = Swipe;
        m_modelBtn.Clicked = () => SetModel(!m_isModelBtnOn).Forget();
        m_closetBtn.Clicked = () => SkinUIControl.GetInstance()?.OpenUI(unit!.sabrel!.ID, uiControl.Refresh);
        m_plotBtn.Clicked = () =>
        {
            ButtonFunctionTools.ReopenUnitPageOnReturn(unit!.sabrel!.ID, inWardrobe: false);
            ButtonFunctionTools.OpenIllustrationUI();
        };
        foreach (var slot in m_accessorySlots) (slot.AccessoryListToggled, slot.Changed) = (uiControl.SetHidden, uiControl.OnEquip);
        foreach (var (bookmark, page) in bookmarks.Zip(pages)) bookmark.Changed = isOn =>
        {
            if (isOn) SelectTab(page.tab);
        };
        if (TutorialControlManager.Instance is not { } lessons) return;
        foreach (var (tab, gate) in new[] { (Tab.Reform, TutorialAccessType.Reform), (Tab.SoulFusion, TutorialAccessType.SoulFusion) })
            if (pages.FindIndex(page => page.tab == tab) is >= 0 and var index)
                lessons.AccessControl.InitBlocker(gate, bookmarks[index].Object, bookmarks[index].Object.Child("Off")!.Get<Image>()!, bookmarks[index].Object.Child("Text")!.Get<Text>()!);
    }

    /// <summary>Prepares the growth animations. <c>Menu/Growth</c> implements this method and the next one.</summary>
    partial void PrepareGrowth();

    /// <summary>Stops the growth animations and closes their windows.</summary>
    partial void EndGrowth();

    /// <summary>Closes the page and everything that lies over it. The player can leave the page at any time through the shortcut menu.</summary>
    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        fullView.Object.ActiveSelf = false;
        EndGrowth();
        SkinUIControl.GetInstance()?.HideUI(null);
        SetModel(false).Forget();
        AudioController.Instance?.StopAllVoice();
        base.Hide(FadeOut, duration, completeAction);
    }

    /// <summary>Chooses the tabs and buttons: all of them for the player's own units, fewer for other units.</summary>
    public void Prepare(CharacterToolUIControl.Mode mode, Tab tab, bool canSwitch)
    {
        var isOwned = mode == CharacterToolUIControl.Mode.Sabrel;
        m_titleText.Value = Tools.GetSystemText(isOwned ? SystemText.CharacterDetail : SystemText.HighProfileCharacter);
        power.ActiveSelf = m_closetBtn.Object.ActiveSelf = m_plotBtn.Object.ActiveSelf = isOwned;
        m_accessary.ActiveSelf = isOwned && MainManager.GetInstance() is not null;
        m_nextSbBtn.Object.ActiveSelf = m_prevSbBtn.Object.ActiveSelf = canSwitch;
        foreach (var (bookmark, page) in bookmarks.Zip(pages)) bookmark.Object.ActiveSelf = isOwned || page.tab is Tab.Info or Tab.Bio;
        SetModel(false).Forget();
        unit = null;
        SelectTab(tab);
    }

    public async Task<bool> LoadPicture(CharacterToolUISabrelInfo info)
    {
        await picture.Show(info.cgName);
        return true;
    }

    /// <summary>Moves the picture in from the side of the next or previous unit.</summary>
    /// <param name="step">1 for the next unit, -1 for the previous one.</param>
    public void SlideIn(int step)
    {
        var rect = picture.Object.Rect;
        Tweens.Stop(rect);
        Tweens.Value(pictureX + step * SlideDistance, pictureX, SlideSeconds, x => rect.AnchoredPosition = rect.AnchoredPosition with { X = x }).With(Ease.OutCubic).For(rect);
    }

    /// <summary>Shows a unit, or updates the unit that is already shown.</summary>
    public void ShowUnit(CharacterToolUISabrelInfo info)
    {
        var (isOther, row, pictures) = (unit?.sbPreset != info.sbPreset, info.sbPreset, GameManager.GetInstance()!.UISystem);
        unit = info;
        picture.Show(info.cgName).Forget();
        m_characterNameText.Value = row.name;
        m_rarityStarGroup.ShowStars(row.rarity);
        m_fiveElementTypeImage.Sprite = pictures.GetFiveElementSprite(row.Element);
        elementLight.Set("_Light", GameUISystem.LightOf(row.Element));
        m_weaponTypeImage.Sprite = pictures.GetWeaponTypeSprite(row.Weapon);
        background.Run(ResourceTools.GetCharacterBg(row.rarity), sprite => m_backGroundImg.Sprite = sprite).Forget();
        if (info.sabrel is { } owned)
        {
            m_powerText.Value = $"{Tools.GetCombatValue(owned)}";
            foreach (var slot in m_accessorySlots) slot.Show(owned);
        }
        pages.Find(page => page.tab == lastTab)?.Show(info);
        if (isOther && m_isModelBtnOn) SetModel(true).Forget();
    }

    void SelectTab(Tab tab)
    {
        AudioController.Instance?.StopAllVoice();
        lastTab = tab;
        foreach (var (bookmark, page) in bookmarks.Zip(pages))
        {
            bookmark.SetQuietly(page.tab == tab);
            if (page.tab != tab) page.Close();
        }
        if (unit is not null) pages.Find(page => page.tab == tab)?.Show(unit);
        if (tab == Tab.Reform) TutorialControlManager.Instance?.ActionControl.OnReformUIOpen();
        else if (tab == Tab.SoulFusion) TutorialControlManager.Instance?.ActionControl.OnSoulFusionUIOpen();
    }

    void Swipe(PointerEvent pointer)
    {
        var distance = (pointer.Position.X - pointer.PressPosition.X) / Canvas.Above(Transform)!.Root.Scale;
        if (MathF.Abs(distance) > MinSwipeDistance) uiControl.SwitchUnit(distance < 0 ? 1 : -1);
    }

    /// <summary>Switches between the 3D model and the picture.</summary>
    Task SetModel(bool isOn)
    {
        m_isModelBtnOn = isOn;
        return modelLoad.Run(figure.Show(isOn ? unit?.sbPreset.prefab : null), isThere =>
        {
            m_isModelBtnOn = isThere;
            modelRoot.ActiveSelf = m_isModelBtnOn;
            picture.Object.ActiveSelf = m_slideArea.Object.ActiveSelf = !m_isModelBtnOn;
            (m_modelBtnImage.Sprite, m_modelBtnText.Value) = m_isModelBtnOn ? (m_modelButtonSprite_2D, "畫像") : (m_modelButtonSprite_3D, "立體");
        });
    }
}
