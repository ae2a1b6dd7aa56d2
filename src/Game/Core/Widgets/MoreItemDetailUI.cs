namespace Kelto;

/// <summary>A window for a list that is too long for its screen. The code that opens the window also fills and clears the list.</summary>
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
