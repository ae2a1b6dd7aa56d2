namespace Kelto.LoginScene;

/// <summary>Lets the player select how to continue an account from another device: by Google or by continuation code.</summary>
public sealed class ContinueAccountUI : Component
{
    [Authored] public Button m_continueAccountUIGoogleBtn = null!, m_continueAccountUIContinuationCodeBtn = null!;
    [Authored] public PublicButton m_continueAccountUICancelBtn = null!;

    public void Open(Action withGoogle, Action withCode)
    {
        Object.ActiveSelf = true;
        m_continueAccountUIGoogleBtn.Clicked = Close + withGoogle;
        m_continueAccountUIContinuationCodeBtn.Clicked = Close + withCode;
        m_continueAccountUICancelBtn.SetBtnListener(Close);
    }

    void Close() => Object.ActiveSelf = false;
}
