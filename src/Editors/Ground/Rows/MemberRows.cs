namespace Kelto.Editors;

/// <summary>
/// Shows the values of whatever is chosen, a row each, and writes every change into it at once:
/// <c>rows.Show(view, new("distance", "距離") { Unit = "公尺", Max = 20 });</c>
/// </summary>
public sealed class MemberRows : Component
{
    readonly List<(Member Member, object? Value)> kept = [];
    Rows<MemberRow>? rows;

    [Authored] public MemberRow row = null!;

    /// <summary>Told after each change.</summary>
    public Action? Changed { get; set; }

    /// <summary>Whether something is other than when the thing was chosen.</summary>
    public bool HasChanges => kept.Exists(static known => !Equals(known.Member.Value, known.Value));

    /// <summary>Everything that content can write for it, by the names of the code.</summary>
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

    /// <summary>Something else has changed the thing, such as the handles in the scene.</summary>
    public void Refresh()
    {
        for (var i = 0; i < (rows?.Count ?? 0); i++) rows![i].Refresh();
    }

    /// <summary>Puts back the values that the thing had when it was chosen.</summary>
    public void TakeBack()
    {
        foreach (var (member, value) in kept) member.Value = value;
        Refresh();
        Changed?.Invoke();
    }
}
