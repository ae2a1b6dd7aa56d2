namespace Kelto;

/// <summary>A text that the player can edit directly on the screen, after a tap on its edit button.</summary>
public sealed class InputFieldModifier : Component
{
    [Authored] public InputField m_inputField = null!;
    [Authored] public Button m_editButton = null!;

    Action<string>? m_OnEndEdit;

    public string Value => m_inputField.Value;

    /// <summary>Connects the input field with its edit button.</summary>
    /// <param name="i_textCountLimit">Maximum length of the text, see <see cref="SystemTools.CutTextToLength"/>.</param>
    public void Init(int i_textCountLimit)
    {
        m_editButton.Clicked = ActivateEditing;
        m_inputField.Changed = value => InputFieldUI.EnforceLimit(m_inputField, i_textCountLimit, value);
        m_inputField.Ended = value => EndEditing(value).Forget();
    }

    public void RegisterOnEndEditAction(Action<string>? i_act) => m_OnEndEdit = i_act;

    public void SetInputFieldText(string i_string) => m_inputField.SetQuietly(i_string);

    public void ActivateEditing()
    {
        m_inputField.Interactable = true;
        m_inputField.Focus();
        m_editButton.Object.ActiveSelf = false;
    }

    async Task EndEditing(string i_result)
    {
        await MainThread.NextFrame();
        if (IsDestroyed) return;
        m_inputField.Interactable = false;
        m_editButton.Object.ActiveSelf = true;
        m_OnEndEdit?.Invoke(i_result);
    }
}
