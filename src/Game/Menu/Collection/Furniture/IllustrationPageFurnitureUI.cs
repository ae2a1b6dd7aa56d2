namespace Kelto.MainScene;

/// <summary>The furniture page of the collection: first a list of themes, then the furniture items of the selected theme.</summary>
public sealed class IllustrationPageFurnitureUI : IllustrationPage, IListSource
{
    /// <summary>Width of a furniture item plus the gap beside it, in UI units.</summary>
    const float ColumnWidth = 212;

    [Authored] public SceneObject themeListGO = null!, furnitureListGO = null!;

    /// <summary>Template for the themes.</summary>
    [Authored] public IllustrationThemeCardUI themeCardPrefab = null!;

    /// <summary>Furniture items of the selected theme. The number per row depends on the width of the window.</summary>
    [Authored] public RecycledList rows = null!;
    [Authored] public ScrollView scroll = null!;
    [Authored] public Text themeName = null!;

    /// <summary>Button that returns to the list of themes.</summary>
    [Authored] public Button m_typeBtn = null!;
    [Authored] public IllustrationFurnitureInfoUI infoUI = null!;

    HashSet<int> owned = [], newItemIDs = [];
    List<FurniturePreset> items = [];
    Rows<IllustrationThemeCardUI>? themeCardList;
    int columns, selectedID;

    int Columns => Math.Max(1, (int)(scroll.Content.Width / ColumnWidth));

    /// <summary>Opens the page with the list of themes.</summary>
    public override void OpenUI()
    {
        owned = [.. User.IllustrationNetwork.Illustration.FurnitureGetList];
        newItemIDs = NewCollectionEntries.Find(Mode);
        themeCardList ??= new(themeCardPrefab);
        themeCardList.Clear();
        var (ownedCount, total) = (0, 0);
        foreach (var theme in FurnitureThemePreset.Instance.Datas)
        {
            if (FurniturePreset.Instance.GetFurnitureList(theme.ID) is not { Count: > 0 } themeItems) continue;
            var foundCount = themeItems.Count(IsFurnitureGet);
            themeCardList.Add().SetupUI(theme, foundCount, themeItems.Count, themeItems.Exists(item => newItemIDs.Contains(item.ID)), () => OpenTheme(theme, themeItems));
            (ownedCount, total) = (ownedCount + foundCount, total + themeItems.Count);
        }
        progress.SetCollectionText(ownedCount, total);
        ChangeUIMode(showsItems: false);
    }

    int IListSource.GetItemCount() => (items.Count + columns - 1) / columns;

    void IListSource.SetCell(SceneObject cell, int index)
        => cell.Get<FurnitureRow>()!.SetupUI(items.Skip(index * columns).Take(columns), Show);

    public override void Initialize(IllustrationMode mode, CollectionProgress setRate)
    {
        base.Initialize(mode, setRate);
        m_typeBtn.Clicked = OpenUI;
        infoUI.m_closeButton.Clicked = () => SelectItem(null);
    }

    protected override void OnUpdate()
    {
        // The window width has changed: arrange the items in a new number of columns.
        if (furnitureListGO.ActiveSelf && columns != Columns) FillRows();
    }

    void Show(IllustrationFIconBtnUI button, FurniturePreset preset)
        => button.SetupUI(preset, IsFurnitureGet(preset), newItemIDs.Contains(preset.ID), preset.ID == selectedID, () => SelectItem(preset));

    bool IsFurnitureGet(FurniturePreset preset) => owned.Contains(preset.ID);

    void OpenTheme(FurnitureThemePreset theme, List<FurniturePreset> themeItems)
    {
        (items, themeName.Value) = (themeItems, theme.name);
        progress.SetCollectionText(themeItems.Count(IsFurnitureGet), themeItems.Count);
        MarkAsSeen(themeItems.Select(static item => item.ID));
        ChangeUIMode(showsItems: true);
        Layouts.Update();
        FillRows();
        scroll.Position = Vector2.UnitY;
    }

    void FillRows()
    {
        columns = Columns;
        rows.Source = this;
        rows.Reload();
    }

    void ChangeUIMode(bool showsItems)
    {
        (themeListGO.ActiveSelf, furnitureListGO.ActiveSelf) = (!showsItems, showsItems);
        SelectItem(null);
    }

    void SelectItem(FurniturePreset? preset)
    {
        selectedID = preset?.ID ?? 0;
        foreach (var (index, row) in rows.Cells) ((IListSource)this).SetCell(row, index);
        if (preset is null) infoUI.HideUI();
        else infoUI.ShowUI(preset);
    }
}
