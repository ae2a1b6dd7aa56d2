namespace Kelto;

/// <summary>A dialog in which the player enters a short text. It stays open if the text is rejected.</summary>
public sealed class InputFieldUI : Component
{
    [Authored] public PublicButton m_okButton = null!, m_cancelBtn = null!;
    [Authored] public Text m_titleText = null!, m_tipText = null!, m_labelText = null!;
    [Authored] public InputField m_inputField = null!;

    InputRequest request = new("", 0, null);

    public void Open(InputRequest newRequest)
    {
        request = newRequest;
        Object.ActiveSelf = true;
        Show(m_titleText, newRequest.Title);
        Show(m_tipText, newRequest.Tip);
        Show(m_labelText, newRequest.Label);
        m_okButton.Show(PublicButton.Next(newRequest.Ok != "" ? newRequest.Ok : Tools.GetSystemText(SystemText.YES), Accept), close: null);
        var cancel = newRequest.Cancel != "" ? newRequest.Cancel : Tools.GetSystemText(SystemText.NO);
        m_cancelBtn.Show(newRequest.CanCancel ? PublicButton.Other(cancel, newRequest.Cancelled) : null, Close);

        m_inputField.Hint!.Value = newRequest.Hint;
        m_inputField.SetQuietly(newRequest.Text);
        m_inputField.Changed = text => EnforceLimit(m_inputField, newRequest.Limit, text);
        m_inputField.Submitted = Accept;
        m_inputField.Focus();

        void Accept() => StringCheck(text => newRequest.Done?.Invoke(text));
    }

    public void Close() => Object.ActiveSelf = false;

    /// <summary>Cuts the typed text to its maximum length, and tells the player about the limit.</summary>
    /// <param name="limit">Maximum length of the text, see <see cref="SystemTools.CutTextToLength"/>.</param>
    public static void EnforceLimit(InputField field, int limit, string text)
    {
        var shortened = SystemTools.CutTextToLength(limit, text);
        field.SetQuietly(shortened);
        if (shortened != text) SystemUI.GetInstance()?.OpenSystemRemindUI($"最多 {limit} 個字元，一個中文字算兩個。");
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
        if (request.IsPublic && SystemTools.FindError(text) is { } error)
        {
            SystemUI.GetInstance()?.OpenDialog1Button(Tools.GetSystemText(SystemText.Failed), Tools.GetSystemText(error));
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
