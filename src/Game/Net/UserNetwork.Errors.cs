namespace Kelto;

public sealed partial class UserNetwork
{
    /// <summary>
    /// Tells the player what has gone wrong. Whoever confirms it starts again at the title, as nobody knows what the server has done, unless that
    /// is nothing.
    /// </summary>
    public void HandleCommonError(int error)
    {
        var text = (SBErrorCode)error switch
        {
            SBErrorCode.Unauthorized => Tools.GetSystemText(SystemText.ErrorCode_Unauthorized),
            SBErrorCode.Forbidden => Tools.GetSystemText(SystemText.ErrorCode_Forbidden),
            SBErrorCode.Not_Found => "查無功能",
            SBErrorCode.NotConnected => "無法連線",
            SBErrorCode.Storage_Full or SBErrorCode.Storage_Closed => error.GetDescription(),
            _ => $"Server: {error.GetDescription()}\n error code = {error}",
        };
        var isHarmless = (SBErrorCode)error is SBErrorCode.Not_Found or SBErrorCode.Storage_Full or SBErrorCode.Storage_Closed;
        SystemUI.GetInstance()?.OpenDialog1Button("錯誤", text, PublicButton.Next("確認", () =>
        {
            if (!isHarmless || HasNowhereToStay) Relogin();
        }));
    }

    /// <summary>While the screen is dark for what comes next, and at the title once she has logged in, there is nothing that she could try again.</summary>
    bool HasNowhereToStay => Dialogs.m_background.ActiveSelf || Player.ID != 0 && GameManager.GetInstance()!.m_nowScene is "" or "LoginScene";
}
