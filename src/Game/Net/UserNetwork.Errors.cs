namespace Kelto;

public sealed partial class UserNetwork
{
    /// <summary>
    /// Shows the player an error message after a failed request. Its button returns to the title, because the client does not know what the server has saved.
    /// The player stays on the screen if the server has certainly changed nothing, or if an unsaved layout would be lost.
    /// </summary>
    public void HandleCommonError(int error)
    {
        if (UnsavedChanges.AsksAboutFailures) return;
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
            if (CannotRetryHere || !isHarmless && !UnsavedChanges.NeedDecision) Relogin();
        }));
    }

    /// <summary>True if the player cannot try again here: on a black screen before the next scene, and at the title after the login.</summary>
    bool CannotRetryHere => Dialogs.m_background.ActiveSelf || Player.ID != 0 && GameManager.GetInstance()!.m_nowScene is "" or "LoginScene";
}
