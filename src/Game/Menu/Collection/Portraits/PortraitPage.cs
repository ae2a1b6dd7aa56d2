namespace Kelto.MainScene;

/// <summary>A page of portraits side by side, one kind at a time, in the order that the player wants.</summary>
public abstract class PortraitPage : IllustrationPage, IListSource
{
    [Authored] public PortraitFrame frame = null!;

    readonly Dictionary<Enum, IllustrationFilterTypeUI> buttons = [];
    List<Portrait> all = [], shown = [];
    HashSet<int> news = [];
    Enum curFilter = null!;
    int curSortRule;
    bool bIsSortIncrease = true;

    /// <summary>The groups in which somebody can be found, each with its name and sign.</summary>
    protected abstract IEnumerable<(Enum Kind, string Name, Sprite? Sign)> Kinds { get; }

    protected abstract (SystemText Name, Func<Portrait, int> Key)[] Rules { get; }

    protected abstract IEnumerable<Portrait> ReadAll();

    /// <summary>Tells of somebody whom the player has met.</summary>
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

    /// <summary>Whoever belongs to no group cannot be met, and so does not count.</summary>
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

    /// <summary>Those who are equal in what counts stand in the order of the table.</summary>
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
