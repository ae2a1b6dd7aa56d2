namespace Kelto.DormScene;

/// <summary>Shows how much beauty each theme adds to the room. Next to it is a list of the furniture of one theme or of all themes.</summary>
public sealed class DormBeautyUI : UIView<DormBeautyUIControl>
{
    [Authored] public Button backButton = null!;
    [Authored] public Text gorgeousNumberText = null!;

    /// <summary>Template for one theme in the list of themes.</summary>
    [Authored] public ThemeInfoUI themeInfoUIPrefab = null!;

    /// <summary>Template for one item in the list of furniture.</summary>
    [Authored] public ItemGorgeousInfoUI itemGorgeousInfoUIPrefab = null!;
    [Authored] public ScrollView items = null!;

    Rows<ThemeInfoUI> themeInfoUIList = null!;
    Rows<ItemGorgeousInfoUI> itemGorgeousInfoUIList = null!;
    ILookup<int, FurniturePreset> themes = null!;
    ThemeInfoUI overviewThemeInfoUI = null!, lastThemeInfoUI = null!;

    public override void Initialize(SceneObject? setRootUI, DormBeautyUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        backButton.Clicked = static () => Rooms.ReturnToBaseUI();
        (themeInfoUIList, itemGorgeousInfoUIList) = (new(themeInfoUIPrefab), new(itemGorgeousInfoUIPrefab));
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        base.Show(FadeIn, duration);
        var beauty = Rooms.CurrentDorm.gorgeous;
        gorgeousNumberText.Value = $"{beauty}";
        themes = Core.GetSystem<PlacementSystem>()!.ThemeStatisticsCurrentDorm;
        themeInfoUIList.Clear();
        overviewThemeInfoUI = themeInfoUIList.Add();
        var (differentItems, bonuses) = (0, 0);
        foreach (var theme in themes)
        {
            if (FurnitureThemePreset.Instance.Find(theme.Key) is not { } row) continue;
            var info = themeInfoUIList.Add();
            info.SetUpUI(row, [.. theme]);
            info.themeButton.Clicked = () => SelectTheme(info == lastThemeInfoUI ? overviewThemeInfoUI : info);
            (differentItems, bonuses) = (differentItems + info.SettingCount, bonuses + info.BonusCount);
        }
        overviewThemeInfoUI.SetAsOverview(differentItems, bonuses, beauty);
        overviewThemeInfoUI.themeButton.Clicked = () => SelectTheme(overviewThemeInfoUI);
        lastThemeInfoUI = overviewThemeInfoUI;
        SelectTheme(overviewThemeInfoUI);
    }

    /// <summary>Expands a theme, and lists its furniture. Furniture that is not in the room has the quantity 0.</summary>
    void SelectTheme(ThemeInfoUI info)
    {
        lastThemeInfoUI.SetExpanded(isExpanded: false);
        lastThemeInfoUI = info;
        info.SetExpanded(isExpanded: true);

        itemGorgeousInfoUIList.Clear();
        var isAll = info == overviewThemeInfoUI;
        var present = (isAll ? themes.SelectMany(static theme => theme) : themes[info.ThemeID]).CountBy(static row => row).ToList();
        foreach (var (row, quantity) in present) itemGorgeousInfoUIList.Add().SetUpUI(row, quantity);
        if (!isAll)
            foreach (var row in FurniturePreset.Instance.GetFurnitureList(info.ThemeID)!.Except(present.Select(static entry => entry.Key)))
                itemGorgeousInfoUIList.Add().SetUpUI(row, 0);
        items.Position = Vector2.One;
    }
}
