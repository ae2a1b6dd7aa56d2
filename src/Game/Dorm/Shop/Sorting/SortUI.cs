/*
 * Lets the player pick a sort criterion, a direction and themes, and reports the choice through
 * the callback in the event args. Initialize creates the theme rows once, while RefreshUI rebuilds
 * the criterion rows from the args for each use. The toggles themselves hold the pending choice,
 * and the confirm button reads them back; cancel and close leave the caller's list as it was.
 */
namespace Kelto.DormScene;

/// <summary>Shows the sort criteria, the direction and, for furniture lists, the themes.</summary>
public sealed class SortUI : UIView<SortUIControl>
{
    const float HeightWithThemes = 864, HeightWithout = 528;

    [Authored] public SceneObject box = null!, themeFilterGO = null!;
    [Authored] public Toggle increaseBtn = null!, decreaseBtn = null!, allThemeToggle = null!;
    [Authored] public Button cancelBtn = null!, closeBtn = null!, defaultBtn = null!;
    [Authored] public PublicButton okBtn = null!;

    /// <summary>Template of the sort criteria.</summary>
    [Authored] public Toggle sortOrderBtn = null!;

    /// <summary>Template of the themes.</summary>
    [Authored] public ThemeBtnUI themeBtnPrefab = null!;

    Rows<Toggle>? sortOrderBtns;
    Rows<ThemeBtnUI>? themeBtns;

    /// <summary>
    /// Reads the rows anew at each enumeration, and needs the rows that Initialize creates.
    /// </summary>
    IEnumerable<ThemeBtnUI> Themes => Enumerable.Range(0, themeBtns!.Count).Select(i => themeBtns[i]);

    public override void Initialize(SceneObject? setRootUI, SortUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        (sortOrderBtns, themeBtns) = (new(sortOrderBtn), new(themeBtnPrefab));
        foreach (var theme in FurnitureThemePreset.Instance.Datas) themeBtns.Add().SetupUI(theme, _ => UpdateAllToggle());
        allThemeToggle.Changed = isOn =>
        {
            foreach (var theme in Themes) theme.Selected(isOn);
        };
        cancelBtn.Clicked = closeBtn.Clicked = Close;
    }

    public void RefreshUI(SortUIEventArgs args)
    {
        // The rows must match SortOrderList index for index, because Show and the confirm handler
        // pair them by position.
        sortOrderBtns!.Clear();
        foreach (var order in args.SortOrderList)
        {
            var button = sortOrderBtns.Add();
            button.Object.Name = button.GetBelow<Text>()!.Value = SortUIControl.NameOf(order);
        }
        // A null theme list means that the list has no theme filter, so that section is hidden and
        // the box is lower.
        themeFilterGO.ActiveSelf = args.oriThemeList is not null;
        box.Rect.Height = args.oriThemeList is null ? HeightWithout : HeightWithThemes;
        Show(args.oriSortOrder, args.oriSortRule, args.oriThemeList ?? []);
        // Only resets the toggles, to the first criterion offered, ascending, with all themes; the
        // caller hears nothing until the player confirms.
        defaultBtn.Clicked = () => Show(args.SortOrderList[0], SortRule.Increase, uiControl.GetDefaultThemeIDs());
        okBtn.SetBtnListener(() =>
        {
            Close();
            // Takes the criterion whose toggle is on, or the one that was in use at opening if
            // none is.
            var order = args.SortOrderList.Where((_, i) => sortOrderBtns[i].IsOn).FirstOrDefault(args.oriSortOrder);
            args.OkBtnAction(order, increaseBtn.IsOn ? SortRule.Increase : SortRule.Decrease, [.. Themes.Where(static theme => theme.IsSelected).Select(static theme => theme.ThemeID)]);
        });

        void Show(SortOrder order, SortRule rule, List<int> themes)
        {
            foreach (var (i, offered) in args.SortOrderList.Index()) sortOrderBtns[i].SetQuietly(offered == order);
            increaseBtn.SetQuietly(rule == SortRule.Increase);
            decreaseBtn.SetQuietly(rule == SortRule.Decrease);
            foreach (var theme in Themes) theme.Selected(themes.Contains(theme.ThemeID));
            // Brings the toggle for all themes in line with the selection just made.
            UpdateAllToggle();
        }
    }

    /// <summary>
    /// Set quietly, because the Changed handler would copy the value to every theme: deselecting
    /// one of three would then clear the other two as well.
    /// </summary>
    void UpdateAllToggle() => allThemeToggle.SetQuietly(Themes.All(static theme => theme.IsSelected));

    void Close() => Rooms.ClosePopOutUI(uiControl, null);
}
