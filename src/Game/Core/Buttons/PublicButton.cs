namespace Kelto;

[Unbuilt]
public class PublicButton : Component
{
    public enum ButtonState { Default, Disable, Highlight, Special, Special_e }
    public class ButtonEntry { public string text = ""; public Action? onClick; public ButtonState buttonState; }
}
