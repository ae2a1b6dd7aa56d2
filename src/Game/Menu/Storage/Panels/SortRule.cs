namespace Kelto;

/// <summary>The available sort options of a list, and the current one.</summary>
public sealed class SortRule
{
    public List<(string Label, SortType Type)> Entries { get; } = [];

    public SortType Type { get; set; }

    /// <summary>1 for ascending order, -1 for descending order.</summary>
    public int Order { get; set; } = -1;

    /// <summary>Default value of <see cref="Order"/>, for the reset button.</summary>
    public int DefaultOrder { get; private set; } = -1;

    public void SetDefaultOrder(int order) => Order = DefaultOrder = order;

    public override string ToString() => Entries.Find(entry => entry.Type == Type).Label + (Order > 0 ? "▲" : "▼");
}
