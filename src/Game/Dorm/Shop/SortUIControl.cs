namespace Kelto.DormScene;

/// <summary>Lets the player choose in which order a list stands, and which themes it shows.</summary>
[Unbuilt]
public sealed class SortUIControl : UIControl
{
    public override void ShowUI(EventArgs? e) => ButtonFunctionTools.TellNotOpenYet();

    /// <summary>What the button says that leads here.</summary>
    public string GetSortText(SortOrder order, SortRule rule) => Tools.GetSystemText(SystemText.Default) + (rule == SortRule.Increase ? " ▲" : " ▼");

    /// <summary>All themes.</summary>
    public List<int> GetDefaultThemeIDs() => [.. FurnitureThemePreset.Instance.Datas.Select(static theme => theme.ID)];

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}
