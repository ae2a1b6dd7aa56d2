namespace Kelto.DormScene;

/// <summary>Current order of a list, the available criteria, and the action that runs when the player confirms.</summary>
public sealed class SortUIEventArgs : EventArgs
{
    public readonly SortOrder oriSortOrder;
    public readonly SortRule oriSortRule;

    /// <summary>IDs of the themes that the list shows; null if it cannot be filtered by theme.</summary>
    public readonly List<int>? oriThemeList;

    /// <summary>Available criteria. The first one is the default.</summary>
    public readonly List<SortOrder> SortOrderList;
    public readonly Action<SortOrder, SortRule, List<int>> OkBtnAction;

    /// <summary>Creates the dialog content for a list that cannot be filtered by theme.</summary>
    public SortUIEventArgs(SortOrder order, SortRule rule, List<SortOrder> orders, Action<SortOrder, SortRule> onConfirm)
        => (oriSortOrder, oriSortRule, SortOrderList, OkBtnAction) = (order, rule, orders, (newOrder, newRule, _) => onConfirm(newOrder, newRule));

    /// <summary>Creates the dialog content for a list that can also be filtered by theme.</summary>
    public SortUIEventArgs(SortOrder order, SortRule rule, List<int> themes, List<SortOrder> orders, Action<SortOrder, SortRule, List<int>> onConfirm)
        => (oriSortOrder, oriSortRule, oriThemeList, SortOrderList, OkBtnAction) = (order, rule, themes, orders, onConfirm);
}
