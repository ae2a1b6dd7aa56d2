namespace Kelto.DormScene;

/// <summary>
/// Lets the player order a list and choose the themes that it shows. Nothing changes before she confirms:
/// <c>Rooms.OpenPopOutUI(Rooms.sortUI, new SortUIEventArgs(order, rule, themes, orders, Show));</c>
/// </summary>
public sealed class SortUIControl : UIControl<SortUI>
{
    [Authored] public SortUI sortUIView = null!;

    protected override SortUI View => sortUIView;

    /// <summary>What a button says that leads here.</summary>
    public string GetSortText(SortOrder order, SortRule rule) => NameOf(order) + (rule == SortRule.Increase ? " ▲" : " ▼");

    /// <summary>All themes there are.</summary>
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
