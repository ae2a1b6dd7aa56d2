namespace Kelto;

/// <summary>The standard button of the game. Its state determines its sprite.</summary>
public sealed class PublicButton : Component
{
    [Authored] public ButtonState m_state;
    [Authored("Text")] public Text mainBtnText = null!;

    Action? mainAction, disableAction;

    public enum ButtonState
    {
        Default, Disable, Highlight, Special, Special_e,
    }

    public Button mainBtn => field ??= Get<Button>()!;

    /// <summary>Creates the highlighted button of a dialog, for the answer that the player most likely wants.</summary>
    /// <param name="text">Caption of the button. If it is empty, the dialog uses its default caption.</param>
    /// <param name="onClick">Runs after the dialog has closed.</param>
    public static ButtonEntry Next(string text, Action? onClick = null) => new() { text = text, onClick = onClick, buttonState = ButtonState.Highlight };

    /// <summary>Creates a normal button of a dialog.</summary>
    /// <param name="text">Caption of the button. If it is empty, the dialog uses its default caption.</param>
    /// <param name="onClick">Runs after the dialog has closed.</param>
    public static ButtonEntry Other(string text, Action? onClick = null) => new() { text = text, onClick = onClick };

    public void SetBtnState(ButtonState i_state)
    {
        m_state = i_state;
        mainBtn.Interactable = i_state != ButtonState.Disable || disableAction is not null;
        var spriteName = i_state switch
        {
            ButtonState.Disable => "btn_a_gray",
            ButtonState.Highlight => "btn_a",
            ButtonState.Special => "btn_g",
            ButtonState.Special_e => "btn_e",
            _ => "btn_b",
        };
        if (SystemUI.GetInstance()?.GetSprite(spriteName) is { } sprite) Get<Image>()!.Sprite = sprite;
    }

    public void SetBtnText(string txt) => mainBtnText.Value = txt;

    /// <summary>Sets the actions of the button. Call <see cref="SetBtnState"/> afterwards.</summary>
    /// <param name="disableOnClick">Runs when the player taps the button in its disabled state. If it is null, the disabled button ignores taps.</param>
    public void SetBtnListener(Action? mainOnClick, Action? disableOnClick = null) => (mainAction, disableAction) = (mainOnClick, disableOnClick);

    /// <summary>Shows the button with the text, action and state of an entry. If the entry is null, the button is hidden.</summary>
    /// <param name="close">Runs before the action of the entry.</param>
    public void Show(ButtonEntry? entry, Action? close)
    {
        Object.ActiveSelf = entry is not null;
        if (entry is null) return;
        SetBtnText(entry.text);
        SetBtnListener(close + entry.onClick);
        SetBtnState(entry.buttonState);
    }

    protected override void OnCreated()
    {
        SetBtnState(m_state);
        mainBtn.Clicked += () =>
        {
            if (m_state == ButtonState.Highlight) AudioController.Instance?.PlayButtonConfirmClickSE();
            (m_state == ButtonState.Disable ? disableAction : mainAction)?.Invoke();
        };
    }

    /// <summary>Text, action and state of a button in a dialog.</summary>
    public sealed class ButtonEntry
    {
        /// <summary>Caption of the button. If it is empty, the dialog uses its default caption.</summary>
        public string text = "";

        /// <summary>Runs after the dialog has closed.</summary>
        public Action? onClick;

        public ButtonState buttonState;
    }
}
