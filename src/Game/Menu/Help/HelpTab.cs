namespace Kelto.MainScene;

/// <summary>The name of a page in the list of its chapter.</summary>
public sealed class HelpTab : Component
{
    [Authored] public Text t_tebName = null!;
    [Authored] public Button btnSelf = null!;
    [Authored] public SceneObject btn_on = null!;

    /// <summary>Text color while the page is selected, and while it is not.</summary>
    [Authored] public Color selectedColor, usualColor;

    public void Select() => Show(true);

    public void Deselect() => Show(false);

    void Show(bool isSelected)
    {
        btn_on.ActiveSelf = isSelected;
        t_tebName.Color = isSelected ? selectedColor : usualColor;
    }
}
