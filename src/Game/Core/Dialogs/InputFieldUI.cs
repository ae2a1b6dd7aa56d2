namespace Kelto;

/// <summary>A dialog in which the player enters a short text. It stays open if the text is rejected.</summary>
public sealed class InputFieldUI : Component
{
    [Authored] public PublicButton m_okButton = null!, m_cancelBtn = null!;
    [Authored] public Text m_titleText = null!, m_tipText = null!, m_labelText = null!;
    [Authored] public InputField m_inputField = null!;

    InputRequest request = new("", 0, null);

    public void Open(InputRequest wanted)
    {
        request = wanted;
        Object.ActiveSelf = true;
        Show(m_titleText, wanted.Title);
        Show(m_tipText, wanted.Tip);
        Show(m_labelText, wanted.Label);
        m_okButton.Show(PublicButton.Next(wanted.Ok != "" ? wanted.Ok : Tools.GetSystemText(SystemText.YES), Accept), close: null);
        var cancel = wanted.Cancel != "" ? wanted.Cancel : Tools.GetSystemText(SystemText.NO);
        m_cancelBtn.Show(wanted.CanCancel ? PublicButton.Other(cancel, wanted.Cancelled) : null, Close);

        m_inputField.Hint!.Value = wanted.Hint;
        m_inputField.SetQuietly(wanted.Text);
        m_inputField.Changed = text => KeepLimit(m_inputField, wanted.Limit, text);
        m_inputField.Submitted = Accept;
        m_inputField.Focus();

        void Accept() => StringCheck(text => wanted.Done?.Invoke(text));
    }

    public void Close() => Object.ActiveSelf = false;

    /// <summary>Cuts the typed text to its maximum length, and tells the player about the limit.</summary>
    /// <param name="limit">Maximum length of the text, see <see cref="SystemTools.CutTextToLength"/>.</param>
    public static void KeepLimit(InputField field, int limit, string text)
    {
        var kept = SystemTools.CutTextToLength(limit, text);
        field.SetQuietly(kept);
        if (kept != text) SystemUI.GetInstance()?.OpenSystemRemindUI($"最多 {limit} 個字母，一個中文字算兩個。");
    }

    /// <summary>
    /// Checks the text. If it is valid, the dialog closes and the action runs with the text. Otherwise, the player sees what is wrong.
    /// A text that contains only spaces counts as empty.
    /// </summary>
    public void StringCheck(Action<string> i_onComplete)
    {
        var text = string.IsNullOrWhiteSpace(m_inputField.Value) ? "" : m_inputField.Value;
        if (!request.CanBeEmpty && text == "")
        {
            SystemUI.GetInstance()?.OpenSystemRemindUI(Tools.GetSystemText(SystemText.CannotBeEmpty));
            m_inputField.Focus();
            return;
        }
        if (request.IsPublic && SystemTools.FindError(text) is { } fault)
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
