namespace Kelto;

/// <summary>A button that opens another screen. It has a name and a badge.</summary>
public sealed class ShortcutButton : Component
{
    [Authored] public Text? text;
    [Authored] public SceneObject? redDot;
    [Authored] public Button button = null!;
    [Authored] public Image image = null!;

    public void SetDisplayName(string i_text) => text?.Value = i_text;

    /// <summary>Sets the action of the button. The previous action is removed.</summary>
    public void SetButtonAction(Action? i_act) => button.Clicked = i_act;

    public void SetRedDotActive(bool i_active) => redDot?.ActiveSelf = i_active;
}
