namespace Kelto.MainScene;

/// <summary>
/// Base class for the pages of companions and enemies. It shows the characters of one group at a time, such as one weapon type, in the selected order.
/// </summary>
public abstract class PortraitPage : IllustrationPage, IListSource
{
    [Authored] public PortraitFrame frame = null!;

    readonly Dictionary<Enum, IllustrationFilterTypeUI> buttons = [];
    List<CharacterEntry> all = [], shown = [];
    HashSet<int> newIDs = [];
    Enum curFilter = null!;
    int curSortRule;
    bool bIsSortIncrease = true;

    /// <summary>The groups that the player can select, each with its name and icon: weapon types for companions, kinds for enemies.</summary>
    protected abstract IEnumerable<(Enum Kind, string Name, Sprite? Icon)> Kinds { get; }

    protected abstract (SystemText Name, Func<CharacterEntry, int> Key)[] SortRules { get; }

    protected abstract IEnumerable<CharacterEntry> LoadEntries();

    /// <summary>Opens the details of a companion or an enemy.</summary>
    protected abstract void OpenDetails(int id);

    public override void Initialize(IllustrationMode mode, CollectionProgress setRate)
    {
        base.Initialize(mode, setRate);
        foreach (var (kind, name, icon) in Kinds)
        {
            curFilter ??= kind;
            buttons[kind] = frame.AddKind(kind, name, icon, () => OnTypeBtnClick(kind));
        }
        frame.SetSortRules(SortRules.Select(static rule => Tools.GetSystemText(rule.Name)), OnSortWithBtnClick, OnSortDirectionBtnClick);
        frame.list.Source = this;
    }

    /// <summary>Loads all companions or enemies. Characters that belong to no group are left out, because the player cannot meet them.</summary>
    public override void OpenUI()
    {
        all = [.. LoadEntries().Where(portrait => buttons.ContainsKey(portrait.Kind))];
        newIDs = NewCollectionEntries.Find(Mode);
        progress.SetCollectionText(all.Count(static portrait => portrait.IsMet), all.Count);
        SortCards();
    }

    int IListSource.GetItemCount() => shown.Count;

    void IListSource.SetCell(SceneObject cell, int index)
        => cell.Get<IllustrationCharacterCardUI>()!.SetupUI(shown[index], newIDs.Contains(shown[index].ID), () => OpenDetails(shown[index].ID));

    void OnTypeBtnClick(Enum kind)
    {
        curFilter = kind;
        SortCards();
    }

    void OnSortWithBtnClick(int rule)
    {
        curSortRule = rule;
        SortCards();
    }

    void OnSortDirectionBtnClick(bool isIncrease)
    {
        if (bIsSortIncrease == isIncrease) return;
        bIsSortIncrease = isIncrease;
        SortCards();
    }

    /// <summary>Updates the list. Entries with the same sorting value keep the order of the data table.</summary>
    void SortCards()
    {
        var (ofKind, key) = (all.Where(portrait => portrait.Kind.Equals(curFilter)), SortRules[curSortRule].Key);
        shown = [.. bIsSortIncrease ? ofKind.OrderBy(key) : ofKind.OrderByDescending(key)];
        MarkAsSeen(shown.Select(static portrait => portrait.ID));
        var unseen = NewCollectionEntries.Find(Mode);
        foreach (var (kind, button) in buttons)
            button.newGO.ActiveSelf = all.Exists(portrait => portrait.Kind.Equals(kind) && unseen.Contains(portrait.ID));
        frame.list.Reload();
        frame.scroll.Position = Vector2.Zero;
    }
}
