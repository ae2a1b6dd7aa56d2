namespace Kelto;

/// <summary>A window for a list that has no room on its screen. Who opens it fills and empties the content.</summary>
public sealed class MoreItemDetailUI : Component
{
    [Authored] public RectTransform detailContent = null!;
    [Authored] public Text detailTitle = null!;
    [Authored] public Button detailClose = null!, bgClose = null!;

    public void Init()
    {
        detailClose.Clicked = bgClose.Clicked = CloseDetailUI;
        CloseDetailUI();
    }

    public void OpenDetailUI(string i_text)
    {
        detailTitle.Value = i_text;
        Object.ActiveSelf = true;
    }

    public void CloseDetailUI() => Object.ActiveSelf = false;
}
