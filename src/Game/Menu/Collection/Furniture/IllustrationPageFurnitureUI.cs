namespace Kelto.MainScene;

/// <summary>The furniture page of the collection: first a list of themes, then the furniture items of the selected theme.</summary>
public sealed class IllustrationPageFurnitureUI : IllustrationPage, IListSource
{
    /// <summary>Width of a furniture item plus the gap beside it, in canvas units.</summary>
    const float Pitch = 212;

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

    HashSet<int> owned = [], news = [];
    List<FurniturePreset> pieces = [];
    Rows<IllustrationThemeCardUI>? themeCardList;
    int columns, chosen;

    int Columns => Math.Max(1, (int)(scroll.Content.Width / Pitch));

    /// <summary>Opens the page with the list of themes.</summary>
    public override void OpenUI()
    {
        owned = [.. User.IllustrationNetwork.Illustration.FurnitureGetList];
        news = BookNews.Find(Mode);
        themeCardList ??= new(themeCardPrefab);
        themeCardList.Clear();
        var (get, total) = (0, 0);
        foreach (var theme in FurnitureThemePreset.Instance.Datas)
        {
            if (FurniturePreset.Instance.GetFurnitureList(theme.ID) is not { Count: > 0 } ofTheme) continue;
            var found = ofTheme.Count(IsFurnitureGet);
            themeCardList.Add().SetupUI(theme, found, ofTheme.Count, ofTheme.Exists(piece => news.Contains(piece.ID)), () => OpenTheme(theme, ofTheme));
            (get, total) = (get + found, total + ofTheme.Count);
        }
        rate.SetCollectionText(get, total);
        ChangeUIMode(showsPieces: false);
    }

    int IListSource.GetItemCount() => (pieces.Count + columns - 1) / columns;

    void IListSource.SetCell(SceneObject cell, int index)
        => cell.Get<FurnitureRow>()!.SetupUI(pieces.Skip(index * columns).Take(columns), Show);

    public override void Initialize(IllustrationMode mode, CollectionRate setRate)
    {
        base.Initialize(mode, setRate);
        m_typeBtn.Clicked = OpenUI;
        infoUI.m_closeButton.Clicked = () => Choose(null);
    }

    protected override void OnUpdate()
    {
        // The window width has changed: arrange the items in a new number of columns.
        if (furnitureListGO.ActiveSelf && columns != Columns) Fill();
    }

    void Show(IllustrationFIconBtnUI button, FurniturePreset preset)
        => button.SetupUI(preset, IsFurnitureGet(preset), news.Contains(preset.ID), preset.ID == chosen, () => Choose(preset));

    bool IsFurnitureGet(FurniturePreset preset) => owned.Contains(preset.ID);

    void OpenTheme(FurnitureThemePreset theme, List<FurniturePreset> ofTheme)
    {
        (pieces, themeName.Value) = (ofTheme, theme.name);
        rate.SetCollectionText(ofTheme.Count(IsFurnitureGet), ofTheme.Count);
        See(ofTheme.Select(static piece => piece.ID));
        ChangeUIMode(showsPieces: true);
        Layouts.Update();
        Fill();
        scroll.Position = Vector2.UnitY;
    }

    void Fill()
    {
        columns = Columns;
        rows.Source = this;
        rows.Reload();
    }

    void ChangeUIMode(bool showsPieces)
    {
        (themeListGO.ActiveSelf, furnitureListGO.ActiveSelf) = (!showsPieces, showsPieces);
        Choose(null);
    }

    void Choose(FurniturePreset? preset)
    {
        chosen = preset?.ID ?? 0;
        foreach (var (index, row) in rows.Cells) ((IListSource)this).SetCell(row, index);
        if (preset is null) infoUI.HideUI();
        else infoUI.ShowUI(preset);
    }
}
