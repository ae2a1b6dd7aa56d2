namespace Kelto;

/// <summary>The dialog in which the player writes a short text. A text that is refused leaves it open.</summary>
public sealed class InputFieldUI : Component
{
    [Authored] public PublicButton m_okButton = null!, m_cancelBtn = null!;
    [Authored] public Text m_titleText = null!, m_tipText = null!, m_labelText = null!;
    [Authored] public InputField m_inputField = null!;

    bool m_stringCheck = true, m_emptyCheck;

    /// <param name="i_textCountLimit">See <see cref="SystemTools.CutTextToLength"/>; it holds for what the player types.</param>
    /// <param name="enableStringCheck">Refuses banned words, emoji and irregular characters.</param>
    public void Open(string title, string tip, string i_inputLabel, string defaultInput, int i_textCountLimit, string i_okText, string i_cancelText,
        Action<string>? okBtnEvent, Action? cancelBtnEvent, bool enableCancelButton, bool enableStringCheck, bool i_emptyCheck)
    {
        Object.ActiveSelf = true;
        (m_stringCheck, m_emptyCheck) = (enableStringCheck, i_emptyCheck);
        Show(m_titleText, title);
        Show(m_tipText, tip);
        Show(m_labelText, i_inputLabel);
        m_okButton.Show(new PublicButton.ButtonEntry
        {
            text = i_okText != "" ? i_okText : Tools.GetSystemText(SystemText.YES),
            buttonState = PublicButton.ButtonState.Highlight,
            onClick = () => StringCheck(text => okBtnEvent?.Invoke(text)),
        }, close: null);
        m_cancelBtn.Show(!enableCancelButton ? null : new PublicButton.ButtonEntry
        {
            text = i_cancelText != "" ? i_cancelText : Tools.GetSystemText(SystemText.NO),
            onClick = cancelBtnEvent,
        }, Close);

        m_inputField.SetQuietly(defaultInput);
        m_inputField.Changed = text => m_inputField.SetQuietly(SystemTools.CutTextToLength(i_textCountLimit, text));
        m_inputField.Focus();
    }

    public void Close() => Object.ActiveSelf = false;

    /// <summary>Hands over the text and closes, or says what is wrong with it.</summary>
    public void StringCheck(Action<string> i_onComplete)
    {
        var text = m_inputField.Value;
        if (m_emptyCheck && text == "")
        {
            SystemUI.GetInstance()?.OpenSystemRemindUI(Tools.GetSystemText(SystemText.CannotBeEmpty));
            m_inputField.Focus();
            return;
        }
        if (m_stringCheck && SystemTools.FindFault(text) is { } fault)
        {
            SystemUI.GetInstance()?.OpenDialog1Button(Tools.GetSystemText(SystemText.Failed), Tools.GetSystemText(fault));
            return;
        }
        Close();
        i_onComplete(text);
    }

    static void Show(Text text, string value)
    {
        text.Value = value;
        text.Object.ActiveSelf = value != "";
    }
}
