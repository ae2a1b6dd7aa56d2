namespace Kelto;

/// <summary>The button of the game, in one of its looks.</summary>
public sealed class PublicButton : Component
{
    [Authored] public ButtonState m_state;
    [Authored("Text")] public Text mainBtnText = null!;

    Action? mainAction, disableAction;

    public enum ButtonState
    {
        Default, Disable, Highlight, Special, Special_e,
    }

    /// <summary>What is used or cannot be used.</summary>
    public Button mainBtn => field ??= Get<Button>()!;

    /// <summary>The vermilion button of a dialog, for what the player most likely wants.</summary>
    /// <inheritdoc cref="Other"/>
    public static ButtonEntry Next(string text, Action? onClick = null) => new() { text = text, onClick = onClick, buttonState = ButtonState.Highlight };

    /// <summary>Any other button of a dialog.</summary>
    /// <param name="text">Left empty, it is the usual word for that place.</param>
    /// <param name="onClick">Runs after the dialog has closed.</param>
    public static ButtonEntry Other(string text, Action? onClick = null) => new() { text = text, onClick = onClick };

    public void SetBtnState(ButtonState i_state)
    {
        m_state = i_state;
        mainBtn.Interactable = i_state != ButtonState.Disable || disableAction is not null;
        var look = i_state switch
        {
            ButtonState.Disable => "btn_a_gray",
            ButtonState.Highlight => "btn_a",
            ButtonState.Special => "btn_g",
            ButtonState.Special_e => "btn_e",
            _ => "btn_b",
        };
        if (SystemUI.GetInstance()?.GetSprite(look) is { } sprite) Get<Image>()!.Sprite = sprite;
    }

    public void SetBtnText(string txt) => mainBtnText.Value = txt;

    /// <summary>A disabled button that has an action of its own can be tapped from the next <see cref="SetBtnState"/> on.</summary>
    public void SetBtnListener(Action? mainOnClick, Action? disableOnClick = null) => (mainAction, disableAction) = (mainOnClick, disableOnClick);

    /// <summary>Shows what an entry says, or nothing where there is none.</summary>
    /// <param name="close">Runs before what the entry does.</param>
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

    /// <summary>What a dialog needs to know of one of its buttons.</summary>
    public sealed class ButtonEntry
    {
        /// <summary>Left empty, it is the usual word for that place.</summary>
        public string text = "";

        /// <summary>Runs after the dialog has closed.</summary>
        public Action? onClick;

        public ButtonState buttonState;
    }
}
