namespace Kelto.LoginScene;

/// <summary>Lets a player who has an account on another device choose how to show that it is hers.</summary>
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
