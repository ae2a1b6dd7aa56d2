namespace Kelto;

/// <summary>The letters of the player.</summary>
[Unbuilt]
[AtHand("main_mail_btn_on", "main_mail_btn_off", "main_mail_title_on", "main_mail_title_off")]
public sealed class MailBoxUIControl : UIControl
{
    Action? onClose;

    public void SetCloseAction(Action i_onClose) => onClose = i_onClose;

    public override void ShowUI(EventArgs? e)
    {
        ButtonFunctionTools.TellNotOpenYet();
        onClose?.Invoke();
    }

    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }
}
