namespace Kelto;

/// <summary>By what a list can be ordered, and how it is ordered now.</summary>
public sealed class SortRule
{
    public List<(string Label, SortType Type)> Entries { get; } = [];

    public SortType Type { get; set; }

    /// <summary>1 begins with the least, -1 with the greatest.</summary>
    public int Order { get; set; } = -1;

    /// <summary>The order that the list has by itself.</summary>
    public int UsualOrder { get; private set; } = -1;

    public void BeginWith(int order) => Order = UsualOrder = order;

    public override string ToString() => Entries.Find(entry => entry.Type == Type).Label + (Order > 0 ? "▲" : "▼");
}
