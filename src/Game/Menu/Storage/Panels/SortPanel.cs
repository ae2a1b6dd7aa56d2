namespace Kelto;

/// <summary>Panel in which the player sorts a list. The order changes only when the player confirms.</summary>
public sealed class SortPanel : Component
{
    [Authored] public Button SortCancelBtn = null!, SortDefaultBtn = null!, SortCheckBtn = null!;
    [Authored] public Button shade = null!;
    [Authored] public Toggle IncrementBtn = null!, DecrementBtn = null!;

    /// <summary>Template for the sort options.</summary>
    [Authored] public Toggle optionTemplate = null!;

    Rows<Toggle>? toggles;

    /// <param name="check">Called after the player has confirmed the order.</param>
    public void Open(SortRule rule, Action check)
    {
        toggles ??= new Rows<Toggle>(optionTemplate);
        toggles.Clear();
        foreach (var (label, _) in rule.Entries) toggles.Add().GetBelow<Text>()!.Value = label;
        Show(rule.Type, rule.Order);
        SortDefaultBtn.Clicked = () => Show(rule.Entries[0].Type, rule.DefaultOrder);
        SortCancelBtn.Clicked = shade.Clicked = Close;
        SortCheckBtn.Clicked = () =>
        {
            rule.Type = rule.Entries.Where((_, i) => toggles[i].IsOn).First().Type;
            rule.Order = IncrementBtn.IsOn ? 1 : -1;
            Close();
            check();
        };
        Object.ActiveSelf = true;

        void Show(SortType type, int order)
        {
            foreach (var (i, entry) in rule.Entries.Index()) toggles[i].SetQuietly(entry.Type == type);
            IncrementBtn.SetQuietly(order > 0);
            DecrementBtn.SetQuietly(order < 0);
        }
    }

    public void Close() => Object.ActiveSelf = false;
}
