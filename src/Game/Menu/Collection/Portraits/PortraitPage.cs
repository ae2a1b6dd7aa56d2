namespace Kelto.MainScene;

/// <summary>A page of portraits side by side, one kind at a time, in the order that the player wants.</summary>
public abstract class PortraitPage : IllustrationPage, IListSource
{
    [Authored] public PortraitFrame frame = null!;

    List<Portrait> all = [], shown = [];
    Enum curFilter = null!;
    int curSortRule;
    bool bIsSortIncrease = true;

    /// <summary>The groups in which somebody can be found, each with its name and sign.</summary>
    protected abstract IEnumerable<(Enum Kind, string Name, Sprite? Sign)> Kinds { get; }

    protected abstract (SystemText Name, Func<Portrait, int> Key)[] Rules { get; }

    protected abstract IEnumerable<Portrait> ReadAll();

    /// <summary>Tells of somebody whom the player has met.</summary>
    protected abstract void Open(int id);

    public override void OpenUI()
    {
        // Whoever belongs to no group cannot be met.
        var kinds = Kinds.Select(static kind => kind.Kind).ToHashSet();
        all = [.. ReadAll().Where(portrait => kinds.Contains(portrait.Kind))];
        rate.SetCollectionText(all.Count(static portrait => portrait.IsMet), all.Count);
        SortCards();
    }

    int IListSource.GetItemCount() => shown.Count;

    void IListSource.SetCell(SceneObject cell, int index) => cell.Get<IllustrationCharacterCardUI>()!.SetupUI(shown[index], () => Open(shown[index].ID));

    protected override void OnCreated()
    {
        foreach (var (kind, name, sign) in Kinds)
        {
            curFilter ??= kind;
            frame.AddKind(kind, name, sign, () => Filter(kind));
        }
        frame.SetRules(Rules.Select(static rule => Tools.GetSystemText(rule.Name)), Sort, Turn);
        frame.list.Source = this;
    }

    void Filter(Enum kind)
    {
        curFilter = kind;
        SortCards();
    }

    void Sort(int rule)
    {
        curSortRule = rule;
        SortCards();
    }

    void Turn(bool isIncrease)
    {
        if (bIsSortIncrease == isIncrease) return;
        bIsSortIncrease = isIncrease;
        SortCards();
    }

    /// <summary>Who is equal in what counts stands in the order of the table.</summary>
    void SortCards()
    {
        var (ofKind, key) = (all.Where(portrait => portrait.Kind.Equals(curFilter)), Rules[curSortRule].Key);
        shown = [.. bIsSortIncrease ? ofKind.OrderBy(key) : ofKind.OrderByDescending(key)];
        frame.list.Reload();
        frame.scroll.Position = Vector2.Zero;
    }
}
