namespace Kelto.Editors;

/// <summary>
/// Shows the values of an object, one in each row, and writes each change to the object immediately:
/// <c>rows.Show(view, new("distance", "距離") { Unit = "公尺", Max = 20 });</c>
/// </summary>
public sealed class MemberRows : Component
{
    readonly List<(Member Member, object? Value)> kept = [];
    Rows<MemberRow>? rows;

    [Authored] public MemberRow row = null!;

    /// <summary>Called after each change.</summary>
    public Action? Changed { get; set; }

    /// <summary>True if a value has changed since the object was displayed.</summary>
    public bool HasChanges => kept.Exists(static known => !Equals(known.Member.Value, known.Value));

    /// <summary>Shows all values that a content file can contain for this object. Their labels are their names in the code.</summary>
    public void Show(object thing) => Show(thing, Member.NamesOf(thing.GetType()).Select(static name => new MemberField(name, name)));

    public void Show(object thing, MemberField first, params MemberField[] more) => Show(thing, more.Prepend(first));

    void Show(object thing, IEnumerable<MemberField> fields)
    {
        rows ??= new Rows<MemberRow>(row);
        InputField.Focused?.Leave();
        Clear();
        foreach (var field in fields)
        {
            var member = Member.Find(thing, field.Member);
            kept.Add((member, member.Value));
            rows.Add().Show(member, field, () => Changed?.Invoke());
        }
    }

    public void Clear()
    {
        kept.Clear();
        rows?.Clear();
    }

    /// <summary>Updates the rows after other code has changed the object, such as the handles in the scene.</summary>
    public void Refresh()
    {
        for (var i = 0; i < (rows?.Count ?? 0); i++) rows![i].Refresh();
    }

    /// <summary>Restores the values that the object had when it was displayed.</summary>
    public void TakeBack()
    {
        foreach (var (member, value) in kept) member.Value = value;
        Refresh();
        Changed?.Invoke();
    }
}
