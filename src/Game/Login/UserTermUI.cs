namespace Kelto.LoginScene;

/// <summary>Shows the terms of use, with or without a button to accept them.</summary>
public sealed class UserTermUI : Component
{
    [Authored] public Text m_userTermText = null!;
    [Authored] public Button m_userTermUIEnterBtn = null!;
    [Authored] public PublicButton m_userTermUICancelBtn = null!;

    /// <summary>Shows the panel with the text scrolled to its beginning.</summary>
    public void Open()
    {
        Object.ActiveSelf = true;
        m_userTermText.GetAbove<ScrollView>()!.Position = Vector2.UnitY;
    }

    public void Close() => Object.ActiveSelf = false;

    public void SetUserTermText(string text) => m_userTermText.Value = text;

    public void SetUserTermEnterButton(Action action) => m_userTermUIEnterBtn.Clicked = action;

    public void SetUserTermCancelButton(string label, Action action)
    {
        m_userTermUICancelBtn.SetBtnText(label);
        m_userTermUICancelBtn.SetBtnListener(action);
    }

    public void SetEnterButtonActive(bool active) => m_userTermUIEnterBtn.Object.ActiveSelf = active;

    public void SetCancelButtonActive(bool active) => m_userTermUICancelBtn.Object.ActiveSelf = active;
}
