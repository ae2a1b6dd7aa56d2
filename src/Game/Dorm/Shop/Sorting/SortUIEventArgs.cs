namespace Kelto.DormScene;

/// <summary>How a list is ordered now, in which ways it can be, and who hears what the player has chosen.</summary>
public sealed class SortUIEventArgs : EventArgs
{
    public readonly SortOrder oriSortOrder;
    public readonly SortRule oriSortRule;

    /// <summary>The themes that the list shows. Null where it has none to choose from.</summary>
    public readonly List<int>? oriThemeList;

    /// <summary>The first one is the usual.</summary>
    public readonly List<SortOrder> SortOrderList;
    public readonly Action<SortOrder, SortRule, List<int>> OkBtnAction;

    /// <summary>For a list that can only be ordered.</summary>
    public SortUIEventArgs(SortOrder order, SortRule rule, List<SortOrder> orders, Action<SortOrder, SortRule> chosen)
        => (oriSortOrder, oriSortRule, SortOrderList, OkBtnAction) = (order, rule, orders, (newOrder, newRule, _) => chosen(newOrder, newRule));

    /// <summary>For a list that can be cut down to some themes, too.</summary>
    public SortUIEventArgs(SortOrder order, SortRule rule, List<int> themes, List<SortOrder> orders, Action<SortOrder, SortRule, List<int>> chosen)
        => (oriSortOrder, oriSortRule, oriThemeList, SortOrderList, OkBtnAction) = (order, rule, themes, orders, chosen);
}
