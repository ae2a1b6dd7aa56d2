namespace Kelto.DormScene;

/// <summary>A theme in the beauty screen. It expands to show its bonuses.</summary>
public sealed class ThemeInfoUI : Component
{
    const float CollapsedHeight = 144, BonusHeight = 78, BottomMargin = 18, ExpandDuration = 0.3f;

    [Authored] public Button themeButton = null!;
    [Authored] public Image themeImage = null!;
    [Authored] public Text themeNameText = null!, themeSettingText = null!, themeBonusText = null!, themeGorgeousText = null!;

    /// <summary>Frame around the selected theme.</summary>
    [Authored] public SceneObject frameImage = null!;
    [Authored] public SceneObject arrow = null!;

    /// <summary>Height of this element in the list.</summary>
    [Authored] public LayoutSize room = null!;

    /// <summary>Container of the bonuses. It is hidden while the theme is collapsed.</summary>
    [Authored] public SceneObject themeDetailParent = null!;

    /// <summary>Template of a bonus.</summary>
    [Authored] public ThemeDetailUI detailPrefab = null!;

    readonly LatestLoad icon = new();
    Rows<ThemeDetailUI>? details;
    int bonusRows;

    /// <summary>ID of the theme; 0 for the overview of all themes.</summary>
    public int ThemeID { get; private set; }

    /// <summary>Number of different furniture items of the theme in the room.</summary>
    public int SettingCount { get; private set; }

    /// <summary>Number of bonuses that the room has reached.</summary>
    public int BonusCount { get; private set; }

    /// <summary>Shows a theme with its bonuses.</summary>
    /// <param name="items">All furniture of the theme in the room, including duplicates.</param>
    public void SetUpUI(FurnitureThemePreset theme, List<FurniturePreset> items)
    {
        ThemeID = theme.ID;
        SettingCount = items.Distinct().Count();
        BonusCount = theme.require.Count(require => SettingCount >= require);
        Show(theme.name, $"{SettingCount}/{FurniturePreset.Instance.GetFurnitureList(theme.ID)!.Count}", $"{BonusCount}/{theme.require.Length}", Beauty.Of(items, FurnitureThemePreset.Instance.Find));
        icon.Run(theme.LoadThemeIcon(1), sprite => themeImage.Sprite = sprite).Forget();

        details ??= new(detailPrefab);
        details.Clear();
        foreach (var (require, bonus) in theme.require.Zip(theme.bonus)) details.Add().SetUpUI(SettingCount, require, bonus);
        Collapse(theme.require.Length);
    }

    public void SetAsOverview(int differentItems, int bonuses, int beauty)
    {
        Show("當前總覽", $"{differentItems}", $"{bonuses}", beauty);
        icon.Run(AddressableTools.LoadAssetSpriteAsync("icon_dormitory"), sprite => themeImage.Sprite = sprite).Forget();
        Collapse(0);
    }

    /// <summary>Selects and expands the theme, or collapses it.</summary>
    public void SetExpanded(bool isExpanded)
    {
        frameImage.ActiveSelf = isExpanded;
        Tweens.Stop(room);
        Tweens.Value(room.PreferredHeight!.Value, isExpanded && bonusRows > 0 ? CollapsedHeight + bonusRows * BonusHeight + BottomMargin : CollapsedHeight, ExpandDuration,
            height => room.PreferredHeight = height).With(Ease.OutCubic).For(room)
            .Then(() => themeDetailParent.ActiveSelf = isExpanded);
        if (isExpanded) themeDetailParent.ActiveSelf = true;
        arrow.Transform.LocalAngles = new Vector3(0, 0, isExpanded ? 180 : 0);
    }

    void Show(string name, string differentItems, string bonuses, int beauty)
        => (themeNameText.Value, themeSettingText.Value, themeBonusText.Value, themeGorgeousText.Value) = (name, differentItems, bonuses, $"{beauty}");

    void Collapse(int bonuses)
    {
        bonusRows = bonuses;
        Tweens.Stop(room);
        room.PreferredHeight = CollapsedHeight;
        arrow.ActiveSelf = bonusRows > 0;
        frameImage.ActiveSelf = themeDetailParent.ActiveSelf = false;
    }
}
