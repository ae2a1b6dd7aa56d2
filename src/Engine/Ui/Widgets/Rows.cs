namespace Engine;

/// <summary>
/// A list on the screen whose rows are copies of a template. The template itself is hidden.
/// <c>rows.Clear(); foreach (var mail in mails) rows.Add().Show(mail);</c>
/// </summary>
public sealed class Rows<T> where T : Component
{
    readonly T template;
    readonly List<T> all = [];

    public Rows(T template)
    {
        this.template = template;
        template.Object.ActiveSelf = false;
    }

    /// <summary>Number of visible rows.</summary>
    public int Count { get; private set; }

    public T this[int index] => all[index];

    /// <summary>Shows one more row below the others. Rows that <see cref="Clear"/> has hidden are reused.</summary>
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
