namespace Kelto.LoginScene;

/// <summary>The terms of use, to be accepted or only to be read.</summary>
public sealed class UserTermUI : Component
{
    [Authored] public Text m_userTermText = null!;
    [Authored] public Button m_userTermUIEnterBtn = null!;
    [Authored] public PublicButton m_userTermUICancelBtn = null!;

    /// <summary>They are read from their beginning.</summary>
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
