namespace Kelto.DormScene;

/// <summary>
/// Dialog that sets the order of a list and the themes that it shows. Nothing changes until the player confirms. Example:
/// <c>Rooms.OpenPopOutUI(Rooms.sortUI, new SortUIEventArgs(order, rule, themes, orders, Show));</c>
/// </summary>
public sealed class SortUIControl : UIControl<SortUI>
{
    [Authored] public SortUI sortUIView = null!;

    protected override SortUI View => sortUIView;

    /// <summary>Returns the label of the button that opens this dialog, for example "稀有度 ▲".</summary>
    public string GetSortText(SortOrder order, SortRule rule) => NameOf(order) + (rule == SortRule.Increase ? " ▲" : " ▼");

    /// <summary>Returns the IDs of all themes.</summary>
    public List<int> GetDefaultThemeIDs() => [.. FurnitureThemePreset.Instance.Datas.Select(static theme => theme.ID)];

    public static string NameOf(SortOrder order) => order switch
    {
        SortOrder.ID => Tools.GetSystemText(SystemText.Default),
        SortOrder.GetTime => Tools.GetSystemText(SystemText.GetTime),
        SortOrder.Quantity => Tools.GetSystemText(SystemText.OwnedQuantity),
        SortOrder.Gorgeous => Tools.GetSystemText(SystemText.Gorgeous),
        SortOrder.Rarity => Tools.GetSystemText(SystemText.Rarity),
        SortOrder.FavorabilityLevel => Tools.GetSystemText(SystemText.FavorabilityLevel),
        _ => "",
    };

    public override void ShowUI(EventArgs? e)
    {
        sortUIView.RefreshUI((SortUIEventArgs)e!);
        base.ShowUI(e);
    }
}
