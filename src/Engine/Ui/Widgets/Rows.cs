namespace Engine;

/// <summary>
/// Rows that are copies of a template and stand beside it. What was cleared is hidden, and shown again when rows are added:
/// <c>rows.Clear(); foreach (var mail in mails) rows.Add().Show(mail);</c>
/// </summary>
public sealed class Rows<T>(T template) where T : Component
{
    readonly List<T> all = [];

    /// <summary>How many are shown.</summary>
    public int Count { get; private set; }

    public T this[int index] => all[index];

    public T Add()
    {
        if (Count == all.Count) all.Add(template.Object.Copy(template.Object.Parent).Get<T>()!);
        var row = all[Count++];
        row.Object.ActiveSelf = true;
        return row;
    }

    public void Clear()
    {
        foreach (var row in all) row.Object.ActiveSelf = false;
        Count = 0;
    }
}
