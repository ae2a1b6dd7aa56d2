namespace Kelto;

public sealed partial class UserNetwork
{
    /// <summary>
    /// Tells the player what has gone wrong. The button returns to the title, because it is unknown what the server has done.
    /// The player stays if the server has certainly done nothing, or if an unsaved layout would be lost.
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
