namespace Kelto.MainScene;

/// <summary>Base class for the pages of companions and enemies. It shows one group at a time, in the selected order.</summary>
public abstract class PortraitPage : IllustrationPage, IListSource
{
    [Authored] public PortraitFrame frame = null!;

    readonly Dictionary<Enum, IllustrationFilterTypeUI> buttons = [];
    List<Portrait> all = [], shown = [];
    HashSet<int> news = [];
    Enum curFilter = null!;
    int curSortRule;
    bool bIsSortIncrease = true;

    /// <summary>The groups, each with its name and icon.</summary>
    protected abstract IEnumerable<(Enum Kind, string Name, Sprite? Sign)> Kinds { get; }

    protected abstract (SystemText Name, Func<Portrait, int> Key)[] Rules { get; }

    protected abstract IEnumerable<Portrait> ReadAll();

    /// <summary>Opens the details of a companion or an enemy.</summary>
    protected abstract void Open(int id);

    public override void Initialize(IllustrationMode mode, CollectionRate setRate)
    {
        base.Initialize(mode, setRate);
        foreach (var (kind, name, sign) in Kinds)
        {
            curFilter ??= kind;
            buttons[kind] = frame.AddKind(kind, name, sign, () => OnTypeBtnClick(kind));
        }
        frame.SetRules(Rules.Select(static rule => Tools.GetSystemText(rule.Name)), OnSortWithBtnClick, OnSortDirectionBtnClick);
        frame.list.Source = this;
    }

    /// <summary>Loads all entries. Characters without a group are left out, because the player cannot meet them.</summary>
    public override void OpenUI()
    {
        all = [.. ReadAll().Where(portrait => buttons.ContainsKey(portrait.Kind))];
        news = BookNews.Find(Mode);
        rate.SetCollectionText(all.Count(static portrait => portrait.IsMet), all.Count);
        SortCards();
    }

    int IListSource.GetItemCount() => shown.Count;

    void IListSource.SetCell(SceneObject cell, int index)
        => cell.Get<IllustrationCharacterCardUI>()!.SetupUI(shown[index], news.Contains(shown[index].ID), () => Open(shown[index].ID));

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
        var (ofKind, key) = (all.Where(portrait => portrait.Kind.Equals(curFilter)), Rules[curSortRule].Key);
        shown = [.. bIsSortIncrease ? ofKind.OrderBy(key) : ofKind.OrderByDescending(key)];
        See(shown.Select(static portrait => portrait.ID));
        var unseen = BookNews.Find(Mode);
        foreach (var (kind, button) in buttons)
            button.newGO.ActiveSelf = all.Exists(portrait => portrait.Kind.Equals(kind) && unseen.Contains(portrait.ID));
        frame.list.Reload();
        frame.scroll.Position = Vector2.Zero;
    }
}
