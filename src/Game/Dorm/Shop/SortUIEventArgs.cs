namespace Kelto.DormScene;

/// <summary>How a list is in order now, and who hears how the player wants it.</summary>
public sealed class SortUIEventArgs(SortOrder order, SortRule rule, List<int> themes, List<SortOrder> orders, Action<SortOrder, SortRule, List<int>> okAction) : EventArgs
{
    public readonly SortOrder oriSortOrder = order;
    public readonly SortRule oriSortRule = rule;

    /// <summary>The themes that the list shows.</summary>
    public readonly List<int> oriThemeList = [.. themes];

    /// <summary>Those that the list offers.</summary>
    public readonly List<SortOrder> SortOrderList = orders;

    public readonly Action<SortOrder, SortRule, List<int>> OkBtnAction_Theme = okAction;
}
