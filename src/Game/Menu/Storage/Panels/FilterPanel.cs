namespace Kelto;

/// <summary>Panel in which the player filters a list. The filters change only when the player confirms.</summary>
public sealed class FilterPanel : Component
{
    [Authored] public Button FilterCancelBtn = null!, FilterDefaultBtn = null!, FilterCheckBtn = null!;
    [Authored] public Button shade = null!;

    /// <summary>Template for the groups of filters.</summary>
    [Authored] public FilterGroup group = null!;

    Rows<FilterGroup>? groups;

    /// <param name="check">Called after the player has confirmed the filters.</param>
    public void Open(List<FilterSet> sets, Action check)
    {
        groups ??= new Rows<FilterGroup>(group);
        groups.Clear();
        foreach (var set in sets) groups.Add().Show(set);
        FilterDefaultBtn.Clicked = () => ForEach(static group => group.Clear());
        FilterCancelBtn.Clicked = shade.Clicked = Close;
        FilterCheckBtn.Clicked = () =>
        {
            ForEach(static group => group.Check());
            Close();
            check();
        };
        Object.ActiveSelf = true;
    }

    public void Close() => Object.ActiveSelf = false;

    void ForEach(Action<FilterGroup> action)
    {
        for (var i = 0; i < groups!.Count; i++) action(groups[i]);
    }
}
